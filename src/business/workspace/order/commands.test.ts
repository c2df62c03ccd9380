/*
 * Checks how typed facts decide whether an order in preparation can be saved or marked ready.
 */
import { expect, test } from 'vitest';
import type { PreparationEntry } from '../../../runtime/records/portions';
import { orderCommands, type Seen } from './commands';

const order = { id: 'portion', order_id: 'order', business_id: 'shop', status: 'PREPARING', current_revision: 1, order_revision: 1 };
const typing = (entry?: PreparationEntry): Seen => ({
  order,
  typed: entry ? { dill: entry } : {},
  actor: 'ann',
  mayPrepare: true,
  isOwner: false,
});

// Each pair is save, then ready. An emptied day is readable, so it can be saved, but it still
// counts as typed and holds ready back. '2027-1-5' is not readable and blocks both.
test.each([
  ['nothing', undefined, [true, true]],
  ['a quantity', { actual_quantity: '2' }, [true, false]],
  ['a day', { expiry_date: '2027-01-05' }, [true, false]],
  ['a day that was emptied', { expiry_date: '' }, [true, false]],
  ['what is no day yet', { expiry_date: '2027-1-5' }, [false, false]],
])('with %s typed, an order can be saved or is ready', (_what, entry, [save, ready]) => {
  const seen = typing(entry);
  expect([orderCommands.save.open(seen), orderCommands.ready.open(seen)]).toEqual([save, ready]);
});
