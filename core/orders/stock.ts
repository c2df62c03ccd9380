import { randomUUID } from 'node:crypto';
import { demoId } from '../market/goods';
import { offers } from '../market/offers';
import type { Operation } from '../market/operation';
import type { World } from '../world';
import { books, drawn, takenFrom } from '../stock/books';
import { articlesOf } from '../stock/goods';
import type { Portion } from './portions';

/**
 * Packed goods leave the stock, as far as it knows of them: a shop sells what lies there, counted or not. A line that was
 * picked from its place already has left it.
 */
export function takePrepared({ the, actor }: Pick<World, 'the'> & Pick<Operation, 'actor'>, { business_id, trading_point_id, lines, order, prepared }: Portion): void {
  const picked = new Map(the(books).entries(business_id).flatMap(entry => (entry.kind === 'PICK' ? [[entry.about, entry] as const] : [])));
  lines.forEach(({ id }, index) => {
    const product = demoId(`product ${order[index]![0]}`);
    const sold = the(offers).find(({ offer }) => offer.trading_point_id === trading_point_id && offer.product_id === product);
    const articles = articlesOf({ the }, sold?.offer.id);
    const quantity = prepared.lines[id]?.actual_quantity;
    const staged = picked.get(id)?.lines.filter(({ state }) => state === 'STAGING');
    if (staged?.length) {
      const left = staged.map(({ quantity: part, ...slot }) => takenFrom(slot, part));
      the(books).record({ id: randomUUID(), business_id, kind: 'DISPATCH', actor_user_id: actor.id, about: id, lines: left });
    }
    if (!quantity || picked.has(id)) return;
    const sources = articles.flatMap(article => the(books).sources(article.id));
    const taken = drawn(sources, String(quantity)).map(({ position, part }) => takenFrom(position, part));
    if (taken.length) the(books).record({ id: randomUUID(), business_id, kind: 'PICK', actor_user_id: actor.id, about: id, lines: taken });
  });
}
