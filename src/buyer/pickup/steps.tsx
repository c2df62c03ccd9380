/*
 * Draws the steps by which a buyer and a runner hand over goods, each as a component fed by the
 * same `at` from `useRunnerPickup`. Except for the problem form, a step renders nothing while the
 * role or the state of the view isn't its own. Ticks, typed amounts and the code on view live in
 * `at`; only the open camera and the opened notice of missing money are local. For the meeting and
 * the money the runner has a code made and the buyer types it; for the goods it is the other way
 * round.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { isZero } from '../../base/decimal';
import { PurposeCodeEntry } from '../../handover';
import type { PurposeChallenge } from '../../runtime/records/handoff';
import type { BuyerPickupTask } from '../../runtime/records/pickups';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { Toggle } from '../../ui/controls/Toggle';
import { CameraCapture } from '../../ui/media/CameraCapture';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { type pickupCopyKeys, pickupText } from '../words';
import { moneyProblemText } from './texts';
import type { RunnerPickupAtHand, Step } from './useRunnerPickup';

type Props = { at: RunnerPickupAtHand };
type Words = (typeof pickupCopyKeys)[number];

/**
 * A missing challenge counts as not asked, so a step then offers to have a code made instead of
 * showing one again.
 */
const isAsked = (challenge: PurposeChallenge | null | undefined): boolean => challenge?.state === 'AWAITING';

/**
 * The one payment state that counts as paid. A buyer's word that the money was sent doesn't reach
 * it.
 */
const received = 'RECIPIENT_CONFIRMED_RECEIVED';

/** The one thing for which the goods still wait, once the two have met and agreed. */
export function missingStep({ view, scope }: RunnerPickupAtHand): 'money' | 'photo' | undefined {
  // Undefined has two meanings: the meeting or the terms are still open, or nothing is missing any
  // more. A caller who must tell them apart has to look at the view.
  if (!view.pair_verified || !view.terms_accepted) return undefined;
  // Money goes before the photo: with both open the answer is 'money'. With a total of zero the
  // payment isn't looked at, and only the photo can be missing.
  if (!isZero(scope.settlement.components.total) && view.payment?.state !== received) return 'money';
  return view.evidence_id ? undefined : 'photo';
}

/** Something to be confirmed before the step can be taken. */
export function Check({ at, step, title }: Props & { step: Step; title: Words }) {
  const { language } = useLanguage();
  // The tick is kept in `at` under its step. `end` takes it away after an accepted action that
  // `stepOf` assigns to that step, so the next such action must be confirmed anew.
  return <Toggle title={pickupText(language, title)} value={at.has(step)} disabled={at.disabled} onChange={isSo => at.check(step, isSo)} />;
}

/** The runner's code, where the buyer can read it, and what it confirms. */
function OwnCode({ at, meaning }: Props & { meaning: Words }) {
  const { t, language } = useLanguage();
  // One shown code serves the whole pickup, whatever its kind. The two places that draw it don't
  // meet: the meeting step goes away once `pair_verified` is set, and the money step begins only
  // then.
  const { code } = at.shown;
  if (!code) return null;
  // Closing goes through `at.hide`, which also withdraws the wanted kind and doesn't merely hide
  // the code.
  return (
    <>
      <ZunaText selectable accessibilityLiveRegion="polite" style={styles.code}>
        {code.code}
      </ZunaText>
      <Notice text={pickupText(language, meaning)} />
      <Button secondary title={t('tolvar.close')} onPress={at.hide} />
    </>
  );
}

/**
 * `onVerify` comes ready-made from `at.verify`, with the action and its facts already bound, so
 * that the entry adds only the code that was read.
 */
type EntryProps = Props & {
  purpose: 'PAIR_MEETING' | 'MONEY_RECEIPT' | 'GOODS_RECEIPT';
  challenge: PurposeChallenge | null | undefined;
  about: Words;
  action: Words;
  isChecked: boolean;
  onVerify: ReturnType<RunnerPickupAtHand['verify']>;
};

/** Takes the code that the other shows. */
function CodeEntry({ at, purpose, challenge, about, action, isChecked, onVerify }: EntryProps) {
  const { language } = useLanguage();
  const digits = {
    title: `${pickupText(language, 'code')} · ${pickupText(language, about)}`,
    action: pickupText(language, action),
    invalid: pickupText(language, 'codeRetry'),
  };
  // Typing is shut until the caller's tick is there. When the check fails, `verify` hands back the
  // failure without calling `end`, so the tick stays for the next try.
  return <PurposeCodeEntry purpose={purpose} challenge={challenge} disabled={at.disabled || !isChecked} digits={digits} onVerify={onVerify} />;
}

/** The two make sure that they are those who were to meet. */
export function MeetingStep({ at }: Props) {
  const { language } = useLanguage();
  const { view, scope, disabled } = at;
  const challenge = view.challenges?.pair;
  if (view.pair_verified) return null;
  const isRunner = view.role === 'KARVO';
  const title = pickupText(language, 'showPair');
  // The runner ticks first, and PAIR_ISSUE has the code made. While the challenge then awaits its
  // answer, the tick and the issuing button make way for one that only shows the code again. The
  // buyer keeps the tick throughout, because it opens the code entry.
  return (
    <Card title={pickupText(language, 'meeting')}>
      <ZunaText style={styles.name}>{isRunner ? scope.buyer_name : scope.karvo_card?.display_name}</ZunaText>
      {!(isRunner && isAsked(challenge)) && <Check at={at} step="pair" title="seen" />}
      {!isRunner && (
        <CodeEntry
          at={at}
          purpose="PAIR_MEETING"
          challenge={challenge}
          about="meeting"
          action="verifyPair"
          isChecked={at.has('pair')}
          onVerify={at.verify('PAIR_VERIFY', { confirmed: true })}
        />
      )}
      {isRunner && isAsked(challenge) && <Button secondary title={title} disabled={disabled} onPress={() => at.show('pair')} />}
      {isRunner && !isAsked(challenge) && <Button title={title} disabled={disabled || !at.has('pair')} onPress={() => at.issue('PAIR_ISSUE', 'pair')} />}
      {isRunner && <OwnCode at={at} meaning="seen" />}
    </Card>
  );
}

/** The buyer agrees to exactly these goods, this place and this amount. */
export function TermsStep({ at }: Props) {
  const { t } = useLanguage();
  if (at.view.role !== 'BUYER' || at.view.terms_accepted) return null;
  // `send` adds the `scope_key` of the view to ACK_TERMS, so the agreement names the scope that
  // was on the screen.
  return (
    <>
      <Check at={at} step="terms" title="acceptTerms" />
      <Button title={t('tolvar.confirm')} disabled={at.disabled || !at.has('terms')} onPress={() => at.press('ACK_TERMS', { confirmed: true })} />
    </>
  );
}

/** The runner shows what they hand over. */
export function PhotoStep({ at }: Props) {
  const { language } = useLanguage();
  const [isOpen, open] = useState(false);
  if (at.view.role !== 'KARVO') return null;
  // The button stays after a photo is there, so another can be taken. The camera has a request
  // only while it is open, and `at.photograph` tells it whether the photo was accepted.
  return (
    <>
      <Button secondary title={pickupText(language, 'takePhoto')} disabled={at.disabled} onPress={() => open(true)} />
      {at.view.evidence_id && <Notice text={`${pickupText(language, 'photo')} ✓`} />}
      <CameraCapture request={isOpen ? { purpose: 'GENERAL_PICKUP', send: at.photograph } : undefined} onClose={() => open(false)} />
    </>
  );
}

/**
 * Whole digits with at most one decimal part, after a point or a comma: "120", "120.5" and
 * "120,50" pass, while "", "120," and "-5" don't. Grouped thousands such as "1,200.50" fail too.
 */
const counted = /^\d+([.,]\d+)?$/;

/** The buyer pays the runner, who says that it has arrived. */
export function MoneyStep({ at }: Props) {
  const { t, language } = useLanguage();
  const { view, scope, disabled } = at;
  const { role, payment, pair_verified, terms_accepted, available_routes: routes, challenges } = view;
  const { total } = scope.settlement.components;
  if (!pair_verified) return null;
  if (!payment) {
    // Until a payment is opened only the buyer has something to do here, and only with the terms
    // accepted and an amount above nothing to pay. The runner sees no money step before that.
    if (role !== 'BUYER' || !terms_accepted || isZero(total)) return null;
    if (!routes?.length) return <Notice text={pickupText(language, 'notReady')} />;
    // A single route gets the primary button; several are all secondary. The default turns a
    // left-out `payer_country` into null, because a key with undefined would vanish from the JSON.
    return routes.map(({ id: route_id, revision: route_revision, payer_country = null, public_instructions }) => (
      <Button
        key={route_id}
        secondary={routes.length > 1}
        title={[pickupText(language, 'openMoney'), public_instructions].filter(Boolean).join(' · ')}
        disabled={disabled}
        onPress={() => at.press('MONEY_OPEN', { confirmed: true, amount: total, route_id, route_revision, payer_country })}
      />
    ));
  }
  const isReceived = payment.state === received;
  // Names the payment together with the revision on the screen. Each later action on it takes both
  // along: MONEY_SENT, MONEY_ISSUE, MONEY_VERIFY and MONEY_PROBLEM.
  const attempt = { attempt_id: payment.attempt_id, attempt_revision: payment.revision };
  // The state decides who acts. The buyer reports the transfer while it is awaited, and the runner
  // can count after that report. PROBLEM_REPORTED keeps the runner's part open, so money that
  // arrives late can still be confirmed. The buyer's code entry needs no tick here, hence the bare
  // `isChecked`.
  return (
    <Card title={pickupText(language, 'payment')}>
      <Notice text={pickupText(language, 'bank')} />
      {payment.state === 'PROBLEM_REPORTED' && <Notice tone="problem" text={t('tolvar.transfer.state.PROBLEM_REPORTED')} />}
      {role === 'BUYER' && payment.state === 'AWAITING_TRANSFER' && <PayRunner at={at} payment={payment} attempt={attempt} />}
      {role === 'BUYER' && !isReceived && isAsked(challenges?.money) && (
        <CodeEntry
          at={at}
          purpose="MONEY_RECEIPT"
          challenge={challenges?.money}
          about="payment"
          action="verifyMoney"
          isChecked
          onVerify={at.verify('MONEY_VERIFY', attempt)}
        />
      )}
      {role === 'KARVO' && ['PAYER_REPORTED_SENT', 'PROBLEM_REPORTED'].includes(payment.state) && <MoneyCounted at={at} attempt={attempt} />}
      {isReceived && <Notice tone="success" text={pickupText(language, 'moneyReceived')} />}
    </Card>
  );
}

type Attempt = { readonly attempt_id: string; readonly attempt_revision: number };
type Payment = NonNullable<BuyerPickupTask['payment']>;

function PayRunner({ at, payment, attempt }: Props & { payment: Payment; attempt: Attempt }) {
  const { t, language } = useLanguage();
  // The empty object lets the destructuring work for a payment without an instruction; both names
  // are then undefined and the general transfer words are shown.
  const { method, data } = payment.data?.instruction ?? {};
  return (
    <>
      <Notice text={data?.public_instructions || t(method === 'CASH' ? 'tolvar.cash.route' : 'tolvar.transfer.workspace')} />
      <Check at={at} step="money" title="sent" />
      <Button title={pickupText(language, 'sent')} disabled={at.disabled || !at.has('money')} onPress={() => at.press('MONEY_SENT', { ...attempt })} />
    </>
  );
}

function MoneyCounted({ at, attempt }: Props & { attempt: Attempt }) {
  const { t, language } = useLanguage();
  const { view, scope, disabled, amount, setAmount } = at;
  // Reporting missing money takes two presses: the first only opens the explanation, the second
  // sends. The explanation closes after an accepted report and stays open when the report is
  // turned down.
  const [isMissing, miss] = useState(false);
  const title = pickupText(language, 'showMoney');
  // The amount is sent with a point: "120,5" goes out as "120.5". `end` converts the field in the
  // same way before comparing, so it empties the field only if nothing else was typed meanwhile.
  const issue = () => at.issue('MONEY_ISSUE', 'money', { ...attempt, amount: amount.replace(',', '.') });
  // While a money code awaits its answer, the field and the tick are gone and the code can only be
  // shown again, so no second amount is entered beside it.
  return (
    <>
      {isAsked(view.challenges?.money) ? (
        <Button secondary title={title} disabled={disabled} onPress={() => at.show('money')} />
      ) : (
        <>
          <Field number title={pickupText(language, 'moneyReceived')} unit={scope.settlement.components.currency} value={amount} onChange={setAmount} />
          <Check at={at} step="money" title="moneyReceived" />
          <Button title={title} disabled={disabled || !at.has('money') || !counted.test(amount)} onPress={issue} />
        </>
      )}
      <OwnCode at={at} meaning="bank" />
      {isMissing ? (
        <>
          <Notice text={moneyProblemText(language, 'what')} />
          <Button
            title={pickupText(language, 'report')}
            disabled={disabled}
            onPress={() => at.press('MONEY_PROBLEM', { ...attempt, problem_code: 'NOT_RECEIVED' }, () => miss(false))}
          />
          <Button secondary title={t('tolvar.cancel')} onPress={() => miss(false)} />
        </>
      ) : (
        <Button secondary title={pickupText(language, 'problem')} disabled={disabled} onPress={() => miss(true)} />
      )}
    </>
  );
}

/** The goods change hands: the buyer has checked them, and the runner reads the buyer's code. */
export function GoodsStep({ at, onCode }: Props & { onCode: () => void }) {
  const { language } = useLanguage();
  const { view, disabled } = at;
  const challenge = view.challenges?.goods;
  if (view.state !== 'READY_FOR_HANDOFF') return null;
  // The buyer issues and the runner types. `onCode` belongs to the caller: it runs at once for a
  // code that already awaits, and for a new one only after GOODS_ISSUE was accepted. Nothing in
  // this card draws the code itself.
  return (
    <Card title={pickupText(language, 'receipt')}>
      <Notice text={pickupText(language, 'inspection')} />
      {view.role === 'KARVO' && (
        <>
          <Check at={at} step="goods" title="verifyGoods" />
          <CodeEntry
            at={at}
            purpose="GOODS_RECEIPT"
            challenge={challenge}
            about="receipt"
            action="verifyGoods"
            isChecked={at.has('goods')}
            onVerify={at.verify('GOODS_CONFIRM', { confirmed: true })}
          />
        </>
      )}
      {view.role === 'BUYER' && isAsked(challenge) && <Button secondary title={pickupText(language, 'showGoods')} disabled={disabled} onPress={onCode} />}
      {view.role === 'BUYER' && !isAsked(challenge) && (
        <>
          <Check at={at} step="goods" title="issueGoods" />
          <Button
            title={pickupText(language, 'issueGoods')}
            disabled={disabled || !at.has('goods')}
            onPress={() => at.issue('GOODS_ISSUE', 'goods', {}, onCode)}
          />
        </>
      )}
    </Card>
  );
}

/** Something is wrong: that can be said at any time. */
export function ProblemStep({ at }: Props) {
  const { language } = useLanguage();
  const { view, disabled, problem, setProblem } = at;
  // Neither role nor state closes this form, and it stays usable under the review notice. Only
  // spaces don't count as a problem; the text is sent trimmed, and `end` compares it trimmed
  // before emptying the field.
  return (
    <>
      {view.blockers?.includes('BUYER_PICKUP_PROBLEM_REVIEW_REQUIRED') && <Notice tone="problem" text={pickupText(language, 'review')} />}
      <Field multiline title={pickupText(language, 'problem')} value={problem} onChange={setProblem} />
      <Button
        secondary
        title={pickupText(language, 'report')}
        disabled={disabled || !problem.trim()}
        onPress={() => at.press('REPORT_PROBLEM', { problem: problem.trim() })}
      />
    </>
  );
}

const styles = StyleSheet.create({
  name: { fontSize: 17, lineHeight: 24, fontWeight: '600' },
  code: { fontSize: 34, lineHeight: 48, letterSpacing: 5, fontWeight: '700', textAlign: 'center' },
});
