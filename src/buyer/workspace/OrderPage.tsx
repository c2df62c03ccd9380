import { BuyerPage, type BuyerTabProps } from '../desk';
import { buyerOrderHeaderLocation } from '../facts';
import { orderCopy } from '../words';
import { orderCards } from './orderCards';

/** One order, from the agreement to its receipt. */
export function OrderPage({ desk }: BuyerTabProps) {
  const { order: read, present, view } = desk;
  const { language } = present;
  const at = read.value;
  const cards = at ? orderCards.filter(({ isDetail, shown }) => (view.details || !isDetail) && (shown?.(at) ?? true)) : [];
  return (
    <BuyerPage
      desk={desk}
      reads={[read]}
      owners={['order']}
      title={orderCopy(language, 30)}
      location={at && buyerOrderHeaderLocation(at.order, language)}
      pageKey={String(view.details)}
    >
      {at && cards.map(({ name, Content }, index) => <Content key={name} desk={desk} at={at} isFirst={index === 0} />)}
    </BuyerPage>
  );
}
