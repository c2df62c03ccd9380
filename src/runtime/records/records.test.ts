/*
 * Pins down how forgiving the record schemas are towards answers that are sparse, older or partly
 * broken. The first table calls each schema directly on an answer and expects no complaint. The
 * remaining tests go through `as`, which hands back the value as read, so they can show what is
 * left once an unreadable part has been dropped. Shared constants supply the fields that a case
 * isn't about, and each case spreads them and adds the part that it is about.
 */
import { expect, test } from 'vitest';
import { as, type Schema } from '../../base/schema';
import { Market } from '.';
import { CurrentBasket, RoutePreview } from './baskets';
import { TrustedCouriers } from './delivery';
import { ImportJob } from './imports';
import { CatalogueProduct, PointSubscription, SellerOfferPreview } from './offers';
import { ManagementStatement } from './management';
import { Order } from './orders';
import { OnboardingPerson } from './person';
import { CommerceVenue } from './places';
import { PaymentPlan } from './plans';
import { SellerPortion } from './portions';
import { ProcurementPreview } from './procurement';
import { ServiceQuote } from './quotes';
import { RefusalResolution } from './refusals';
import { StaffShift } from './staff';
import { StorageFacility } from './storage';
import { TransferWorkspace } from './transfers';

/**
 * One instant serves wherever a time is needed. In the period below it is both start and end, and
 * the statement with that empty period is still expected to be readable.
 */
const at = '2026-12-23T10:00:00Z';
const whose = { business_id: 'b', employee_user_id: 'e', trading_point_id: 'p' };
const period = { currency_code: 'TJS', reporting_timezone: 'Asia/Dushanbe', period_start: at, period_end: at };
/**
 * The generation is a text here, while that of a quote or an order in these cases is a number, so
 * the two can't be swapped between fixtures.
 */
const facts = { data_origin: 'TEST', bank_verified: false, real_money_movement: false, stock_movement: false, generation: 'g', as_of: at };

/**
 * Has to be readable as it stands: the case without a courier and the transfer test both spread
 * it, and a fault in it would fail them for a reason that isn't theirs.
 */
const order = { id: 'o', buyer_id: 'a', status: 'AGREED', current_revision: 1, context_generation: 1, created_at: at, data: {} };

/** What a service may answer, though the one for this machine never does. */
test.each<[string, Schema<unknown>, object | null]>([
  ['revisions that only it understands', SellerPortion, { id: 'p', order_id: 'o', business_id: 'b', status: 'READY', current_revision: 'r7', order_revision: 'r2' }],
  ['a shift by its other name', StaffShift, { ...whose, shift_id: 's', state: 'ACTIVE', current_revision: 1, data: {} }],
  [
    'sales that are not proven, or a whole number',
    ManagementStatement,
    {
      ...facts,
      business_id: 'b',
      inventory_version: 0,
      scope: period,
      platform: { daily: [{ date: '2026-12-23', goods_amount: 0 }], units: [{ quantity: 2, unit: 'kg' }] },
      details: [{ id: 'd', goods_amount: null, recorded_at: at }],
    },
  ],
  [
    'only the price of what is bought again',
    ProcurementPreview,
    {
      actor_user_id: 'a',
      list_id: 'l',
      list_revision: 1,
      preview_hash: 'h',
      data: { lines: [{ line_id: 'i', snapshot: { name: 'Dill' }, quantity: { goods_subtotal: '5.00' } }], totals: {} },
    },
  ],
  ['a market where a day has no hours', Market, { id: 'm', name: 'Keldora', country_code: 'TJ', city_id: 'c', revision: 1, venue_facts: { operating_hours: [{ day: 7, opens: null, closes: null }] } }],
  ['goods of which only some is to be confirmed', SellerOfferPreview, { business_id: 'b', revision: 1, freshness: { PRICE: 'CURRENT', BATCH: null } }],
  ['a courier whom nobody can trust yet', TrustedCouriers, { context_generation: 1, feedback: { qualified: false, driver_id: null } }],
  ['no basket yet', CurrentBasket, null],
  ['a basket that is still to come', CurrentBasket, { id: null, data: null }],
  ['an older quote', ServiceQuote, { id: 'q', generation: 1, validity_status: 'EXPIRED', data: { components: { currency: 'TJS', service_amount: '9.00' } } }],
  ['an order that no courier has taken on', Order, { ...order, assignment_reference: { id: null } }],
  ['a place of whose goods little is told', CommerceVenue, { venue_id: 'v', registered: [{ id: 'o', revision: 1, name: 'Dill' }] }],
  ['a market that stands on no map', Market, { id: 'm', name: 'Keldora', country_code: 'TJ', city_id: 'c', revision: 1, venue_facts: { physical_location: { latitude: null, longitude: null } } }],
  ['a reason that explains itself', PaymentPlan, { blockers: [{ code: 'ROUTE_CLOSED', detail: 'Until Monday' }] }],
  ['the end of a way, as it was typed', RoutePreview, { destination: { lat: '38.56', lon: '68.78', address: 'Rudaki 1' } }],
  ['a store whose revision only it understands', StorageFacility, { id: 'f', business_id: 'b', status: 'DRAFT', current_revision: 'r7', data: { name: 'Back', purpose: 'STORE' } }],
  ['the last page of a price list', ImportJob, { id: 'j', trading_point_id: 'p', format: 'CSV', state: 'IN_PROGRESS', total_rows: 0, current_revision: 1, items: [], next_after: '' }],
  ['a price for any number of cards', PointSubscription, { state: 'ACTIVE', current_published_card_count: 3, period: { period_start: at, period_end: at, data: { amount: '0', currency: 'TJS', tier: { minimum: null } } } }],
])('%s can be read', (_case, schema, answer) => {
  // A schema called directly returns undefined when the answer fits, not the answer itself. The
  // null basket goes through the same check, which is why the table's type allows null beside
  // objects.
  expect(schema(answer)).toBe(undefined);
});

/**
 * Readable as it is. The test of the order's transfers breaks a copy of it by replacing the text
 * in `state` with the number 7.
 */
const transfer = { id: 't', revision: 1, state: 'NOT_PAID', instruction: { amount: '9.00', currency: 'TJS' } };
const line = { id: 'l', row_number: 1, state: 'REVIEW', current_revision: 1, original: {} };
const refusal = { case_id: 'c', revision: 1, generation: 1, state: 'OPEN' };

// The columns are the case, the schema, the fields around the list, the key of the list, and one
// readable row for it. The list is left out of the fields because the test builds it; the `facts`
// parameter hides the constant of that name.
test.each<[string, Schema<unknown>, object, string, object]>([
  ['a price list', ImportJob, { id: 'j', trading_point_id: 'p', format: 'CSV', state: 'IN_PROGRESS', total_rows: 2, current_revision: 1 }, 'items', line],
  ['what was turned down', RefusalResolution, { order_id: 'o', order_revision: 1 }, 'resolution_cases', refusal],
  ['what is paid to sellers', TransferWorkspace, { remaining: '9.00' }, 'cards', transfer],
])('%s is read without the row that cannot be', (_case, schema, facts, name, row) => {
  // The empty object lacks the fields a row must have, so it alone should go. For sellers'
  // transfers, `cards` goes in as `[{}, transfer]` and comes out as `[transfer]`, with `remaining`
  // still "9.00".
  expect(as(schema, { ...facts, [name]: [{}, row] })).toEqual({ ...facts, [name]: [row] });
});

test('a transfer that cannot be read does not cost its order', () => {
  const payment_workspace = { remaining: '9.00', cards: [{ ...transfer, state: 7 }] };
  // With its only card unreadable, the workspace is expected without `cards` at all, not with an
  // empty list, which `toEqual` would tell apart. Code that reads the cards must therefore cope
  // with a missing list.
  expect(as(Order, { ...order, payment_workspace })).toEqual({ ...order, payment_workspace: { remaining: '9.00' } });
});

test('what a record can do without does not cost the record', () => {
  // A null name is dropped by itself and its neighbour stays: `{ en, tg: null }` becomes `{ en }`.
  // If the whole product were refused, `names` would be undefined and the comparison would fail.
  expect(as(CatalogueProduct, { id: 'p', unit: 'kg', names: { en: 'Dill', tg: null } })?.names).toEqual({ en: 'Dill' });
  // Here the loss is one level higher: a challenge that carries nothing but its state is given up
  // whole, so readers get undefined and never a half-filled challenge.
  expect(as(OnboardingPerson, { actor_user_id: 'a', phone_challenge: { state: 'CONFIRMED' } })?.phone_challenge).toBe(undefined);
});
