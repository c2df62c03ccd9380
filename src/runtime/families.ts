/*
 * Holds a table of the writes whose outcome can be asked of the server later, and finds the entry
 * for a given write. Each family joins write patterns with the question to ask, the facts that a
 * fitting answer must state, and the codes for when that fails. At load the table is flattened
 * into `recognised`, one row for each pattern; `familiesOf` then tries a method and path against
 * every row and returns the family, the expected result and the ids found in the path. Names in
 * braces tie the parts together: an id in a pattern can be used again in the readback, the answer
 * and the result.
 */
import type { Facts } from './facts';
import type { PendingIntent } from './intent';
import { paths } from './paths';
import { saveReceipt } from './profileDraft';

/** How the server tells what became of a stored write, for writes that belong together. */
type Family = {
  /** Each write with what its result must say once it took effect; null where that is the caller's own matter. */
  readonly writes: Readonly<Record<string, Facts | null>>;
  /** Where to ask: a query that shows the original, or a GET. */
  readonly readback: string;
  /** What makes an answer one about the original. */
  readonly answer: Facts;
  /** When the server doesn't know the original, it is sent again: at once, when asked to, or when also allowed to. */
  readonly again: 'at once' | 'when asked' | 'when allowed';
  /**
   * A failure with this code as its message reaches a screen unchanged only if `errorCode` knows
   * it. `MANAGEMENT_ORIGINAL_RESULT_UNRESOLVED` is in its list; `SALE_ORIGINAL_RESULT_UNRESOLVED`
   * isn't and doesn't begin with `TOLVAR_`, so it is shown as the general unclear failure.
   */
  readonly unresolved: string;
  /**
   * In `buyerPickup` and `runnerService` this is the same code as `unresolved`, so the two cases
   * can't be told apart by code there. In `staff`, `management`, `profileDrafts`, `participations`
   * and `placeRequests` it equals the code for a wrong context instead.
   */
  readonly mismatch: string;
  /** Says that the server allows another sending. */
  readonly retryAvailable?: string;
  /** Where these writes are made, and what is said elsewhere. */
  readonly contexts?: { readonly in: readonly string[]; readonly elsewhere: string };
};

/**
 * `says` looks up a name that stands alone in braces and compares with `===`, so the record must
 * repeat the very key and actor that are known. A name that isn't known fails the whole record,
 * even when the record lacks the field too: two missing values don't count as a match.
 */
const ours = { operation_key: '{key}', actor_user_id: '{actor}' };
/**
 * Also ties the answer to the path of the write, so a record with the same key and actor but
 * another path doesn't pass. `rendezvous`, `imports`, `labels` and `sales` ask for `ours` without
 * the path.
 */
const exact = { ...ours, operation_path: '{path}' };
/** What is written into the books moves nothing by itself. */
export const journalOnly = { bank_verified: false, real_money_movement: false, stock_movement: false };
/**
 * The dot leads into the body that was sent. If the body held `operation_id` "op-7", only a result
 * with "op-7" passes; if it held none, no result does.
 */
const moved = { operation_id: '{body.operation_id}' };
/**
 * As a fact this is called with the field's value, so an id that the server chose passes whatever
 * it is, while a missing, null or empty one fails. It serves where the sender can't know the id
 * beforehand.
 */
const isThere = Boolean;
/**
 * Gives several writes one and the same result object, not copies. A fact added to it therefore
 * holds for every write in that list; a write with facts of its own needs its own entry.
 */
const each = (writes: readonly string[], result: Facts | null) => Object.fromEntries(writes.map(write => [write, result]));
/**
 * Null differs from the `{}` that `warehouse` has for proposing by a rule: `{}` still demands that
 * the result be an object, though with no particular field, while null states nothing at all.
 */
const anyResult = (...writes: readonly string[]) => each(writes, null);

/** Without a family's own word: the write is still stored. */
export const unsettled = 'TOLVAR_ORIGINAL_READBACK_UNSUPPORTED_PENDING_PRESERVED';

/** What a runner does in a task; the server may keep such an original as a record that is never sent again. */
export const runnerTask =
  '/karvo/tasks/{task}/(proposals|recalculate-eta|payments/(open-prefund|open-reimbursement|sent|confirm|problem))';

/**
 * In the templates below, `${stock}` is replaced when the module loads, but `{business}` has no
 * dollar sign and stays as text for `paths` to read. Mixing up the two forms would either lose the
 * id or leave the prefix unfilled.
 */
const stock = '/businesses/{business}/inventory';
/**
 * Ends without a slash because its uses go on with `-rules` and `-tasks` in the same segment, as
 * in `/warehouse/replenishment-rules/{rule}`.
 */
const replenishment = '/businesses/{business}/warehouse/replenishment';
/**
 * Bare alternatives without brackets, so each use must put them inside a pair; otherwise the bars
 * would split the whole pattern and not just its last segment. Both `physicalPickup` and
 * `purposeProtocol` use them, the latter with more words added, so a step added here is recognised
 * in both.
 */
const handover = 'prepare|hand-over|evidence|item-check|inspect|accept|refuse';
/**
 * This prefix and the three after it serve only `lifecycle`. Their ids carry the names given here,
 * so renaming one changes what is found for every write built on it.
 */
const goodsRecovery = '/orders/{order}/goods-recovery';
const paymentRecovery = '/orders/{order}/payment-recovery';
const dutyRecovery = '/karvo/accepted-duty-recovery/tasks/{task}';
/**
 * One use adds an optional tail, so this path is itself a write, as are the path with
 * `/open-from-goods-case` and the one with `/incoming/{transfer}`.
 */
const lastMileRecovery = '/assignments/{assignment}/last-mile-recovery';

/**
 * A new write belongs in the family whose readback can answer for it, and its pattern mustn't also
 * fit a write of another. The two families that send again `when allowed` share one readback,
 * demand `mutation_replayed: false`, and name a `retryAvailable` code. A context may depend on the
 * write: `sellerPickup` takes `{party}` from its own path, so for
 * `/protocol/seller-pickups/p1/COURIER/w1` that name stands for COURIER beside the fixed SELLER,
 * and `rendezvous` takes its context from the body. `satisfies` checks each entry against `Family`
 * and still keeps the exact keys.
 */
export const families = {
  personProfile: {
    writes: { 'PUT /onboarding/profile': saveReceipt },
    readback: '/work-offers/operations/readback',
    answer: { ...exact, mutation_replayed: false },
    again: 'when allowed',
    retryAvailable: 'PERSON_PROFILE_ORIGINAL_NOT_SENT_RETRY_AVAILABLE',
    unresolved: 'PERSON_PROFILE_ORIGINAL_UNRESOLVED',
    mismatch: 'PERSON_PROFILE_ORIGINAL_SCOPE_REQUIRED',
  },
  buyerPickup: {
    writes: anyResult('POST /orders/{order}/buyer-pickup/{task}'),
    readback: '{path}/operations/readback',
    answer: { ...exact, order_id: '{order}', task_id: '{task}' },
    again: 'at once',
    unresolved: 'BUYER_PICKUP_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'BUYER_PICKUP_ORIGINAL_RESULT_UNRESOLVED',
    contexts: { in: ['BUYER', 'KARVO'], elsewhere: 'BUYER_PICKUP_ORIGINAL_CONTEXT_REQUIRED' },
  },
  runnerService: {
    writes: anyResult(
      'POST /karvo/(trusted|reviews)/{venue}/{runner}',
      'POST /orders/{order}/venue-groups/{group}/karvo-dispatch',
    ),
    readback: '/karvo/operations/readback',
    answer: exact,
    again: 'at once',
    unresolved: 'KARVO_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'KARVO_ORIGINAL_RESULT_UNRESOLVED',
    contexts: { in: ['BUYER'], elsewhere: 'KARVO_ORIGINAL_BUYER_REQUIRED' },
  },
  sellerPickup: {
    writes: anyResult('POST /protocol/seller-pickups/{portion}/(?<party>COURIER|KARVO|BUYER)/{work}'),
    readback: '{path}/operations/readback',
    answer: { ...exact, portion_id: '{portion}', work_id: '{work}' },
    again: 'at once',
    unresolved: 'SELLER_PICKUP_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'SELLER_PICKUP_ORIGINAL_SCOPE_REQUIRED',
    contexts: { in: ['SELLER', '{party}'], elsewhere: 'SELLER_PICKUP_ORIGINAL_CONTEXT_REQUIRED' },
  },
  physicalPickup: {
    writes: anyResult(`POST /assignments/{assignment}/pickup/(${handover})`),
    readback: '/assignments/{assignment}/pickup/operations/readback',
    answer: { ...exact, assignment_id: '{assignment}' },
    again: 'at once',
    unresolved: 'PHYSICAL_PICKUP_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'PHYSICAL_PICKUP_ORIGINAL_SCOPE_REQUIRED',
    contexts: { in: ['SELLER', 'COURIER'], elsewhere: 'PHYSICAL_PICKUP_ORIGINAL_CONTEXT_REQUIRED' },
  },
  runnerSourcing: {
    writes: anyResult(
      'POST /karvo/tasks/{task}/sourcing/(purchase-source|prepare-registered|hand-over|evidence|inspect|accept|refuse|consolidate)',
    ),
    readback: '/karvo/tasks/{task}/sourcing/operations/readback',
    answer: { ...exact, karvo_task_id: '{task}' },
    again: 'at once',
    unresolved: 'PHYSICAL_PICKUP_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'PHYSICAL_PICKUP_ORIGINAL_SCOPE_REQUIRED',
    contexts: { in: ['SELLER', 'KARVO'], elsewhere: 'PHYSICAL_PICKUP_ORIGINAL_CONTEXT_REQUIRED' },
  },
  purposeProtocol: {
    writes: anyResult(
      'POST /protocol/assignments/{assignment}/(tasks/{task}/pair|final)',
      `POST /assignments/{assignment}/pickup/karvo-handoff/(${handover}|payment-(open|sent|confirm|code|problem|reconcile-confirm)|goods-(attest|code))`,
      'POST /assignments/{assignment}/delivery/actions/[a-z-]+',
    ),
    readback: '/protocol/operations/readback',
    answer: { ...exact, assignment_id: '{assignment}' },
    again: 'at once',
    unresolved: 'PURPOSE_PROTOCOL_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'PURPOSE_PROTOCOL_ORIGINAL_SCOPE_REQUIRED',
  },
  rendezvous: {
    writes: {
      'POST /assignments/{assignment}/pickup/rendezvous/{task}': {
        assignment_id: '{assignment}',
        karvo_task_id: '{task}',
        stock_changed: false,
        money_movement: false,
        custody_transferred: false,
      },
    },
    readback: '{path}/operations/readback',
    answer: { ...ours, assignment_id: '{assignment}', karvo_task_id: '{task}' },
    again: 'at once',
    unresolved: 'RENDEZVOUS_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'RENDEZVOUS_ORIGINAL_SCOPE_REQUIRED',
    contexts: { in: ['{body.participant}'], elsewhere: 'RENDEZVOUS_ORIGINAL_CONTEXT_REQUIRED' },
  },
  imports: {
    writes: { 'POST /businesses/{business}/imports': { id: isThere } },
    readback: 'GET /businesses/{business}/imports/by-operation/{key}',
    answer: { ...ours, business_id: '{business}' },
    again: 'at once',
    unresolved: unsettled,
    mismatch: 'TOLVAR_FILE_READBACK_SCOPE_REQUIRED',
  },
  labels: {
    writes: { '(POST|PUT) /businesses/{business}/labels/(templates|jobs)(/.*)?': { id: isThere } },
    readback: '/businesses/{business}/labels/operations/readback',
    answer: { ...ours, business_id: '{business}' },
    again: 'at once',
    unresolved: unsettled,
    mismatch: 'TOLVAR_LABEL_READBACK_SCOPE_REQUIRED',
  },
  sales: {
    writes: { 'POST /businesses/{business}/sales': { sale_id: '{body.sale_id}' } },
    readback: '/businesses/{business}/sales/operations/readback',
    answer: { ...ours, business_id: '{business}' },
    again: 'when asked',
    unresolved: 'SALE_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'SALE_ORIGINAL_READBACK_SCOPE_REQUIRED',
  },
  staff: {
    writes: each(
      [
        'POST /businesses/{business}/staff/shifts/start',
        'POST /businesses/{business}/staff/shifts/{shift}/(break-start|break-end|finish|corrections/(propose|accept|reject)|handoff/propose)',
        'POST /businesses/{business}/staff/handoff/accept',
        'POST /businesses/{business}/staff/rules(/{rule}/accrue)?',
        'POST /businesses/{business}/staff/accruals/{accrual}/(payments|adjustments)',
      ],
      { record_id: '{body.record_id}', business_id: '{business}', actor_user_id: '{actor}', ...journalOnly },
    ),
    readback: '/businesses/{business}/staff/operations/readback',
    answer: { ...exact, business_id: '{business}', record_id: '{body.record_id}' },
    again: 'when asked',
    unresolved: 'STAFF_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'STAFF_ORIGINAL_READBACK_SCOPE_REQUIRED',
    contexts: { in: ['SELLER'], elsewhere: 'STAFF_ORIGINAL_READBACK_SCOPE_REQUIRED' },
  },
  management: {
    writes: {
      'POST /businesses/{business}/management/entries': {
        entry_id: '{body.entry_id}',
        business_id: '{business}',
        ...journalOnly,
      },
    },
    readback: '/businesses/{business}/management/operations/readback',
    answer: { ...exact, business_id: '{business}', entry_id: '{body.entry_id}' },
    again: 'when asked',
    unresolved: 'MANAGEMENT_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'MANAGEMENT_ORIGINAL_READBACK_SCOPE_REQUIRED',
    contexts: { in: ['SELLER'], elsewhere: 'MANAGEMENT_ORIGINAL_READBACK_SCOPE_REQUIRED' },
  },
  profileDrafts: {
    writes: each(
      [
        'PUT /businesses/{business}/profile-drafts/{draft}/draft',
        'POST /businesses/{business}/profile-drafts/{draft}/(apply|withdraw)',
      ],
      { id: '{draft}', business_id: '{business}' },
    ),
    readback: '/businesses/{business}/profile-drafts/operations/readback',
    answer: { ...exact, business_id: '{business}', draft_id: '{draft}' },
    again: 'when asked',
    unresolved: 'PROFILE_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'PROFILE_ORIGINAL_READBACK_SCOPE_REQUIRED',
    contexts: { in: ['SELLER'], elsewhere: 'PROFILE_ORIGINAL_READBACK_SCOPE_REQUIRED' },
  },
  participations: {
    writes: each(
      [
        'PUT /businesses/{business}/market-participations/{participation}/draft',
        'POST /businesses/{business}/market-participations/{participation}/submit',
      ],
      { id: '{participation}', business_id: '{business}' },
    ),
    readback: '/businesses/{business}/market-participations/operations/readback',
    answer: { ...exact, business_id: '{business}', participation_id: '{participation}' },
    again: 'when asked',
    unresolved: 'PLACEMENT_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'PLACEMENT_ORIGINAL_READBACK_SCOPE_REQUIRED',
    contexts: { in: ['SELLER'], elsewhere: 'PLACEMENT_ORIGINAL_READBACK_SCOPE_REQUIRED' },
  },
  placeRequests: {
    writes: each(
      [
        'PUT /businesses/{business}/market-place-requests/{request}/draft',
        'POST /businesses/{business}/market-place-requests/{request}/(submit|withdraw)',
      ],
      { id: '{request}', business_id: '{business}' },
    ),
    readback: '/businesses/{business}/market-place-requests/operations/readback',
    answer: { ...exact, business_id: '{business}', request_id: '{request}' },
    again: 'when asked',
    unresolved: 'PLACE_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'PLACE_ORIGINAL_READBACK_SCOPE_REQUIRED',
    contexts: { in: ['SELLER'], elsewhere: 'PLACE_ORIGINAL_READBACK_SCOPE_REQUIRED' },
  },
  warehouse: {
    writes: {
      [`POST ${stock}/(skus|lots)`]: { id: isThere, stock_created: false },
      [`PUT ${stock}/skus/{sku}`]: { id: '{sku}', stock_created: false },
      [`POST ${stock}/order-lines/{line}/pick`]: moved,
      [`POST ${stock}/(storage-unit-reviews|return-inspections)`]: moved,
      [`POST ${stock}/movements/(OPENING|RECEIVE|MOVE|PUTAWAY|RETURN|WASTE|STOCK_ONLY)`]: moved,
      [`POST ${stock}/(transfers|counts)`]: { task_id: '{body.task_id}' },
      [`POST ${stock}/transfers/{task}/(PICK|RECEIVE|DECLARE_LOSS|REPORT_DIFFERENCE|CANCEL)`]: { task_id: '{task}' },
      [`POST ${stock}/counts/{task}/(measure|COMMIT|CANCEL)`]: { task_id: '{task}' },
      [`POST ${replenishment}-rules`]: { rule_id: isThere },
      [`PUT ${replenishment}-rules/{rule}`]: { rule_id: '{rule}' },
      [`POST ${replenishment}-rules/{rule}/propose`]: {},
      [`POST ${replenishment}-tasks/{task}/(confirm|cancel)`]: { task_id: '{task}' },
    },
    readback: '/businesses/{business}/warehouse/operations/readback',
    answer: { ...exact, business_id: '{business}' },
    again: 'when asked',
    unresolved: 'WAREHOUSE_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'WAREHOUSE_ORIGINAL_READBACK_SCOPE_REQUIRED',
  },
  lifecycle: {
    writes: anyResult(
      'POST /onboarding/phone/(challenges|confirm)',
      'POST /runtime-tabletop-location',
      'PUT /businesses/{business}/points/{point}/preferred-karvo/{runner}',
      'POST /work-offers/{offer}/(accept|decline)',

      'POST /basket/context',
      'POST /baskets/{basket}/(lines|sourced-lines|clear|revalidate|confirm)',
      'PUT /baskets/{basket}/lines/{line}',
      'POST /baskets/{basket}/lines/{line}/remove',

      'POST /businesses/{business}/portions/{portion}/fulfillment/(accept|reject|preparation|ready)',
      'POST /businesses/{business}/orders/{order}/payment-workspace/(confirm|problem|reconcile-confirm)',
      'POST /orders/{order}/(courier-offers|recipient/challenges|service-quotes(/accept)?)',
      'POST /orders/{order}/(payment-plan(/consent|/evidence)?|payment-workspace/sent)',
      'POST /orders/{order}/venue-groups/{group}/primary-karvo',
      'POST /orders/{order}/karvo-candidates/{candidate}/(approve|decline)',
      'POST /orders/{order}/refusal-resolution/{refusal}/(accept-as-is|remove|replace|authorize-preparation)',
      'POST /orders/{order}/refusal-resolution/{refusal}/extra-work/(accept|decline|counter|accept-counter|payer-consent)',
      'POST /recipient-challenges/{challenge}/decision',

      'POST /courier/offers/{offer}/(accept|decline)',
      'POST /courier/assignments/{assignment}/(cancel-before-arrival|pickup-navigation/(refresh|progress))',
      'POST /assignments/{assignment}/participant-payments/(a1-consent|a1-request|seller-request|purchase|sent|confirm|problem)',
      `POST ${runnerTask}`,

      `POST ${dutyRecovery}/(open|incoming/open|open-from-goods-case)`,
      `POST ${dutyRecovery}/cases/{case}/(external-ack|accept|evidence|hand-over)`,
      `POST ${lastMileRecovery}(/open-from-goods-case|/incoming/{transfer})?`,
      `POST ${lastMileRecovery}/{case}/(external-ack|accept|evidence|handover|release|report-incident)`,
      `POST ${goodsRecovery}/cancellations/(request|{case}/portions/{portion}/cease)`,
      `POST ${goodsRecovery}/cases/{case}/ready-correction`,
      `POST ${goodsRecovery}/observed-sources/{line}/(accept-work|confirm|proposal|remove)`,
      `POST ${goodsRecovery}/ready/{subject}/report`,
      `POST ${goodsRecovery}/source-refusals/{refusal}/(remove|rework)`,
      `POST ${paymentRecovery}/(pre-sent|returns)`,
      `POST ${paymentRecovery}/pre-sent/{case}/(cancel-unused|confirm-receipt|payer-no-transfer|receiver-no-receipt)`,
      `POST ${paymentRecovery}/pre-sent/{case}/(regenerate|successor-receipt|successor-sent|transfer-statement)`,
      `POST ${paymentRecovery}/returns/{case}/(claim|confirm|determine|retain-claim)`,
    ),
    readback: '/work-offers/operations/readback',
    answer: { ...exact, mutation_replayed: false },
    again: 'when allowed',
    retryAvailable: 'LIFECYCLE_ORIGINAL_RESULT_NOT_FOUND_RETRY_AVAILABLE',
    unresolved: 'LIFECYCLE_ORIGINAL_RESULT_UNRESOLVED',
    mismatch: 'LIFECYCLE_ORIGINAL_SCOPE_REQUIRED',
  },
} satisfies Record<string, Family>;

/**
 * A union of the exact names, which works because the table is checked with `satisfies`. Declared
 * as a `Record<string, Family>`, it would make this plain `string`, and a misspelt name would
 * pass.
 */
export type FamilyName = keyof typeof families;

/**
 * Built once at load, so each pattern goes through `paths` a single time and not at every lookup.
 * A family with five writes gives five rows that share its name and `family` object but have their
 * own matcher and result. `Object.entries<Family>` widens the entries, so optional fields can be
 * read on any of them.
 */
const recognised = Object.entries<Family>(families).flatMap(([name, family]) =>
  Object.entries(family.writes).map(([write, result]) => ({ name, family, result, ids: paths(write) })),
);

/** The families that know a write, with its ids and what its result must say. Never more than one. */
export const familiesOf = ({ method, path }: Pick<PendingIntent, 'method' | 'path'>) =>
  recognised.flatMap(({ ids, ...row }) => {
    // Joined with one space, in the same form as the keys of `writes`, such as `PUT
    // /onboarding/profile`. The method is part of the match: a POST to that path isn't found by
    // this pattern.
    const found = ids(`${method} ${path}`);
    // An empty list drops the row, so a write that no pattern fits gives an empty result, not a
    // failure. In a row that stays, `ids` is no longer the matcher but what it found: `POST
    // /businesses/b1/sales` gives the `sales` row with `business` as "b1". The search doesn't stop
    // at the first match, so two overlapping patterns would both be returned; that there is one at
    // most rests on the patterns alone.
    return found ? [{ ...row, ids: found }] : [];
  });
