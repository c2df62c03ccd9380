/*
 * Turns the baskets of one buyer, filled from a fixed list of wishes, into portions of orders. The
 * route hands the basket id to the world's Baskets, whose counter alone decides which basket is
 * open. A confirmed portion joins the list of portions first; after that it is either offered at
 * the work desk or passed to told, depending on whether its wish has a together.
 */
import { demoBusinesses, demoPeople, demoPoints } from '../demo';
import { businesses } from '../market/businesses';
import { demoId } from '../market/goods';
import { post } from '../market/operation';
import { refuse } from '../router';
import type { World } from '../world';
import { type Order, portionOf, portions, type Terms, told } from './portions';
import { workDesk } from './workOffers';

type Wish = {
  readonly business: { readonly id: string };
  readonly point: { readonly id: string };
  readonly order: Order;
  readonly terms: Terms;
  /** Somebody has to take on the preparation of what is ordered together with goods of others, in a venue of this kind. */
  readonly together?: 'MARKET' | 'SHOPPING_CENTRE';
};

const { greens, bakery } = demoBusinesses;
const front = { business: greens, point: demoPoints.greensFront };
const back = { business: greens, point: demoPoints.greensBack };
const kiosk = { business: bakery, point: demoPoints.bakery };

/** What buyers want, one after the other, and then again from the beginning. */
const wishes: readonly Wish[] = [
  { ...front, order: [['tomatoes', '1.5'], ['dill', '2']], terms: { collector: 'COURIER', payment: 'TRANSFER' } },
  { ...back, order: [['melon', '1'], ['cucumbers', '2']], terms: { collector: 'KARVO', payment: 'CASH' } },
  { ...kiosk, order: [['flatbread', '6']], terms: { collector: 'COURIER', payment: 'TRANSFER' }, together: 'SHOPPING_CENTRE' },
  { ...front, order: [['cucumbers', '1'], ['tomatoes', '0.8'], ['dill', '1']], terms: { collector: 'COURIER', payment: 'CASH' } },
  { ...kiosk, order: [['sambusa', '8'], ['flatbread', '2']], terms: { collector: 'BUYER', payment: 'CASH' } },
  { ...front, order: [['melon', '2']], terms: { collector: 'KARVO', payment: 'TRANSFER' }, together: 'MARKET' },
];

/** The basket that the buyer of this market is filling. Confirmed, it becomes an order, and the next one begins. */
class Baskets {
  private count = 0;

  constructor(private readonly world: World) {}

  get next() {
    // The id follows from the counter, so it stays the same until a confirmation. Wishes repeat
    // but names don't: with six wishes, count 6 takes wishes[0] again, as "basket 6".
    return { id: demoId(`basket ${this.count}`), wish: wishes[this.count % wishes.length]! };
  }

  confirm(id: string) {
    const { the } = this.world;
    const { wish } = this.next;
    // A confirmation raises the counter, so the same id sent again no longer matches and gets 409
    // instead of a second order.
    if (id !== this.next.id) return refuse(409, 'basket_not_editable');
    const { together, ...ordered } = wish;
    // Taken before the counter goes up, because the portion and its group are named after the
    // basket being confirmed.
    const name = `basket ${this.count}`;
    const portion = portionOf(name, { ...ordered, ...(together && { group: demoId(`group ${name}`) }) });
    this.count += 1;
    the(portions).push(portion);
    // The assertion holds only while every wish names a business that is in this list.
    const owner = the(businesses).find(({ id: business }) => business === portion.business_id)!.owner_user_id;
    if (together) the(workDesk).offer(portion, owner, 'SELLER', undefined, together);
    else told(this.world, portion, demoPeople.buyer.id);
    return { id: portion.order_id, buyer_id: portion.buyer_id, current_revision: 1, portions: [portion.id] };
  }
}

export const baskets = (world: World) => new Baskets(world);

export const buying = [
  post('/baskets/{basket}/confirm', ({ the, at, actor }) =>
    actor.id === demoPeople.buyer.id ? the(baskets).confirm(at.basket) : refuse(404, 'basket_unknown'),
  ),
];
