/** Rows together with others of the same name, in the order in which these names came first. */
export function grouped<Row, Name>(rows: readonly Row[], nameOf: (row: Row) => Name): ReadonlyMap<Name, readonly [Row, ...Row[]]> {
  const groups = new Map<Name, [Row, ...Row[]]>();
  for (const row of rows) {
    const name = nameOf(row);
    const group = groups.get(name);
    if (group) group.push(row);
    else groups.set(name, [row]);
  }
  return groups;
}
