import { ensure } from '../../base/failure';
import { identity } from '../../base/ids';
import { monotonicNow } from '../../platform/clock';
import { useRead } from '../../ui/page/useRead';
import { serverClock } from '../clock';
import { usePrivateCode } from '../codes/PrivateCode';
import { type HandoffDesk, isShut, run } from '../desk';

export type Receipt = {
  /** The courier's, and the generation of the order's context. */
  readonly assignment: string;
  readonly context: number;
  readonly participant: 'BUYER' | 'COURIER';
};

/** The end of a delivery: its recipient asks for a code once the goods are there, and the courier reads it. */
export function useFinalReceipt(desk: HandoffDesk, { assignment, context, participant }: Receipt) {
  const { work, command } = desk;
  const key = identity(work.key, assignment, context, participant);
  const read = useRead(key, work, async api => {
    const began = monotonicNow();
    const receipt = await api.finalReceipt(assignment, context);
    ensure(receipt.assignment_id === assignment, 'FINAL_RECEIPT_SCOPE_INVALID');
    return { receipt, now: serverClock(receipt.server_as_of, began) };
  });
  const { receipt, now } = read.value ?? {};
  const shown = usePrivateCode(identity(key, command.busy, receipt?.confirmation_id), { answers: [receipt?.challenge], now, onMissing: read.reload });
  return {
    read,
    receipt,
    shown,
    disabled: isShut(desk, read),
    /** The code may be asked for now. */
    isDue: receipt?.state === 'HANDOFF_PENDING' && !receipt.confirmation_id,
    /** The recipient can look at it here; somebody else gets it by a message. */
    canShow: receipt?.recipient_kind !== 'THIRD_PARTY' && receipt?.challenge?.state === 'AWAITING',
    issue: () =>
      void run(desk, api => api.finalReceiptIssue(assignment, { context_generation: context, reason: 'RECIPIENT_REQUESTS_CODE_AT_ACTUAL_RECEIPT' })),
    show: () => shown.show(api => api.finalReceiptShow(assignment, context)),
  };
}

export type ReceiptAtHand = ReturnType<typeof useFinalReceipt>;
