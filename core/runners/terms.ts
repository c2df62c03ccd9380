import type { BasketLine } from '../../src/runtime/records/baskets';
import type { VenueGroup } from '../../src/runtime/records/orders';
import { type Money, sum } from '../books/money';
import { goodsLimit } from '../orders/lines';
import type { Order } from '../orders/order';
import { refuse } from '../router';
import { isMore, times } from '../stock/amounts';

/** What a runner gets, in the money of each country: the least, and for everything that had to be found. */
const tariffs: Readonly<Record<string, { readonly least: Money; readonly find: Money }>> = {
  TJS: { least: '10.00', find: '5.00' },
  UZS: { least: '12000.00', find: '6000.00' },
};
/** Of what the goods cost. */
const part = '0.1';

export const currencyOf = ({ data }: Order): string => data.totals!.currency_code!;
const tariffIn = (currency: string) => tariffs[currency] ?? refuse(409, 'ASSISTED_VENUE_KARVO_WORK_TERMS_REQUIRED');

/** The goods of an order that come from one place. */
export const linesIn = ({ data }: Order, { venue_id }: VenueGroup): readonly BasketLine[] =>
  (data.lines ?? []).filter(({ snapshot }) => snapshot.market_id === venue_id);

/** Nobody has these goods ready: a runner buys them from whoever does. */
export const isSought = ({ snapshot }: BasketLine): boolean => !snapshot.trading_point_id;

/** Those of one place that a runner has to find. */
export const soughtIn = (order: Order, group: VenueGroup): readonly BasketLine[] => linesIn(order, group).filter(isSought);

/** Nobody has seen them there either: only this search is rewarded. */
export const isUnseen = ({ snapshot }: BasketLine): boolean => snapshot.source_type === 'FIND_FOR_ME';

export const rewardFor = (order: Order): Money => tariffIn(currencyOf(order)).find;

/** What it costs at most to have goods found. */
export const searchesFor = (lines: readonly BasketLine[]): Money =>
  sum('0', ...lines.filter(isUnseen).map(({ snapshot }) => tariffIn(snapshot.currency_code!).find));

export function feeFor(order: Order, goods: Money): Money {
  const [fee, { least }] = [sum(times(goods, part)), tariffIn(currencyOf(order))];
  return isMore(fee, least) ? fee : least;
}

/** What it costs at most to have the goods of one place collected: to this a buyer agrees. */
export function limitsOf(order: Order, group: VenueGroup) {
  const lines = linesIn(order, group);
  const maximum_fee = feeFor(order, goodsLimit(lines));
  return {
    compensation_terms: { fee_policy_revision: 1, maximum_fee, currency: currencyOf(order) },
    maximum_find_reward_exposure: searchesFor(lines),
  };
}
export type Limits = ReturnType<typeof limitsOf>;

/** These limits in a word, to which somebody else agrees who pays. */
export const limitsWord = ({ id }: VenueGroup, { compensation_terms: work, maximum_find_reward_exposure: search }: Limits): string =>
  `KARVO:${id}:${work.maximum_fee}:${search}`;
