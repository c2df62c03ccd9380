/*
 * Keeps rules for how much of an article a shelf should hold and turns a shortage into a REPLENISH
 * task that a member previews and confirms. Stock amounts are read from the books each time, so a
 * rule stores only its limits. The shortage worked out for advice is also what planning uses,
 * whether a member proposes it or a recorded movement sets it off. Confirming rebuilds the lines
 * that the preview was made of and compares their hash. It then updates the task and records the
 * movement last, because recording can start planning again.
 */
import { randomUUID } from 'node:crypto';
import { digest } from '../digest';
import { demand } from '../market/members';
import { ask, current, type Operation, pageAfter, post, put, read, reasonOf } from '../operation';
import { keep, own, ownOne } from '../own';
import { refuse } from '../router';
import { owned, type Reach, type World } from '../world';
import { amountOf, isMore, least, less, quantityOf, sum } from './amounts';
import { books, drawn, type Line, type Position, takenFrom } from './books';
import { demandRoom } from './capacity';
import { articleAt, articleFor, inBase, type StockItem } from './goods';
import { itemOf, openPlace, placeIn } from './here';
import { scope } from './movements';
import { isOpen, placeAt, storagePlaces } from './places';
import { done, isDone, openTask, type Replenishment, type Task, tasks } from './tasks';

/** How much of some goods a shelf should hold, and where more of them comes from. */
type Rule = {
  readonly id: string;
  readonly business_id: string;
  readonly sku_id: string;
  readonly source_location_id: string;
  readonly destination_location_id: string;
  /**
   * Goes up by one with each change of the amounts. Callers send back the value they saw, so a
   * change or proposal can be checked against the rule as it is now.
   */
  current_revision: number;
  data: {
    /**
     * The amounts are decimal strings in the rule's own unit, and amountsOf lets them in only as
     * minimum ≤ target ≤ maximum with a target above zero.
     */
    readonly minimum: string;
    readonly target: string;
    readonly maximum: string;
    readonly unit: string;
    readonly active: boolean;
    readonly auto_create: boolean;
  };
};

/**
 * Asks for no more than a sku_id, so that both a rule and a task can be passed in.
 */
const lying = ({ the }: Reach, { sku_id }: Pick<Rule, 'sku_id'>, place: string): readonly Position[] =>
  the(books)
    .sources(sku_id)
    .filter(({ location_id }) => location_id === place);
/**
 * Adds up what is available rather than what lies there, so the two can differ where goods are
 * reserved.
 */
const usable = (positions: readonly Position[]): string => sum(...positions.map(({ available }) => available));

/**
 * A task in NEEDS_REVIEW is found too, since only COMPLETED and CANCELLED count as done.
 */
const openTaskOf = ({ the }: Reach, { id }: Rule): Task | undefined =>
  the(tasks).find(task => task.family === 'REPLENISH' && task.rule === id && !isDone(task));

/** What the shelf lacks now, as far as its source has it. */
function advice(here: Reach, rule: Rule) {
  const item = articleAt(here, rule.sku_id)!;
  const { minimum, target, unit, active } = rule.data;
  const there = usable(lying(here, rule, rule.destination_location_id));
  // The rule's amounts are in its own unit and the books count in the base unit, so both limits
  // are converted before they are compared with the stock.
  const [lowest, wanted] = [minimum, target].map(text => inBase(item, unit, text, amountOf));
  const shelf = placeAt(here, rule.destination_location_id)!;
  if (!active || !isOpen(shelf)) return { status: 'PAUSED', quantity: '0', unit: item.unit };
  // The minimum decides whether anything is due, the target how much. With minimum 5 and target
  // 20, a shelf holding 5 needs nothing, while one holding 4 lacks 16.
  if (!isMore(lowest!, there)) return { status: 'NOT_REQUIRED', quantity: '0', unit: item.unit };
  // Capped by what the source can give: of the 16 lacking, a source with 10 available yields 10.
  // An empty source yields 0, which becomes MISSING below.
  const quantity = least(less(wanted!, there), usable(lying(here, rule, rule.source_location_id)));
  return { status: isMore(quantity, '0') ? 'READY' : 'MISSING', quantity, unit: item.unit };
}

/** Plans what a shelf lacks, unless that is planned already. */
function plan(here: Reach, rule: Rule): Replenishment | undefined {
  const { quantity } = advice(here, rule);
  // A quantity of zero covers paused, not required and missing alike. An unfinished task of the
  // same rule also stops planning, even if the shortage has grown since, so plan never leaves a
  // rule with two open tasks.
  if (!isMore(quantity, '0') || openTaskOf(here, rule)) return undefined;
  const { business_id, sku_id, source_location_id: from, destination_location_id: to, id } = rule;
  // The task belongs to the facilities of both ends, so whoever works in either of them can see
  // it.
  const places = here.the(storagePlaces).filter(place => place.id === from || place.id === to);
  const facilities = places.map(({ facility_id }) => facility_id);
  const task: Replenishment = {
    id: randomUUID(),
    business_id,
    family: 'REPLENISH',
    facilities,
    state: 'OPEN',
    current_revision: 1,
    rule: id,
    sku_id,
    from,
    to,
    quantity,
    received: '0',
  };
  // Goes straight into the list at its front. The subscriber below plans without any request, so
  // there is none here to hand to keep.
  here.the(tasks).unshift(task);
  return task;
}

/** The rules of all businesses. Those that plan by themselves do so whenever goods have moved. */
const ruling = ({ the }: World): Rule[] => {
  // The subscriber holds on to this very array and reads it at each movement, so it also sees
  // rules that are put into it later.
  const all: Rule[] = [];
  the(books).recorded.subscribe(({ lines }) => {
    // One movement may touch an article in several lines, and the set makes each rule run once for
    // it. Planning adds a task but records nothing, so it doesn't set off the subscriber again.
    const moved = new Set(lines.map(({ sku_id }) => sku_id));
    for (const rule of all) if (rule.data.auto_create && moved.has(rule.sku_id)) plan({ the }, rule);
  });
  return all;
};

const rules = owned(ruling, ({ id, business_id }) => ({ id, business_id }));

function ruleOf(request: Operation<'{business}/{rule}'>): Rule {
  const rule = ownOne(request, rules, request.at.rule, 'replenishment_rule_unknown');
  // The place itself isn't needed here. It is looked up for the check that this makes on the
  // rule's shelf.
  placeIn(request, rule.destination_location_id);
  return rule;
}

function amountsOf({ body }: Operation, item: StockItem, unit: unknown): Rule['data'] {
  const read = (name: string) => {
    const typed = body[name];
    // Run for its checks alone: the converted value is dropped, and the amount is kept in the unit
    // of the rule.
    inBase(item, unit, typed, amountOf);
    return amountOf(typed);
  };
  const [minimum, target, maximum] = [read('minimum'), read('target'), read('maximum')];
  // Equal neighbours are allowed, so 0, 10 and 10 pass, while 5, 4 and 10 are refused because the
  // minimum lies above the target.
  if (isMore(minimum, target) || isMore(target, maximum) || !isMore(target, '0')) return refuse(422, 'replenishment_amounts_invalid');
  // Both flags need a literal true. A body that leaves out active saves a paused rule.
  return { minimum, target, maximum, unit: String(unit), active: body['active'] === true, auto_create: body['auto_create'] === true };
}

const saved = ({ id, current_revision }: Rule) => ({ id, rule_id: id, state: 'COMPLETED', current_revision });

/** What would leave the source for a task, the lot that ends first before the others. */
function linesFor(request: Operation<'{business}/{task}'>, task: Replenishment) {
  const { the, body } = request;
  const item = itemOf(request, task.sku_id);
  const quantity = quantityOf(body['quantity'], item.precision);
  // The body carries no revision of the shelf, so its current one is passed as the expected one.
  const place = openPlace(request, task.to, placeAt({ the }, task.to)?.published_revision);
  const source = lying(request, task, task.from);
  // A task can be done in parts: with 16 planned and 10 received, at most 6 more are accepted.
  if (isMore(quantity, less(task.quantity, task.received))) return refuse(409, 'REPLENISHMENT_QUANTITY_EXCEEDED');
  // Nothing was reserved when the task was planned, so the source may hold less by now.
  if (isMore(quantity, usable(source))) return refuse(409, 'STOCK_NOT_AVAILABLE');
  demandRoom(request, place, item, quantity, body['manual_review_reason']);
  const shelf = { facility_id: place.facility_id, location_id: place.id, sku_id: item.id, state: 'AVAILABLE' } as const;
  // Each part gives a pair of lines, one out of the source and one onto the shelf with the same
  // lot, so the total stock stays the same. Parts of 5 and 3 from two lots make four lines that
  // move 8.
  const lines = drawn(source, quantity).flatMap(({ position, part }): Line[] => [
    takenFrom(position, part),
    { ...shelf, lot_id: position.lot_id, quantity: part },
  ]);
  // Covers the task's revision and each line, so if the stock is drawn differently after the
  // preview, the hash differs as well.
  const preview_hash = digest(task.id, task.current_revision, lines);
  return { quantity, lines, preview_hash };
}

export const replenishment = [
  read('/businesses/{business}/warehouse/replenishment-rules', 'inventory_view', request => {
    const { items, ...page } = pageAfter(own(request, rules), request.query);
    const described = items.map(rule => ({
      ...rule,
      sku_name: articleFor(request, rule.sku_id)?.name,
      source_address: placeAt(request, rule.source_location_id)?.address,
      destination_address: placeAt(request, rule.destination_location_id)?.address,
    }));
    return { ...scope(request), ...page, items: described };
  }),

  post('/businesses/{business}/warehouse/replenishment-rules', 'storage_manage', request => {
    // Setting up a rule takes two rights, since its tasks move goods: the one named on the route
    // and this one.
    demand(request, 'inventory_move');
    const { at, body } = request;
    reasonOf(body);
    const item = itemOf(request, body['sku_id']);
    const from = placeIn(request, body['source_location_id']);
    const to = placeIn(request, body['destination_location_id']);
    if (from.id === to.id) return refuse(422, 'replenishment_places_invalid');
    const rule: Rule = {
      id: randomUUID(),
      business_id: at.business,
      sku_id: item.id,
      source_location_id: from.id,
      destination_location_id: to.id,
      current_revision: 1,
      data: amountsOf(request, item, body['unit']),
    };
    return saved(keep(request, rules, rule));
  }),

  put('/businesses/{business}/warehouse/replenishment-rules/{rule}', 'storage_manage', request => {
    demand(request, 'inventory_move');
    const rule = ruleOf(request);
    reasonOf(request.body);
    current(request.body['expected_revision'], rule.current_revision);
    // The unit is the rule's own and not taken from the body. A refusal in here comes before the
    // revision is raised, so the rule stays as it was.
    rule.data = amountsOf(request, itemOf(request, rule.sku_id), rule.data.unit);
    rule.current_revision += 1;
    return saved(rule);
  }),

  read('/businesses/{business}/warehouse/replenishment-rules/{rule}/advice', 'inventory_view', request => advice(request, ruleOf(request))),

  post('/businesses/{business}/warehouse/replenishment-rules/{rule}/propose', 'inventory_move', request => {
    const rule = ruleOf(request);
    reasonOf(request.body);
    current(request.body['expected_revision'], rule.current_revision);
    // Proposing twice leads to the same task: plan makes none while one is open, and the open one
    // is looked up instead. With neither, the reply gives the status of the advice and no task_id.
    const task = plan(request, rule) ?? openTaskOf(request, rule);
    return { state: task?.state ?? advice(request, rule).status, ...(task && { task_id: task.id }) };
  }),

  ask('/businesses/{business}/warehouse/replenishment-tasks/{task}/preview', 'inventory_move', request => {
    const task = openTask(request, 'REPLENISH');
    // Reads the same fields of the body as confirming does, so the quantity sent there has to be
    // the same for the hashes to agree.
    const { preview_hash } = linesFor(request, task);
    const addressOf = (place: string) => placeAt(request, place)?.address;
    return { preview_hash, source_address: addressOf(task.from), destination_address: addressOf(task.to) };
  }),

  post('/businesses/{business}/warehouse/replenishment-tasks/{task}/confirm', 'inventory_move', request => {
    const { the, at, actor, body } = request;
    const task = openTask(request, 'REPLENISH');
    const { quantity, lines, preview_hash } = linesFor(request, task);
    current(body['preview_hash'], preview_hash);
    // The reason is read here, before the task changes, so a refused reason leaves both task and
    // books untouched.
    const entry = { id: randomUUID(), business_id: at.business, actor_user_id: actor.id, reason: reasonOf(body), about: task.id };
    // Done before it is recorded: a rule that plans by itself looks at it then.
    task.received = sum(task.received, quantity);
    // Stays open while something is left. Once it is completed, the rule is free to plan another
    // task if the shelf is still below its minimum.
    if (!isMore(task.quantity, task.received)) task.state = 'COMPLETED';
    the(books).record({ ...entry, kind: 'REPLENISH', lines });
    return done(task);
  }),

  post('/businesses/{business}/warehouse/replenishment-tasks/{task}/cancel', 'inventory_move', request => {
    const task = openTask(request, 'REPLENISH');
    reasonOf(request.body);
    // No movement is recorded, so a rule with auto_create doesn't plan anew at this moment. It
    // does so when its goods next move, or when somebody proposes it.
    task.state = 'CANCELLED';
    return done(task);
  }),
];
