import { randomUUID } from 'node:crypto';
import type { Operation } from '../operation';
import type { Reach } from '../world';
import { books, drawn, takenFrom } from '../stock/books';
import { articlesOf } from '../stock/goods';
import type { Portion } from './order';

/**
 * Packed goods leave the stock, as far as it knows of them: a shop sells what lies there, counted or not. A line that was
 * picked from its place already has left it.
 */
export function takePrepared({ the, actor }: Reach & Pick<Operation, 'actor'>, { business_id, lines, prepared }: Portion): void {
  const picked = new Map(the(books).entries(business_id).flatMap(entry => (entry.kind === 'PICK' ? [[entry.about, entry] as const] : [])));
  for (const { id, snapshot } of lines) {
    const quantity = prepared.lines[id]?.actual_quantity;
    const staged = picked.get(id)?.lines.filter(({ state }) => state === 'STAGING');
    if (staged?.length) {
      const left = staged.map(({ quantity: part, ...slot }) => takenFrom(slot, part));
      the(books).record({ id: randomUUID(), business_id, kind: 'DISPATCH', actor_user_id: actor.id, about: id, lines: left });
    }
    if (!quantity || picked.has(id)) continue;
    const sources = articlesOf({ the }, snapshot.offer_id!).flatMap(article => the(books).sources(article.id));
    const taken = drawn(sources, String(quantity)).map(({ position, part }) => takenFrom(position, part));
    if (taken.length) the(books).record({ id: randomUUID(), business_id, kind: 'PICK', actor_user_id: actor.id, about: id, lines: taken });
  }
}
