import { randomUUID } from 'node:crypto';
import { maybe, number, type Of, record, text } from '../../src/base/schema';
import type { Decision, WorkOffer } from '../../src/runtime/records/workOffers';
import { grants } from '../../src/runtime/rights';
import { demoPeople, demoPoints } from '../demo';
import { hasLeft } from '../delivery/trips';
import { ownerOf, pointAt, points, type Reader } from '../market/businesses';
import { members } from '../market/members';
import { listingAt } from '../market/offers';
import { ask, current, type Operation, page, post, read, readable } from '../operation';
import { own, ownAtWork, ownOne } from '../own';
import { refuse, route } from '../router';
import { answered, offersTo as runnersOffers } from '../runners/sourcing';
import { fetchWithOthers } from '../runners/tasks';
import { times } from '../stock/amounts';
import type { World } from '../world';
import { arranged, type Goods, linesAt, toHome } from './demo';
import { lineOf, totalsOf } from './lines';
import { orderOf, type Portion, portionOf, termsFor } from './order';
import { move, orders, portions, told } from './portions';

type Family = 'SELLER' | 'MERCHANT_FULFILLMENT_STAFF';

/** Somebody is asked to take on the preparation of a portion: its seller, and elsewhere than in a market an employee too. */
export type Asked = {
  readonly id: string;
  readonly family: Family;
  readonly portion: Portion;
  readonly order_number: string;
  readonly venue_kind: string;
  actor: string;
  generation: number;
  deadline: number;
  answer?: 'ACCEPTED' | 'DECLINED' | undefined;
};

/** Seconds. */
const timeToAnswer = 120;

/** What is ordered at a point, one after the other, when somebody wants work to come. */
const wanted: Readonly<Record<string, readonly Goods[]>> = {
  [demoPoints.greensFront.id]: [
    [['tomatoes', '2'], ['cucumbers', '1.5'], ['dill', '4']],
    [['melon', '1'], ['tomatoes', '0.8']],
    [['cucumbers', '3'], ['dill', '2']],
  ],
  [demoPoints.bakery.id]: [[['flatbread', '6']]],
};

/** Where, within how many seconds, and in a venue of which kind. */
const Wanted = record({ business: maybe(text), seconds: maybe(number), venue_kind: maybe(text) });

/** Nobody is asked any more for what was cancelled. */
export const stateOf = ({ answer, deadline, portion }: Asked): string =>
  answer ?? (Date.now() < deadline && portion.status !== 'CANCELLED' ? 'OFFERED' : 'EXPIRED');

class WorkDesk {
  private readonly asked: Asked[] = [];
  /** The same by what it is about: each list of orders looks there for every row. */
  private readonly about = { SELLER: new Map<Portion, Asked>(), MERCHANT_FULFILLMENT_STAFF: new Map<Portion, Asked>() };

  constructor(private readonly world: World) {}

  /** What became of the latest offer of this kind for a portion. */
  of = (portion: Portion, family: Family): Asked | undefined => this.about[family].get(portion);

  /** Asks a person to prepare a portion, anew if they or somebody else were asked before. */
  offer(portion: Portion, actor: string, family: Family = 'SELLER', seconds = timeToAnswer, venue_kind = 'MARKET'): Asked {
    const before = this.of(portion, family);
    const asked: Asked = before ?? {
      id: randomUUID(),
      family,
      portion,
      order_number: `K-${1041 + this.asked.length}`,
      venue_kind: this.of(portion, 'SELLER')?.venue_kind ?? venue_kind,
      actor,
      generation: 0,
      deadline: 0,
    };
    Object.assign(asked, { actor, generation: asked.generation + 1, deadline: Date.now() + seconds * 1000, answer: undefined });
    if (!before) this.asked.push(asked);
    this.about[family].set(portion, asked);
    if (family === 'SELLER') Object.assign(portion, { declined: false, answer_by: asked.deadline });
    told(this.world, portion, actor);
    return asked;
  }

  /** An order comes in, and this person has so many seconds to take on the part of a business where they work. */
  askFor(actor: string, { business, seconds, venue_kind }: Of<typeof Wanted>): Asked {
    const { the } = this.world;
    const member = the(members).find(
      ({ user_id, business_id, permissions }) => user_id === actor && (business ?? business_id) === business_id && permissions.includes('fulfillment_manage'),
    );
    const own = the(points).filter(({ business_id }) => business_id === member?.business_id);
    const point = own.find(({ id }) => id === member?.trading_point_id) ?? own[0] ?? refuse(422, 'work_offer_person_invalid');
    const all = wanted[point.id] ?? refuse(422, 'work_offer_person_invalid');
    const lines = linesAt({ the }, point, all[this.asked.length % all.length]!);
    const order = arranged(this.world, orderOf(lines, toHome, { buyer_id: demoPeople.buyer.id, basket_id: randomUUID(), context_generation: 1 }));
    const portion = portionOf(order, lines, { terms: termsFor(toHome), venue_group_id: randomUUID() });
    the(orders).unshift(order);
    the(portions).push(portion);
    return this.offer(portion, actor, 'SELLER', seconds ?? undefined, venue_kind ?? undefined);
  }

  /** What a person was asked, the latest first. */
  to = (actor: string): readonly Asked[] => this.asked.filter(asked => asked.actor === actor).toReversed();

  answer(asked: Asked, generation: unknown, kind: Decision): Asked {
    const { portion, actor } = asked;
    if (asked.generation !== generation || stateOf(asked) !== 'OFFERED') refuse(409, 'WORK_OFFER_GENERATION_STALE');
    asked.answer = kind === 'accept' ? 'ACCEPTED' : 'DECLINED';
    if (asked.family === 'SELLER') portion.declined = kind === 'decline';
    if (kind === 'accept' && portion.status === 'AGREED_PENDING_FULFILLMENT') {
      move(portion, 'ACCEPTED');
      fetchWithOthers(this.world, portion);
    }
    told(this.world, portion, actor);
    return asked;
  }

  /** The buyer orders more of everything, while the seller still thinks about it. */
  revise(): void {
    const { portion, actor } = this.asked.findLast(asked => stateOf(asked) === 'OFFERED') ?? refuse(409, 'work_offer_missing');
    const { order } = portion;
    portion.lines = portion.lines.map(({ id, snapshot, quantity }) =>
      lineOf(this.world, listingAt(this.world, snapshot.offer_id)!, times(quantity.requested_quantity, '2'), id),
    );
    order.current_revision += 1;
    order.goods_revision = order.current_revision;
    order.data = { ...order.data, lines: portion.lines, totals: totalsOf(portion.lines) };
    told(this.world, portion, actor);
  }
}

export const workDesk = (world: World) => new WorkDesk(world);

const shown = (asked: Asked, reader: Reader): WorkOffer => {
  const { id, family, generation, actor, portion, order_number, venue_kind, deadline } = asked;
  const state = stateOf(asked);
  return {
    id,
    family,
    generation,
    state,
    actor_user_id: actor,
    is_current_generation: true,
    can_accept: state === 'OFFERED',
    can_decline: state === 'OFFERED',
    server_now: new Date().toISOString(),
    deadline: new Date(deadline).toISOString(),
    binding: { venue_kind, business_id: portion.business_id, portion_id: portion.id, order_revision: portion.order.goods_revision },
    policy_revision: 1,
    order_id: portion.order.id,
    group_id: portion.venue_group_id,
    competition: false,
    order_number,
    venue_name: pointAt(reader, portion.trading_point_id)?.market_name,
    blockers: [],
  };
};

/** What the actor was asked, as long as they may do it. */
function offersTo(request: Operation): readonly Asked[] {
  const theirs = ownAtWork(request, portions, 'fulfillment_manage');
  return request.the(workDesk).to(request.actor.id).filter(({ portion }) => theirs.includes(portion));
}

const answering = (kind: Decision) =>
  post(`/work-offers/{offer}/${kind}`, request => {
    const { the, at, body } = request;
    const asked = offersTo(request).find(({ id }) => id === at.offer);
    return asked ? shown(the(workDesk).answer(asked, body['generation'], kind), request) : answered(request, kind);
  });

/** The portion of a business whose preparation its owner gives out. */
function ownersPortion(request: Operation<'{business}/{portion}'>): Portion {
  const { at, actor } = request;
  if (ownerOf(request, at.business) !== actor.id) return refuse(403, 'business_owner_required');
  const portion = ownOne(request, portions, at.portion, 'portion_unknown');
  return portion.venue_group_id ? portion : refuse(404, 'portion_unknown');
}

/** The work that people are asked to take on. */
export const work = [
  read('/work-offers', request => {
    const asked = offersTo(request).map(each => shown(each, request));
    return page([...asked, ...runnersOffers(request, request.actor.id, false)], request.query);
  }),
  answering('accept'),
  answering('decline'),
  ask('/work-offers/{offer}/visibility', ({ body }) => ({ stage: body['stage'] })),

  post('/businesses/{business}/portions/{portion}/seller-work-offers', 'fulfillment_manage', request => {
    const { the, body, actor } = request;
    const portion = ownersPortion(request);
    const before = the(workDesk).of(portion, 'SELLER') ?? refuse(404, 'work_offer_unknown');
    current(body['expected_generation'], before.generation);
    if (!['DECLINED', 'EXPIRED'].includes(stateOf(before))) refuse(409, 'work_offer_open');
    // What comes too late would be paid and never arrive.
    if (portion.status !== 'AGREED_PENDING_FULFILLMENT' || hasLeft(request, portion)) refuse(409, 'order_has_left');
    return shown(the(workDesk).offer(portion, actor.id), request);
  }),

  post('/businesses/{business}/portions/{portion}/merchant-staff-offers', 'fulfillment_manage', request => {
    const { the, body } = request;
    const portion = ownersPortion(request);
    const before = the(workDesk).of(portion, 'MERCHANT_FULFILLMENT_STAFF');
    current(body['expected_generation'], before?.generation ?? 0);
    const staff = own(request, members).filter(member => {
      const isEmployee = member.role === 'MEMBER' && member.grant_scope?.mode !== 'ASSISTED_ONBOARDING';
      return isEmployee && grants(member, 'fulfillment_manage', { id: portion.trading_point_id });
    });
    // Whoever may not do it any more leaves it to others.
    const isTaken = before && ['OFFERED', 'ACCEPTED'].includes(stateOf(before)) && staff.some(({ user_id }) => user_id === before.actor);
    if (isTaken) refuse(409, 'staff_offer_open');
    const employee = staff.find(({ id }) => id === body['membership_id']) ?? refuse(409, 'staff_member_not_eligible');
    return shown(the(workDesk).offer(portion, employee.user_id, 'MERCHANT_FULFILLMENT_STAFF'), request);
  }),
];

/** Makes work come, or change, at once. */
export const workSwitches = [
  route('POST', '/work-offers', ({ the, body }) => {
    const { person = 'owner' } = body;
    const { id } = Object.entries(demoPeople).find(([name]) => name === person)?.[1] ?? refuse(422, 'person_unknown');
    return shown(the(workDesk).askFor(id, readable(Wanted, body)), { the });
  }),
  route('PUT', '/work-offers', ({ the }) => the(workDesk).revise()),
];
