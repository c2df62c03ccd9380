/*
 * Keeps what sellers say about their market and about payment at their points, and shows it to
 * buyers once it has been checked. `saying` makes each statement unchecked, a handler appends it
 * to `corrections` or `declarations`, and approval flips its mark in place. `placeNow` and
 * `methodsAt` pass over what is unchecked, while the seller's own views include it. Statements are
 * never removed or reordered here: their order decides which one holds, and their number gives the
 * revisions.
 */
import { randomUUID } from 'node:crypto';
import { flag, maybe, number, record, type Schema, text } from '../../src/base/schema';
import type { Market, TradingPoint } from '../../src/runtime/records';
import type { PaymentCapabilities } from '../../src/runtime/records/venue';
import { current, type Operation, post, put, read, readable } from '../operation';
import { type Body, type Deed, refuse } from '../router';
import type { Reach, World } from '../world';
import { pointAt, points } from './businesses';
import { marketIn } from './places';

/** What is read of it by everybody who trades in the market. */
const Correction = record({
  address: maybe(text),
  access_facts: maybe(text),
  pickup_instructions: maybe(text),
  physical_location: maybe(record({ latitude: number, longitude: number })),
});
/**
 * The fields have to bear the names of the keys in `badges`, for those are what is picked from the
 * body.
 */
const Declaration = record({ cash_at_pickup: maybe(flag), phone_transfer: maybe(flag), external_pos: maybe(flag) });

/** What was said of a point, the newest last. It holds once the market's office has checked it. */
type Said = { readonly id: string; readonly point: TradingPoint; readonly facts: Body; isChecked: boolean };

const corrections = (): Said[] => [];
/** Cash is taken everywhere from the start. */
const declarations = ({ the }: World): Said[] =>
  the(points).map(point => ({ id: randomUUID(), point, facts: { cash_at_pickup: true }, isChecked: true }));
/**
 * The array is new but the statements in it are the stored ones, so marking one found here marks
 * it for everybody.
 */
const allSaid = (the: World['the']): readonly Said[] => [...the(corrections), ...the(declarations)];

/** What sellers have said on which the market's office has to decide. */
export const proposed = (the: World['the']): readonly Deed[] =>
  allSaid(the).filter(({ isChecked }) => !isChecked).map(({ id }) => [`/office/venue-facts/${id}/approve`, {}]);

/**
 * There are two outcomes only: a statement is approved or still waits.
 */
const reviewOf = ({ isChecked }: Said) =>
  isChecked ? { decision: 'APPROVED', reason: 'Checked on the spot' } : { decision: 'NEEDS_REVIEW' };

/**
 * Looks for the last statement that has a value for this one field. If the first correction gives
 * an address and the second only access facts, the address of the first still holds. An empty
 * value counts as none.
 */
const newest = (name: string, all: readonly Said[]) => all.findLast(({ facts }) => facts[name])?.facts[name];

/**
 * The order here is the order in which buyers are given the methods.
 */
const badges = {
  cash_at_pickup: 'CASH_AT_PICKUP',
  phone_transfer: 'PARTICIPANT_PHONE_TRANSFER',
  external_pos: 'EXTERNAL_POS_AT_VENUE',
};

type AtPoint = Operation<'{business}/{point}'>;

/**
 * The path has to name a known point, for callers read its fields at once.
 */
const pointOf = (request: AtPoint) => pointAt(request, request.at.point)!;

/** A place with all that was checked of what its sellers have said about it. */
export function placeNow({ the }: Reach, market: Market): Market {
  // Goes by market and not by point, so a checked correction from one seller changes the place for
  // all who trade there. Each raises the revision by one: a market at 3 with two of them stands at
  // 5.
  const said = the(corrections).filter(each => each.point.market_id === market.id && each.isChecked);
  const facts = market.venue_facts;
  return {
    ...market,
    address: (newest('address', said) ?? market.address) as string,
    revision: market.revision + said.length,
    venue_facts: { ...facts, access_facts: (newest('access_facts', said) ?? facts?.access_facts) as string },
  };
}

/** How one can pay at a point. */
export function methodsAt({ the }: Reach, point: string): { readonly method: string }[] {
  // The last checked declaration holds as a whole and isn't merged with earlier ones. After the
  // cash of the start, a checked one that names only phone_transfer leaves phone transfer as the
  // sole method.
  const methods = the(declarations).findLast(said => said.point.id === point && said.isChecked)?.facts ?? {};
  return Object.entries(badges).flatMap(([name, method]) => (methods[name] ? [{ method }] : []));
}

function workspaceOf(request: AtPoint) {
  const { the } = request;
  const point = pointOf(request);
  const market = marketIn(point.market_id);
  // Pickup instructions belong to the point, so only its own corrections count here, unlike in
  // `placeNow`. The pickup revision is 1 plus the checked ones, while the list of corrections also
  // shows those that wait.
  const own = the(corrections).filter(said => said.point.id === point.id);
  const checked = own.filter(({ isChecked }) => isChecked);
  return {
    venue: placeNow(request, market),
    point: { id: point.id },
    pickup: {
      id: point.id,
      current_revision: 1 + checked.length,
      label: point.label,
      instructions: newest('pickup_instructions', checked),
    },
    availability: { state: 'OPEN' },
    public_payment_methods: methodsAt(request, point.id),
    can_propose: request.member.permissions.includes('business_manage'),
    corrections: own.map(said => ({ id: said.id, decision: reviewOf(said).decision, review: reviewOf(said) })).toReversed(),
  };
}

function capabilitiesOf(request: AtPoint): PaymentCapabilities {
  const { the, at } = request;
  const point = pointOf(request);
  // Unchecked declarations are included: the seller sees the last one with its review, while
  // `methodsAt` goes on giving the last checked one. The revision is their number, so it grows
  // with each declaration and not with its approval.
  const said = the(declarations).filter(each => each.point.id === point.id);
  const last = said.at(-1);
  return {
    current: last && {
      business_id: at.business,
      trading_point_id: point.id,
      venue_id: point.market_id,
      current_revision: said.length,
      data: { ...last.facts, review: reviewOf(last) },
    },
    policy: { data: { enabled: true } },
  };
}

/**
 * Picks only the named fields that the body has, so expected revisions never end up among the
 * facts. A field sent as false is kept and reaches the schema; one left out stays out.
 */
const saying = (request: AtPoint, schema: Schema<Body>, ...names: readonly string[]): Said => ({
  id: randomUUID(),
  isChecked: false,
  point: pointOf(request),
  facts: readable(schema, Object.fromEntries(names.flatMap(name => (name in request.body ? [[name, request.body[name]]] : [])))),
});

/** What buyers are told of the place where a point stands, and how its seller has that changed. */
export const venues = [
  read('/businesses/{business}/points/{point}/venue-workspace', 'points_view', workspaceOf),

  post('/businesses/{business}/points/{point}/venue-corrections', 'business_manage', request => {
    const { the, body } = request;
    const { venue, pickup } = workspaceOf(request);
    // The venue's revision moves with checked corrections from any point in the market, the pickup
    // revision only with those of this point. That is why the second is compared only when the
    // instructions are to change.
    current(body['expected_venue_revision'], venue.revision);
    if ('pickup_instructions' in body) current(body['expected_pickup_revision'], pickup.current_revision);
    const said = saying(request, Correction, 'address', 'access_facts', 'pickup_instructions', 'physical_location');
    if (!Object.keys(said.facts).length) refuse(422, 'VENUE_CORRECTION_FACTS_REQUIRED');
    the(corrections).push(said);
    return { id: said.id, ...reviewOf(said) };
  }),

  post('/office/venue-facts/{said}/approve', ({ the, at }) => {
    // One path serves both stores, as an id is looked for among corrections and declarations
    // alike.
    const said = allSaid(the).find(({ id }) => id === at.said) ?? refuse(404, 'venue_fact_unknown');
    said.isChecked = true;
    return { id: said.id, ...reviewOf(said) };
  }),

  read('/businesses/{business}/points/{point}/payment-capabilities', 'payments_manage', capabilitiesOf),

  put('/businesses/{business}/points/{point}/payment-capabilities', 'payments_manage', request => {
    const { the, body } = request;
    // A point with nothing but its declaration from the start is at revision 1; 0 is for a point
    // without any.
    current(body['expected_revision'], capabilitiesOf(request).current?.current_revision ?? 0);
    the(declarations).push(saying(request, Declaration, ...Object.keys(badges)));
    return capabilitiesOf(request);
  }),
];
