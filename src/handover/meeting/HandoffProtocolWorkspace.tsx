/*
 * Draws the meeting of a courier and a market runner from what useMeeting returns. The people come
 * first; the money and goods cards follow once the pair is verified and a handoff has been read.
 * In each exchange one side shows a private code and the other types it: the runner shows the
 * codes for the meeting and the money, the courier the one for the goods. All the codes open in
 * the same window, held by the one shown state of the meeting.
 */
import type { RunnerHandoff } from '../../runtime/records/pairs';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { Value } from '../../ui/controls/Value';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { PrivateCodeWindow } from '../codes/PrivateCode';
import { PurposeCodeEntry } from '../codes/PurposeCodeEntry';
import { handoffExtraText, handoffText } from '../codes/texts';
import type { HandoffDesk } from '../desk';
import { MetPerson } from '../people/MetPerson';
import { Unready } from '../Unready';
import { type Meeting, type MeetingAtHand, useMeeting } from './useMeeting';

type Props = { at: MeetingAtHand };
type ExchangeProps = Props & { handoff: RunnerHandoff };

/** A courier takes over what a market runner has collected: they know each other, the money is settled, then the packages pass. */
export function HandoffProtocolWorkspace({ desk, meeting }: { desk: HandoffDesk; meeting: Meeting }) {
  const { language } = useLanguage();
  const at = useMeeting(desk, meeting);
  const { pair, handoff, failure, shown } = at;
  // Each part gets at with pair put in again, because the check for pair narrows the local
  // variable but not the field inside at.
  return (
    <Card title={handoffText(language, 'title')}>
      <Unready failure={failure} />
      {pair && <People at={{ ...at, pair }} />}
      {pair?.pair_verified && handoff && (
        <>
          <Money at={{ ...at, pair }} handoff={handoff} />
          <Goods at={{ ...at, pair }} handoff={handoff} />
        </>
      )}
      <PrivateCodeWindow value={shown.code} onClose={shown.hide} />
    </Card>
  );
}

type CodeProps = Props & { secondary?: boolean; disabled: boolean; onShow: () => void };

/** The reader's own code, for the other one to type. */
function OwnCode({ at, secondary = true, disabled, onShow }: CodeProps) {
  const { language } = useLanguage();
  // The shown state is shared by the code buttons on the page, so a failure to show one code
  // appears above each button that is drawn.
  return (
    <>
      <Unready code={at.shown.failure} />
      <Button secondary={secondary} title={handoffText(language, 'show')} disabled={disabled} onPress={onShow} />
    </>
  );
}

/**
 * The steps build on each other: attesting to the face sets hasSeen, which lets the runner issue a
 * code and the courier type it, and that leads to pair_verified. The reason field and the
 * wrong-person button stand outside this switch, so they remain after verification. That button
 * needs three characters after trimming: ' ab ' is too short.
 */
function People({ at }: Props) {
  const { t, language } = useLanguage();
  // This disabled doesn't take a failed read of the goods into account, unlike the isShut used by
  // the cards below. The two can therefore identify each other before there is anything to hand
  // over.
  const { pair, participant, disabled, hasSeen, reason, setReason, press, session } = at;
  const other = pair.cards?.[participant === 'COURIER' ? 'KARVO' : 'COURIER'];
  // Sends the revision of the portrait on the other person's card, so the statement is tied to the
  // picture that was on the page.
  const attest = () => press('VISUAL_ATTEST', { person_seen: true, counterpart_portrait_revision: other?.portrait_revision ?? null });
  // Only an AWAITING challenge has a code to show. While there is one, issuing another steps back
  // to a secondary button.
  const isAsked = pair.challenge?.state === 'AWAITING';
  return (
    <>
      {(['COURIER', 'KARVO'] as const).map(role => (
        <MetPerson key={role} session={session} card={pair.cards?.[role]} read={at.portrait(role)} role={role === 'COURIER' ? t('tolvar.courier') : 'Tolvar Boy'} />
      ))}
      {pair.pair_verified ? (
        <Notice tone="success" text={handoffText(language, 'pair')} />
      ) : (
        <>
          <Button secondary={hasSeen} title={handoffText(language, 'visual')} disabled={disabled || hasSeen || !other} onPress={attest} />
          {participant === 'KARVO' ? (
            <>
              <Button secondary={isAsked} title={handoffText(language, 'issuePair')} disabled={disabled || !hasSeen} onPress={() => press('ISSUE')} />
              <OwnCode at={at} disabled={disabled || !isAsked} onShow={at.showPair} />
            </>
          ) : (
            <>
              {hasSeen && !pair.challenge && <Notice text={handoffExtraText(language, 'askMeeting')} />}
              <PurposeCodeEntry purpose="PAIR_MEETING" challenge={pair.challenge} disabled={disabled || !hasSeen} onVerify={at.verifyPair} />
            </>
          )}
        </>
      )}
      <Field title={t('tolvar.reason')} value={reason} onChange={setReason} />
      <Button secondary title={handoffText(language, 'wrong')} disabled={disabled || reason.trim().length < 3} onPress={() => press('WRONG_PERSON')} />
    </>
  );
}

/** What the courier pays the runner, who says with a code that it is there. */
function Money({ at, handoff }: ExchangeProps) {
  const { t, language } = useLanguage();
  // Stricter than the disabled of People: a failed or outdated read of either the pair or the
  // goods stops the exchange.
  const { participant, isShut: disabled } = at;
  const { settlement, protocol, money_receipt_current: isReceived, money_required: isDue } = handoff;
  const { total, currency } = settlement?.components ?? {};
  const challenge = protocol?.money_challenge;
  // Only an explicit false means that no money is due. With money_required left undefined the step
  // stays open until a receipt is current.
  const isOpen = !isReceived && isDue !== false;
  // One claim by the receiver is enough to change the notice from the next step to pending; the
  // code button or entry stays until the receipt itself is current.
  const isGiven = Boolean(protocol?.money_receiver_claims?.length);
  const next = handoffExtraText(language, participant === 'KARVO' ? 'takeMoney' : 'giveMoney');
  return (
    <Card title={handoffText(language, 'money')}>
      <Value title={t('tolvar.amount')} value={buyerAmount(total, currency, language)} />
      {isReceived && <Notice tone="success" text={handoffText(language, 'complete')} />}
      {!isReceived && isGiven && <Notice text={handoffText(language, 'pendingMoney')} />}
      {isOpen && !isGiven && <Notice text={next} />}
      {isOpen && participant === 'KARVO' && (
        <OwnCode at={at} disabled={disabled || !challenge} onShow={() => at.showReceipt('MONEY_RECEIPT')} />
      )}
      {isOpen && participant === 'COURIER' && (
        <PurposeCodeEntry purpose="MONEY_RECEIPT" challenge={challenge} disabled={disabled} onVerify={at.verifyMoney} />
      )}
    </Card>
  );
}

/**
 * The cut comes after filtering by state. With 130 open packages the first 100 are listed, and as
 * those leave INSPECTED, later reads bring up the other 30.
 */
const most = 100;

/** The packages one by one: exactly those that are chosen change hands. */
function Goods({ at, handoff }: ExchangeProps) {
  const { t, language } = useLanguage();
  // The courier ticks packages, confirms having checked them, attests, and then shows a code; the
  // runner ticks the same packages and types it. Both sides need isExact, so an empty choice, or a
  // package without a known revision, keeps these steps shut.
  const { participant, isShut: disabled, chosen, toggle, isExact, taken, check, shown } = at;
  // After the receipt the show button becomes the prominent one and the attest button steps back,
  // unless showing the code has failed.
  const hasCode = taken === 'received' && shown.failure === undefined;
  const { package_details = [], money_required: isDue, money_receipt_current: isReceived } = handoff;
  // The default above covers undefined only; the fallback here is for null. Packages in other
  // states are left out, as they are not open for this exchange.
  const open = (package_details ?? []).filter(({ state }) => state === 'INSPECTED').slice(0, most);
  if (!open.length) return <Notice tone="success" text={handoffText(language, 'complete')} />;
  // If money_required is true, the courier can't attest to the goods until the money receipt is
  // current. Showing the code has no such condition of its own.
  return (
    <Card title={handoffText(language, 'goods')}>
      <Notice text={handoffText(language, 'pendingGoods')} />
      {open.map(parcel => (
        <Toggle
          key={parcel.package_id}
          title={parcel.label || t('tolvar.package')}
          value={chosen.includes(parcel.package_id)}
          disabled={disabled}
          onChange={isIn => toggle(parcel, isIn)}
        />
      ))}
      <Value title={handoffText(language, 'packages')} value={chosen.length} />
      {participant === 'COURIER' ? (
        <>
          <Toggle title={handoffText(language, 'checked')} value={taken === 'checked'} disabled={disabled} onChange={check} />
          <Button
            secondary={hasCode}
            title={handoffText(language, 'attestGoods')}
            disabled={disabled || taken !== 'checked' || !isExact || (isDue === true && !isReceived)}
            onPress={at.attest}
          />
          <OwnCode at={at} secondary={!hasCode} disabled={disabled || !isExact} onShow={() => at.showReceipt('GOODS_RECEIPT')} />
        </>
      ) : (
        <>
          {!at.asked && <Notice text={handoffExtraText(language, 'samePackages')} />}
          <PurposeCodeEntry purpose="GOODS_RECEIPT" challenge={at.asked} disabled={disabled || !isExact} onVerify={at.verifyGoods} />
        </>
      )}
    </Card>
  );
}
