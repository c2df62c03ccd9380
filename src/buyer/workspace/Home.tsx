import { BuyerPage, type BuyerTabProps } from '../desk';
import { basketOriginLabel, BuyerHomeBasketNotice } from '../kit';

/** Where a buyer begins. */
export function Home({ desk }: BuyerTabProps) {
  const { basket, present } = desk;
  const count = basket.value?.data.lines?.length ?? 0;
  const { language } = present;
  return (
    <BuyerPage desk={desk} reads={[basket]}>
      {count > 0 && <BuyerHomeBasketNotice language={language} count={count} origin={basketOriginLabel(basket.value, language)} />}
    </BuyerPage>
  );
}
