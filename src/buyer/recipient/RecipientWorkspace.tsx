/*
 * Shows where an order stands with somebody else who receives it, and lets the buyer issue
 * questions, open them and answer them here. A question is issued first, then appears among the
 * challenges, and is opened from there by fetching its inbox. Inbox and consent are tied to a
 * scope made of the order's revision, its context and the revision of the roles, so neither
 * outlives a change of the order. Issuing or answering closes the open question.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { identity } from '../../base/ids';
import { onForeground } from '../../platform/foreground';
import type { RecipientChallenge, RecipientInbox } from '../../runtime/records/recipients';
import { Blockers } from '../../ui/controls/Blockers';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Status } from '../../ui/controls/Status';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { usePress } from '../../ui/hooks/usePress';
import { type OrderCardProps, there, useConsent } from '../desk';
import { orderDate, orderTimezone } from '../facts';
import { type Answer, recipientDecisionBinding } from './decision';
import { Invitation } from './Invitation';
import { recipientIssueBinding } from './invite';
import { purposeTitle } from './purposes';
import { payerQuestions, type Question } from './questions';

/** What stands on the card anyway, as a sentence or as a button. */
const saidHere: readonly unknown[] = ['RECIPIENT_AFFIRMATIVE_WILLINGNESS_REQUIRED', 'RECIPIENT_DECLINED_PREPARATION', 'RECIPIENT_PAYER_GOODS_CONSENT_REQUIRED'];

/** The question that is open here. It closes when the order moves on or the app leaves the front, and no late answer opens it. */
function useInvitation(scope: string) {
  // Counts closings. It is part of the key below, so each closing starts a new, empty place for a
  // question.
  const [epoch, move] = useState(0);
  // Kept under the scope and the epoch together. An inbox fetched before a closing is stored under
  // the old key, where it is no longer looked for.
  const [inbox, open] = useKeyed<RecipientInbox | undefined>(identity(scope, epoch), undefined);
  // Counts from the latest value, so closings in quick succession each move it on.
  const close = () => move(latest => latest + 1);
  // An effect event, so that the listener below can be set up once and still run the current code.
  // Coming to the front does nothing; leaving it closes the question and its code.
  const leave = useEffectEvent((active: boolean) => !active && close());
  useEffect(() => onForeground(active => void leave(active)), []);
  return { inbox, open, close };
}

/** Somebody else receives an order, and perhaps pays for it: what they have said, and what they are asked. */
export function RecipientWorkspace({ desk, at }: OrderCardProps) {
  const { present, command } = desk;
  const { t, language } = present;
  const { order } = at;
  const projection = there(at.recipient);
  // The order's own roles stand in until the recipient has been loaded, so the card can be read
  // early.
  const roles = projection?.roles ?? order.recipient_roles;
  const scope = identity(order.id, order.current_revision, order.context_generation, projection?.roles?.revision);
  const { inbox, open, close } = useInvitation(scope);
  // Belongs to the open inbox as well as to the scope: a consent ticked for one question does not
  // carry over to the next.
  const consent = useConsent(scope, inbox);
  // Without a projection nothing can be pressed, which is what lets `ask` rely on it being there.
  const disabled = desk.disabled || !projection || command.outdates(desk.order);
  const press = usePress(identity(scope, disabled, inbox, consent.given));

  // Must stay below the hooks. Missing roles are treated like a buyer who receives the order in
  // person.
  if (!roles || roles.recipient_kind === 'SELF') {
    return (
      <Card title={t('tolvar.recipient.setup')}>
        <Notice text={t('tolvar.recipient.self')} />
      </Card>
    );
  }
  const { willingness, payer_kind, physical_handoff_consumed, blockers } = roles;
  const isPayer = payer_kind === 'RECIPIENT';
  // Returns a handler and does not run at once. An open question is closed afterwards, as the new
  // one has to be opened from its own card.
  const ask = ({ purpose, about }: Question) =>
    press(() => void command.run(async api => api.recipientIssue(order.id, recipientIssueBinding(order, projection!, purpose, about)), close));
  const look = ({ challenge_id }: RecipientChallenge) =>
    press(
      () =>
        void command.run(
          api => api.recipientInbox(order.id, challenge_id),
          found => {
            // The reply is checked against what was pressed: the same challenge, still open, the
            // same order and revision. A question written for revision 3 does not open on an order
            // at revision 4; it is dropped silently.
            const { order_id, order_revision } = found.disclosure;
            const isIt = found.challenge_id === challenge_id && found.can_open === true && order_id === order.id && order_revision === order.current_revision;
            if (isIt) open(found);
          },
        ),
    );
  // Called at once with `()`, because the invitation hands over an answer and not a press event,
  // while it still goes through `press` like the other actions.
  const answer = (action: Answer) =>
    press(() => {
      // Holds whatever the buttons allow: no answer without an open question, and no consent to
      // pay from someone who is not the payer.
      if (!inbox || (action === 'CONSENT' && inbox.disclosure.recipient_is_payer !== true)) return;
      // Sends the state of the tick along with the answer, so an affirmation also tells whether
      // the money was agreed to.
      void command.run(async api => api.recipientDecision(inbox.challenge_id, recipientDecisionBinding(order, inbox, action, consent.given)), close);
    })();
  // Joins title and detail with a dot, and shows the title alone if there is no detail. The whole
  // question is the key, as several may share a purpose.
  const button = (question: Question, secondary = false) => (
    <Button key={identity(question)} secondary={secondary} title={[t(question.title), question.detail].filter(Boolean).join(' · ')} disabled={disabled} onPress={ask(question)} />
  );
  // At most one question stands out: the invitation while willingness is pending, and after that
  // the first of the payer's questions. A handoff can be issued once the recipient has affirmed
  // and until it is used up. Blockers that the card already expresses by a notice or a button are
  // filtered out, so they are not said twice.
  return (
    <Card title={t('tolvar.recipient.workspace')}>
      <Notice text={t('tolvar.recipient.noAccount')} />
      <Notice text={t('tolvar.recipient.beforePreparation')} />
      <Status value={willingness} t={t} />
      <Value title={t('tolvar.recipient.payer')} value={t(isPayer ? 'tolvar.recipient.RECIPIENT' : 'tolvar.recipient.ORDERER')} />
      <Blockers values={(projection?.preparation_blockers ?? blockers ?? []).filter(code => !saidHere.includes(code))} t={t} />
      {willingness === 'DECLINED' && <Notice text={t('tolvar.recipient.declined')} />}
      {willingness === 'PENDING' && button({ title: 'tolvar.recipient.invite', purpose: 'WILLINGNESS' })}
      {isPayer && payerQuestions(at, language).map((question, index) => button(question, willingness === 'PENDING' || index > 0))}
      {willingness === 'AFFIRMED' && !physical_handoff_consumed && button({ title: 'tolvar.recipient.handoffIssue', purpose: 'HANDOFF' }, true)}
      <Notice text={t('tolvar.recipient.devInbox')} />
      {projection?.challenges?.map(challenge => (
        <Card key={challenge.challenge_id} title={t(purposeTitle(challenge.purpose))}>
          <Status value={challenge.state} t={t} />
          <Value title={t('tolvar.expires')} value={orderDate(challenge.deadline, language, orderTimezone(order))} />
          <Button secondary title={t('tolvar.recipient.openInbox')} disabled={disabled || challenge.can_open !== true} onPress={look(challenge)} />
        </Card>
      ))}
      {inbox && (
        <Invitation
          language={language}
          t={t}
          inbox={inbox}
          timeZone={orderTimezone(order)}
          isAgreed={consent.given}
          onAgree={isAgreed => press(() => consent.give(isAgreed))()}
          disabled={disabled}
          onAnswer={answer}
          onClose={close}
        />
      )}
    </Card>
  );
}
