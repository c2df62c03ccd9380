/*
 * Joins the stock routes into one list and adds a lookup of reference rows by kind, which narrows
 * what the member may see by words and ids, cuts out a page and names its rows in the reader's
 * language.
 */
import { fits, pageAfter, read } from '../operation';
import { coding } from './codes';
import { movements, scope } from './movements';
import { isCalled, told } from './goods';
import { kindOf, type StoredObject } from './objects';
import { storagePlan } from './plan';
import { storageRanges } from './ranges';
import { replenishment } from './replenishment';
import { scanning } from './scanner';
import { stockSetup } from './setup';
import { warehouseTasks } from './tasks';

/** Where a business keeps its goods, as what, and under which codes. */
export const stock = [
  read('/businesses/{business}/warehouse/references/{kind}', ['inventory_view', 'imports_manage'], request => {
    const { at, query } = request;
    // A row without a facility_id or sku_id of its own is matched by its id. The row is spread
    // last, so a field it does have wins.
    const found = kindOf(at.kind).seen(request).filter(
      row => isCalled(row, query['q']) && fits({ facility_id: row.id, sku_id: row.id, ...row }, query, 'facility_id', 'sku_id'),
    );
    const { items, ...rest } = pageAfter<StoredObject>(found, query);
    return {
      ...scope(request),
      kind: at.kind,
      facility_id: query['facility_id'],
      items: items.map(row => told(request, row)),
      ...rest,
    };
  }),
  ...storageRanges,
  ...storagePlan,
  ...movements,
  ...warehouseTasks,
  ...replenishment,
  ...stockSetup,
  ...scanning,
  ...coding,
];
