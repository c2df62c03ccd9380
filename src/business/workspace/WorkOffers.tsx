/*
 * Reads what the person was asked to take on, shows it as cards and sends the answers. The reader
 * and the cards are also used by GroupWork, which narrows the same offers to one order. That is
 * why the cards take run and disabled from their caller and do not reach for the desk's command
 * themselves.
 */
import { rows } from '../../runtime/answers';
import type { TolvarAPI } from '../../runtime/api';
import type { WorkOffer } from '../../runtime/records/workOffers';
import { Notice } from '../../ui/controls/Notice';
import { useOwner } from '../../ui/hooks/useOwner';
import { useRead } from '../../ui/page/useRead';
import { WorkOfferCard } from '../../offers';
import { TabPage, type TabProps } from '../desk';

/**
 * Offers of other families are dropped after the read, and so is one without a family.
 */
const families = ['SELLER', 'MERCHANT_FULFILLMENT_STAFF'];

/** What the person was asked to take on for businesses. */
export const readWorkOffers = async (api: Pick<TolvarAPI, 'workOffers'>): Promise<readonly WorkOffer[]> =>
  rows(await api.workOffers()).filter(({ family }) => families.includes(family ?? ''));

type CardsProps = TabProps & {
  offers: readonly WorkOffer[];
  disabled: boolean;
  run: (act: (api: TolvarAPI) => Promise<unknown>) => Promise<boolean>;
  /**
   * Called for each offer while the cards are drawn. It returns the action for a later press, or
   * undefined where there is nothing to open.
   */
  onDetails?: (offer: WorkOffer) => (() => void) | undefined;
};

export function OfferCards({ desk: { work }, offers, disabled, run, onDetails }: CardsProps) {
  // Visibility is reported directly through this api, whereas a decision goes through run and so
  // counts as a command.
  const { api } = useOwner();
  return offers.map(offer => (
    <WorkOfferCard
      key={offer.id}
      offer={offer}
      actor={work.actor}
      t={work.t}
      busy={disabled}
      onDecision={(kind, decision) => void run(({ workDecision }) => workDecision(offer.id, kind, decision))}
      onRefresh={work.refresh}
      onVisibility={stage => api.offerVisibility('WORK', offer.id, offer.generation, stage)}
      onDetails={onDetails?.(offer)}
    />
  ));
}

export function WorkOffers({ desk }: TabProps) {
  const { work, command } = desk;
  const { t, actor, session, businesses } = work;
  // The offers are the person's own, so the key is the actor and not the business at hand.
  const offers = useRead(actor, work.personal, session.actor && readWorkOffers);
  // Details need a portion in the offer and its business among those at hand. If either is
  // missing, the card gets no action; otherwise a press enters that business at the order.
  const details = ({ binding }: WorkOffer) => {
    const business = businesses.value?.find(({ id }) => id === binding?.business_id);
    return business && binding?.portion_id ? () => desk.enter(business.id, binding.portion_id!) : undefined;
  };
  return (
    <TabPage desk={desk} reads={[offers]}>
      <Notice text={t('tolvar.work.employeeSeparate')} />
      <OfferCards
        desk={desk}
        offers={offers.value ?? []}
        disabled={command.busy || command.pending}
        run={command.run}
        onDetails={details}
      />
      {offers.value?.length === 0 && <Notice text={t('tolvar.empty')} />}
    </TabPage>
  );
}
