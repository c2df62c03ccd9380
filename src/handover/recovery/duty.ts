/*
 * Reads a duty case and reports on it for both kinds of duty. A handle with a task_id goes to the
 * requests for accepted duties, any other to those for the last mile by its assignment_id. The
 * case that was read is passed back into tell, which sends its revision along.
 */
import type { JsonObject } from '../../base/json';
import type { Of } from '../../base/schema';
import { usable } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import { DutyCase, type DutyPackage, type OwnDuties } from '../../runtime/records/recovery';

/** Names a case: that of a runner's task, or else of a courier's assignment. */
export type Handle = NonNullable<Of<typeof OwnDuties>['items']>[number];

/**
 * The last state is named in full because it ends with CLOSED, so the test of the prefix misses
 * it.
 */
export const isClosed = ({ state, data }: DutyCase): boolean =>
  Boolean(data?.release_receipt_id) || state.startsWith('CLOSED_') || state === 'REMAINING_PHYSICAL_DUTY_CLOSED';

export const readCase = async (api: TolvarAPI, { case_id, task_id, assignment_id }: Handle) =>
  usable(DutyCase, await (task_id ? api.acceptedDutyRecovery(task_id, case_id) : api.lastMileRecovery(assignment_id ?? '', case_id)));

/** Says on a case what happened to a package, or that all is done. */
export function tell(api: TolvarAPI, { task_id, assignment_id, case_id }: Handle, known: DutyCase, action: string, facts: JsonObject, parcel?: DutyPackage) {
  // Without a parcel this is undefined, and spreading it adds no field.
  const about = parcel && { package_id: parcel.package_id };
  if (!task_id) return api.lastMileRecoveryAction(assignment_id ?? '', case_id, action, { case_revision: known.case_revision, ...about, ...facts });
  const revisions = { expected_case_revision: known.case_revision, ...about, ...(parcel && { package_revision: parcel.revision }) };
  return api.acceptedDutyRecoveryAction(task_id, case_id, action === 'handover' ? 'hand-over' : action, { ...revisions, ...facts });
}
