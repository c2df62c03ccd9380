/*
 * Pins down when an answer or an invitation may be sent, what a paying recipient is asked, and
 * what an order says it waits for. The shared order and inbox agree on order o at revision 4, so a
 * test changes only the facts that it is about. Several records are cast from partial objects, so
 * code that starts to read another field may need it added here. Nothing is rendered or sent: the
 * functions are called directly with plain data.
 */
import { expect, test } from 'vitest';
import type { Order } from '../../runtime/records/orders';
import type { RecipientInbox, RecipientProjection } from '../../runtime/records/recipients';
import type { OrderAtHand } from '../desk';
import { accessWindowOver } from './AccessChoice';
import { type Answer, recipientDecisionBinding } from './decision';
import { recipientCards } from '.';
import { recipientIssueBinding } from './invite';
import { payerQuestions } from './questions';

/**
 * The empty data is needed, since payerQuestions reads data.venue_groups and would throw if data
 * itself were absent.
 */
const order = { id: 'o', current_revision: 4, data: {} } as Order;
const inbox: RecipientInbox = {
  challenge_id: 'c',
  purpose: 'WILLINGNESS',
  state: 'AWAITING',
  can_open: true,
  proof: 'p',
  disclosure: { order_id: 'o', order_revision: 4, recipient_is_payer: true },
};

test('a recipient answers what stands on the screen, and agrees to pay only where they say so', () => {
  // Gives back a function instead of the answer, so that toThrow can make the call itself and
  // catch the failure.
  const answer = (action: Answer, isAgreed: boolean, change: Partial<RecipientInbox> = {}) => () =>
    recipientDecisionBinding(order, { ...inbox, ...change }, action, isAgreed);
  expect(answer('AFFIRM', true)()).toEqual({ proof: 'p', action: 'AFFIRM', payer_consent: true });
  // Declining wins over a given agreement: isAgreed is true here, and payer_consent still comes
  // out false.
  expect(answer('DECLINE', true)()).toMatchObject({ payer_consent: false });
  expect(answer('CONSENT', false)).toThrow('TOLVAR_RECIPIENT_EXPLICIT_CONSENT_REQUIRED');
  // Each change breaks one condition of the first check, which runs before the one about consent.
  const stale: readonly Partial<RecipientInbox>[] = [
    { state: 'EXPIRED' },
    { can_open: false },
    { purpose: 'HANDOFF' },
    { disclosure: { ...inbox.disclosure, order_revision: 3 } },
  ];
  for (const change of stale) expect(answer('AFFIRM', false, change)).toThrow('TOLVAR_RECIPIENT_REVISION_CHANGED');
});

test('an invitation is bound to the order as it is, whatever else it says', () => {
  const projection: RecipientProjection = { order_id: 'o', order_revision: 4, roles: { recipient_kind: 'THIRD_PARTY', revision: 7 } };
  // The extra facts claim order revision 1. The binding spreads them first, so the order's own
  // revision 4 has to win, while quote_id passes through.
  const ask = (change: Partial<RecipientProjection> = {}) => recipientIssueBinding(order, { ...projection, ...change }, 'PAYER_CONSENT', { quote_id: 'q', order_revision: 1 });
  expect(ask()).toMatchObject({ quote_id: 'q', order_revision: 4, expected_role_revision: 7, purpose: 'PAYER_CONSENT' });
  expect(() => ask({ order_revision: 3 })).toThrow('TOLVAR_RECIPIENT_REVISION_CHANGED');
  expect(() => ask({ roles: { recipient_kind: 'SELF', revision: 7 } })).toThrow('TOLVAR_RECIPIENT_REVISION_CHANGED');
});

/** What a recipient who pays is asked about money for the courier. */
const asked = (financial: object) => {
  // Consent to the goods is current, and there are no quotes, plan, places or sellers' cards, so
  // whatever comes back is a payment to the courier.
  const roles = { recipient_kind: 'THIRD_PARTY', revision: 1, payer_consent_current: true };
  const at = { order: { ...order, recipient_roles: roles }, quotes: [], delivery: { financial } } as unknown as OrderAtHand;
  return payerQuestions(at, 'en').map(({ about }) => about);
};

test('of the courier, a recipient pays what is still due in cash, or else the service', () => {
  const attempt = { attempt_id: 's', revision: 1, state: 'AWAITING_TRANSFER', data: { amount: '9.50', currency: 'TJS' } };
  const card = { attempt_id: 'k', revision: 1, kind: 'GOODS', amount: '20.00', state: 'CASH_DUE' };
  // Without a cash workspace the service attempts count, and AWAITING_TRANSFER is one of the two
  // states that are asked about.
  expect(asked({ service_attempts: [attempt] })).toEqual([{ attempt_id: 's' }]);
  // Once there are cards, the service attempt is left out. Of the two cards only k is CASH_DUE,
  // and x drops out with CASH_PROBLEM.
  expect(asked({ service_attempts: [attempt], cash_workspace: { currency: 'TJS', cards: [card, { ...card, attempt_id: 'x', state: 'CASH_PROBLEM' }] } })).toEqual([{ attempt_id: 'k' }]);
  // An empty list of cards is still a list, so nothing falls back to the service attempt.
  expect(asked({ service_attempts: [attempt], cash_workspace: { currency: 'TJS', cards: [] } })).toEqual([]);
});

/**
 * This status always brings up a question about the quote. Whether the order waits for it depends
 * on the consent keys: GOODS without QUOTE:q makes it due, an empty list does not.
 */
const quotes = [{ id: 'q', validity_status: 'CURRENT_UNACCEPTED_REVALIDATION_REQUIRED' }];
/** More stairs than agreed on, at the door. */
const delivery = {
  server_now: '2026-01-01T09:59:59Z',
  access_change: { id: 'a', payer_decision_deadline: '2026-01-01T10:00:00Z' },
  financial: { service_attempts: [{ attempt_id: 's', revision: 1, state: 'AWAITING_TRANSFER', data: { amount: '9.50', currency: 'TJS' } }] },
};

test.each([
  ['have not been asked yet', { willingness: 'PENDING' }, {}, 'Ask the recipient whether they will receive it'],
  ['will not take it', { willingness: 'DECLINED' }, {}, 'The recipient won’t take the order. You can cancel it.', 'resolution'],
  ['have not agreed to pay for the goods', {}, {}, 'Ask the recipient about the payment'],
  ['have not agreed how they pay', { payer_consent_current: true }, { plan: { plan: { id: 'p', state: 'PENDING_PAYER_CONSENT' } } }, 'Ask the recipient about the payment'],
  ['have not agreed to the price of the delivery', { payer_consent_current: true }, { quotes, recipient: { payer_consent_keys: ['GOODS'] } }, 'Ask the recipient about the payment'],
  ['have said all that is needed for now', { payer_consent_current: true }, { quotes, recipient: { payer_consent_keys: ['GOODS', 'QUOTE:q'] } }, undefined],
  ['may have said all that', { payer_consent_current: true }, { quotes, recipient: { payer_consent_keys: [] } }, undefined],
  ['stand before more stairs', { payer_consent_current: true }, { delivery }, 'Decide how the courier gives you the goods'],
  ['wait for somebody else to pay', { payer_kind: 'ORDERER' }, {}, undefined],
])('an order says what it waits for while its recipients %s, and leads to where that is done', (_what, said, facts, next, tab = undefined) => {
  // What a row says is spread last, over a third party who has affirmed, pays, and has not yet
  // consented.
  const roles = { recipient_kind: 'THIRD_PARTY', revision: 1, willingness: 'AFFIRMED', payer_kind: 'RECIPIENT', ...said };
  const at = { order: { ...order, recipient_roles: roles }, quotes: [], ...facts } as unknown as OrderAtHand;
  // The order of the cards decides here. Before the stairs the courier's transfer is due as well,
  // but the access card stands first and its text is the one found.
  const first = recipientCards.find(({ due }) => due!(at, 'en'));
  expect([first?.due!(at, 'en'), first?.dueIn?.(at)]).toEqual([next, tab]);
});

test('nobody decides about stairs once the server’s time for it is over, or unknown', () => {
  const change = { id: 'a', payer_decision_deadline: '2026-01-01T10:00:00Z' };
  // One second before the deadline, exactly at it, and no time from the server: the deadline
  // itself already counts as over.
  const moments = ['2026-01-01T09:59:59Z', '2026-01-01T10:00:00Z', undefined];
  expect(moments.map(server_now => accessWindowOver({ server_now, access_change: change }))).toEqual([false, true, true]);
  expect(accessWindowOver({ server_now: moments[0], access_change: { id: 'a' } })).toBe(true);
});
