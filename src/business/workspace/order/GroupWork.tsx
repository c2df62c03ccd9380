/*
 * Shows who prepares one order and lets the owner offer it to an employee. The states come with
 * the order itself, while the cards to be answered come from a separate read of the person's work
 * offers. Both the offer to an employee and the answers go through the run of the caller.
 */
import { identity } from '../../../base/ids';
import type { TolvarAPI } from '../../../runtime/api';
import type { SellerPortion } from '../../../runtime/records/portions';
import type { WorkOffer } from '../../../runtime/records/workOffers';
import { preparationOfferAccepted } from '../../../runtime/rights';
import { Notice } from '../../../ui/controls/Notice';
import { Status } from '../../../ui/controls/Status';
import { Value } from '../../../ui/controls/Value';
import { BusinessAdvanced } from '../../../ui/page/BusinessFrame';
import { useRead } from '../../../ui/page/useRead';
import type { TabProps } from '../../desk';
import { OfferCards, readWorkOffers } from '../WorkOffers';
import { isInPreparation, offerToEmployee } from './commands';
import { StaffAssignmentChooser } from './StaffAssignmentChooser';

type Props = TabProps & {
  order: SellerPortion;
  disabled: boolean;
  run: (act: (api: TolvarAPI) => Promise<unknown>) => Promise<boolean>;
};

/**
 * A staff offer in one of these states keeps the owner from offering the order to another
 * employee.
 */
const taken = ['OFFERED', 'ACCEPTED'];

/** Who has taken on an order that buyers placed together with goods of others, or is asked to. */
export function GroupWork({ desk, order, disabled, run }: Props) {
  const { work, business, isOwner } = desk;
  const { t, actor } = work;
  const { work_offer, merchant_staff_offer: staffOffer } = order;
  // This reads the person's work offers for all orders; isOwn below narrows them to the one at
  // hand.
  const offers = useRead(identity(work.key, order.id), work, readWorkOffers);
  // An offer for the same portion that is not of the current generation is left out, so a
  // superseded one cannot be answered here.
  const isOwn = ({ binding, is_current_generation }: WorkOffer) => binding?.portion_id === order.id && is_current_generation;
  // For the owner of an order in preparation, no staff offer gives true and one in state OFFERED
  // gives false. A state outside the list gives true again, so the order can be offered anew.
  const mayAssign = isOwner && isInPreparation(order) && !taken.includes(staffOffer?.state ?? '');
  const isMine = preparationOfferAccepted(order, actor);
  // A failed read of the offers adds a notice but does not hide the states beneath it, as those
  // are part of the order.
  return (
    <>
      {mayAssign && (
        // It can wait where the owner prepares the order in person.
        <BusinessAdvanced active={isMine}>
          <StaffAssignmentChooser
            work={work}
            point={order.trading_point_id ?? ''}
            disabled={disabled}
            onSelect={member => void run(api => offerToEmployee(api, order, member))}
          />
        </BusinessAdvanced>
      )}
      <BusinessAdvanced>
        {offers.failure !== undefined && <Notice tone="problem" text={t('tolvar.recovery')} />}
        <OfferCards desk={desk} offers={offers.value?.filter(isOwn) ?? []} disabled={disabled} run={run} />
        {work_offer && (
          <>
            <Value userText title={t('tolvar.work.business')} value={business?.name} />
            <Status value={work_offer.state} t={t} />
          </>
        )}
        {staffOffer && <Status value={staffOffer.state} t={t} />}
      </BusinessAdvanced>
      <BusinessAdvanced active={isMine}>
        <Notice text={t('tolvar.work.employeeSeparate')} />
      </BusinessAdvanced>
    </>
  );
}
