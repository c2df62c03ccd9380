import type { JsonObject } from '../../base/json';
import type { AllocationSource, JournalRow } from '../../runtime/records/management';
import type { WarehouseReference } from '../../runtime/records/warehouse';
import type { Work } from '../../ui/page/Workplace';
import type { TextKey } from '../../ui/words/language';
import { type Form, isComplete, sent, type Typed } from '../../ui/business/form';

/** Every field in which a fact of the journal is told. */
export const entryFields = {
  currency_code: { input: 'text', send: 'in capitals', needed: true },
  effective_at: { input: 'instant', needed: true },
  source_reference: { input: 'text', needed: true },
  reason: { input: 'lines', needed: true },
  amount: { input: 'number', needed: true },
  base_quantity: { input: 'number', needed: true },
  goods_amount: { input: 'number', send: 'null when blank' },
  freight_amount: { input: 'number', send: 'null when blank' },
  unloading_amount: { input: 'number', send: 'null when blank' },
  packaging_amount: { input: 'number', send: 'null when blank' },
  category: { input: ['RENT', 'COLD_STORAGE', 'UTILITIES', 'STAFF', 'FREIGHT', 'UNLOADING', 'PACKAGING', 'OTHER'], needed: true },
  scope: { input: ['PERIOD', 'LOT', 'ORDER', 'PRODUCTS'], needed: true },
  period_start: { input: 'instant', needed: true },
  period_end: { input: 'instant', needed: true },
  order_id: { input: 'text', needed: true },
  expense_treatment: { input: ['OPERATING', 'ACQUISITION_ALLOCATION'] },
  allocation_basis: { input: ['MANUAL_SHARES', 'ACQUISITION_VALUE', 'MASS'], needed: true },
  counterparty_reference: { input: 'text', needed: true },
  inventory_operation_id: { input: 'text', send: 'unless blank' },
  account_reference: { input: 'text', needed: true },
  from_account: { input: 'text', needed: true },
  to_account: { input: 'text', needed: true },
  receivable_credit_amount: { input: 'number', needed: true },
  return_operation_id: { input: 'text', send: 'null when blank' },
  method: { input: ['CASH', 'EXTERNAL_TRANSFER_REPORTED'], needed: true },
  // Known from where the form was opened, or chosen from a list.
  parent_id: { input: 'text', needed: true },
  sale_id: { input: 'text', needed: true },
  cost_entry_id: { input: 'text', send: 'null when blank' },
  sku_id: { input: 'text', needed: true },
  lot_id: { input: 'text', send: 'null when blank' },
} satisfies Form;
export type EntryField = keyof typeof entryFields;

const commonFields = ['currency_code', 'effective_at', 'source_reference', 'reason'] as const satisfies readonly EntryField[];

export type Kind = {
  /** What the form asks for, from the top. */
  readonly asks: readonly EntryField[];
  /** What goes along besides. */
  readonly knows?: readonly EntryField[];
  /** What the person should know first. */
  readonly note?: 'componentsBoundary' | 'saleCreditBoundary' | 'saleRefundBoundary';
};

const costs = ['goods_amount', 'freight_amount', 'unloading_amount', 'packaging_amount'] as const;

export const entryKinds = {
  COST_BASIS: { asks: ['base_quantity', ...costs], knows: ['sku_id', 'lot_id'], note: 'componentsBoundary' },
  EXPENSE: { asks: ['amount', 'category', 'scope'] },
  PAYABLE: { asks: ['amount', 'counterparty_reference'], knows: ['cost_entry_id'] },
  PAYABLE_PAYMENT: { asks: ['amount', 'method'], knows: ['parent_id'] },
  PAYABLE_CREDIT: { asks: ['amount', 'inventory_operation_id'], knows: ['parent_id'] },
  RECEIVABLE_COLLECTION: { asks: ['amount', 'method'], knows: ['sale_id'] },
  CAPITAL_IN: { asks: ['amount', 'account_reference', 'method'] },
  CAPITAL_OUT: { asks: ['amount', 'account_reference', 'method'] },
  ACCOUNT_TRANSFER: { asks: ['amount', 'from_account', 'to_account'] },
  SALE_CREDIT: { asks: ['amount', 'receivable_credit_amount', 'return_operation_id'], knows: ['sale_id'], note: 'saleCreditBoundary' },
  SALE_REFUND_REPORTED: { asks: ['amount', 'method'], knows: ['parent_id', 'sale_id'], note: 'saleRefundBoundary' },
} as const satisfies Readonly<Record<string, Kind>>;
export type EntryKind = keyof typeof entryKinds;
export const isEntryKind = (kind: string | null | undefined): kind is EntryKind => Object.hasOwn(entryKinds, kind ?? '');

/** What an expense is asked besides, by what it was for. */
const scopes: Readonly<Record<string, Kind>> = {
  PERIOD: { asks: ['period_start', 'period_end'] },
  LOT: { asks: [], knows: ['lot_id'] },
  ORDER: { asks: ['order_id'] },
  PRODUCTS: { asks: ['expense_treatment', 'allocation_basis'] },
};

/** Goods on which a part of an expense is to fall. */
export type Target = Pick<AllocationSource, 'sku_id' | 'lot_id' | 'name' | 'lot_reference' | 'quantity'> & {
  readonly manual_share_percent: string | null;
  readonly unit?: string | null | undefined;
};
export const mostTargets = 100;

/** Goods of the warehouse, and perhaps one batch of them. */
export type Picked = { readonly sku?: WarehouseReference | undefined; readonly lot?: WarehouseReference | undefined };

/** An entry while it is written. */
export type Draft = {
  readonly kind: EntryKind;
  readonly typed: Typed;
  /** The point to which it belongs; null for the whole business. Without it, that of the page. */
  readonly point?: string | null | undefined;
  /** The entry whose place it takes. */
  readonly corrects?: JournalRow;
  /** The debt, the sale or the entry that it follows from. */
  readonly follows?: JournalRow;
  /** How much of that was open when it was typed. */
  readonly revision?: string;
  /** Recorded expenses of which a part belongs to this cost. */
  readonly expenses: readonly string[];
  readonly targets: readonly Target[];
  /** The goods that are picked now, and for a further target how much of it falls on them. */
  readonly picked?: Picked;
  readonly quantity?: string;
  readonly share?: string;
};

export const draftOf = (kind: EntryKind, typed: Typed = {}, more: Partial<Draft> = {}): Draft => ({
  kind,
  typed,
  expenses: [],
  targets: [],
  ...more,
});

const aboutGoods: readonly string[] = ['COST_BASIS', 'LOT', 'PRODUCTS'];

/** Whether somebody can write such an entry: who may not see the stock can't say which goods it is about. */
export const isWritable = (word: string, { can }: Pick<Work, 'can'>): boolean => !aboutGoods.includes(word) || can('inventory_view');

/** What a field is called. */
export const titleOf = (name: string): TextKey => (name === 'method' ? 'mg.paidBy' : (`mg.${name}` as TextKey));

const partsOf = ({ kind, typed }: Draft): readonly Kind[] =>
  kind === 'EXPENSE' ? [entryKinds.EXPENSE, scopes[typed['scope'] ?? ''] ?? scopes['PERIOD']!] : [entryKinds[kind]];

/** The fields that a draft asks for now. */
export const askedFields = (draft: Draft): readonly EntryField[] => partsOf(draft).flatMap(({ asks }) => asks);

const sentFields = (draft: Draft): readonly EntryField[] =>
  partsOf(draft).flatMap(({ asks, knows = [] }) => [...asks, ...knows]);

export const canRecord = (draft: Draft): boolean => {
  const { typed, targets } = draft;
  const lacksGoods = (typed['scope'] === 'PRODUCTS' && !targets.length) || (typed['scope'] === 'LOT' && !typed['lot_id']);
  return !lacksGoods && isComplete(entryFields, [...commonFields, ...sentFields(draft)], typed);
};

/** What of an entry follows from the rest of it. */
function derived({ kind, typed, corrects, expenses, targets }: Draft): JsonObject {
  switch (kind) {
    case 'COST_BASIS':
      return {
        method: typed['lot_id'] ? 'LOT_ACTUAL' : 'UNIT_ACTUAL',
        supersedes_entry_id: corrects?.entry_id ?? null,
        ...(expenses.length > 0 && { allocation_entry_ids: expenses }),
      };
    case 'EXPENSE': {
      const isManual = typed['allocation_basis'] === 'MANUAL_SHARES';
      const share = (target: Target) => (isManual ? target.manual_share_percent : null);
      return {
        ...(typed['scope'] === 'PRODUCTS' && {
          expense_treatment: typed['expense_treatment'] ?? 'OPERATING',
          allocation_targets: targets.map(target => ({
            sku_id: target.sku_id,
            lot_id: target.lot_id ?? null,
            quantity: target.quantity,
            manual_share_percent: share(target),
          })),
        }),
        ...(corrects && { supersedes_entry_id: corrects.entry_id ?? null }),
      };
    }
    case 'PAYABLE_CREDIT':
      return { method: 'SUPPLIER_CREDIT_REPORTED' };
    default:
      return {};
  }
}

/** An entry as it is recorded. */
export function entryBody(draft: Draft, entry_id: string, expected_version: number, point: string | undefined): JsonObject {
  const { kind, typed } = draft;
  return {
    entry_id,
    kind,
    expected_version,
    trading_point_id: draft.point === undefined ? (point ?? null) : draft.point,
    ...sent(entryFields, commonFields, typed),
    ...sent(entryFields, sentFields(draft), typed),
    ...derived(draft),
  };
}
