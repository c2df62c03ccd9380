import { ensure } from '../base/failure';
import type { TolvarAPI } from './api';
import type { WarehouseReference, WarehouseReferencePage } from './records/warehouse';
import type { Query } from './runtime';

type Api = Pick<TolvarAPI, 'warehouseReferences'>;
type Whose = { readonly actor: string; readonly business: string };
export type ReferenceKind = 'facilities' | 'locations' | 'skus' | 'lots';

type Page = { readonly business_id: string; readonly actor_user_id?: string | null | undefined; readonly items: readonly unknown[] };

/** A page of the warehouse. One for another person or business, or about anything else than was asked, is refused whole. */
export function pageFor<Found extends Page>({ actor, business }: Whose, page: Found, asked: Partial<Found> = {}): Found {
  const isOurs = page.business_id === business && (page.actor_user_id ?? actor) === actor && page.items.length <= 30;
  const names = Object.keys(asked) as (keyof Found)[];
  ensure(isOurs && names.every(name => (page[name] ?? null) === (asked[name] ?? null)), 'WAREHOUSE_PAGE_SCOPE_MISMATCH');
  return page;
}

/** A page of what forms of the warehouse choose from. */
export async function readReferences(api: Api, whose: Whose, kind: ReferenceKind, query: Query): Promise<WarehouseReferencePage> {
  const page = await api.warehouseReferences(whose.business, kind, { limit: 30, ...query });
  return pageFor(whose, page, { kind, facility_id: query['facility_id'] as string | undefined });
}

const mostPages = 100;

/** Reads on until a record is found, on whatever page it stands. */
export async function findReference(
  api: Api,
  whose: Whose,
  kind: ReferenceKind,
  query: Query,
  isMeant: (row: WarehouseReference) => boolean,
): Promise<WarehouseReference | undefined> {
  let after: string | undefined;
  for (let read = 0; read < mostPages; read += 1) {
    const { items, has_more, next_after } = await readReferences(api, whose, kind, { ...query, after });
    const found = items.find(isMeant);
    if (found || !has_more || !next_after || next_after === after) return found;
    after = next_after;
  }
  return undefined;
}
