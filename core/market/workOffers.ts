/*
 * Serves the requests that ask sellers to prepare part of an order, and keeps their answers.
 * Reading a person's list may itself create a request once one is due; an answer finds its request
 * through that same list, checks generation and state, and records the decision. The portion
 * object inside a request is the one pushed to the shared portions, so acceptance and revision
 * change both at once. Creating, answering and revising end by adding to the shared changes.
 */
import { randomUUID } from 'node:crypto';
import type { Decision, WorkOffer } from '../../src/business/offers/workOffer';
import type { SellerPortion } from '../../src/business/portions';
import { changes } from '../changes';
import { demoPeople } from '../demo';
import { refuse, route } from '../router';
import type { World } from '../world';
import { points } from './businesses';
import { members } from './members';
import { ask, page, post, read } from './operation';
import { lineOf, type Order, type Portion, portionOf, portions } from './portions';

/** A seller is asked to prepare their part of a buyer's order. */
type Asked = {
  readonly work: NonNullable<SellerPortion['work_offer']>;
  readonly order_number: string;
  readonly venue_name: string | undefined;
  readonly portion: Portion;
  readonly order: Order;
  /**
   * Milliseconds since the epoch, unlike the seconds that askFor takes.
   */
  readonly deadline: number;
  /**
   * Absent until the person decides; once set, it outranks the deadline.
   */
  answer?: 'ACCEPTED' | 'DECLINED';
};

/** Seconds. */
const timeToAnswer = 120;

/**
 * Pairs of product name and quantity, handed out in rotation: the fourth request gets the first
 * list again, since 3 % 3 is 0.
 */
const orders: readonly Order[] = [
  [['tomatoes', '2'], ['cucumbers', '1.5'], ['dill', '4']],
  [['melon', '1'], ['tomatoes', '0.8']],
  [['cucumbers', '3'], ['dill', '2']],
];

class WorkDesk {
  /**
   * Only ever appended to, so the oldest comes first. Its length picks the next order list and
   * number, and both toReversed and findLast rely on its order.
   */
  private readonly asked: Asked[] = [];
  /**
   * The time in milliseconds from which a person's next request may appear.
   */
  private readonly due = new Map<string, number>();

  constructor(private readonly world: World) {}

  /** An order comes in, and this person has so many seconds to take on their part. */
  askFor(actor: string, seconds = timeToAnswer): Asked {
    const { the } = this.world;
    // Without a membership that may manage fulfillment, member stays undefined, no point matches,
    // and the request ends in the 422 below.
    const member = the(members).find(({ user_id, permissions }) => user_id === actor && permissions.includes('fulfillment_manage'));
    const own = the(points).filter(({ business_id }) => business_id === member?.business_id);
    // The member's own trading point wins if it belongs to the business; otherwise the first point
    // of the business serves.
    const point = own.find(({ id }) => id === member?.trading_point_id) ?? own[0] ?? refuse(422, 'work_offer_person_invalid');

    const deadline = Date.now() + seconds * 1000;
    const work = {
      id: randomUUID(),
      generation: 1,
      actor_user_id: actor,
      binding: { venue_kind: 'MARKET' },
      // Worked out on each reading, so expiry needs no timer. The getter uses asked, which is
      // declared further down: reading state before that line has run would throw.
      get state() {
        return asked.answer ?? (Date.now() < deadline ? 'OFFERED' : 'EXPIRED');
      },
    };
    const order = orders[this.asked.length % orders.length]!;
    const business = { id: point.business_id };
    const portion = Object.assign(portionOf({ business, point, minutes: 0, status: 'AGREED_PENDING_FULFILLMENT', order }), {
      id: randomUUID(),
      order_id: randomUUID(),
      venue_group_id: randomUUID(),
      work_offer: work,
    });
    // Counted before the push below, so the first request is K-1041 and the second K-1042.
    const order_number = `K-${1041 + this.asked.length}`;
    const asked: Asked = { work, order_number, venue_name: point.market_name, portion, order, deadline };
    this.asked.push(asked);
    the(portions).push(portion);
    this.tell(asked);
    return asked;
  }

  /** What a person was asked, the latest first. Now and then there is something new. */
  to(actor: string): readonly Asked[] {
    const { workEvery } = this.world.settings;
    // A first reading only starts the clock. With workEvery at 60000, a request can appear 15
    // seconds later, then no sooner than 60 seconds after the reading that created one, so missed
    // periods don't pile up.
    const due = this.due.get(actor) ?? Date.now() + workEvery / 4;
    const isDue = workEvery > 0 && Date.now() >= due;
    if (isDue) this.askFor(actor);
    this.due.set(actor, isDue ? Date.now() + workEvery : due);
    return this.asked.filter(({ work }) => work.actor_user_id === actor).toReversed();
  }

  answer(actor: string, id: string, generation: unknown, kind: Decision): Asked {
    const asked = this.to(actor).find(({ work }) => work.id === id) ?? refuse(404, 'work_offer_unknown');
    const { work, portion } = asked;
    // Generation is compared strictly, so the text "1" fails against 1. Answered and expired
    // requests get the same 409.
    if (work.generation !== generation || work.state !== 'OFFERED') refuse(409, 'WORK_OFFER_GENERATION_STALE');
    asked.answer = kind === 'accept' ? 'ACCEPTED' : 'DECLINED';
    if (kind === 'accept') Object.assign(portion, { status: 'ACCEPTED', current_revision: portion.current_revision + 1 });
    this.tell(asked);
    return asked;
  }

  /** The buyer orders more of everything, while the seller still thinks about it. */
  revise(): void {
    const asked = this.asked.findLast(({ work }) => work.state === 'OFFERED') ?? refuse(409, 'work_offer_missing');
    const { portion, order } = asked;
    // Doubles the order as first placed, turning 1.5 into 3. As asked.order itself stays as it
    // was, revising twice doesn't quadruple it.
    const more = order.map(([name, quantity]) => [name, String(Number(quantity) * 2)] as const);
    const lines = more.map(line => lineOf(portion.id, portion.currency_code, line));
    Object.assign(portion, { lines, order_revision: portion.order_revision + 1 });
    this.tell(asked);
  }

  private tell({ portion: { id, business_id }, work: { actor_user_id } }: Asked): void {
    this.world.the(changes).add({ object_id: id, business_id, actor: actor_user_id });
  }
}

const workDesk = (world: World) => new WorkDesk(world);

/**
 * Spreading work runs its state getter, so the answer carries a plain value fixed at this moment.
 */
const shown = ({ work, order_number, venue_name, portion, deadline }: Asked): WorkOffer => ({
  ...work,
  is_current_generation: true,
  family: 'SELLER',
  can_accept: work.state === 'OFFERED',
  can_decline: work.state === 'OFFERED',
  server_now: new Date().toISOString(),
  deadline: new Date(deadline).toISOString(),
  binding: {
    ...work.binding,
    business_id: portion.business_id,
    portion_id: portion.id,
    order_revision: portion.order_revision,
  },
  policy_revision: 1,
  order_id: portion.order_id,
  group_id: portion.venue_group_id,
  competition: false,
  order_number,
  venue_name,
  blockers: [],
});

const answered = (kind: Decision) =>
  post(`/work-offers/{offer}/${kind}`, ({ the, actor, at, body }) =>
    shown(the(workDesk).answer(actor.id, at.offer, body['generation'], kind)),
  );

/** The work that people are asked to take on. */
export const work = [
  read('/work-offers', ({ the, actor, query }) => page(the(workDesk).to(actor.id).map(shown), query)),
  answered('accept'),
  answered('decline'),
  ask('/work-offers/{offer}/visibility', ({ body }) => ({ stage: body['stage'] })),
];

/** Makes work come, or change, at once. */
export const workSwitches = [
  route('POST', '/work-offers', ({ the, body }) => {
    const { person = 'owner', seconds } = body;
    const { id } = Object.entries(demoPeople).find(([name]) => name === person)?.[1] ?? refuse(422, 'person_unknown');
    // Undefined has to be passed on as it is for askFor to use its default of 120 seconds;
    // Number(undefined) would give NaN.
    return shown(the(workDesk).askFor(id, seconds === undefined ? undefined : Number(seconds)));
  }),
  route('PUT', '/work-offers', ({ the }) => the(workDesk).revise()),
];
