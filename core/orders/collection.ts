import type { AssignmentPickup, ParticipantPayments, SellerPortion } from '../../src/runtime/records/portions';
import type { Right } from '../../src/runtime/rights';
import { isPhotoPayload } from '../../src/runtime/photo';
import { isPickup } from '../../src/runtime/records/orders';
import { sha256 } from '../digest';
import type { User } from '../accounts';
import { isAgreed } from '../delivery/plans';
import { demoId } from '../market/goods';
import { photos } from '../market/photos';
import { current, type Operation, postPhoto, read } from '../operation';
import { ownAtWork } from '../own';
import { type Body, refuse } from '../router';
import { isSought } from '../runners/terms';
import type { World } from '../world';
import { goodsCost } from './lines';
import { isAsked, type Order, type Package, type Portion, referenceOf } from './order';
import { isOver, orders, portions, portionsOf, told, toldOf } from './portions';

/** Money for the goods of a portion on its way from the buyer to the seller, as the two have seen it. */
export type Transfer = { readonly id: string; readonly amount: string; revision: number; state: string };

/** A courier or a market runner comes for a portion, or its buyer in person. */
export type Collection = {
  /** The assignment or task: one for all portions of an order that the same person fetches. */
  readonly id: string;
  readonly portion: Portion;
  readonly collector: string;
  generation: number;
  revision: number;
  readonly transfers: readonly Transfer[];
};

/** What the goods of a portion cost. */
export const amountOf = ({ lines }: Portion): string => goodsCost(lines);

/** A courier who brings an order to its door, also what others have fetched for it. */
type Assignment = { readonly id: string; readonly generation: number; readonly courier: string };

class Collections {
  private readonly taken = new Map<Portion, Collection>();
  private readonly assigned = new Map<Order, Assignment>();

  constructor(private readonly world: World) {}

  /** The id of a courier's work for an order: first that of its offer, then that of the assignment. */
  idOf = (order: Order): string => {
    const own = portionsOf(this.world, order.id).find(({ terms, declined }) => terms.collector === 'COURIER' && !declined);
    return this.assigned.get(order)?.id ?? demoId(own ? `collection ${own.id}` : `assignment ${order.id}`);
  };

  courierOf = (order: Order): Assignment | undefined => this.assigned.get(order);
  /** What a courier has taken on, the latest first. */
  takenBy = (courier: string): readonly Order[] => [...this.assigned].flatMap(([order, taken]) => (taken.courier === courier ? [order] : [])).toReversed();
  orderOf = (assignment: string): Order | undefined => [...this.assigned].find(([, { id }]) => id === assignment)?.[0];

  /** Everything that somebody fetches in the course of one work. */
  in = (id: string): readonly Collection[] => this.all().filter(collection => collection.id === id);
  /** What they fetch of the portion that a request is about, or to which the package or the transfer belongs that it names. */
  find = (id: string, about: unknown): Collection =>
    this.in(id).find(({ portion, transfers }) => [portion, ...portion.packages, ...transfers].some(each => each.id === about)) ??
    refuse(404, 'assignment_unknown');
  /** Whoever comes for their own goods isn't sent by anybody. */
  of = (portion: Portion): Collection | undefined =>
    this.taken.get(portion) ??
    (portion.terms.collector === 'BUYER' && !isOver(portion) ? this.begin(portion.order.buyer_id, demoId(`fetched ${portion.id}`), portion) : undefined);

  /** Whether a courier has taken it on to fetch these goods themselves. */
  isCouriers = (portion: Portion): boolean => portion.terms.collector === 'COURIER' && this.taken.has(portion);
  /** Runners have these goods, or fetch them with those that they have to find at the same place. */
  isRunners = (portion: Portion): boolean => {
    const { terms, order, lines: [first] } = portion;
    const isWithSought = order.data.lines!.some(line => isSought(line) && line.snapshot.market_id === first!.snapshot.market_id);
    return terms.collector === 'KARVO' || (isWithSought && !this.isCouriers(portion));
  };

  /** The orders for which no courier comes yet, though somebody is asked to: perhaps this courier alone. */
  open(courier?: string, from = collected): readonly Order[] {
    const isOpen = (order: Order) => !order.cancelled && !this.assigned.has(order) && isAsked(order, courier);
    const own = this.world.the(portions).filter(portion => isOpen(portion.order) && this.isLeft(portion, from)).map(({ order }) => order);
    const others = this.world.the(orders).filter(order => isOpen(order) && this.isFetchedByRunners(order));
    return [...new Set([...own, ...others])];
  }

  /** Whether a courier has still to begin with goods that they fetch themselves. */
  private isLeft = (portion: Portion, from: readonly string[]): boolean => from.includes(portion.status) && !this.isRunners(portion) && !this.of(portion);

  private isFetchedByRunners = (order: Order): boolean =>
    !isPickup(order) &&
    (order.data.lines!.some(isSought) || portionsOf(this.world, order.id).some(portion => this.isRunners(portion) && !isOver(portion)));

  take({ id: courier }: User, id: string): Assignment {
    const order = this.open(courier, ordered).find(each => this.idOf(each) === id);
    if (!order || this.in(id).some(other => other.collector !== courier)) return refuse(409, 'collection_taken');
    const assignment = this.assign(order, id, courier);
    this.give(courier, id, portionsOf(this.world, order.id).filter(portion => this.isLeft(portion, ordered)));
    return assignment;
  }

  /** Somebody comes for these portions, in the course of one work. */
  give(collector: string, id: string, given: readonly Portion[]): void {
    for (const portion of given) {
      if (portion.terms.collector === 'COURIER') this.assign(portion.order, id, collector);
      this.begin(collector, id, portion);
      told(this.world, portion, collector);
    }
  }

  private assign(order: Order, id: string, courier: string): Assignment {
    const assignment = { id, generation: 1, courier };
    this.assigned.set(order, assignment);
    order.carriers = [...(order.carriers ?? []), courier];
    toldOf(this.world, order, courier);
    return assignment;
  }

  private begin(collector: string, id: string, portion: Portion): Collection {
    const amount = () => amountOf(portion);
    const transfer: Transfer = { id: demoId(`transfer ${portion.id}`), revision: 1, state: 'AWAITING_TRANSFER', get amount() { return amount(); } };
    const isTransfer = portion.terms.payment === 'TRANSFER';
    // Nobody pays for what its seller hasn't taken on, nor before they have agreed how.
    const transfers = () => (isTransfer && isAgreed(portion.order) && !untaken.includes(portion.status) ? [transfer] : []);
    const collection = { id, portion, collector, generation: 1, revision: 1, get transfers() { return transfers(); } };
    this.taken.set(portion, collection);
    return collection;
  }

  /** Whoever brings the other goods of an order comes for these as well. */
  join(portion: Portion): void {
    const taken = this.assigned.get(portion.order);
    if (taken) this.give(taken.courier, taken.id, [portion]);
  }

  all = (): readonly Collection[] => this.world.the(portions).flatMap(portion => this.of(portion) ?? []);
}

/** From when on somebody comes for the goods. */
const collected: readonly string[] = ['ACCEPTED', 'PREPARING', 'READY'];
/** A courier may take an order on before its sellers have answered. */
const ordered = ['AGREED_PENDING_FULFILLMENT', ...collected];
const untaken = ['AGREED_PENDING_FULFILLMENT', 'REJECTED'];

export const collections = (world: World) => new Collections(world);

export const outcomeOf = ({ handed_over, collected: taken }: Package): string =>
  taken ? 'ACCEPTED' : handed_over ? 'HANDED_OVER' : 'EXPECTED';

/** Who comes for a portion, as its seller sees it. */
export function collectorOf(
  the: World['the'],
  portion: Portion,
): Pick<SellerPortion, 'assignment_reference' | 'source_handoffs'> {
  const collection = the(collections).of(portion);
  if (!collection) return { assignment_reference: null, source_handoffs: [] };
  const { id, generation, revision } = collection;
  const { collector } = portion.terms;
  if (collector === 'COURIER') return { assignment_reference: { id, generation }, source_handoffs: [] };
  const source_handoffs = portion.packages.map(parcel => ({
    task_id: id,
    recipient_role: collector,
    package_id: parcel.id,
    package_label: parcel.label,
    state: outcomeOf(parcel),
    task_revision: revision,
    assignment_generation: generation,
  }));
  return { assignment_reference: null, source_handoffs };
}

/** An assignment or a runner's task, for the people of the business that the facts of a request name. */
export function sellersCollection(request: Operation, work: string, facts: Body, ...rights: readonly Right[]): Collection {
  const collection = request.the(collections).find(work, facts['portion_id'] ?? facts['package_id']);
  const { portion } = collection;
  const isTheirs = ownAtWork(request, portions, 'fulfillment_manage', ...rights).includes(portion);
  return isTheirs && facts['business_id'] === portion.business_id ? collection : refuse(404, 'assignment_unknown');
}

/** How it is paid. What its buyer picks up has no plan besides the order. */
export function planOf({ portion: { order } }: Collection) {
  const { id: plan_id, current_revision: plan_revision } = order.payment_plan ?? order;
  return { plan_id, plan_revision };
}

/** Nobody is to pay any more for goods that don't come. What was sent for them stays. */
const owed = ({ portion, transfers }: Collection): readonly Transfer[] =>
  isOver(portion) ? transfers.filter(({ state }) => state !== 'AWAITING_TRANSFER') : transfers;

const attemptsOf = (collection: Collection) =>
  owed(collection).map(({ id, revision, state, amount }) => ({
    attempt: {
      attempt_id: id,
      revision,
      state,
      kind: 'C_SELLER',
      can_reconcile_receipt: state === 'PROBLEM_REPORTED',
      portion_id: collection.portion.id,
      data: {
        amount,
        currency: collection.portion.currency_code,
        ...planOf(collection),
        instruction: { data: { reference: referenceOf(collection.portion.order), method: 'PHONE_TRANSFER' } },
      },
    },
  }));

export const payments = (...collected: readonly Collection[]) => ({ attempts: collected.flatMap(attemptsOf) }) satisfies ParticipantPayments;

const gateOf = ({ id, current_revision }: Portion) => ({
  portion_id: id,
  ready_revision: current_revision,
  payment_gate_sha256: sha256(id),
});

function pickupOf({ portion, generation, revision }: Collection): AssignmentPickup {
  // Nobody comes for goods of which nothing comes.
  const packages = isOver(portion) ? [] : portion.packages;
  return {
    assignment_generation: generation,
    order_revision: portion.order.current_revision,
    mission_revision: revision,
    current_stop_id: demoId(`stop ${portion.id}`),
    plan_revision: 1,
    payment_gates: packages.length ? [gateOf(portion)] : [],
    packages: packages.map(parcel => ({
      package_id: parcel.id,
      revision: parcel.revision,
      binding: { package_label: parcel.label },
      pickup_outcome: outcomeOf(parcel),
      handed_over: parcel.handed_over,
      collected: parcel.collected,
    })),
  };
}

/** How goods leave their seller: who comes for them, what is paid, and which parcels there are. */
export const collecting = [
  read('/assignments/{assignment}/pickup', request => pickupOf(sellersCollection(request, request.at.assignment, request.query))),

  postPhoto('/assignments/{assignment}/pickup/evidence', request => {
    const { the, body } = request;
    const { portion } = sellersCollection(request, request.at.assignment, body);
    const parcel = portion.packages.find(({ id }) => id === body['package_id']) ?? refuse(404, 'package_unknown');
    current(body['expected_revision'], parcel.revision);
    if (!isPhotoPayload(body)) return refuse(422, 'photo_invalid');
    const evidence_id = the(photos).add(request, ['image/jpeg']);
    parcel.revision += 1;
    return { evidence_id, package_id: parcel.id, revision: parcel.revision };
  }),
];
