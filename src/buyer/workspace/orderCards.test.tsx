/*
 * Checks single entries of `orderCards`, found by name: the packing card by rendering it, the
 * assignment and transfers cards by calling `due`, which returns the text of the next step or
 * undefined. The objects hold just the fields that these paths need, hence the casts.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { OrderAtHand, OrderCardProps } from '../desk';
import { orderCards } from './orderCards';

/**
 * Other keys come back as they are, so a blocker looked up under a wrong key would show the key
 * and fail the test.
 */
const t = (key: string) => (key === 'tolvar.blocker.SCALE_BROKEN' ? 'The scale is broken' : key);

test('among the details of an order stands what keeps its sellers from going on', () => {
  const { Content } = orderCards.find(({ name }) => name === 'packing')!;
  const card = { desk: { present: { t, language: 'en' } }, at: { order: { fulfillment: { blockers: ['SCALE_BROKEN'] } } } };
  render(<Content {...(card as unknown as OrderCardProps)} />);
  expect(screen.queryByText('The scale is broken')).not.toBeNull();
});

test.each([
  ['their transfer', 'PHONE_TRANSFER', 'Pay the courier: 20.00 TJS'],
  ['nothing, where it is cash', 'CASH', undefined],
])('of what a courier gets beforehand, a buyer has to report %s', (_what, method, next) => {
  // Both rows use this same attempt, so only the route's method decides: a phone transfer gives
  // "20.00 TJS" to pay, cash gives nothing.
  const attempt = { attempt_id: 'a', state: 'AWAITING_TRANSFER', data: { amount: '20.00', currency: 'TJS' } };
  const at = { order: { data: {} }, plan: { plan: { data: { route: { method } } } }, participant: { attempts: [{ attempt }] } };
  expect(orderCards.find(({ name }) => name === 'assignment')!.due!(at as unknown as OrderAtHand, 'en')).toBe(next);
});

test('whose money comes back is told to look for it', () => {
  const card = { state: 'SELLER_CONFIRMED_RECEIVED', recovery_case_id: 'case', instruction: { amount: '12.80' } };
  const at = { order: { data: {}, payment_workspace: { cards: [card] } } };
  expect(orderCards.find(({ name }) => name === 'transfers')!.due!(at as unknown as OrderAtHand, 'en')).toBe('Check the return of your money');
});
