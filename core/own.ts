import type { Membership } from '../src/runtime/records';
import { inForce, type Right } from '../src/runtime/rights';
import { points } from './market/businesses';
import { mayDo, members } from './market/members';
import { markets } from './market/places';
import { refuse } from './router';
import { facilities } from './stock/places';
import { type Guarded, indexOf, oneOf, type Owned, type Whose, type World } from './world';

/** Somebody who asks: for themselves, or as a member of a business. */
export type Asker = { readonly the: Guarded; readonly actor: { readonly id: string }; readonly member?: Membership };

/** Tells what of a business is in a member's reach: they may be limited to a market, a point or some facilities. */
function reachOf(the: World['the'], { business_id, trading_point_id: bound, grant_scope }: Membership): (whose: Whose) => boolean {
  const { market_id: market, facility_ids: granted } = grant_scope ?? {};
  const near = the(points).filter(point => (!bound || bound === point.id) && (!market || market === point.market_id));
  // Some offers have no point yet, only the market in which they are to stand.
  const around = bound ? [] : markets.filter(({ id }) => !market || market === id);
  const places = new Set([...near, ...around].map(({ id }) => id));
  // What is about a business as a whole says so by its id.
  if (!bound && !market) places.add(business_id);
  const isNear = (point: string | null | undefined) => !point || places.has(point);
  const others = the(facilities).filter(({ id, trading_point_id }) => !isNear(trading_point_id) || (granted && !granted.includes(id)));
  const closed = new Set(others.map(({ id }) => id));
  return whose => whose.business_id === business_id && isNear(whose.trading_point_id) && !closed.has(whose.facility_id ?? '');
}

const isTheirs = ({ the, actor, member }: Asker): ((whose: Whose) => boolean) =>
  member ? reachOf(the, member) : ({ people }) => people?.includes(actor.id) === true;

const everything = ({ the }: Asker): World['the'] => the;

/** The things that somebody may reach: no other way leads an endpoint to what belongs to anybody. */
export function own<Row>(asker: Asker, things: Owned<Row>): readonly Row[] {
  const isOwn = isTheirs(asker);
  return everything(asker)(things).filter(row => isOwn(things.whose(row)));
}

/** The same, in every business where somebody has one of these rights now. */
export const ownAtWork = <Row>({ the, actor }: Asker, things: Owned<Row>, ...rights: readonly Right[]): readonly Row[] =>
  own({ the, actor }, members)
    .filter(member => inForce(member) && mayDo(member, ...rights))
    .flatMap(member => own({ the, actor, member }, things));

/** The one among them that a request names. */
export function ownOne<Row>(asker: Asker, things: Owned<Row>, id: unknown, unknown: string): Row {
  const found = oneOf({ the: everything(asker) }, things, id);
  return found && isTheirs(asker)(things.whose(found)) ? found : refuse(404, unknown);
}

/** The point that a request names. */
export const pointIn = (asker: Asker, id: unknown): string => own(asker, points).find(point => point.id === id)?.id ?? refuse(403, 'point_scope_denied');

/** Keeps something new, or the next state of what was there, if it is in the reach of whoever asks. */
export function keep<Row>(asker: Asker, things: Owned<Row>, row: Row): Row {
  const all = everything(asker)(things);
  const isOwn = isTheirs(asker);
  const at = indexOf(all, things, things.whose(row).id);
  if (![row, all[at] ?? row].every(each => isOwn(things.whose(each)))) return refuse(403, 'point_scope_denied');
  if (at < 0) all.unshift(row);
  else all[at] = row;
  return row;
}
