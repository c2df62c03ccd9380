/*
 * Turns agreed pay rules into accruals, and follows what is paid of them. A rule is previewed,
 * which calculates it and hashes the result; accruing calculates it again and goes on only if the
 * hash is still the same. Payments and adjustments are then recorded against the accrual. No
 * record is altered on the way: the end of a replaced rule and the state of an accrual are derived
 * from later records that name them.
 */
import { digest } from '../digest';
import { type Known, minus, paidIn, shareOf, sum } from '../books/money';
import { sales } from '../books/sales';
import { currencyIn, instantIn, knownIn, textIn, wordIn } from '../books/typed';
import { ask, type Operation, post } from '../operation';
import { portions } from '../orders/portions';
import { type Body, named, refuse } from '../router';
import { amountOf, isMore, sum as exact, times } from '../stock/amounts';
import type { World } from '../world';
import { memberAt, recorded, staffBook } from './book';
import { zone } from './demo';
import type { Shift, StaffRecord } from './records';

type Request = Operation<'{business}'>;

/**
 * The parts that a mode may have. A new rule stores null for the others, and the calculation looks
 * only at which parts are filled, not at the mode.
 */
const modes: Readonly<Record<string, readonly string[]>> = {
  FIXED: ['fixed_amount'],
  PER_SHIFT: ['per_shift_amount'],
  PERCENTAGE: ['percentage'],
  MIXED: ['fixed_amount', 'per_shift_amount', 'percentage'],
};

/**
 * The start belongs to the period and the end doesn't, so a shift that begins just as one rule
 * gives way to the next is counted once. Moments are compared as text, which orders them rightly
 * while all are written in the same ISO form.
 */
const instants = (from: string, until: string) => (moment: string) => from <= moment && moment < until;

/** What a percentage is taken of: sums of what was recorded between two moments. */
const bases: Readonly<Record<string, (the: World['the'], rule: StaffRecord, within: (moment: string) => boolean) => readonly string[]>> = {
  // Counts the sales that the employee of the rule entered, where the next one counts those of
  // everybody at the point.
  STAFF_ENTERED_EXTERNAL_NET_BEFORE_RETURNS: (the, rule, within) =>
    the(sales)
      .filter(sale => sale.actor_user_id === rule.employee_user_id && isAt(rule, sale) && within(sale.recorded_at))
      .map(({ net_amount }) => net_amount),
  POINT_ENTERED_EXTERNAL_NET_BEFORE_RETURNS: (the, rule, within) =>
    the(sales)
      .filter(sale => isAt(rule, sale) && within(sale.recorded_at))
      .map(({ net_amount }) => net_amount),
  // A portion counts by the time of the last entry in its history, not by when it was ordered.
  POINT_COMPLETED_ZUNA_GOODS_BEFORE_REFUNDS: (the, rule, within) =>
    the(portions)
      .filter(portion => isAt(rule, portion) && portion.status === 'COMPLETED' && within(portion.history.at(-1)!.created_at))
      .flatMap(({ lines }) => lines.map(({ quantity }) => quantity.goods_subtotal!)),
};
/**
 * The currency has to match too, since the amounts are added up without conversion.
 */
const isAt = (rule: StaffRecord, { trading_point_id, currency_code }: { trading_point_id: string; currency_code: string }): boolean =>
  trading_point_id === rule.trading_point_id && currency_code === rule.currency_code;

/**
 * A span without an end has no length yet: its start stands in for the end, which gives 0.
 */
const length = (from: string, until: string | null): number => Date.parse(until ?? from) - Date.parse(from);

/**
 * Breaks are taken off before rounding to whole seconds. Eight hours with a break of one hour give
 * 28800 - 3600 = 25200.
 */
const secondsIn = ({ started_at, finished_at, data }: Shift): number => {
  const rested = data.breaks.map(({ start, end }) => length(start, end)).reduce((a, b) => a + b, 0);
  return Math.round((length(started_at, finished_at) - rested) / 1000);
};

/** What a rule comes to, from what was recorded while it held. */
function calculated({ the, body }: Request, rule: StaffRecord) {
  const book = the(staffBook);
  const terms = rule.data as Readonly<Record<string, string | null>>;
  // A rule is replaced at most once, as the route for new rules refuses a second successor, so the
  // first one found is the only one.
  const successor = book.about('supersedes_rule_id', rule.record_id, 'RULE_CREATED')[0];
  const from = terms['valid_from']!;
  // The earlier of the two ends counts. A rule until 31 March whose successor starts on 15 March
  // ends on 15 March; a successor from 1 April leaves it whole.
  const until = successor ? [String(successor.data['valid_from']), terms['valid_until']!].toSorted()[0]! : terms['valid_until']!;
  const within = instants(from, until);
  // A shift belongs to the period in which it starts, even if it ends after it.
  const worked = book.shifts.filter(
    ({ employee_user_id, trading_point_id, started_at }) =>
      employee_user_id === rule.employee_user_id && trading_point_id === rule.trading_point_id && within(started_at),
  );
  const finished = worked.filter(({ state }) => state === 'FINISHED');

  const isCut = until < terms['valid_until']!;
  const cut = knownIn(body, 'fixed_amount_for_cut_period');
  // A fixed amount isn't divided by days when a successor cuts the period short. The caller has to
  // say what is due for the shorter time, and until then it stays null, which leads to a reason
  // below.
  const fixed: Known = terms['fixed_amount'] ? (isCut ? cut : terms['fixed_amount']) : '0.00';
  const perShift = terms['per_shift_amount'] ? sum('0', ...finished.map(() => terms['per_shift_amount']!)) : '0.00';
  const base = terms['sales_base'] ? sum('0', ...bases[terms['sales_base']]!(the, rule, within)) : null;
  // Two percentages multiplied are out of 100 × 100, hence 10000. With 5 percent, an allocation of
  // 50 and a base of 2000.00, that is 2000.00 × 250 / 10000 = 50.00.
  const percent = base === null ? '0.00' : shareOf(base, times(terms['percentage']!, terms['allocation_percent'] ?? '100'), '10000');

  // The first obstacle is the one named: a period still running comes before an open shift, and
  // that before a missing amount. Any of them stops the accrual, but not the preview.
  const reason =
    until > new Date().toISOString()
      ? 'PAYROLL_PERIOD_NOT_FINISHED'
      : finished.length < worked.length
        ? 'PAYROLL_SHIFT_STILL_OPEN'
        : fixed === null
          ? 'PAYROLL_CUT_PERIOD_AMOUNT_REQUIRED'
          : undefined;
  // No current time goes into the result, so unchanged facts give the same hash at a later call,
  // unless the period has ended in between and the reason with it.
  return {
    state: reason ? 'NEEDS_REVIEW' : 'CALCULATED_RECORDED_FACTS',
    reason,
    amount: sum(fixed, perShift, percent),
    sales_base_amount: base,
    work_seconds_numerator: exact('0', ...finished.map(shift => String(secondsIn(shift)))),
    work_seconds_denominator: '1',
  };
}

/**
 * The hash covers the reason and the amounts as well as the rule, so accruing needs the same
 * amount for a cut period that the preview was given.
 */
const hashOf = (rule: StaffRecord, calculation: object): string => digest(rule.record_id, calculation);

/** What is paid of an accrual, and what isn't yet. */
export function settlementOf(the: Request['the'], accrual: StaffRecord) {
  const book = the(staffBook);
  const about = (kind: string) => book.about('accrual_id', accrual.record_id, kind);
  // The direction carries the sign: an increase is added as it stands, a decrease is turned
  // negative.
  const changes = about('ACCRUAL_ADJUSTMENT').map(({ amount, data }) => (data['direction'] === 'INCREASE' ? amount! : minus(amount!)));
  // An accrual of 320.00 with an increase of 20.00 and a decrease of 40.00 makes 300.00 due. If
  // 100.00 is recorded as paid, 200.00 remains and the state is PARTIAL_RECORDED_PAID.
  const due = sum(accrual.amount!, ...changes);
  const recorded_paid = sum('0', ...about('PAYMENT_RECORDED').map(({ amount }) => amount!));
  const remaining_amount = sum(due, minus(recorded_paid));
  const open = isMore(remaining_amount, '0') ? (isMore(recorded_paid, '0') ? 'PARTIAL_RECORDED_PAID' : 'ACCRUED_UNPAID') : undefined;
  // Less than nothing remains when a decrease follows a payment: 320.00 paid and then 40.00 taken
  // off leaves -40.00, which somebody has to look at. Exactly zero counts as paid.
  return { recorded_paid, remaining_amount, state: open ?? (isMore('0', remaining_amount) ? 'NEEDS_REVIEW' : 'RECORDED_PAID') };
}

/** Someone who manages pay, at the point of a record. */
function payer(request: Request, point: unknown): string {
  // Hands back the point that memberAt has checked, for the caller to write into its record.
  const member = memberAt(request, point);
  return member.pay ? member.point : refuse(403, 'business_permission_denied');
}

function ruleOf(request: Operation<'{business}{rule}'>): StaffRecord {
  // Asking for the kind keeps the id of another sort of record from being taken for a rule.
  const rule = request.the(staffBook).record(request.at.business, request.at.rule, 'RULE_CREATED');
  payer(request, rule.trading_point_id);
  return rule;
}

/** A fact about an accrual: it belongs to the same person, point and currency. */
function aboutAccrual(request: Operation<'{business}{accrual}'>, kind: string, say: (accrual: StaffRecord) => Partial<StaffRecord>): Body {
  const accrual = request.the(staffBook).record(request.at.business, request.at.accrual, 'ACCRUAL_CREATED');
  const { employee_user_id, currency_code } = accrual;
  const trading_point_id = payer(request, accrual.trading_point_id);
  const amount = paidIn(request.body['amount']);
  // The caller's own checks run here, before anything is written. Its data is taken out so that it
  // joins the fields below instead of replacing them.
  const { data, ...more } = say(accrual);
  const evidence = request.body['evidence_reference'];
  const about = { accrual_id: accrual.record_id, evidence_reference: typeof evidence === 'string' ? evidence.slice(0, 200) : null };
  // What the caller says comes later and wins, so a payment sets its own effective_at, while an
  // adjustment takes the time of recording.
  return recorded(request, { kind, trading_point_id, employee_user_id, currency_code, amount, ...more, data: { ...about, ...data } });
}

export const payRoutes = [
  post('/businesses/{business}/staff/rules', 'payroll_manage', request => {
    const { the, at, body } = request;
    const book = the(staffBook);
    const trading_point_id = payer(request, body['trading_point_id']);
    const employee_user_id = textIn(body, 'employee_user_id');
    const [valid_from, valid_until] = [instantIn(body, 'valid_from'), instantIn(body, 'valid_until')];
    // An empty period is refused too, as no moment could lie within it.
    if (valid_from >= valid_until) return refuse(422, 'period_invalid');
    const currency_code = currencyIn(body);
    const mode = textIn(body, 'mode');
    const parts = named(modes, mode) ?? refuse(422, 'mode_required');
    // A part that the mode lacks is stored as null even if the caller sent it.
    const amounts = Object.fromEntries(['fixed_amount', 'per_shift_amount'].map(name => [name, parts.includes(name) ? knownIn(body, name) : null]));
    const percentage = parts.includes('percentage') && body['percentage'] ? amountOf(body['percentage'], 4) : null;
    // Object.hasOwn accepts only the names listed in bases, not what every object inherits, such
    // as toString. Without a percentage the base is dropped.
    const sales_base = percentage && typeof body['sales_base'] === 'string' && Object.hasOwn(bases, body['sales_base']) ? body['sales_base'] : null;
    if (percentage && !sales_base) return refuse(422, 'PAYROLL_SALES_BASE_REQUIRED');
    // One filled part is enough: a MIXED rule may have just an amount per shift.
    if (![...Object.values(amounts), percentage].some(Boolean)) return refuse(422, 'PAYROLL_RULE_AMOUNT_REQUIRED');
    // Left null when not given, which the calculation reads as 100.
    const allocation_percent = percentage && body['allocation_percent'] ? amountOf(body['allocation_percent'], 4) : null;
    const replaced = body['supersedes_rule_id'] ? book.record(at.business, body['supersedes_rule_id'], 'RULE_CREATED') : null;
    // The replaced rule may belong to another point, so the right to manage pay is checked there
    // as well.
    if (replaced) payer(request, replaced.trading_point_id);
    const supersedes_rule_id = replaced && replaced.record_id;
    // Keeps rules in a single line of succession, on which the calculation relies when it looks
    // for the end of a rule.
    if (replaced && book.about('supersedes_rule_id', replaced.record_id, 'RULE_CREATED').length) return refuse(409, 'PAYROLL_RULE_ALREADY_REPLACED');
    // Whatever its accrual has counted would be paid twice.
    if (replaced && valid_from < String(replaced.data['valid_until']) && book.about('rule_id', replaced.record_id, 'ACCRUAL_CREATED').length)
      return refuse(409, 'PAYROLL_ALREADY_ACCRUED');
    const said = (name: string) => (typeof body[name] === 'string' ? body[name].slice(0, 500) : null);
    // An empty text falls back to the zone of the demo market, just as a missing one does.
    const operating_timezone = said('operating_timezone') || zone;
    const terms = { mode, ...amounts, percentage, sales_base, allocation_percent, valid_from, valid_until, operating_timezone };
    const data = { ...terms, currency_code, inclusions: said('inclusions'), exclusions: said('exclusions'), supersedes_rule_id };
    // The rule takes effect when its period starts, not when it is written down.
    return recorded(request, { kind: 'RULE_CREATED', trading_point_id, employee_user_id, currency_code, effective_at: valid_from, data });
  }),

  ask('/businesses/{business}/staff/rules/{rule}/preview', 'payroll_manage', request => {
    const rule = ruleOf(request);
    const calculation = calculated(request, rule);
    return { rule_id: rule.record_id, bank_verified: false, preview_hash: hashOf(rule, calculation), calculation };
  }),

  post('/businesses/{business}/staff/rules/{rule}/accrue', 'payroll_manage', request => {
    const { the, body } = request;
    const rule = ruleOf(request);
    const calculation = calculated(request, rule);
    // A sale or a finished shift recorded since the preview changes the result, and the caller has
    // to look at it again. This comes before the reason, so an outdated preview is reported first.
    if (body['preview_hash'] !== hashOf(rule, calculation)) return refuse(409, 'PAYROLL_PREVIEW_CHANGED');
    if (calculation.reason) return refuse(409, calculation.reason);
    // A rule is accrued once. What changes afterwards goes into adjustments.
    if (the(staffBook).about('rule_id', rule.record_id, 'ACCRUAL_CREATED').length) return refuse(409, 'PAYROLL_ALREADY_ACCRUED');
    const { trading_point_id, employee_user_id, currency_code } = rule;
    // The whole calculation is kept, so the accrual still shows how its amount came about when
    // later facts would give another.
    const data = { rule_id: rule.record_id, operating_timezone: rule.data['operating_timezone'], calculation };
    return recorded(request, { kind: 'ACCRUAL_CREATED', trading_point_id, employee_user_id, currency_code, amount: calculation.amount, data });
  }),

  post('/businesses/{business}/staff/accruals/{accrual}/payments', 'payroll_manage', request =>
    aboutAccrual(request, 'PAYMENT_RECORDED', accrual => {
      const { the, body } = request;
      // With 200.00 remaining, 200.00 is accepted and 200.01 refused. Earlier adjustments and
      // payments are already in that figure.
      if (isMore(paidIn(body['amount']), settlementOf(the, accrual).remaining_amount)) return refuse(409, 'AMOUNT_EXCEEDS_REMAINING');
      const methods = ['CASH', 'BANK_REPORTED', 'OTHER_REPORTED'];
      const method = methods.find(each => each === body['method']) ?? refuse(422, 'PAYROLL_PAYMENT_METHOD_REQUIRED');
      return { effective_at: instantIn(body, 'effective_at'), data: { method } };
    }),
  ),

  post('/businesses/{business}/staff/accruals/{accrual}/adjustments', 'payroll_manage', request =>
    aboutAccrual(request, 'ACCRUAL_ADJUSTMENT', ({ employee_user_id }) => {
      const { the, at, body } = request;
      const direction = wordIn(body, 'direction', 'INCREASE', 'DECREASE');
      // An adjustment has to rest on a correction of working time that was accepted in the same
      // business, and the next check makes sure it was the same person's.
      const correction = the(staffBook).record(at.business, body['correction_record_id'], 'CORRECTION_ACCEPTED');
      if (correction.employee_user_id !== employee_user_id) return refuse(422, 'PAYROLL_CORRECTION_REQUIRED');
      return { data: { direction, correction_record_id: correction.record_id } };
    }),
  ),
];
