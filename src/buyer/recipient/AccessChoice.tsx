/*
 * Lets whoever pays choose what happens when a delivery meets more stairs than agreed, for as long
 * as the server's deadline allows. A paying buyer ticks a consent and decides directly. If the
 * recipient pays, the same button first sends them a question, and sends the decision only once
 * their consent to that very choice is on record. The two exported checks tell other pages whether
 * a choice is still open, and the card uses the same deadline check to decide between buttons and
 * an expiry notice.
 */
import { identity } from '../../base/ids';
import { deliveryBinding, required } from '../../runtime/bindings';
import type { AssignmentDelivery } from '../../runtime/records/delivery';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { usePress } from '../../ui/hooks/usePress';
import { buyerAmount } from '../../ui/words/money';
import { type OrderAtHand, type OrderCardProps, there, useConsent } from '../desk';
import { orderDate, orderTimezone } from '../facts';
import { ConsentBox } from '../kit';
import { recipientIssueBinding } from './invite';

/**
 * Also the order of the buttons; the ground level one is drawn as secondary.
 */
const choices = ['GROUND_LEVEL', 'PAID_STAIRS'] as const;

/** Whether nobody can decide any more, by the server's clock alone. */
export function accessWindowOver({ server_now: now, access_change: change }: Pick<AssignmentDelivery, 'server_now' | 'access_change'>): boolean {
  // Both moments come from the server's reply, so a wrong device clock changes nothing. A missing
  // one becomes an empty string, which parses to NaN.
  const [at, end] = [now, change?.payer_decision_deadline].map(moment => Date.parse(moment ?? ''));
  // Written as a negation because comparisons with NaN are false: an unknown time or deadline thus
  // counts as over. The deadline itself is over too: at 10:00 for a deadline of 10:00 nobody can
  // decide, at 09:59 they can.
  return !(at! < end!);
}

/**
 * A delivery without any access change is not open either, since its missing deadline already
 * counts as over.
 */
export const isAccessOpen = (at: OrderAtHand): boolean => {
  const delivery = there(at.delivery);
  return delivery !== undefined && !delivery.access_change?.payer_choice && !accessWindowOver(delivery);
};

/** There are more stairs than were agreed on: whoever pays chooses between the ground and a fee. */
export function BuyerAccessChoice({ desk, at }: OrderCardProps) {
  const { present, command } = desk;
  const { t, language } = present;
  const { order, assignment } = at;
  const delivery = there(at.delivery);
  const change = delivery?.access_change;
  // Asked for with the order's revision and the change, so that a consent belongs to these terms
  // and not to a later proposal.
  const consent = useConsent(order.id, order.current_revision, change?.id);
  const disabled = desk.disabled || command.outdates(desk.order);
  const press = usePress(identity(order.id, order.current_revision, change, disabled, consent.given));
  // Comes after the hooks, which React needs in the same order on each render.
  if (!delivery || !change) return null;

  const { observed_access: observed, amounts, payer_choice: chosen } = change;
  const isPaidByOther = order.data.payer_kind === 'RECIPIENT';
  const recipient = there(at.recipient);
  const money = (value?: string | null) => buyerAmount(value, amounts?.currency, language);
  // The key names the choice too: consent to `ACCESS:c1:GROUND_LEVEL` does not allow PAID_STAIRS
  // for the same change. Without a loaded recipient the answer is false.
  const isConsented = (choice: string) => recipient?.payer_consent_keys?.includes(`ACCESS:${change.id}:${choice}`) === true;
  // Binds the decision to the delivery and to the proposal that is on the screen. `facts` adds the
  // buyer's own consent, which is left out when the recipient has consented instead.
  const decide = (choice: string, action: string, facts: object = {}) =>
    void command.run(async api =>
      api.deliver(required(assignment).id, action, {
        ...deliveryBinding(delivery, order.context_generation),
        access_proposal_id: change.id,
        access_choice: choice,
        ...facts,
      }),
    );
  // Only asks the recipient; nothing is decided yet. The question carries the mission, proposal
  // and choice, so that the consent covers just this one.
  const invite = (choice: string) => {
    const about = { access_mission_id: delivery.mission_id, access_proposal_id: change.id, access_choice: choice };
    void command.run(async api => api.recipientIssue(order.id, recipientIssueBinding(order, required(recipient), 'PAYER_CONSENT', about)));
  };
  // When the recipient pays, a choice can take two presses: the first one invites, and once the
  // consent key has arrived the next one decides.
  const act = (choice: string) => {
    if (!isPaidByOther) decide(choice, 'access-decide', { consent: true });
    else if (isConsented(choice)) decide(choice, 'access-recipient-decision');
    else invite(choice);
  };
  // A choice already made replaces the buttons, and so does an expired window. For a paying
  // recipient a button needs either their consent or a loaded recipient to send the question to;
  // for a paying buyer it needs the ticked consent.
  return (
    <Card title={t('tolvar.recipient.accessChange')}>
      <Notice text={t('tolvar.recipient.accessNoForcedWork')} />
      <Value title={t('tolvar.floor')} value={observed?.floor} />
      <Value title={t('tolvar.stairTrips')} value={observed?.required_stair_trips} />
      <Value title={t('tolvar.stairFee')} value={money(amounts?.paid_stair_fee)} />
      <Value title={t('tolvar.recipient.choice.GROUND_LEVEL')} value={money(amounts?.ground_level_stair_fee)} />
      <Value title={t('tolvar.deliveryAmount')} value={money(amounts?.delivery_service_unchanged)} />
      <Value title={t('tolvar.expires')} value={orderDate(change.payer_decision_deadline, language, orderTimezone(order))} />
      <Status value={change.work_state} t={t} />
      {chosen === 'GROUND_LEVEL' || chosen === 'PAID_STAIRS' ? (
        <Notice text={t(`tolvar.recipient.choice.${chosen}`)} />
      ) : accessWindowOver(delivery) ? (
        <Notice text={t('tolvar.recipient.accessExpired')} />
      ) : (
        <>
          {!isPaidByOther && (
            <ConsentBox text={t('tolvar.recipient.explicitFinancialConsent')} given={consent.given} disabled={disabled} onChange={consent.give} />
          )}
          {choices.map(choice => (
            <Button
              key={choice}
              secondary={choice === 'GROUND_LEVEL'}
              title={t(`tolvar.recipient.choice.${choice}`)}
              disabled={disabled || (isPaidByOther ? !isConsented(choice) && !recipient : !consent.given)}
              onPress={press(() => act(choice))}
            />
          ))}
        </>
      )}
    </Card>
  );
}
