import { identity } from '../../base/ids';
import { deviceTimeZone } from '../../platform/clock';
import type { TolvarAPI } from '../../runtime/api';
import { aboutAsked } from '../../runtime/asked';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useCursorPages } from '../../ui/page/usePages';
import { useRead } from '../../ui/page/useRead';
import type { Work } from '../../ui/page/Workplace';
import { zoneOf } from './terms';

/** Where the pages of records, shifts and offered tills begin. */
type Marks = { readonly after?: string; readonly shift_after?: string; readonly handoff_after?: string };

/** What every answer says: pay is only recorded here. */
const noMoneyMoves = { bank_verified: false, real_money_movement: false };

type Whose = { readonly business: string; readonly point: string; readonly actor: string; readonly employee: string };

/** The records of one employee at one point. An answer with anything else in it is refused whole. */
async function readStaff(api: TolvarAPI, { business, point, actor, employee }: Whose, marks: Marks) {
  const theirs = { business_id: business, employee_user_id: employee, trading_point_id: point };
  const page = aboutAsked(
    await api.staffWorkspace(business, { trading_point_id: point, employee_user_id: employee, limit: 20, ...marks }),
    { actor_user_id: actor, ...theirs, ...noMoneyMoves },
  );
  const { items, shifts, active_shift, incoming_handoffs } = page;
  for (const row of [...items, ...shifts, ...(active_shift ? [active_shift] : [])]) aboutAsked(row, theirs);
  for (const offer of incoming_handoffs) aboutAsked(offer.data, { recipient_user_id: actor });
  return page;
}

/** Whose shifts and pay are on view at a point, and a page of them. */
export function useStaffPage(work: Work) {
  const { business, actor, pointId: point = '' } = work;
  const at = identity(work.key, point);
  const [employee, chooseEmployee] = useKeyed(at, actor);
  const scope = identity(at, employee);

  const mayView = !work.assisted && work.can('business_view');
  const mayPay = mayView && work.can('payroll_manage');
  const mayManage = mayView && work.can('shifts_manage');
  const people = useCursorPages(at, work, mayView && point && (async (api, page) =>
    aboutAsked(await api.staffPeople(business, { ...page, trading_point_id: point }), { business_id: business, trading_point_id: point })));
  const [marks, turn] = useKeyed<Marks>(scope, {});
  const read = useRead(scope, work, mayView && point && (api => readStaff(api, { business, point, actor, employee }, marks)));
  const page = read.value;
  // Nobody knows whether it is still so: what is recorded rests on the page that the person saw.
  const isOld = page !== undefined && read.failure !== undefined;

  const ofShift = page?.items.find(({ shift_id }) => shift_id);
  // The clock of the shop is that of the records of its shifts.
  const zone = ofShift ? zoneOf(ofShift) : deviceTimeZone();
  return {
    point,
    scope,
    actor,
    employee,
    chooseEmployee,
    isOwn: employee === actor,
    mayView,
    mayPay,
    mayManage,
    /** Whether others' records can be looked at. */
    seesPeople: mayManage || (mayView && work.can('payroll_view')),
    people,
    nameOf: (id: string) => people.value?.find(person => person.id === id)?.name,
    read,
    page,
    isOld,
    zone,
    isFirstPage: !Object.values(marks).some(Boolean),
    turn(next: Marks) {
      turn(latest => (Object.keys(next).length ? { ...latest, ...next } : {}));
      read.reload();
    },
  };
}
