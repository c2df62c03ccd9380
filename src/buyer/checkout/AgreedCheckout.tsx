/*
 * Sums up for reading only where the goods go, who receives them, how they are paid for and what
 * they cost. The details come from the order, the buyer's own name and phone from their profile,
 * and the basket decides the opening message and stands in for a missing order.
 */
import { View } from 'react-native';
import type { Basket } from '../../runtime/records/baskets';
import type { OnboardingPerson } from '../../runtime/records/person';
import type { Order } from '../../runtime/records/orders';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { os } from '../kit';
import { BuyerOrderMoney } from '../orders';
import { orderCopy, pickupText, refineCopy } from '../words';
import { familyText, pickupHelp } from './families';

type Props = { basket: Basket; order: Order | undefined; person: OnboardingPerson | undefined };

/** What was agreed, once the basket can't be changed any more. */
export function AgreedCheckout({ basket, order, person }: Props) {
  const { t, language } = useLanguage();
  // Without an order all of these are undefined, and the view still renders: it reads as a
  // delivery without an address, to the buyer, with the money taken from the basket.
  const { delivery, recipient_details: other, receipt_method, settlement, lines } = order?.data ?? {};
  // Any other receipt method, or none, is shown as a delivery.
  const isPickup = receipt_method === 'BUYER_PICKUP';
  const isOther = delivery?.recipient === 'THIRD_PARTY';
  // Used only when the recipient is not a third party. If a third party has a name but no phone, a
  // dash is shown, never the buyer's own number.
  const { full_name, phone } = person?.profile?.data ?? {};
  return (
    <View style={{ gap: 16 }}>
      <View style={os.message}>
        <ZunaText style={os.body}>{basket.status === 'CONFIRMED' ? refineCopy(language, 'placed') : orderCopy(language, 'alreadyAgreed')}</ZunaText>
      </View>
      <View style={os.card}>
        <ZunaText role="heading" style={os.heading}>
          {isPickup ? pickupText(language, 'pickup') : orderCopy(language, 'address')}
        </ZunaText>
        <ZunaText style={os.body}>{isPickup ? pickupHelp(Boolean(order?.buyer_pickup?.stalls), lines ?? [], language) : delivery?.address || refineCopy(language, 'noAddress')}</ZunaText>
        <ZunaText role="heading" style={os.heading}>
          {orderCopy(language, 'recipient')}
        </ZunaText>
        <ZunaText style={os.body}>{isOther ? other?.name || '—' : full_name || t('tolvar.recipient.self')}</ZunaText>
        <ZunaText style={os.muted}>{(isOther ? other?.phone : phone) || '—'}</ZunaText>
        {delivery?.instructions && <ZunaText style={os.muted}>{`${orderCopy(language, 'comment')} · ${delivery.instructions}`}</ZunaText>}
      </View>
      <View style={os.card}>
        <ZunaText role="heading" style={os.heading}>
          {orderCopy(language, 'paymentTerms')}
        </ZunaText>
        <ZunaText style={os.body}>{familyText(settlement?.family, isPickup, language)}</ZunaText>
        <ZunaText style={os.muted}>{orderCopy(language, 'paymentApart')}</ZunaText>
      </View>
      <BuyerOrderMoney order={order ?? basket} />
    </View>
  );
}
