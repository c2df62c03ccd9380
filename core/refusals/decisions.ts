/*
 * Carries out what a buyer decides about goods that were turned down. decide finds the decision by
 * its word, checks it against the case, lets it act on the order and then closes the case. settle
 * has to come last, since it reads the new states of all cases of the portion before it moves the
 * portion on.
 */
import type { BasketLine } from '../../src/runtime/records/baskets';
import { blockersOf } from '../baskets/baskets';
import { moneyIn } from '../books/money';
import { publicListing } from '../market/offers';
import { current, type Operation } from '../operation';
import { lineOf } from '../orders/lines';
import { exchange, type Portion } from '../orders/order';
import { placeAt } from '../orders/place';
import { move } from '../orders/portions';
import { named, refuse } from '../router';
import { fetchWithOthers } from '../runners/tasks';
import { isMore } from '../stock/amounts';
import type { Reach } from '../world';
import { type Case, cases, isUndecided, type Option } from './cases';

/** So much of another offer, if it costs what its buyer has seen. */
function replacementIn(request: Operation, refused: BasketLine): BasketLine {
  const { body } = request;
  const listing = publicListing(request, body['offer_id']);
  const line = lineOf(request, listing, body['quantity']);
  const { market_id, offer_revision, unit_price, currency_code: currency, unit } = line.snapshot;
  const { tolerance_percent, maximum_goods_exposure } = line.quantity;
  const seen = { offer_revision, unit_price, currency, unit, tolerance_percent, maximum_goods_exposure };
  // The buyer has to send back each fact as they saw it, and one left out is compared as null.
  for (const [name, fact] of Object.entries(seen)) current(body[name] ?? null, fact, 'REPLACEMENT_TERMS_CHANGED');
  if (market_id !== refused.snapshot.market_id) refuse(409, 'REPLACEMENT_FROM_ANOTHER_PLACE');
  const [blocker] = blockersOf(request, line);
  return blocker ? refuse(409, blocker) : line;
}

function replace(request: Operation, known: Case): void {
  const { order } = known.portion;
  // Comes before exchange, so that a refused offer leaves the lines of the order as they were.
  const line = replacementIn(request, known.line);
  const amount = moneyIn(request.body['extra_work_amount'] ?? '0');
  exchange(order, known.line, line);
  fetchWithOthers(request, placeAt(request, order, [line], { isTogether: false }));
  if (!isMore(amount, '0')) return;
  // Whoever decides agrees to it as well, unless somebody else pays.
  const agreed = order.data.payer_kind === 'RECIPIENT' ? undefined : amount;
  // The amount does not count yet, since isAgreed also wants the state ACCEPTED. The work is tied
  // to the new line, so worksIn drops it once that line no longer comes.
  known.work = { state: 'PROPOSED', revision: 1, amount, counters: 0, agreed, line };
}

type Decision = { readonly option: Option; readonly state: Case['state']; act(request: Operation, known: Case): void };

const decisions: Readonly<Record<string, Decision>> = {
  'accept-as-is': {
    option: 'ACCEPT_AS_IS',
    state: 'ACCEPTED_AS_IS',
    // Only an explicit false will do: a missing or true value is refused.
    act: ({ body }) => void (body['material_difference'] === false || refuse(422, 'body_invalid')),
  },
  remove: { option: 'REMOVE', state: 'REMOVED', act: (_request, { portion, line }) => exchange(portion.order, line) },
  replace: { option: 'REPLACE', state: 'REPLACED', act: replace },
};

/** Once everything is decided, the seller prepares what is taken as it is, and nothing else. */
function settle({ the }: Reach, portion: Portion): void {
  if (isUndecided({ the }, portion)) return;
  const taken = the(cases).filter(known => known.portion === portion && known.state === 'ACCEPTED_AS_IS');
  if (taken.length) portion.lines = taken.map(({ line }) => line);
  // If tomatoes are taken as they are and dill is removed, the portion goes on with the tomatoes
  // alone. If both are removed or replaced, it is cancelled, as replacements come in a portion of
  // their own.
  move(portion, taken.length ? 'ACCEPTED' : 'CANCELLED');
}

/** A buyer decides about goods that were turned down. */
export function decide(request: Operation, known: Case, word: string): void {
  const { option, state, act } = named(decisions, word) ?? refuse(404, 'decision_unknown');
  if (known.state !== 'OPEN' || !known.options.includes(option)) refuse(409, 'REFUSAL_DECISION_CHANGED');
  // If this refuses, the case stays open with its old revision.
  act(request, known);
  Object.assign(known, { state, revision: known.revision + 1 });
  // Makes decisions stale that were based on the order before this one, also those about its other
  // cases.
  known.portion.order.current_revision += 1;
  settle(request, known.portion);
}
