import { eachOf, either, flag, json, listOf, loose, mapOf, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker, Names } from '.';

/** Market runners go through a market for a buyer. Money is in decimal texts. */

/** What a runner gets at most for the work. */
const WorkTerms = record({ fee_policy_revision: maybe(either(number, text)), maximum_fee: maybe(text), currency: maybe(text) });

/** The least that the work costs, where its price follows from the goods. */
const MinimumFee = record({ minimum_amount: maybe(text), currency: maybe(text), formula: maybe(text) });

const product = { names: maybe(Names), name: maybe(text) };

/** What a runner found and would buy, exactly so. */
export const PurchaseCandidate = record({
  id: text,
  revision: number,
  data: record({
    state: text,
    assignment_generation: maybe(number),
    actual_quantity: maybe(text),
    unit: maybe(text),
    unit_price: maybe(text),
    actual_amount: maybe(text),
    currency_code: maybe(text),
    attributes: maybe(mapOf(json)),
    buyer_deadline: maybe(text),
    /** Whether it is what was looked for: then the search has earned its reward. */
    qualified: maybe(flag),
  }),
});
export type PurchaseCandidate = Of<typeof PurchaseCandidate>;

const RunnerLine = record({
  id: text,
  ...product,
  source_type: maybe(text),
  quantity: maybe(text),
  unit: maybe(text),
  /** How the goods have to be. */
  requirements: loose(text),
  budget: maybe(text),
  purchase_blockers: maybe(listOf(Blocker)),
  candidate: maybe(PurchaseCandidate),
  is_bought: maybe(flag),
  /** Its seller still has it, or prepares it. */
  is_awaited: maybe(flag),
  rewards: maybe(listOf(record({ family: text, amount: maybe(text), currency: maybe(text) }))),
});
export type RunnerLine = Of<typeof RunnerLine>;

/** How a courier or a market runner works: whether they take on anything new, and how much money they have to buy with. */
export const WorkSettings = record({
  revision: maybe(number),
  /** What a courier answers is bound to it. */
  context_generation: maybe(number),
  accepts_work: maybe(flag),
  /** An empty text where it doesn't matter. */
  purchase_cash: maybe(text),
});
export type WorkSettings = Of<typeof WorkSettings>;

/** What somebody gets for the work that they have taken on. */
export const WorkFee = record({ fee: maybe(record({ fee: maybe(either(text, number)), currency: maybe(text) })) });

/** A market runner's task: to collect the goods of one place, or of a part of it. */
const task = {
  order_id: maybe(text),
  venue_group_id: maybe(text),
  work_scope_id: maybe(text),
  revision: maybe(number),
  assignment_generation: maybe(number),
  state: maybe(text),
  primary_driver_id: maybe(text),
  operating_timezone: maybe(text),
  compensation_terms: maybe(WorkTerms),
  lines: maybe(listOf(RunnerLine)),
};
/** The same in an order, where it has an id only once somebody is asked. */
export const RunnerGroup = record({ ...task, id: maybe(text) });
export type RunnerGroup = Of<typeof RunnerGroup>;
/** And as its runner has it. */
export const RunnerTask = record({ ...task, id: text, venue: maybe(record(product)), physical: maybe(WorkFee) });
export type RunnerTask = Of<typeof RunnerTask>;

export const RunnerProfile = record({
  id: text,
  venue_id: text,
  public_name: maybe(text),
  specialization: maybe(text),
  completed_collection_count: maybe(number),
  available: maybe(flag),
});
export type RunnerProfile = Of<typeof RunnerProfile>;

/** For which part of which order something holds. */
const about = {
  order_id: text,
  order_revision: number,
  context_generation: number,
  group_id: text,
  group_revision: number,
  venue_id: text,
  /** The one that sellers act on: what is sent is bound to it. */
  goods_revision: number,
};

const limits = { compensation_terms: maybe(WorkTerms), legacy_fee: maybe(MinimumFee), maximum_find_reward_exposure: text };

/** What one runner would collect of an order, and what that may cost. */
export const RunnerSelection = record({
  ...about,
  ...limits,
  driver_id: text,
  expected_generation: number,
  can_select: flag,
  coverage: maybe(
    listOf(
      record({
        line_id: text,
        ...product,
        quantity: maybe(text),
        unit: maybe(text),
        coverage: text,
        maximum_goods_exposure: maybe(text),
        blockers: maybe(listOf(Blocker)),
      }),
    ),
  ),
  estimated_operation_seconds: maybe(number),
  blockers: maybe(listOf(Blocker)),
  server_now: maybe(text),
});
export type RunnerSelection = Of<typeof RunnerSelection>;

/** The terms on which the runners of a market are asked. */
export const RunnerDispatchPreview = record({ ...about, ...limits, request_token: text });
export type RunnerDispatchPreview = Of<typeof RunnerDispatchPreview>;

export const RunnerDispatch = record({ state: maybe(text) });

const TrustedRunner = record({
  relation_id: text,
  driver_id: text,
  public_name: maybe(text),
  availability: maybe(text),
  statistics: maybe(record({ rating: maybe(either(number, text)) })),
  can_select: maybe(flag),
  revision: number,
});
export type TrustedRunner = Of<typeof TrustedRunner>;

/** Whom a buyer trusts at one market. */
export const TrustedRunners = record({ venue_id: text, relations: eachOf(TrustedRunner) });
export type TrustedRunners = Of<typeof TrustedRunners>;

/** What a buyer may say of a collection, and of whoever did it. */
export const CollectionFeedback = record({
  qualified: maybe(flag),
  driver_id: maybe(text),
  review_revision: maybe(number),
  trust_revision: maybe(number),
  trust_active: maybe(flag),
});
export type CollectionFeedback = Of<typeof CollectionFeedback>;
