/*
 * Shows how one runner's task is going and lets the buyer approve or decline what was found. The
 * order, desk and task are handed down unchanged from the task to its lines and on to a line's
 * candidate. A decision goes back through candidateBinding, which checks the task and candidate
 * again before the request is made.
 */
import type { Order } from '../../runtime/records/orders';
import type { PurchaseCandidate, RunnerLine, RunnerTask } from '../../runtime/records/runners';
import { publicProductName } from '../../ui/business/goods';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { businessDate } from '../../ui/words/dates';
import type { TextKey } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { quantityText } from '../../ui/words/units';
import { type BuyerDesk, useConsent } from '../desk';
import { orderTimezone, orderTotals } from '../facts';
import { ConsentBox } from '../kit';
import { multiKarvoText } from '../words';
import { candidateBinding } from './bindings';
import { Part } from './Part';
import { runnerText } from './texts';

type Props = { desk: BuyerDesk; order: Order; task: RunnerTask };

/** What a runner found, and whether they may buy it. */
function Candidate({ desk, order, task, candidate }: Props & { candidate: PurchaseCandidate }) {
  const { present, command } = desk;
  const { t, language } = present;
  const { id, revision, data } = candidate;
  // A candidate's price and amount use its own currency, unlike the line's budget, which is shown
  // in the currency of the order's totals.
  const { actual_quantity: quantity, unit, unit_price, actual_amount, currency_code: currency, attributes, buyer_deadline: deadline } = data;
  // Consent is given for this task, order revision and candidate exactly as they stand, so every
  // value that could change the deal is passed in.
  const consent = useConsent(task.id, task.revision, order.current_revision, id, revision, data);
  // Only an accepted task can be decided on. The candidate stays visible in other states, with its
  // controls disabled.
  const isClosed = desk.disabled || task.state !== 'ACCEPTED';
  // Calling this while rendering only makes a press handler. The command runs when that handler is
  // pressed.
  const decide = (decision: 'approve' | 'decline') => () =>
    void command.run(api => {
      const isApproved = decision === 'approve';
      // A decline sends consent as false even if the box is ticked, and candidateBinding lets it
      // pass because only approval needs consent.
      return api.karvoCandidate(order.id, id, decision, candidateBinding(order, task, candidate, isApproved, isApproved && consent.given));
    });
  // The deadline is written in the task's own time zone, or the order's if it has none. A
  // qualified value of null or undefined shows no notice, while false says that the goods don't
  // qualify. Declining needs no tick in the box.
  return (
    <>
      <Status value={data.state} t={t} />
      <Value title={t('tolvar.agreedQuantity')} value={quantityText(quantity, unit, language)} />
      <Value title={t('tolvar.price')} value={buyerAmount(unit_price, currency, language)} />
      <Value strong title={t('tolvar.amount')} value={buyerAmount(actual_amount, currency, language)} />
      {Object.entries(attributes ?? {}).map(([name, value]) => (
        <Value key={name} userText title={name} value={String(value)} />
      ))}
      <Value title={t('tolvar.karvo.buyerDeadline')} value={businessDate(deadline, language, task.operating_timezone ?? orderTimezone(order))} />
      <Notice text={t('tolvar.karvo.silence')} />
      {data.qualified != null && <Notice text={t(data.qualified ? 'tolvar.karvo.qualified' : 'tolvar.karvo.notQualified')} />}
      {data.state === 'AWAITING_BUYER_DECISION' && (
        <>
          <ConsentBox text={t('tolvar.karvo.purchaseConsent')} given={consent.given} disabled={isClosed} onChange={consent.give} />
          <Button title={t('tolvar.karvo.approvePurchase')} disabled={isClosed || !consent.given} onPress={decide('approve')} />
          <Button secondary title={t('tolvar.karvo.declinePurchase')} disabled={isClosed} onPress={decide('decline')} />
        </>
      )}
    </>
  );
}

/**
 * One line of goods with its budget, blockers, find and rewards. The candidate is keyed by its id,
 * so another find mounts anew and keeps no component state from the one before.
 */
function Line({ line, ...about }: Props & { line: RunnerLine }) {
  const { desk, order } = about;
  const { t, language } = desk.present;
  // A missing source_type is read as REGISTERED_SELLER, the same default that units.ts uses.
  const { source_type, budget, purchase_blockers, candidate, rewards } = line;
  return (
    <Part title={publicProductName(line, language)}>
      <Notice text={t(`tolvar.source.${source_type ?? 'REGISTERED_SELLER'}` as TextKey)} />
      <Value title={t('tolvar.maximumExposure')} value={buyerAmount(budget, orderTotals(order).currency_code, language)} />
      <Blockers values={purchase_blockers ?? []} t={t} />
      {candidate && <Candidate key={candidate.id} {...about} candidate={candidate} />}
      {rewards?.map(({ family, amount, currency }) => (
        <Value key={family} title={t(`tolvar.karvo.reward.${family}` as TextKey)} value={buyerAmount(amount, currency, language)} />
      ))}
    </Part>
  );
}

/** How far a runner has come, and what they ask on the way. */
export function TaskProgress({ name, ...about }: Props & { name: string | null | undefined }) {
  const { desk, task } = about;
  const { t, language } = desk.present;
  const { state, compensation_terms: work, lines } = task;
  // An offered task shows a waiting notice in place of its state, and the time estimate appears
  // only once the task is accepted. An empty name falls back to the general heading, just as a
  // missing one does.
  return (
    <Part title={name || t('tolvar.karvo.progress')}>
      {state === 'OFFERED' ? <Notice text={multiKarvoText(language, 'waiting')} /> : <Status value={state} t={t} />}
      {state === 'ACCEPTED' && <Notice text={runnerText(language, 'estimate')} />}
      {work && <Value title={t('tolvar.karvo.feeMaximum')} value={buyerAmount(work.maximum_fee, work.currency, language)} />}
      {lines?.map(line => <Line key={line.id} {...about} line={line} />)}
    </Part>
  );
}
