/*
 * Ties the calls about goods recovery, payment recovery and duties taken over in a recovery to
 * their server paths. Most entries are plain rows: a method, a path whose braced names become the
 * arguments in order, and sometimes a schema for the answer. Three are functions, because their
 * path depends on an optional argument or on a number that `Named` does not hold. `satisfies
 * Operations` checks the table but keeps each literal path, from which `RowArguments` derives the
 * argument types.
 */
import { usable } from '../answers';
import { GoodsRecovery, IncomingDuties, OwnDuties, PaymentCase, PaymentHandles } from '../records/recovery';
import { at, get, type Operations, post } from './row';

/** What went wrong with goods, payments or duties, and the way back. */
export const recovery = {
  goodsRecoveryCases: get('/orders/{order}/goods-recovery', GoodsRecovery),
  requestRecoveryCancellation: post('/orders/{order}/goods-recovery/cancellations/request'),
  confirmObservedRecovery: post('/orders/{order}/goods-recovery/observed-sources/{source}/confirm'),
  removeObservedRecovery: post('/orders/{order}/goods-recovery/observed-sources/{source}/remove'),
  proposeObservedRecovery: post('/orders/{order}/goods-recovery/observed-sources/{source}/proposal'),
  acceptObservedRecoveryWork: post('/orders/{order}/goods-recovery/observed-sources/{source}/accept-work'),
  reportReadyRecovery: post('/orders/{order}/goods-recovery/ready/{subject}/report'),
  correctReadyRecovery: post('/orders/{order}/goods-recovery/cases/{case}/ready-correction'),
  ceaseRecoveryPortion: post('/orders/{order}/goods-recovery/cancellations/{cancellation}/portions/{portion}/cease'),
  resolveSourceRecovery: post('/orders/{order}/goods-recovery/source-refusals/{refusal}/{action}'),

  // The offset is a number, so it can go into the path without encoding. Without an argument the
  // path ends in `?offset=0`.
  ownPaymentRecovery: runtime => async (offset = 0) =>
    usable(PaymentHandles, await runtime.read(`/payment-recovery/own?offset=${offset}`)),
  paymentRecoveryCase: get('/orders/{order}/payment-recovery/{case}', PaymentCase),
  openPreSentRecovery: post('/orders/{order}/payment-recovery/pre-sent', PaymentCase),
  preSentRecoveryAction: post('/orders/{order}/payment-recovery/pre-sent/{case}/{action}', PaymentCase),
  openParticipantReturn: post('/orders/{order}/payment-recovery/returns', PaymentCase),
  participantReturnAction: post('/orders/{order}/payment-recovery/returns/{case}/{action}', PaymentCase),

  // Both paths are written out whole because `at` encodes every inserted value: a tail such as
  // `/cases/c1` passed as one value would lose its slashes. An empty case id counts as none.
  acceptedDutyRecovery: runtime => (task: string, recoveryCase?: string) =>
    runtime.read(
      recoveryCase
        ? at`/karvo/accepted-duty-recovery/tasks/${task}/cases/${recoveryCase}`
        : at`/karvo/accepted-duty-recovery/tasks/${task}`,
    ),
  openAcceptedDutyRecovery: post('/karvo/accepted-duty-recovery/tasks/{task}/open'),
  acceptedDutyRecoveryAction: post('/karvo/accepted-duty-recovery/tasks/{task}/cases/{case}/{action}'),
  acceptedDutyIncoming: get('/karvo/accepted-duty-recovery/incoming', IncomingDuties),
  openAcceptedIncoming: post('/karvo/accepted-duty-recovery/tasks/{task}/incoming/open'),
  physicalRecoveryOwn: get('/physical-recovery/own', OwnDuties),
  // `a1` alone reads `/assignments/a1/last-mile-recovery`, and `a1` with `c2` reads the same path
  // followed by `/c2`. There is no `cases` segment here, unlike in the duty path above.
  lastMileRecovery: runtime => (assignment: string, recoveryCase?: string) =>
    runtime.read(
      recoveryCase
        ? at`/assignments/${assignment}/last-mile-recovery/${recoveryCase}`
        : at`/assignments/${assignment}/last-mile-recovery`,
    ),
  openLastMileRecovery: post('/assignments/{assignment}/last-mile-recovery'),
  lastMileRecoveryAction: post('/assignments/{assignment}/last-mile-recovery/{case}/{action}'),
  openLastMileGoodsRecovery: post('/assignments/{assignment}/last-mile-recovery/open-from-goods-case'),
  openLastMileIncoming: post('/assignments/{assignment}/last-mile-recovery/incoming/{transfer}'),
} satisfies Operations;
