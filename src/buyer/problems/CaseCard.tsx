/*
 * Shows one refused item of an order with the seller's reason, note and photos, and lets the buyer
 * accept it, remove it or choose something else. The first two are sent at once through the desk's
 * command. A replacement takes longer: the case is noted in useReplacement, the replace screen
 * opens, and the offer found there appears on this card until its terms are settled. Those terms
 * unfold only on the resolution tab.
 */
import { Image, View } from 'react-native';
import { identity } from '../../base/ids';
import type { RefusalResolution, ResolutionCase } from '../../runtime/records/refusals';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { usePress } from '../../ui/hooks/usePress';
import { useRecorded } from '../../ui/page/useCommand';
import type { BuyerDesk, OrderAtHand } from '../desk';
import { buyerIssueTitle } from '../words';
import { resolutionDecision } from './decision';
import { BuyerResolutionProduct, replacementOriginalLine } from './Product';
import { ReplacementTerms } from './ReplacementTerms';
import { SellerNote } from './SellerNote';
import { useReplacement } from './useReplacement';

type Props = { desk: BuyerDesk; at: OrderAtHand; refusal: RefusalResolution; known: ResolutionCase };

/**
 * Shared by all cards, so the starting value is the same object on each render.
 */
const none: Readonly<Record<string, string>> = {};

/** What is wrong with the goods, as their seller has photographed it. */
function Evidence({ desk, at: { order }, known }: Omit<Props, 'refusal'>) {
  const { t } = desk.present;
  // Maps the id of a piece of evidence to its picture as a data address, kept by order and case.
  const [photos, show] = useKeyed(identity(order.id, known.case_id), none);
  // Makes the press handler for one photo, which is fetched only when asked for. The picture is
  // added to the latest record, so two photos that load at the same time don't wipe each other
  // out.
  const look = (id: string) => () =>
    void desk.command.run(
      api => api.refusalEvidence(order.id, known.case_id, id, { context_generation: order.context_generation }),
      ({ content_base64 }) => show(latest => ({ ...latest, [id]: `data:image/jpeg;base64,${content_base64}` })),
    );
  return known.evidence_ids?.map(id => (
    <View key={id}>
      {photos[id] ? (
        <Image source={{ uri: photos[id] }} aria-label={t('tolvar.viewEvidence')} resizeMode="contain" style={{ height: 200, borderRadius: 12 }} />
      ) : (
        <Button secondary title={t('tolvar.viewEvidence')} disabled={desk.disabled} onPress={look(id)} />
      )}
    </View>
  ));
}

/**
 * In each row: the option that the case must allow, the way that is sent, and the last part of the
 * title's key. The buttons appear in this order.
 */
const simple = [
  ['ACCEPT_AS_IS', 'accept-as-is', 'acceptAsIs'],
  ['REMOVE', 'remove', 'remove'],
] as const;

/** Goods that their seller has turned down: whether the buyer takes them as they are, does without, or has something else. */
export function CaseCard({ desk, at, refusal, known }: Props) {
  const { present, command } = desk;
  const { t, language, active } = present;
  const { order } = at;
  const replacement = useReplacement(desk, order.id);
  // The replacement is held for the order, which may have several refused items. Only the card of
  // the case it was looked for may show the offer.
  const found = replacement.caseId === known.case_id ? replacement.found : undefined;
  const line = replacementOriginalLine(order, known);
  // Both revisions are part of this, so a change to the order or to the case gives a new scope to
  // the presses and products below.
  const scope = identity(order.id, order.current_revision, known.case_id, known.revision);
  const disabled = desk.disabled || command.outdates(desk.order);
  const press = usePress(identity(scope, disabled));
  // If the case lists no options, this is undefined and none of the three decisions is offered.
  const may = (option: string) => known.allowed_options?.includes(option);
  // An order's page shows the same case: its terms are reviewed in one place.
  const isAtHome = desk.tab === 'resolution';
  const review = () => {
    // Opening is noted before the screen changes. From an order's page the buyer is then taken to
    // the resolution tab, where the terms already stand open.
    replacement.change({ isOpen: true });
    if (!isAtHome) desk.show('resolution', order.id);
  };
  // A recorded command whose path names this case closes the matter, so the replacement is
  // dropped. The slashes on both sides keep case 12 from answering to a path for case 123.
  useRecorded((_result, { path }) => {
    if (path.includes(`/refusal-resolution/${known.case_id}/`)) replacement.end();
  });
  return (
    <Card title={t('tolvar.refusalResolution')}>
      <Blockers values={[known.refusal_reason]} t={t} audience="BUYER" language={language} />
      <SellerNote language={language} note={known.refusal_note} />
      <BuyerResolutionProduct line={line} language={language} scope={scope} enabled={active} t={t} />
      <Evidence desk={desk} at={at} known={known} />
      {simple.map(
        ([option, way, title]) =>
          may(option) && (
            <Button
              key={way}
              secondary={way === 'remove'}
              title={t(`tolvar.${title}`)}
              disabled={disabled}
              onPress={press(
                () => void command.run(api => api.resolve(order.id, known.case_id, way, resolutionDecision(order, refusal, known, { way }))),
              )}
            />
          ),
      )}
      {found && (
        <>
          <BuyerResolutionProduct offer={found.offer} language={language} scope={identity(scope, found.offer.id)} enabled={active} t={t} />
          <Button title={buyerIssueTitle(language, 'terms')} onPress={review} />
        </>
      )}
      {may('REPLACE') && (
        <Button
          secondary
          title={t('tolvar.chooseReplacement')}
          disabled={disabled}
          onPress={press(() => {
            // The case has to be noted first, because the replace screen is told only the order's
            // id.
            replacement.lookFor(known.case_id);
            desk.show('replace', order.id);
          })}
        />
      )}
      {found?.isOpen && isAtHome && (
        <ReplacementTerms
          desk={desk}
          at={at}
          refusal={refusal}
          known={known}
          line={line}
          found={found}
          change={replacement.change}
          onDone={replacement.end}
        />
      )}
    </Card>
  );
}
