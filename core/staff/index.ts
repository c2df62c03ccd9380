/*
 * Answers questions about the staff book and joins the shift and pay routes into one list. Its own
 * three routes write nothing: they let memberAt settle the point and the rights, filter the book
 * by them, and cut long lists into pages. How far an accrual is paid is worked out on each reading
 * from the records beside it.
 */
import { changes } from '../changes';
import { onlyRecorded } from '../books/entries';
import { members } from '../market/members';
import { type Operation, pageAfter, read } from '../operation';
import { own } from '../own';
import { refuse } from '../router';
import { memberAt, payKinds, staffBook } from './book';
import { payRoutes, settlementOf } from './pay';
import type { StaffRecord } from './records';
import { colleagues, shiftRoutes } from './shifts';

/**
 * Shifts and people already carry an id, records only a record_id. All three go through the same
 * paging, so records get an id too.
 */
const withId = (record: StaffRecord) => ({ ...record, id: record.record_id });

/** A record as it is shown. */
const shown = (the: Operation['the'], record: StaffRecord) => ({
  ...record,
  ...onlyRecorded,
  ...(record.kind === 'ACCRUAL_CREATED' && { current_recorded_settlement: settlementOf(the, record) }),
});

/** Who works when and for how much, as it was recorded. */
export const staff = [
  read('/businesses/{business}/staff/people', 'business_view', request => {
    const { at, query } = request;
    const { point } = memberAt(request, query['trading_point_id']);
    // Only the id and the name leave here, not the rest of the membership.
    const people = colleagues(own(request, members), point).map(({ user_id, display_name }) => ({ id: user_id, name: display_name }));
    return { business_id: at.business, trading_point_id: point, ...pageAfter(people, query) };
  }),

  read('/businesses/{business}/staff/workspace', 'business_view', request => {
    const { the, at, actor, query } = request;
    // One limit serves three lists, but each has its own cursor, so paging through one doesn't
    // move the others.
    const { limit } = query;
    const { point, shifts, seesPay } = memberAt(request, query['trading_point_id']);
    const employee = query['employee_user_id'] ?? actor.id;
    const isOwn = employee === actor.id;
    // One's own page needs no further right. Somebody else's needs the management of shifts or the
    // sight of pay.
    if (!isOwn && !shifts && !seesPay) return refuse(403, 'business_permission_denied');
    const book = the(staffBook);
    const isHere = (row: { trading_point_id: string; business_id: string }) => row.trading_point_id === point && row.business_id === at.business;
    const theirs = (row: { employee_user_id: string; trading_point_id: string; business_id: string }) => isHere(row) && row.employee_user_id === employee;

    // Who manages shifts but may not see pay gets a colleague's SHIFT_FINISH and not their
    // PAYMENT_RECORDED. Records are appended as they are written, so reversing puts the latest
    // first.
    const records = book.records.filter(record => theirs(record) && (isOwn || seesPay || !payKinds.includes(record.kind))).toReversed();
    // Offers go by the actor, not by the employee being looked at, since such a record carries the
    // giver as its employee. Once a shift is handed over, its other offers disappear as well.
    const offered = book.records.filter(
      record =>
        record.kind === 'HANDOFF_PROPOSED' &&
        isHere(record) &&
        record.data['recipient_user_id'] === actor.id &&
        !book.isHandedOver(record.shift_id),
    );
    const items = pageAfter(records.map(withId), { limit, after: query['after'] });
    const worked = pageAfter(book.shifts.filter(shift => theirs(shift) && shift.state === 'FINISHED').toReversed(), { limit, after: query['shift_after'] });
    const incoming = pageAfter(offered.map(withId), { limit, after: query['handoff_after'] });
    return {
      actor_user_id: actor.id,
      business_id: at.business,
      employee_user_id: employee,
      trading_point_id: point,
      version: the(changes).version(at.business),
      ...onlyRecorded,
      items: items.items.map(record => shown(the, record)),
      next_after: items.next_after,
      shifts: worked.items,
      next_shift_after: worked.next_after,
      active_shift: book.shifts.find(shift => theirs(shift) && shift.state !== 'FINISHED') ?? null,
      incoming_handoffs: incoming.items.map(record => shown(the, record)),
      next_handoff_after: incoming.next_after,
    };
  }),

  read('/businesses/{business}/staff/records/{record}', 'business_view', request => {
    const { the, at, actor } = request;
    // The record is found before any right is checked, because the point to check is the record's
    // own.
    const record = the(staffBook).record(at.business, at.record);
    const { shifts, seesPay } = memberAt(request, record.trading_point_id);
    // The one who is offered a till counts as an owner of that offer, though its employee is the
    // one who offers it.
    const isOwn = [record.employee_user_id, record.data['recipient_user_id']].includes(actor.id);
    // The right to manage shifts opens other people's shift records but not their pay, while the
    // right to see pay opens both.
    const maySee = isOwn || (payKinds.includes(record.kind) ? seesPay : shifts || seesPay);
    return maySee ? shown(the, record) : refuse(403, 'business_permission_denied');
  }),

  ...shiftRoutes,
  ...payRoutes,
];
