/*
 * Lets somebody search the offers of the business and pick one. Pages are read through usePages
 * and checked to belong to the business; a press reads the picked offer once more by id, and that
 * fresh record, not the listed one, goes to onChoose.
 */
import { ensure } from '../../../base/failure';
import { identity } from '../../../base/ids';
import type { TolvarAPI } from '../../../runtime/api';
import type { SellerOffer } from '../../../runtime/records/offers';
import type { Query } from '../../../runtime/runtime';
import { pageOf } from '../../../runtime/workplace';
import { offerName } from '../../../ui/business/goods';
import { RecordChoice } from '../../../ui/page/RecordChoice';
import { usePages } from '../../../ui/page/usePages';
import { useLanguage } from '../../../ui/words/language';
import { shoppingUnit } from '../../../ui/words/units';
import type { Desk } from './useDesk';

type OfferProps = { desk: Desk; chosen: SellerOffer | undefined; onChoose: (offer: SellerOffer) => void };

/** The offer to which a new article belongs. */
export function OfferChoice({ desk, chosen, onChoose }: OfferProps) {
  const { t, language } = useLanguage();
  const { work, command, disabled } = desk;
  const { key, business } = work;
  const read = async (api: TolvarAPI, page: Query) => {
    const found = pageOf(await api.sellerOffers(business, page));
    ensure(found.every(({ business_id }) => business_id === business), 'TOLVAR_CURRENT_BINDING_REQUIRED');
    return found;
  };
  const offers = usePages(identity(key, 'offers'), work, read, { q: '' });
  const choose = (offer?: SellerOffer) =>
    void (
      offer &&
      command.run(async api => {
        const read = await api.sellerOffer(business, offer.id);
        // A listed offer may lack a unit and still be shown, but it cannot be chosen: the article
        // made from it needs the unit.
        ensure(read.id === offer.id && read.business_id === business && read.current_policy?.unit, 'TOLVAR_CURRENT_BINDING_REQUIRED');
        return read;
      }, onChoose)
    );
  // The chosen offer is shown as the loaded pages have it, or else as it was handed in, so it
  // stays marked when a search no longer finds it.
  return (
    <RecordChoice
      title={t('wh.searchSource')}
      pages={{ ...offers, chosen: chosen ? [offers.value?.find(({ id }) => id === chosen.id) ?? chosen] : [], choose }}
      show={offer => ({ title: offerName(offer, language) || offer.id, detail: shoppingUnit(offer.current_policy?.unit, language) })}
      disabled={disabled}
    />
  );
}
