/*
 * Lists the packages of one runner's task in a single shape, from what sellers prepared and what
 * the runner bought.
 */
import type { PickupScope } from '../../src/runtime/records/pickups';
import { demoId } from '../market/goods';
import { portionsIn, type Task } from '../runners/tasks';
import { isSought, linesIn } from '../runners/terms';
import type { World } from '../world';

/** Every package, whoever had it ready, and what the runner bought elsewhere. */
export function packagesOf(the: World['the'], { id, order, group, finds }: Task, language = 'en'): PickupScope['packages'] {
  const ready = portionsIn({ the }, { order, group }).flatMap(({ lines, prepared, packages }) =>
    packages.flatMap(({ id: package_id, label }) => {
      // The label ties a package to its line. Wrapping and flattening accepts one label or a list,
      // and a package whose label no line carries is left out.
      const line = lines.find(each => [prepared.lines[each.id]?.package_labels].flat().includes(label));
      return line ? [{ package_id, label, line, quantity: prepared.lines[line.id]!.actual_quantity }] : [];
    }),
  );
  // Bought goods have no prepared package, hence an id built from task and line, and the requested
  // quantity.
  const bought = linesIn(order, group)
    .filter(line => isSought(line) && finds[line.id]?.done === 'BOUGHT')
    .map(line => ({ package_id: demoId(`${id} ${line.id}`), label: null, line, quantity: line.quantity.requested_quantity }));
  return [...ready, ...bought].map(({ line, ...parcel }) => ({ ...parcel, line_id: line.id, product: line.snapshot.names?.[language] ?? line.snapshot.name, unit: line.snapshot.unit }));
}
