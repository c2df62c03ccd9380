import { grouped } from '../../base/grouped';
import { identity } from '../../base/ids';

/** A package of an order, as a line of its packing list. */
export type PackageLine = {
  readonly business_id?: string | null;
  readonly point_id?: string | null;
  readonly seller_portion_id?: string | null;
  readonly source_type?: string | null;
  readonly line_id?: string | null;
  readonly package_id: string;
  readonly seller_name?: string | null;
  /** Whether its items are to be checked one by one. */
  readonly item_check_required?: boolean;
  readonly item_check?: { readonly outcome?: string | null } | null;
  readonly product_names?: Readonly<Record<string, string>> | null;
  readonly product_name?: string | null;
  readonly quantity?: string | number | null;
  readonly unit?: string | null;
};

const sellerOf = (line: PackageLine) =>
  identity(line.business_id, line.point_id, line.seller_portion_id, line.source_type);

/** The packages by seller, and those of each seller by order line. */
export const packingGroups = (packages: readonly PackageLine[]) =>
  [...grouped(packages, sellerOf).values()].map(lines => ({
    name: lines[0].seller_name,
    lines: [...grouped(lines, ({ line_id, package_id }) => line_id ?? package_id).values()],
  }));
