import { identity } from '../../base/ids';
import { buyerCountryName } from '../../ui/words/territories';
import { BuyerPage, type BuyerDesk, type BuyerTabProps } from '../desk';
import { buyerGoodsContext } from '../facts';
import { BuyerCart } from './BuyerCart';
import { buyerCartHeader } from './groups';
import { useCart } from './useCart';

/** The line under the title of a basket. */
export function cartHeader({ basket, present: { language } }: BuyerDesk): string | undefined {
  const goods = buyerGoodsContext(basket.value);
  return [goods && buyerCountryName(goods.country, language), buyerCartHeader(basket.value, language)].filter(Boolean).join(' · ') || undefined;
}

/** The basket that a buyer is filling, or the goods of an order that it has become. */
export function Cart({ desk }: BuyerTabProps) {
  const { present, basket, disabled } = desk;
  const { language, t, active, actor } = present;
  const cart = useCart(desk);
  return (
    <BuyerPage desk={desk} reads={[basket]}>
      <BuyerCart
        showHeading={false}
        basket={basket.value}
        cart={cart}
        scope={identity(present.key, basket.value?.id)}
        language={language}
        t={t}
        disabled={disabled}
        mediaEnabled={active && actor !== ''}
        onShopping={desk.back}
      />
    </BuyerPage>
  );
}
