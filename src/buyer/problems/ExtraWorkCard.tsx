/*
 * Shows the extra work of a courier with its state, amount and terms, and the buttons by which a
 * buyer accepts a counteroffer, consents to pay, or invites the recipient to pay. Each action
 * first builds its binding from the order, the refusal and the case, then goes through the desk's
 * command. If the binding throws, nothing is sent and the reason appears at the foot of the card.
 */
import { identity } from '../../base/ids';
import { confirmAlert } from '../../platform/alert';
import { errorCode } from '../../runtime/errorCode';
import type { RefusalResolution, ResolutionCase } from '../../runtime/records/refusals';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { buyerAmount } from '../../ui/words/money';
import { type BuyerDesk, type OrderAtHand, there } from '../desk';
import { ReplacementFinancialTerms } from '../kit';
import { recipientIssueBinding } from '../recipient';
import { extraWorkBinding, payerQuestion, termsOf } from './extraWork';

type Props = { desk: BuyerDesk; at: OrderAtHand; refusal: RefusalResolution; known: ResolutionCase };

/** What a courier does besides for an order, and the word of whoever pays for it. */
export function ExtraWorkCard({ desk, at, refusal, known }: Props) {
  const { present, command } = desk;
  const { t, language } = present;
  const { order } = at;
  // Whoever renders this card must make sure that the case has extra work.
  const work = known.extra_work!;
  // There may be no recipient. The invite button is disabled then, which is what lets invite below
  // take one for granted.
  const recipient = there(at.recipient);
  const terms = termsOf(work);
  const disabled = desk.disabled || command.outdates(desk.order);
  // What keeps a decision from being sent is told where it was pressed.
  const [fault, tell] = useKeyed<string | undefined>(identity(order.id, order.current_revision, known.case_id, work.revision), undefined);
  const press = (act: () => void) => () => {
    // The old fault goes first, so a press that succeeds leaves no stale message behind.
    tell(undefined);
    try {
      // Only what is thrown during the press itself is caught. A refusal that comes back later
      // from the server doesn't pass through here.
      act();
    } catch (failure) {
      tell(errorCode(failure));
    }
  };
  const send = (action: string, body: object) => void command.run(api => api.extraWork(order.id, known.case_id, action, { ...body }));
  const consentTitle = t(terms.replacement_goods ? 'tolvar.replacementPayerConsent' : 'tolvar.extraPayerConsent');
  const consent = press(() => {
    const question = payerQuestion(work, t, language);
    // Built before the question is put, so a fault shows instead of the dialog. What is sent after
    // confirming is also what held when the buyer was asked, even if the order changes while the
    // dialog is open.
    const body = { ...extraWorkBinding(order, refusal, known), consent: true };
    confirmAlert(consentTitle, question, { cancel: t('tolvar.cancel'), confirm: t('tolvar.confirm') }, () => send('payer-consent', body));
  });
  const invite = press(() => {
    // The result isn't used: the call is here so that a binding that throws stops the invitation
    // too.
    extraWorkBinding(order, refusal, known);
    const about = { extra_work_case_id: known.case_id, extra_work_revision: work.revision };
    const body = recipientIssueBinding(order, recipient!, 'PAYER_CONSENT', about);
    void command.run(api => api.recipientIssue(order.id, body));
  });
  // Consent and invitation need a flag that is exactly true, so a missing one hides the button. A
  // counteroffer can be accepted only in the state COUNTERED.
  return (
    <Card title={t('tolvar.extraWork')}>
      <Status value={work.state} t={t} />
      <Value title={t('tolvar.amount')} value={buyerAmount(work.data.amount, work.data.currency, language)} />
      <ReplacementFinancialTerms financial={terms} t={t} />
      <Notice text={t('tolvar.extraReceiptSeparate')} />
      {work.state === 'COUNTERED' && (
        <Button title={t('tolvar.confirm')} disabled={disabled} onPress={press(() => send('accept-counter', extraWorkBinding(order, refusal, known)))} />
      )}
      {work.payer_consent_current === true && (
        <Notice text={t(terms.replacement_goods ? 'tolvar.replacementPayerConfirmed' : 'tolvar.extraPayerConfirmed')} />
      )}
      {work.can_payer_consent === true && <Button title={consentTitle} disabled={disabled} onPress={consent} />}
      {work.can_invite_recipient_payer === true && (
        <Button title={t('tolvar.extraPayerInvite')} disabled={disabled || !recipient} onPress={invite} />
      )}
      {fault && <Blockers values={[fault]} t={t} audience="BUYER" language={language} tone="problem" />}
    </Card>
  );
}
