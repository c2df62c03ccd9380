/*
 * Checks how a draft becomes the body that is recorded, and when a draft is complete enough for
 * that. The first table sends drafts from `draftOf` through `entryBody` with a fixed id, version
 * and point, and compares the whole body, so a field too many fails as well as a missing one. The
 * second table hands drafts straight to `canRecord`, so these must bring the common fields
 * themselves.
 */
import { expect, test } from 'vitest';
import { typedFrom } from '../../ui/business/form';
import { canRecord, type Draft, draftOf, entryBody } from './entry';

/**
 * The stray spaces and small letters are deliberate: 'tjs ' has to come out as 'TJS' and ' № 1 '
 * as '№ 1', as `says` expects.
 */
const common = { currency_code: 'tjs ', effective_at: '2026-12-23T08:00:00Z', source_reference: ' № 1 ', reason: 'Paid' };
/**
 * What a case types wins over the common fields. The page's point 'stall' counts unless the draft
 * has its own, and null is one: the supplier credit expects null.
 */
const body = (draft: Draft) => entryBody({ ...draft, typed: { ...common, ...draft.typed } }, 'new', 7, 'stall');
const says = { entry_id: 'new', expected_version: 7, trading_point_id: 'stall', ...common, currency_code: 'TJS', source_reference: '№ 1' };
const target = { sku_id: 'dill', lot_id: null, name: 'Dill', lot_reference: null, quantity: '5', manual_share_percent: '100' };

// `rest` is spread last, so a case can override what `says` expects, as the credit does with its
// point. That credit also types the method CASH, which is dropped because its kind neither asks
// for nor knows a method.
test.each<[what: string, draft: Draft, rest: object]>([
  [
    'of a cost, what is blank isn’t known, and a typed zero is one',
    draftOf('COST_BASIS', { sku_id: 'dill', base_quantity: '10', goods_amount: '20', freight_amount: '0', packaging_amount: ' ' }),
    {
      sku_id: 'dill',
      lot_id: null,
      base_quantity: '10',
      goods_amount: '20',
      freight_amount: '0',
      unloading_amount: null,
      packaging_amount: null,
      method: 'UNIT_ACTUAL',
      supersedes_entry_id: null,
    },
  ],
  [
    'a correction names its entry, whatever that didn’t know',
    draftOf('COST_BASIS', typedFrom({ sku_id: 'dill', lot_id: 'l', base_quantity: '1', goods_amount: null }), { corrects: { entry_id: 'old' } }),
    {
      sku_id: 'dill',
      lot_id: 'l',
      base_quantity: '1',
      goods_amount: null,
      freight_amount: null,
      unloading_amount: null,
      packaging_amount: null,
      method: 'LOT_ACTUAL',
      supersedes_entry_id: 'old',
    },
  ],
  [
    'shares count only where they are given by hand',
    draftOf('EXPENSE', { amount: '9', category: 'FREIGHT', scope: 'PRODUCTS', allocation_basis: 'MASS' }, { targets: [target] }),
    {
      amount: '9',
      category: 'FREIGHT',
      scope: 'PRODUCTS',
      allocation_basis: 'MASS',
      expense_treatment: 'OPERATING',
      allocation_targets: [{ sku_id: 'dill', lot_id: null, quantity: '5', manual_share_percent: null }],
    },
  ],
  [
    'a credit of a supplier is always one',
    draftOf('PAYABLE_CREDIT', { amount: '3', parent_id: 'debt', method: 'CASH', inventory_operation_id: '' }, { point: null }),
    { trading_point_id: null, amount: '3', parent_id: 'debt', method: 'SUPPLIER_CREDIT_REPORTED' },
  ],
])('%s', (_, draft, rest) => expect(body(draft)).toEqual({ kind: draft.kind, ...says, ...rest }));

const debt = { ...common, amount: '5', counterparty_reference: 'Vahdat' };
const rent = { ...common, amount: '5', category: 'RENT' };

// Each false case has one cause: a blank reason, a date without a time, a period without bounds,
// products without targets, and a lot whose goods are named but not its `lot_id`.
test.each<[Draft, boolean]>([
  [draftOf('PAYABLE', debt), true],
  [draftOf('PAYABLE', { ...debt, reason: ' ' }), false],
  [draftOf('PAYABLE', { ...debt, effective_at: '2026-12-23' }), false],
  [draftOf('EXPENSE', { ...rent, scope: 'PERIOD' }), false],
  [draftOf('EXPENSE', { ...rent, scope: 'ORDER', order_id: '7' }), true],
  [draftOf('EXPENSE', { ...rent, scope: 'PRODUCTS', allocation_basis: 'MASS' }), false],
  [draftOf('EXPENSE', { ...rent, scope: 'LOT', sku_id: 'dill' }), false],
])('%j can be recorded: %s', (draft, complete) => expect(canRecord(draft)).toBe(complete));
