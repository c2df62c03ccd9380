import { useEffect, useEffectEvent } from 'react';
import { identity } from '../../base/ids';
import { type Texts, textIn } from '../../base/texts';
import { Notice } from '../../ui/controls/Notice';
import { useIsPlain } from '../../ui/look/useLook';
import { BuyerPage, type BuyerTabProps, useBasketOrder } from '../desk';
import { ListState } from '../kit';
import { cartCopy, orderCopy, refineCopy } from '../words';
import { BuyerCart } from './BuyerCart';
import { useCart } from './useCart';

const addedText: Texts = ['Added to cart.', 'Добавлено в корзину.', 'Ба сабад илова шуд.', 'Agregado a la canasta.', 'Savatga qo‘shildi.'];

/** Says that something has just come into the basket, until its buyer goes on. */
function AddedNotice({ desk }: BuyerTabProps) {
  const end = useEffectEvent(() => desk.look({ added: null }));
  useEffect(() => () => end(), []);
  return <Notice text={textIn(addedText, desk.present.language)} />;
}

/** The basket that a buyer is filling, or the goods of an order that it has become. */
export function Cart({ desk }: BuyerTabProps) {
  const { present, basket, command, disabled } = desk;
  const { language, t, active, actor } = present;
  const cart = useCart(desk);
  const order = useBasketOrder(desk);
  const { id } = order.value ?? {};
  const { added } = desk.view;
  const isPlain = useIsPlain();
  // Until it is read again after that, it is the one from before: empty, or ordered long ago.
  const isKnown = basket.asked !== undefined && (!added || basket.asked >= added.at);
  const isAgreed = isKnown && basket.value?.status === 'CONFIRMED';
  const action = isAgreed
    ? { title: refineCopy(language, 'goToOrder'), disabled: id === undefined, why: id === undefined && !order.loading ? orderCopy(language, 'noDetails') : undefined, onPress: () => id !== undefined && desk.openOrder(id) }
    : {
        title: cartCopy(language, 'continue'),
        // A quantity may still be on its way: whoever presses this waits for it.
        disabled: !active || !isKnown || command.isLost || !cart.entries.length || !cart.isValid,
        onPress: () => cart.settle(() => desk.show('checkout')),
      };
  return (
    <BuyerPage desk={desk} reads={[isKnown ? basket : { loading: basket.failure === undefined, failure: undefined }]} action={(!isPlain || isAgreed) && action}>
      {!isKnown && basket.failure !== undefined && <ListState language={language} list={{ ...basket, value: undefined }} />}
      {isKnown && added && added.basket === basket.value?.id && <AddedNotice desk={desk} />}
      {isKnown && (
        <BuyerCart
          basket={basket.value}
          cart={cart}
          scope={identity(present.key, basket.value?.id)}
          language={language}
          t={t}
          disabled={disabled}
          mediaEnabled={active && actor !== ''}
          onShopping={desk.back}
          onContinue={() => desk.show('checkout')}
        />
      )}
    </BuyerPage>
  );
}
