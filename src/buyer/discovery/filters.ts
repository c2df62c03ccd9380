import type { MapArea } from '../../maps/views';

/** What a search is narrowed by. */
export type Filters = Partial<MapArea> & {
  readonly venue_kind?: string;
  readonly payment_method?: string;
  readonly open_now?: boolean;
  readonly approved_partner?: boolean;
  readonly delivery_available?: boolean;
  readonly current_sources_only?: boolean;
};

const kinds = ['MARKET', 'SUPERMARKET', 'STORE', 'PARTNER_VENUE'];
const methods = ['CASH_AT_PICKUP', 'PARTICIPANT_PHONE_TRANSFER', 'EXTERNAL_POS_AT_VENUE', 'MODE_B_CASH_AT_HANDOFF'];
const conditions: Readonly<Record<string, 'open_now' | 'approved_partner' | 'delivery_available' | 'current_sources_only' | undefined>> = {
  OPEN_NOW: 'open_now',
  APPROVED_PARTNER: 'approved_partner',
  DELIVERY_AVAILABLE: 'delivery_available',
  CURRENT_SOURCES: 'current_sources_only',
};

/** The part of a search that a filter decides, and what it makes of it. */
function partOf(code: string) {
  if (kinds.includes(code)) return ['venue_kind', code] as const;
  if (methods.includes(code)) return ['payment_method', code] as const;
  const condition = conditions[code];
  return condition && ([condition, true] as const);
}

export function isApplied(filters: Filters, code: string): boolean {
  const part = partOf(code);
  return part !== undefined && filters[part[0]] === part[1];
}

/** Applied once more, a filter no longer holds. One that nobody knows here changes nothing. */
export function applied(filters: Filters, code: string): Filters {
  const part = partOf(code);
  if (!part) return filters;
  const { [part[0]]: _before, ...others } = filters;
  return isApplied(filters, code) ? others : { ...others, [part[0]]: part[1] };
}
