/*
 * Holds the rules for each kind of stock movement in one table and applies them to a filled-in
 * form. isWhole tells whether a movement can be confirmed; itemOf and originOf turn it into the
 * parts of a request. Those two check nothing themselves, so isWhole has to be asked before them.
 * Nothing here keeps state: the results depend on the arguments and the tables alone.
 */
import { isUuid } from '../../../base/ids';
import type { JsonObject } from '../../../base/json';
import type { WarehouseReference } from '../../../runtime/records/warehouse';
import type { Right } from '../../../runtime/rights';

/**
 * The two flags work twice: isWhole demands the place, and itemOf sends its id, only where the
 * flag is set.
 */
type Kind = {
  readonly right: Right;
  /** Whether goods leave a place. */
  readonly from: boolean;
  /**
   * Whether goods are put in a place. It then has to pass takesGoods, while a place that goods
   * leave only has to be chosen.
   */
  readonly to: boolean;
  /** In which states they can be before and after. */
  readonly sources: readonly State[];
  readonly destinations: readonly State[];
};

export type State = 'AVAILABLE' | 'QUARANTINE' | 'RETURNS' | 'STAGING';

/**
 * Goods can come out of STAGING but aren't put into that state by these kinds.
 */
const any = {
  sources: ['AVAILABLE', 'QUARANTINE', 'RETURNS', 'STAGING'],
  destinations: ['AVAILABLE', 'QUARANTINE', 'RETURNS'],
} as const;

/** What can happen to goods, in the order in which it is offered. */
export const movementKinds = {
  OPENING: { right: 'inventory_receive', from: false, to: true, ...any },
  RECEIVE: { right: 'inventory_receive', from: false, to: true, ...any },
  RETURN: { right: 'inventory_receive', from: false, to: true, sources: [], destinations: ['QUARANTINE', 'RETURNS'] },
  RETURN_INSPECT: { right: 'inventory_adjust', from: true, to: true, sources: ['QUARANTINE', 'RETURNS'], destinations: ['AVAILABLE'] },
  MOVE: { right: 'inventory_move', from: true, to: true, ...any },
  PUTAWAY: { right: 'inventory_move', from: true, to: true, ...any },
  WASTE: { right: 'inventory_adjust', from: true, to: false, ...any },
  STOCK_ONLY: { right: 'inventory_adjust', from: true, to: false, ...any },
} as const satisfies Readonly<Record<string, Kind>>;
/**
 * Taken from the table, so a new row there is a new kind here. `as const satisfies` checks each
 * row against Kind and still keeps the names exact.
 */
export type MovementKind = keyof typeof movementKinds;

/**
 * Every field is there for every kind, even where the kind has no use for it; the functions below
 * pick by kind. Texts are as they were typed, so they are trimmed where that matters.
 */
export type Movement = {
  readonly kind: MovementKind;
  readonly sku: WarehouseReference | undefined;
  readonly lot: WarehouseReference | undefined;
  readonly unit: string;
  readonly quantity: string;
  readonly from: WarehouseReference | undefined;
  readonly to: WarehouseReference | undefined;
  readonly sourceState: State;
  readonly destinationState: State;
  readonly returnOperation: string;
  readonly inspectionReason: string;
  readonly sourceReference: string;
  readonly manualReview: string;
};

/** The states with which a kind begins, where the ones before it don't fit. */
export const statesFor = (kind: MovementKind, sourceState: State) => ({
  destinationState: kind === 'RETURN' ? ('RETURNS' as const) : ('AVAILABLE' as const),
  sourceState: kind === 'RETURN_INSPECT' ? ('RETURNS' as const) : sourceState,
});

/**
 * The states of goods that came back: a return has to end in one of them, and an inspection has to
 * start from one.
 */
const returned: readonly State[] = ['QUARANTINE', 'RETURNS'];
/**
 * Kinds of place, not states. An inspection releases goods as AVAILABLE, so it can't leave them in
 * a place meant for goods kept aside.
 */
const keptAside = ['RETURNS', 'QUARANTINE', 'STAGING', 'TRANSIT'];

/** Whether goods can be put somewhere: it is published, and still there. */
export const takesGoods = (place: WarehouseReference | undefined): boolean => Boolean(place?.published_revision) && place?.status !== 'ARCHIVED';

/** Whether a movement says all that its kind needs. */
export function isWhole(movement: Movement, can: (right: Right) => boolean): boolean {
  const { kind, sku, unit, from, to, sourceState, destinationState, returnOperation, inspectionReason } = movement;
  const needs: Kind = movementKinds[kind];
  if (!sku || !unit || !can(needs.right)) return false;
  // Refuses an archived or unpublished destination for the kinds that need one. For a loss, `to`
  // is not looked at.
  if ((needs.from && !from) || (needs.to && !takesGoods(to))) return false;
  // Lowercased first, so an id typed in capitals passes as well.
  const named = isUuid(returnOperation.trim().toLowerCase());
  if (kind === 'RETURN') return named && returned.includes(destinationState);
  // The remaining kinds need nothing beyond the checks above; only an inspection goes on to its
  // reason and states.
  if (kind !== 'RETURN_INSPECT') return true;
  // An inspection has to change both state and place, so the same place at both ends is refused.
  const goesBack = returned.includes(sourceState) && destinationState === 'AVAILABLE' && from?.id !== to?.id;
  // The reason needs ten characters without the spaces around it. A place without a kind is looked
  // up as '', which isn't in the list, so it is accepted.
  return named && inspectionReason.trim().length >= 10 && goesBack && !keptAside.includes(to?.kind ?? '');
}

/**
 * The revision of a chosen destination is sent even when the kind has no destination: WASTE with a
 * place of revision 3 gives a null id and revision 3. The states are sent for every kind as they
 * stand.
 */
export function itemOf(movement: Movement): JsonObject {
  const { kind, sku, lot, unit, quantity, from, to, sourceState, destinationState, manualReview } = movement;
  const needs: Kind = movementKinds[kind];
  // A flag that is false and an id that is missing both end as null, so the two place fields are
  // always present: RECEIVE has a null source even if one is still chosen.
  return {
    sku_id: sku?.id ?? null,
    lot_id: lot?.id ?? null,
    unit,
    quantity,
    source_location_id: (needs.from && from?.id) || null,
    destination_location_id: (needs.to && to?.id) || null,
    source_state: sourceState,
    destination_state: destinationState,
    ...(to && { destination_revision: to.published_revision ?? null }),
    manual_review_reason: manualReview || null,
  };
}

/** Where the goods come from, as far as anybody knows. */
export const originOf = ({ kind, sourceReference, returnOperation }: Movement): JsonObject => ({
  ...(sourceReference && { source: 'MANUALLY_DECLARED', source_reference: sourceReference }),
  ...(kind === 'RETURN' && { return_operation_id: returnOperation.trim() }),
});
