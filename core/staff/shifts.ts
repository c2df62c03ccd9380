/*
 * Runs the life of a shift: it starts ACTIVE, goes to BREAK and back, and ends FINISHED, after
 * which its till can be offered to a colleague. A step finds the shift, does its own checks,
 * changes the shift if need be, and returns what its record should say; the route then writes that
 * record. Corrections are proposed first and touch the shift only when accepted. Each change
 * raises the revision, by which a caller working from an outdated shift is noticed.
 */
import { randomUUID } from 'node:crypto';
import { isLooseId } from '../../src/base/ids';
import { isObject } from '../../src/base/json';
import type { Membership } from '../../src/runtime/records';
import { journal, total } from '../books/journal';
import { type Known, minus, moneyIn, sum } from '../books/money';
import type { Entry, Sale } from '../books/records';
import { cashFor, sales } from '../books/sales';
import { currencyIn, instantIn, knownIn, textIn } from '../books/typed';
import { members } from '../market/members';
import { current, type Operation, post } from '../operation';
import { own } from '../own';
import { type Body, named, refuse } from '../router';
import { memberAt, newRecord, recorded, staffBook } from './book';
import type { Shift, Span, StaffRecord } from './records';

type Request = Operation<'{business}'>;

/** What was counted, beside what should be there: the cash at the start, and what buyers have paid and got back since. */
function reconciled(request: Request, shift: Shift, closing_cash: Known, until: string) {
  const { the, at } = request;
  const { trading_point_id, employee_user_id, started_at, data } = shift;
  // Both ends of the time count. A shift without a currency of its own lets every currency
  // through.
  const isInTill = (paid: Sale | Entry) =>
    paid.trading_point_id === trading_point_id &&
    paid.actor_user_id === employee_user_id &&
    paid.currency_code === (data.currency_code ?? paid.currency_code) &&
    paid.recorded_at >= started_at &&
    paid.recorded_at <= until;
  const sold = own(request, sales).filter(isInTill);
  // Sales are added separately, so only collections and refunds are taken from the journal, and of
  // these only what moved in cash.
  const since = the(journal).current(at.business).filter(entry => entry.data['method'] === 'CASH' && isInTill(entry));
  const cash = (kind: string) => total(since.filter(entry => entry.kind === kind));
  // With 100.00 at the start, 250.00 from sales, 50.00 collected and 30.00 given back, 370.00
  // should be there. A count of 365.00 then gives a variance of -5.00: below zero means that cash
  // is short.
  const expected = sum(data.opening_cash, ...sold.map(cashFor), cash('RECEIVABLE_COLLECTION'), minus(cash('SALE_REFUND_REPORTED')));
  return { closing_cash, variance: sum(closing_cash, minus(expected)) };
}

/** Shifts belong to whoever works them, and to those who manage shifts. */
function shiftOf(request: Operation<'{business}{shift}'>): Shift {
  const shift = request.the(staffBook).shift(request.at.business, request.at.shift);
  // Checked for one's own shift too, so a member bound to another point can't reach it.
  const { shifts } = memberAt(request, shift.trading_point_id);
  if (shift.employee_user_id !== request.actor.id && !shifts) return refuse(403, 'business_permission_denied');
  return shift;
}

/**
 * The steps don't look at the result: they rely on the refusal to end the request before the shift
 * is changed.
 */
const mustBe = (shift: Shift, ...states: readonly Shift['state'][]) =>
  states.includes(shift.state) || refuse(409, 'STAFF_SHIFT_STATE_CHANGED');

/** The breaks of a correction: each has an end, within the shift. */
function breaksIn(typed: unknown, from: string, until: string): readonly Span[] {
  // Anything but a list is read as no breaks, and an empty list passes the check below.
  const breaks = (Array.isArray(typed) ? typed : []).map((each): Span => {
    const span: Body = isObject(each) ? each : refuse(422, 'STAFF_BREAK_TIMES_INVALID');
    return { start: instantIn(span, 'start'), end: instantIn(span, 'end') };
  });
  // A break may touch the edges of the shift but must last some time: one that ends as it starts
  // is refused.
  const isInside = breaks.every(({ start, end }) => from <= start && start < end! && end! <= until);
  return isInside ? breaks : refuse(422, 'STAFF_BREAK_TIMES_INVALID');
}

/**
 * A step returns only what is particular to it. The route adds the person, the point and the
 * shift.
 */
type Step = (request: Operation<'{business}{shift}'>, shift: Shift) => Pick<StaffRecord, 'kind'> & Partial<StaffRecord>;

/** What can happen to a shift, by the end of its path. */
const steps: Readonly<Record<string, Step>> = {
  'break-start': ({ the }, shift) => {
    mustBe(shift, 'ACTIVE');
    // The missing end marks the break as running, until break-end or finish fills it in. The list
    // is copied, as shifts are replaced and not altered.
    const breaks = [...shift.data.breaks, { start: new Date().toISOString(), end: null }];
    the(staffBook).change(shift, { state: 'BREAK', data: { ...shift.data, breaks } });
    return { kind: 'BREAK_START' };
  },
  'break-end': ({ the }, shift) => {
    mustBe(shift, 'BREAK');
    // Only the running break gets an end; those already closed keep theirs.
    const breaks = shift.data.breaks.map(each => ({ ...each, end: each.end ?? new Date().toISOString() }));
    the(staffBook).change(shift, { state: 'ACTIVE', data: { ...shift.data, breaks } });
    return { kind: 'BREAK_END' };
  },
  finish(request, shift) {
    mustBe(shift, 'ACTIVE', 'BREAK');
    // One moment serves the shift, a break still running and the count of cash, so that they can't
    // disagree.
    const finished_at = new Date().toISOString();
    const breaks = shift.data.breaks.map(each => ({ ...each, end: each.end ?? finished_at }));
    const closing_cash = knownIn(request.body, 'closing_cash');
    // Without a count this is false, and spreading it adds no fields. A count of zero is still a
    // count and is compared.
    const cash = closing_cash !== null && { closing_cash, cash_reconciliation: reconciled(request, shift, closing_cash, finished_at) };
    // Comes last, so a refusal while reading or comparing the cash leaves the shift open.
    request.the(staffBook).change(shift, { state: 'FINISHED', finished_at, data: { ...shift.data, breaks, ...cash } });
    return { kind: 'SHIFT_FINISH', data: { closing_cash } };
  },
  'corrections/propose': ({ body }, shift) => {
    const [started_at, finished_at] = [instantIn(body, 'started_at'), instantIn(body, 'finished_at')];
    // A correction describes work already done, so its end can't lie ahead.
    if (started_at >= finished_at || finished_at > new Date().toISOString()) return refuse(422, 'STAFF_SHIFT_TIMES_INVALID');
    const breaks = breaksIn(body['breaks'], started_at, finished_at);
    // Nothing happens to the shift yet. The proposal holds everything that accepting it will need.
    const data = { started_at, finished_at, breaks, closing_cash: knownIn(body, 'closing_cash'), expected_revision: shift.current_revision };
    return { kind: 'CORRECTION_PROPOSED', data };
  },
  'corrections/accept': (request, shift) => {
    const proposal = openProposal(request, shift);
    // The deciding manager must have seen the shift as it is now. Whatever changed it since,
    // another accepted correction included, raised its revision.
    current(request.body['expected_revision'], shift.current_revision, 'STAFF_CORRECTION_OVERTAKEN');
    // These fields were checked when the proposal was made, so they are only given their types
    // here.
    const { started_at, finished_at, breaks, closing_cash: recounted } = proposal.data as { started_at: string; finished_at: string; breaks: Span[]; closing_cash: Known };
    // What was in the till stays; what should have been there is that of the corrected times.
    const closing_cash = recounted ?? shift.data.closing_cash ?? null;
    // The comparison reads the start from the shift and is handed the end separately, so only the
    // start has to be replaced.
    const corrected = { ...shift, started_at };
    const cash = closing_cash !== null && { closing_cash, cash_reconciliation: reconciled(request, corrected, closing_cash, finished_at) };
    // A shift that was still open is finished by this as well.
    request.the(staffBook).change(shift, { started_at, finished_at, state: 'FINISHED', data: { ...shift.data, breaks, ...cash } });
    // Naming the proposal is what marks it as decided: openProposal searches for this field.
    return { kind: 'CORRECTION_ACCEPTED', data: { proposal_id: proposal.record_id } };
  },
  'corrections/reject': (request, shift) => ({
    kind: 'CORRECTION_REJECTED',
    data: { proposal_id: openProposal(request, shift).record_id },
  }),
  'handoff/propose': (request, shift) => {
    const { the, body, actor } = request;
    mustBe(shift, 'FINISHED');
    // Several offers may stand for one shift, but none can be added after one was accepted.
    if (the(staffBook).isHandedOver(shift.id)) return refuse(409, 'STAFF_HANDOFF_ALREADY_ACCEPTED');
    const recipient_user_id = textIn(body, 'recipient_user_id');
    const isColleague = colleagues(own(request, members), shift.trading_point_id).some(({ user_id }) => user_id === recipient_user_id);
    if (!isColleague || recipient_user_id === actor.id) return refuse(422, 'STAFF_HANDOFF_RECIPIENT_REQUIRED');
    // A shift closed without a count has no such field, and the record then says null.
    const { till_reference, closing_cash = null, cash_reconciliation } = shift.data;
    const predecessor_cash_variance = cash_reconciliation?.variance ?? null;
    return { kind: 'HANDOFF_PROPOSED', data: { recipient_user_id, till_reference, closing_cash, predecessor_cash_variance } };
  },
};

/** A correction that nobody has decided on yet. Only who manages shifts decides. */
function openProposal(request: Operation<'{business}{shift}'>, { id, trading_point_id }: Shift): StaffRecord {
  const book = request.the(staffBook);
  if (!memberAt(request, trading_point_id).shifts) return refuse(403, 'business_permission_denied');
  const proposal = book.record(request.at.business, request.body['proposal_id'], 'CORRECTION_PROPOSED');
  // A proposal has no state of its own: it is open as long as no acceptance or rejection names it.
  const isDecided = book.about('proposal_id', proposal.record_id, 'CORRECTION_ACCEPTED', 'CORRECTION_REJECTED').length > 0;
  // A proposal for another shift gets the same refusal as one already decided.
  return proposal.shift_id === id && !isDecided ? proposal : refuse(409, 'STAFF_CORRECTION_ALREADY_DECIDED');
}

/** Who works at a point. */
export const colleagues = (all: readonly Membership[], point: string) =>
  all.filter(
    ({ status, trading_point_id, grant_scope }) =>
      status === 'ACTIVE' &&
      grant_scope?.mode !== 'ASSISTED_ONBOARDING' &&
      (!trading_point_id || trading_point_id === point),
  );

/** A till that was offered to the actor, and what became of it. */
function handedOver({ the, at, actor }: Request, id: unknown): StaffRecord {
  const book = the(staffBook);
  const accepted = book.record(at.business, id, 'HANDOFF_ACCEPTED');
  // A handoff is used up by the start of a shift that names it, so the same counted cash can't
  // open two shifts.
  const isTaken = book.about('handoff_id', accepted.record_id, 'SHIFT_START').length > 0;
  return accepted.employee_user_id === actor.id && !isTaken ? accepted : refuse(409, 'STAFF_HANDOFF_ALREADY_USED');
}

export const shiftRoutes = [
  post('/businesses/{business}/staff/shifts/start', 'business_view', request => {
    const { the, at, actor, body } = request;
    const book = the(staffBook);
    const { point } = memberAt(request, body['trading_point_id']);
    // Looks at every business and point, so nobody has two open shifts at once.
    if (book.shifts.some(({ employee_user_id, state }) => employee_user_id === actor.id && state !== 'FINISHED'))
      return refuse(409, 'STAFF_SHIFT_ALREADY_OPEN');
    // The caller may choose the id; one that is missing or malformed is replaced by a random one.
    const id = typeof body['shift_id'] === 'string' && isLooseId(body['shift_id']) ? body['shift_id'] : randomUUID();
    if (book.shifts.some(shift => shift.id === id)) return refuse(409, 'staff_record_already_recorded');
    const handoff = body['handoff_id'] ? handedOver(request, body['handoff_id']) : undefined;
    const typed = knownIn(body, 'opening_cash');
    const counted = handoff?.data['counted_cash'];
    // What the seller types goes before what was counted at the handoff. If 370.00 was counted and
    // nothing is typed, the shift opens with 370.00.
    const opening_cash = typed ?? (typeof counted === 'string' ? counted : null);
    const known = handoff && book.shift(at.business, handoff.shift_id).data.currency_code;
    // The currency of the previous shift carries over. Without one, it is asked for only if an
    // amount was typed.
    const currency_code = known ?? (typed === null ? null : currencyIn(body));
    const till = body['till_reference'] ?? handoff?.data['till_reference'];
    const till_reference = typeof till === 'string' && till ? till.slice(0, 100) : null;
    // Written before the shift is added: should the record be refused, for instance for an id
    // already in use, no shift is left without its start.
    const answer = recorded(request, {
      kind: 'SHIFT_START',
      trading_point_id: point,
      employee_user_id: actor.id,
      shift_id: id,
      data: { opening_cash, till_reference, handoff_id: handoff?.record_id ?? null },
    });
    book.shifts.push({
      id,
      business_id: at.business,
      trading_point_id: point,
      employee_user_id: actor.id,
      state: 'ACTIVE',
      started_at: String(answer['effective_at']),
      finished_at: null,
      current_revision: 1,
      data: { breaks: [], opening_cash, currency_code, till_reference },
    });
    return answer;
  }),

  post('/businesses/{business}/staff/shifts/{shift}/{...step}', 'business_view', request => {
    const { at, body } = request;
    // The step may have two parts, such as corrections/propose, and is looked up as a whole.
    const step = named(steps, at.step) ?? refuse(404, 'staff_command_unknown');
    const shift = shiftOf(request);
    // A proposal that the shift has left behind can still be rejected.
    if (!at.step.startsWith('corrections/') || at.step === 'corrections/propose') current(body['expected_revision'], shift.current_revision);
    // A step changes the shift: what its record needs has to be there before.
    newRecord(request);
    const { employee_user_id, trading_point_id, id: shift_id } = shift;
    // The step runs while the fact is put together, so the shift has changed by the time the
    // record is written. The record names whoever works the shift as employee, even when a manager
    // acts.
    return recorded(request, { trading_point_id, employee_user_id, shift_id, ...step(request, shift) });
  }),

  post('/businesses/{business}/staff/handoff/accept', 'business_view', request => {
    const { the, at, actor, body } = request;
    const book = the(staffBook);
    const proposal = book.record(at.business, body['proposal_id'], 'HANDOFF_PROPOSED');
    const { point } = memberAt(request, proposal.trading_point_id);
    if (proposal.data['recipient_user_id'] !== actor.id) return refuse(403, 'business_permission_denied');
    // Asked again here, because another offer of the same till may have been accepted since this
    // one was made.
    if (book.isHandedOver(proposal.shift_id)) return refuse(409, 'STAFF_HANDOFF_ALREADY_ACCEPTED');
    const { shift_id, data: { till_reference } } = proposal;
    // The receiver has to count the cash anew; the giver's figure stays in the offer.
    const data = { proposal_id: proposal.record_id, counted_cash: moneyIn(body['counted_cash']), till_reference };
    // The shift is the giver's but the employee is the receiver, which is how handedOver later
    // knows who may start with this till.
    return recorded(request, { kind: 'HANDOFF_ACCEPTED', trading_point_id: point, employee_user_id: actor.id, shift_id, data });
  }),
];
