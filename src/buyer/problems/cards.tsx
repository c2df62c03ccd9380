import type { RefusalResolution, ResolutionCase } from '../../runtime/records/refusals';
import { Notice } from '../../ui/controls/Notice';
import { GoodsRecoveryWorkspace } from '../../handover';
import { type BuyerTabProps, handoffDesk, isOf, isUnread, type OrderAtHand, there } from '../desk';
import { orderBucket } from '../facts';
import { CaseCard } from './CaseCard';
import { ExtraWorkCard } from './ExtraWorkCard';
import { SellerNote } from './SellerNote';
import { turnedDownText } from './texts';

type Props = BuyerTabProps & { at: OrderAtHand };

/** The cases of an order, as long as they tell of it as it is. */
function refusalOf({ refusal, order }: OrderAtHand): RefusalResolution | undefined {
  const known = there(refusal);
  return known && isOf(known, order) ? known : undefined;
}

export const openCases = (at: OrderAtHand): readonly ResolutionCase[] =>
  refusalOf(at)?.resolution_cases?.filter(({ state }) => state === 'OPEN') ?? [];

const turnedDown = ({ order }: OrderAtHand) => order.fulfillment?.portions?.filter(({ status }) => status === 'REJECTED') ?? [];

/** Something was turned down, and its buyer has nothing to decide about it. */
export const isTurnedDown = (at: OrderAtHand): boolean => !isUnread(at.refusal) && !openCases(at).length && turnedDown(at).length > 0;

export const TurnedDown = ({ desk: { present }, at }: Props) => (
  <>
    <Notice text={turnedDownText(present.language, 'over')} />
    {turnedDown(at).map(({ id, refusal_note }) => (
      <SellerNote key={id} language={present.language} note={refusal_note} />
    ))}
  </>
);

/** What waits for the buyer's decision. */
export function Cases({ desk, at }: Props) {
  const refusal = refusalOf(at);
  return refusal && openCases(at).map(known => <CaseCard key={known.case_id} desk={desk} at={at} refusal={refusal} known={known} />);
}

export const hasWork = (at: OrderAtHand): boolean => refusalOf(at)?.resolution_cases?.some(({ extra_work }) => extra_work) === true;

/** Whoever pays has something to say to it. */
export const isWorkOpen = (at: OrderAtHand): boolean =>
  refusalOf(at)?.resolution_cases?.some(
    ({ extra_work: work }) => work && (work.state === 'COUNTERED' || work.can_payer_consent || work.can_invite_recipient_payer),
  ) === true;

export function ExtraWork({ desk, at }: Props) {
  const refusal = refusalOf(at);
  return refusal?.resolution_cases?.map(
    known => known.extra_work && <ExtraWorkCard key={known.case_id} desk={desk} at={at} refusal={refusal} known={known} />,
  );
}

/** What went wrong with goods later on. On the page of problems, an order can be cancelled there. */
export function Recovery({ desk, at: { order } }: Props) {
  const { id, current_revision: revision, context_generation: context } = order;
  return (
    <GoodsRecoveryWorkspace
      desk={handoffDesk(desk)}
      order={{ id, revision, context, delivered: orderBucket(order) !== 'active' }}
      expanded={desk.tab === 'resolution'}
    />
  );
}

/** What stands on the page of problems besides what waits for a decision. */
export const Around = (props: Props) => (
  <>
    {isTurnedDown(props.at) && <TurnedDown {...props} />}
    <ExtraWork {...props} />
    <Recovery {...props} />
  </>
);
