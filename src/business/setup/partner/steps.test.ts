/*
 * Checks how the fields of a step are taken apart into entries, put together again for sending,
 * and filled in at first. Results are compared after `together`, so they have the form in which
 * fields are sent.
 */
import { expect, test } from 'vitest';
import { apart, beginning, together } from './steps';

/**
 * One field of each kind: plain, entries, chosen and days.
 */
const saved = { legal_name: 'A', governed_fields: { tax: '1', licence: '2' }, document_ids: ['a'], fulfillment_hours: [{ day: 2, opens: '08:00', closes: '18:00' }] };

test('only what somebody has changed is sent, and in a field of entries it stands beside the entries of others', () => {
  const entries = apart(saved);
  expect(together(entries)).toEqual(saved);
  expect(together(entries, entries)).toEqual({});
  // Licence '2' hasn't changed but is sent with the tax number, because a field of entries goes as
  // a whole. False takes 'a' out, true adds 'b', and the name and hours stay out as they are
  // unchanged.
  const typed = { ...entries, 'governed_fields.tax': '3', 'document_ids.a': false, 'document_ids.b': true };
  expect(together(typed, entries)).toEqual({ governed_fields: { tax: '3', licence: '2' }, document_ids: ['b'] });
});

test('days stand in their order, and a day off is left out', () => {
  // Day 1 is added after day 2, so only sorting can put it first.
  const entries = { ...apart(saved), 'fulfillment_hours.1': { day: 1, opens: '', closes: '' } };
  expect(together(entries)['fulfillment_hours']).toMatchObject([{ day: 1 }, { day: 2 }]);
  expect(together({ ...entries, 'fulfillment_hours.2': undefined })['fulfillment_hours']).toMatchObject([{ day: 1 }]);
});

test('a step begins with what is known, and with what was saved on it', () => {
  // The name is in both places: 'Greens' from the draft wins over 'Bahor', while the responsible
  // user comes from the prefill alone.
  const application = { business_id: 'b', venue_id: 'm', revision: 1, prefill: { display_name: 'Bahor', responsible_user_id: 'u' }, draft: { BUSINESS: { display_name: 'Greens' } } };
  const point = { id: 'p', business_id: 'b', label: 'Row 4', market_id: 'm', pickup: { id: 'k', label: 'Gate' } };
  const market = { id: 'm', name: 'Keldora', country_code: 'TJ', city_id: 'c', revision: 3 };
  expect(together(beginning('BUSINESS', application, point, market))).toEqual({ display_name: 'Greens', responsible_user_ids: ['u'] });
  expect(together(beginning('PICKUP_HOURS', application, point, market))).toEqual({ trading_point_id: 'p', pickup_point_ids: ['k'], use_venue_hours: true });
});
