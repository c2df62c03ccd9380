import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { ExecutorOfferDetail } from '../../runtime/records/workOffers';
import { ExecutorOfferDetails } from './ExecutorOfferDetails';

const draw = (detail?: ExecutorOfferDetail, compact = false) =>
  render(<ExecutorOfferDetails detail={detail} compact={compact} language="en" t={key => key} />).container.textContent;

test('what is not known is said to be unknown, and no money is made up', () => {
  const text = draw();
  expect(text).toContain('Earnings for this orderNot known yet');
  expect(text).toContain('Delivery areaNot known yet');
  expect(text).toContain('tolvar.cashRequired—');
  expect(text).toContain('Agreed remuneration; this is not payout confirmation.');
});

test('nothing and zero are facts', () => {
  const text = draw({ executor: 'KARVO', earnings: '0', currency: 'TJS', line_count: 0 });
  expect(text).toContain('Earnings for this task0 TJS');
  expect(text).toContain('Item lines0');
});

test('an address is shown only to whom the work is assigned', () => {
  expect(draw({ delivery_address: '5 Demo Street' })).not.toContain('5 Demo Street');
  expect(draw({ delivery_address: '5 Demo Street', detail_scope: 'ASSIGNED' })).toContain('5 Demo Street');
});

test('each seller, and each line where they differ, says whether it still has to be paid', () => {
  const handoff = 'KARVO_HANDOFF_SEPARATE_SETTLEMENT';
  const lines = [
    { name: 'Dill', state: 'NOT_PAID', payment_action: handoff },
    { name: 'Melon', state: 'BUYER_REPORTED_SENT', payment_action: handoff },
  ];
  const goods_payment = { portions: [{ point_label: 'Stall 3', state: 'MIXED', lines }, { state: 'NOT_PAID' }] };
  const text = draw({ goods_payment, payment_status: 'PARTIALLY_CONFIRMED' });
  expect(text).toContain('Only some goods are confirmed paid.');
  expect(text).toMatch(/Stall 3Dill.*Do not purchase again.*Melon.*Buyer reported sent.*Goods.*Goods not paid/);
  const paid = draw({ goods_payment: { ...goods_payment, all_seller_confirmed: true }, payment_status: 'PARTIALLY_CONFIRMED' });
  expect(paid).toContain('Goods paid — do not pay again');
  expect(paid).not.toContain('Only some goods');
});

test('the brief form leaves out what is not known, and holds the full one', () => {
  const text = draw({ earnings: '12.5', currency: 'TJS', earnings_kind: 'GUARANTEED_MINIMUM', distance_km: 3 }, true);
  expect(text).toContain('12.50 TJSMinimum after the conditions are metRoute, km: 3Purchase cash: —Reserve: —');
  expect(screen.getByRole('button', { name: 'Details' }).getAttribute('aria-expanded')).toBe('false');
});
