/*
 * Draws one pickup at a seller's counter for whichever side is looking. `usePickup` is called once
 * at the top, and its result goes down to every part as `at`, so choices, the typed reason and the
 * shown code have one home. The view then decides which steps exist: recognition belongs to the
 * time before there is an authorization, money and packages to the time after it. A collector
 * whose seller has no card yet gets the place and little more.
 */
import { StyleSheet, View } from 'react-native';
import { deviceTimeZone } from '../../platform/clock';
import { errorCode } from '../../runtime/errorCode';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { BusinessFactRow } from '../../ui/business/presentation';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useLater } from '../../ui/hooks/useLater';
import { useIsPlain } from '../../ui/look/useLook';
import { useWorkVisual } from '../../ui/look/work';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { useLanguage } from '../../ui/words/language';
import { businessRefinementText } from '../../ui/words/refinementText';
import { PrivateCodeWindow } from '../codes/PrivateCode';
import { handoffText, sellerPickupText } from '../codes/texts';
import type { HandoffDesk } from '../desk';
import { Unready } from '../Unready';
import { Folded } from './Folded';
import { checkingAccess, pickupFreshnessReadFailure, pickupFreshnessRecovery, pickupReadRecovery } from './freshness';
import { Money } from './Money';
import { Packages, ReadyPackages } from './Packages';
import { Person } from './Person';
import { Recognition } from './Recognition';
import { pickupPackageSummary } from './summary';
import { type Pickup, type ReadPickup, usePickup } from './usePickup';

type Props = {
  desk: HandoffDesk;
  pickup: Pickup;
  /** Its next step is the next thing to do on the page. */
  primary?: boolean;
  /** Gives packages away; without it only the money is dealt with here. */
  onHandOver?: Parameters<typeof Packages>[0]['onHandOver'];
};

/** Goods change hands: who comes, their code, the money, and the packages, each confirmed by itself. Both people see it. */
export function SellerPickupWorkspace({ desk, pickup, primary = true, onHandOver }: Props) {
  const { language } = useLanguage();
  const at = usePickup(desk, pickup);
  // View, failure and loading are looked at independently of each other, so a failed read adds its
  // explanation and does not by itself take away a view that is still held.
  const { view, failure, loading, shown } = at;
  // The notice needs both a running read and enough time gone by, so a quick answer doesn't make
  // it flash up.
  const isLate = useLater();
  const isPlain = useIsPlain();
  // `AtCounter` is drawn only with a view, and `view` is spread in again so that the type narrowed
  // by that check reaches the parts below, which read it without testing it.
  const steps = (
    <>
      {loading && isLate && <Notice text={checkingAccess(language)} />}
      {failure !== undefined && <Unread failure={failure} />}
      {view && <AtCounter at={{ ...at, view }} primary={primary} onHandOver={onHandOver} />}
      <Unready code={shown.failure} />
      <PrivateCodeWindow value={shown.code} onClose={shown.hide} />
    </>
  );
  // The plain look puts all steps in one titled card; other looks get them bare, without this
  // title.
  return isPlain ? <Card title={sellerPickupText(language, 'title')}>{steps}</Card> : steps;
}

/** Why nobody can see how far the pickup is. */
function Unread({ failure }: { failure: unknown }) {
  const { language } = useLanguage();
  // Tries the most specific reason first. Outdated facts about the goods win; with none of them
  // the recovery is undefined and the error code is looked up, so `PICKUP_MISSION_REQUIRED` gives
  // the navigation text. A code unknown there falls through to the general texts below.
  const recovery = pickupFreshnessRecovery(language, pickupFreshnessReadFailure(failure)) ?? pickupReadRecovery(language, errorCode(failure));
  return (
    <Card title={recovery?.title ?? businessRefinementText(language, 'recoveryTitle')}>
      <Notice text={recovery?.help ?? businessRefinementText(language, 'recoveryHelp')} />
      {recovery?.note && <Notice text={recovery.note} />}
    </Card>
  );
}

function AtCounter({ at, primary, onHandOver }: { at: ReadPickup } & Pick<Props, 'onHandOver'> & { primary: boolean }) {
  const { t, language } = useLanguage();
  const { view, isSeller, isReleasing, disabled, press, role } = at;
  // This hook has to stay above the early return further down, because React expects the same
  // hooks in each drawing.
  const isAtWork = useWorkVisual() !== undefined;
  const { cards, packages, money } = view;
  // The mere presence of an authorization counts, even that of an empty object.
  const isAuthorized = Boolean(view.authorization);
  // `every` is true for an empty list, so an authorized pickup without packages counts as over.
  const isOver = isAuthorized && packages.every(({ state }) => state === 'ACCEPTED');
  // One package still expected is enough here, while `isReady` wants all of them. With the states
  // `EXPECTED` and `ACCEPTED` this is true, and both `isReady` and `isOver` are false.
  const isWaiting = packages.some(({ state }) => state === 'EXPECTED');
  // The length is checked because an empty list would otherwise pass as ready.
  const isReady = packages.length > 0 && packages.every(({ state }) => state === 'EXPECTED');
  // The flag must be exactly true, so a view that leaves it out allows no claim. The button
  // disappears once this seller is the one releasing.
  const mayClaim = isSeller && view.can_claim_release === true && !isReleasing;
  // Recognition needs a binding and ends with the authorization. A seller must also be releasing
  // and still be allowed to; a collector has no such condition.
  const recognises = Boolean(view.binding_key) && !isAuthorized && (!isSeller || (isReleasing && view.can_claim_release === true));
  // False for a collector, which keeps the notice from being drawn for them.
  const summary = isSeller && pickupPackageSummary(language, packages);
  // A missing point label is dropped together with its separator, leaving just the word for the
  // seller.
  const stall = [t('tolvar.seller'), view.point_label].filter(Boolean).join(' · ');
  // The caption under the collector's face, chosen by the role in which they come.
  const collector = { KARVO: 'Tolvar Boy', COURIER: t('tolvar.courier'), BUYER: t('tolvar.buyer') }[role];
  // Built ahead of the early return since both ways of drawing begin with it.
  const blockers = <Blockers values={view.blockers ?? []} t={t} language={language} />;
  // Before somebody there has opened the order, whoever collects it has only the way to go.
  if (!isSeller && !cards?.SELLER)
    return (
      <>
        {blockers}
        <Card userText title={stall}>
          <Notice text={sellerPickupText(language, isReady ? 'come' : 'sellerBegins')} />
        </Card>
        <Details at={at} />
      </>
    );
  // The main action moves along with the state. Claiming has it until there is a
  // `release_revision`; a later claim is a secondary button with the words for a change. The
  // packages get it only when this seller is releasing, something is still `EXPECTED` and the
  // money is ready.
  return (
    <>
      {blockers}
      {isSeller && isReady && !isAuthorized && <ReadyPackages at={at} />}
      {isSeller ? (
        <Card title={t('tolvar.recipient')}>
          <Person at={at} card={cards?.RECIPIENT} party="RECIPIENT" role={collector} />
        </Card>
      ) : (
        <Meeting at={at} stall={stall} collector={collector} />
      )}
      {mayClaim && (
        <BusinessPrimaryAction active={primary && !view.release_revision} intent={at.key}>
          <Button
            secondary={Boolean(view.release_revision)}
            title={sellerPickupText(language, view.release_revision ? 'change' : 'claim')}
            disabled={disabled || isOver}
            onPress={() => press('CLAIM')}
          />
        </BusinessPrimaryAction>
      )}
      {recognises && <Recognition at={at} ready={isReady} primary={primary} />}
      {summary && <Notice text={summary} />}
      {isAuthorized && (
        <>
          {isWaiting && <Notice text={sellerPickupText(language, 'authorized')} />}
          <Money at={at} primary={primary && isReleasing} />
          <Packages at={at} primary={primary && isReleasing && isWaiting && money?.ready === true} onHandOver={onHandOver} />
        </>
      )}
      <BusinessAdvanced>
        {!isAtWork && <Notice text={sellerPickupText(language, 'before')} />}
        <Details at={at} />
        {isSeller && <Person at={at} card={cards?.SELLER} party="SELLER" role={t('tolvar.seller')} />}
        <Folded title={handoffText(language, 'wrong')} identity={at.key}>
          <WrongPerson at={at} />
        </Folded>
      </BusinessAdvanced>
    </>
  );
}

/** Where somebody collects goods, and from whom. Those who do it for others see themselves there, too. */
function Meeting({ at, stall, collector }: { at: ReadPickup; stall: string; collector: string }) {
  const { t, language } = useLanguage();
  // Undefined means that no work page surrounds this, and then the place, the columns and the
  // captions are drawn differently.
  const isAtWork = useWorkVisual() !== undefined;
  const { cards, point_label, venue_name } = at.view;
  // At work the place has a row of its own, so the caption names just the seller; elsewhere the
  // caption has to carry the place too.
  const seller = <Person at={at} card={cards?.SELLER} party="SELLER" role={isAtWork ? t('tolvar.seller') : stall} />;
  // A buyer collects for themselves and sees only the seller, without the place row or the fold.
  if (at.role === 'BUYER') return seller;
  return (
    <>
      {isAtWork && <BusinessFactRow icon="map-pin" title={point_label || sellerPickupText(language, 'title')} detail={venue_name ?? ''} />}
      <Folded title={sellerPickupText(language, 'people')} identity={at.key} when={at.hasSeen}>
        <View style={isAtWork && styles.beside}>
          <View style={isAtWork && styles.half}>{seller}</View>
          <View style={isAtWork && styles.half}>
            <Person at={at} card={cards?.RECIPIENT} party="RECIPIENT" role={collector} />
          </View>
        </View>
      </Folded>
    </>
  );
}

function Details({ at }: { at: ReadPickup }) {
  const { t, language } = useLanguage();
  // The time in `server_as_of` comes with the view and tells how fresh it is; it is shown in the
  // time zone of the device.
  const { order_id, venue_name, point_label, server_as_of } = at.view;
  return (
    <DetailDisclosure title={t('tolvar.details')} identity={at.key}>
      <Value title={t('tolvar.order')} value={order_id} />
      <Value userText title={t('tolvar.map.venue')} value={venue_name} />
      <Value userText title={t('tolvar.point')} value={point_label} />
      <Value date timeZone={deviceTimeZone()} title={handoffText(language, 'asof')} value={server_as_of} />
    </DetailDisclosure>
  );
}

/** Somebody else stands there than the person who was sent. */
function WrongPerson({ at }: { at: ReadPickup }) {
  const { language } = useLanguage();
  // The reason is held in `at` and not in this component. Its length is measured after trimming,
  // so two letters with spaces around them leave the button disabled.
  const { view, reason, setReason, disabled, press } = at;
  return (
    <>
      <Field title={sellerPickupText(language, 'reason')} value={reason} onChange={setReason} />
      <Button
        secondary
        title={handoffText(language, 'wrong')}
        disabled={disabled || !view.binding_key || reason.trim().length < 3}
        onPress={() => press('WRONG_PERSON')}
      />
    </>
  );
}

/**
 * Two halves of 140 and the gap of 12 need a width of 292. On anything narrower the second wraps
 * below the first, and on anything wider both grow to fill the row.
 */
const styles = StyleSheet.create({ beside: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 }, half: { flexGrow: 1, flexBasis: 140 } });
