/*
 * Keeps, for each buyer, which runners they trust at a market and how they rated them, and serves
 * both to that buyer. Adding trust or writing a review first requires that the runner has handed
 * over goods of the given order from that market, which is read from the tasks. Rows carry a
 * revision that the caller must name to change them, and removed trust stays as an inactive row so
 * that its count goes on. Ratings from all buyers flow into the average shown beside each trusted
 * runner, together with whether that runner can be asked now.
 */
import { randomUUID } from 'node:crypto';
import { whole } from '../../src/base/schema';
import type { CollectionFeedback, TrustedRunners } from '../../src/runtime/records/runners';
import { current, type Operation, post, read } from '../operation';
import { orderIn } from '../orders/portions';
import { keep, own } from '../own';
import { type Body, refuse } from '../router';
import { owned, type Reach } from '../world';
import { nameOf, runnersAt } from './people';
import { isBusy, isHanded, taskOf, tasksNow } from './tasks';

type About = { readonly id: string; readonly buyer: string; readonly venue: string; readonly runner: string; readonly revision: number };
type Trust = About & { readonly isActive: boolean };
type Review = About & { readonly order: string; readonly rating: number; readonly review: string };

/**
 * The runner whom a row is about isn't among its people.
 */
const ofBuyer = ({ id, buyer }: About) => ({ id, people: [buyer] });
const trusts = owned((): Trust[] => [], ofBuyer);
const reviews = owned((): Review[] => [], ofBuyer);

/** So many at one market. */
const mostTrusted = 3;
/**
 * Inactive rows are left out here, so removed runners neither count towards the limit nor appear
 * in answers.
 */
const trustedAt = (request: Operation, venue: string): readonly Trust[] => own(request, trusts).filter(trust => trust.isActive && trust.venue === venue);

export const isTrusted = (request: Operation, venue: string, id: string): boolean => trustedAt(request, venue).some(({ runner }) => runner === id);

/** With one decimal. */
function ratingOf({ the }: Reach, runner: string): string | null {
  // This reads the reviews of all buyers, not just the asking one's. Ratings of 5, 4 and 4 give 13
  // / 3, shown as "4.3".
  const given = the(reviews).flatMap(review => (review.runner === runner ? [review.rating] : []));
  // Without a rating the answer is null: reduce has no starting value and would throw on an empty
  // list.
  return given.length ? (given.reduce((sum, rating) => sum + rating) / given.length).toFixed(1) : null;
}

/** Whom else a buyer could ask by name. */
export const othersTrusted = (request: Operation, venue: string, passed: readonly string[]): boolean =>
  trustedAt(request, venue).some(({ runner }) => !passed.includes(runner) && runnersAt(request, venue).includes(runner) && !isBusy(request, runner));

function shownTrust(request: Operation, venue_id: string): TrustedRunners {
  const here = runnersAt(request, venue_id);
  const relations = trustedAt(request, venue_id).map(({ id: relation_id, runner: driver_id, revision }) => {
    // Being away outweighs being busy. No sum is passed to isBusy, so a runner shown as FREE may
    // still be too short of money for a costly task.
    const availability = !here.includes(driver_id) ? 'AWAY' : isBusy(request, driver_id) ? 'BUSY' : 'FREE';
    const rating = ratingOf(request, driver_id);
    return { relation_id, driver_id, revision, public_name: nameOf(request, driver_id), availability, statistics: { rating }, can_select: availability === 'FREE' };
  });
  return { venue_id, relations };
}

type AboutRunner = Operation<'{market}/{runner}'>;

/** Who has collected something for this buyer may be judged by them. */
function collected(request: AboutRunner): void {
  // The order is compared as an object, so it has to be the very one that the task holds. Reading
  // the tasks also lets overdue offers lapse.
  const { at, body } = request;
  const order = orderIn(request, body['order_id']);
  const isDone = tasksNow(request).some(
    task => task.order === order && task.group.venue_id === at.market && task.driver === at.runner && isHanded(task),
  );
  if (!isDone) refuse(409, 'KARVO_COLLECTION_REQUIRED');
}

/**
 * Inactive rows are found too: callers need their id and revision when trust is renewed.
 */
const known = <Row extends About>(rows: readonly Row[], { market, runner }: AboutRunner['at']) => rows.find(row => row.venue === market && row.runner === runner);

/**
 * Used for plain removal and for replacement. A runner already removed is answered with 404, and
 * the revision stays as it was.
 */
function remove(request: AboutRunner, trust: Trust | undefined, revision: unknown): void {
  if (!trust?.isActive) return refuse(404, 'trusted_runner_unknown');
  current(revision, trust.revision);
  keep(request, trusts, { ...trust, isActive: false, revision: trust.revision + 1 });
}

/** What buyers think of those who have collected for them, and whom of them they would ask again. */
export const trusting = [
  read('/karvo/trusted', request => shownTrust(request, request.query['venue_id'] ?? refuse(422, 'market_unknown'))),

  post('/karvo/trusted/{market}/{runner}', (request): Body => {
    const { at, actor, body } = request;
    const before = known(own(request, trusts), at);
    // Removal needs no order and no proof of a collection.
    if (body['operation'] === 'REMOVE') remove(request, before, body['expected_revision']);
    else {
      collected(request);
      // Whoever was never trusted here counts as revision 0. After adding and removing, the caller
      // has to name 2.
      current(body['expected_revision'], before?.revision ?? 0);
      if (before?.isActive) return refuse(409, 'trusted_runner_known');
      const { replace_driver_id: runner, replace_revision } = body;
      // This has to come before the count: with three trusted, removing one leaves two and makes
      // room for the new one.
      if (runner) remove(request, known(own(request, trusts), { ...at, runner: String(runner) }), replace_revision);
      if (trustedAt(request, at.market).length >= mostTrusted) return refuse(409, 'TRUSTED_KARVO_LIMIT_REACHED');
      const about = { id: randomUUID(), buyer: actor.id, venue: at.market, runner: at.runner };
      // The earlier row is spread over the new facts, so renewed trust keeps its old id. Added,
      // removed and added again, it goes through revisions 1, 2 and 3.
      keep(request, trusts, { ...about, ...before, isActive: true, revision: (before?.revision ?? 0) + 1 });
    }
    return shownTrust(request, at.market);
  }),

  post('/karvo/reviews/{market}/{runner}', request => {
    const { at, actor, body } = request;
    const { rating, review, order_id } = body;
    collected(request);
    // A buyer has one review for each order and market. Writing again changes that one under the
    // same id.
    const before = own(request, reviews).find(({ order, venue }) => order === order_id && venue === at.market);
    current(body['expected_revision'], before?.revision ?? 0);
    // Both 1 and 5 are allowed, but nothing between whole numbers.
    const isJudged = whole(rating) === undefined && Number(rating) >= 1 && Number(rating) <= 5;
    // The text may be empty, but it must be a string of at most 500 characters.
    if (!isJudged || typeof review !== 'string' || review.length > 500) return refuse(422, 'review_invalid');
    const about = { id: before?.id ?? randomUUID(), buyer: actor.id, venue: at.market, runner: at.runner, order: String(order_id) };
    const { id, revision } = keep(request, reviews, { ...about, rating: Number(rating), review, revision: (before?.revision ?? 0) + 1 });
    return { id, revision };
  }),

  read('/orders/{order}/venue-groups/{group}/karvo-feedback', (request): CollectionFeedback => {
    const order = orderIn(request, request.at.order);
    const group = order.data.venue_groups?.find(({ id }) => id === request.at.group) ?? refuse(404, 'order_group_unknown');
    const task = taskOf(request, group);
    // Until the goods are handed over there is nobody to judge, and the answer carries no
    // revisions.
    if (!task?.driver || !isHanded(task)) return { qualified: false };
    const about = { market: group.venue_id, runner: task.driver };
    const trust = known(own(request, trusts), about);
    // Both revisions are what the two writes above expect, 0 where nothing is stored. Removed
    // trust still reports its revision, with trust_active false.
    return {
      qualified: true,
      driver_id: task.driver,
      review_revision: own(request, reviews).find(review => review.order === order.id && review.venue === group.venue_id)?.revision ?? 0,
      trust_revision: trust?.revision ?? 0,
      trust_active: trust?.isActive === true,
    };
  }),
];
