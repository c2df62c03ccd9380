/*
 * Turns an editable basket into an order, and shows what was agreed once the basket is no longer
 * editable. The open page gathers method, payment family, destination, recipient and consents
 * through useCheckout, which also puts together the agreement that gets confirmed. From that
 * agreement and the person it works out the first thing still missing, shows it as the reason why
 * confirming has to wait, and leads the buyer to the place where it can be settled. Confirming
 * sends the agreement as a basket action and opens the order that comes back.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { Basket } from '../../runtime/records/baskets';
import { Button } from '../../ui/controls/Button';
import { Press } from '../../ui/controls/Press';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { buyerAmount } from '../../ui/words/money';
import { BuyerPage, type BuyerTabProps, useBasketOrder } from '../desk';
import { CheckoutPill, ConsentBox, cp, Led, MoneyRows, os, useLead } from '../kit';
import { checkoutText, orderCopy, pickupText, refineCopy } from '../words';
import { AgreedCheckout } from './AgreedCheckout';
import { checkoutBlocker, goodsConfirmation } from './agreement';
import { CheckoutDetails } from './CheckoutDetails';
import { familyText } from './families';
import { Receiving, type ReceivingChoice } from './Receiving';
import { checkoutCopy } from './texts';
import { useCheckout } from './useCheckout';

/** The page on which a basket becomes an order. */
export function Checkout({ desk }: BuyerTabProps) {
  const { basket, person, present } = desk;
  const order = useBasketOrder(desk);
  // The open page is a component of its own because it has many hooks, which may not run
  // conditionally within this one. It also has to come after useBasketOrder, so that this
  // component calls the same hooks whatever the status. Its choices of what is open go away with
  // it when the status changes.
  if (basket.value?.status === 'EDITABLE') return <OpenCheckout desk={desk} basket={basket.value} />;
  // Until the order has been read there is no id, and so no action that would lead to it.
  const { id } = order.value ?? {};
  return (
    <BuyerPage
      desk={desk}
      reads={[basket, person, order]}
      action={id !== undefined && { title: refineCopy(present.language, 'goToOrder'), onPress: () => desk.openOrder(id) }}
    >
      {basket.value && <AgreedCheckout basket={basket.value} order={order.value} person={person.value} />}
    </BuyerPage>
  );
}

/**
 * Pairs the value that is chosen and sent with the key of its label. The const assertion keeps the
 * literal types that choose and checkoutText need.
 */
const methods = [['COURIER_DELIVERY', 'delivery'], ['BUYER_PICKUP', 'pickup']] as const;

function OpenCheckout({ desk, basket }: BuyerTabProps & { basket: Basket }) {
  const { present, person, command, disabled, openProfile } = desk;
  const { t, language } = present;
  const checkout = useCheckout(desk, basket);
  const { agreement, gap, consent, method, family, choose } = checkout;
  // An empty preferences object counts as terms too. The open state starts undefined and follows
  // this value until something sets it, so terms that arrive later still unfold the details. After
  // the first press the buyer's own true or false holds.
  const hasTerms = Boolean(basket.data.procurement_preferences ?? basket.validation?.find_reward);
  // What has to be agreed to in there isn't folded away.
  const [isOpen = hasTerms, open] = useState<boolean>();
  const [shown, show] = useState<ReceivingChoice>();
  // The names given to lead and timesTo have to match: receiving and agreement are marked on this
  // page, reward and procurement inside the details. A name without its counterpart would lead
  // nowhere.
  const { lead, timesTo } = useLead();

  const { currency_code, goods_subtotal, maximum_goods_exposure, delivery_fee } = basket.totals;
  const money = (value?: string | null) => buyerAmount(value, currency_code, language);
  const isPickup = method === 'BUYER_PICKUP';
  // Either gap is settled by another address, so both lead there; they differ in wording alone.
  const unreached = gap && { text: gap === 'point' ? checkoutCopy(language, gap) : t('tolvar.blocker.DELIVERY_TO_ANOTHER_CITY'), at: 'address' as const };
  // Stays empty until both the agreement and the person are there. A gap in the address comes
  // before everything checkoutBlocker would name, even an unverified phone. The reason shown
  // follows the same order: first choose how to receive, then loading, then the text found here.
  const missing = agreement && person.value && (unreached ?? checkoutBlocker(agreement, person.value, consent.goods.given, language));
  // Whose phone isn't known yet may well have confirmed it.
  const why = !agreement ? pickupText(language, 'choose') : person.value ? missing?.text : orderCopy(language, 'loading');
  // Exists only for a person who has been read, whose phone isn't verified and whose profile can
  // be opened. Both the button further down and the way to the phone use it; without it that way
  // falls back to the agreement.
  const verifyPhone = person.value?.phone?.verified || !person.value || !openProfile ? undefined : () => openProfile({ section: 'contact' });
  // Unfolds the details first, because the places marked reward and procurement are rendered only
  // while these are open.
  const leadInside = (to: string) => {
    open(true);
    lead(to);
  };
  // The keys are the places a Missing can name in at. Whatever has no place, or no way to it,
  // leads to the consent box.
  const ways = {
    phone: verifyPhone,
    address() {
      show('address');
      // The address list opens inside Receiving, below the row that this marks, so both calls are
      // needed to show it and draw the eye there.
      lead('receiving');
    },
    recipient: () => show('recipient'),
    reward: () => leadInside('reward'),
    procurement: () => leadInside('procurement'),
  };
  // Having nothing missing isn't enough: confirming also waits while the command outdates the
  // basket on display.
  const isReady = why === undefined && !command.outdates(desk.basket);
  // The body is built inside the callback, so an error that goodsConfirmation throws arises within
  // command.run and not in the press handler. The order is opened only if one came back.
  const confirm = () =>
    agreement &&
    void command.run(
      api => api.basketAction(basket.id, 'confirm', goodsConfirmation(agreement)),
      order => order && desk.openOrder(order.id),
    );
  // Everything below the two methods waits for one to be chosen. The limit in the money rows, the
  // amount in the consent text and the maximum that goodsConfirmation sends are all
  // maximum_goods_exposure, so the buyer agrees to the very figure that is sent. Changing one of
  // them alone would break that. A delivery fee that isn't there yet reads as pending, not as
  // nothing.
  return (
    <BuyerPage
      desk={desk}
      reads={[desk.basket, person]}
      action={{ title: orderCopy(language, 'confirmGoods'), why, onWhy: missing && ((missing.at && ways[missing.at]) ?? (() => lead('agreement'))), disabled: disabled || !isReady, onPress: confirm }}
    >
      <View style={cp.page}>
        <Led times={timesTo('receiving')}>
          <View role="group" aria-label={pickupText(language, 'choice')} style={cp.row}>
            {methods.map(([each, name]) => (
              <CheckoutPill key={each} label={checkoutText(language, name)} selected={each === method} onPress={() => choose({ method: each })} />
            ))}
          </View>
        </Led>
        {method && (
          <>
            <Receiving desk={desk} basket={basket} checkout={checkout} open={shown} show={show} />
            <View style={cp.summary}>
              <ZunaText role="heading" style={cp.heading}>
                {checkoutText(language, 'confirming')}
              </ZunaText>
              <MoneyRows
                rows={[
                  { title: orderCopy(language, 'goods'), value: money(goods_subtotal) },
                  { title: checkoutText(language, 'goodsLimit'), value: money(maximum_goods_exposure), strong: true },
                  !isPickup && { title: orderCopy(language, 'services'), value: delivery_fee ? money(delivery_fee) : checkoutText(language, 'pending') },
                ]}
              />
              {isPickup && <ZunaText style={cp.muted}>{pickupText(language, 'noDelivery')}</ZunaText>}
            </View>
            <View style={os.card}>
              <ZunaText role="heading" style={os.heading}>
                {orderCopy(language, 'paymentTerms')}
              </ZunaText>
              <View style={cp.row}>
                {(['A', 'B', 'C'] as const).map(each => (
                  <CheckoutPill key={each} label={familyText(each, isPickup, language)} selected={each === family} onPress={() => choose({ family: each })} />
                ))}
              </View>
              {!isPickup && <ZunaText style={os.muted}>{t(`tolvar.mode${family}Body`)}</ZunaText>}
              <ZunaText style={os.muted}>{orderCopy(language, 'unpaid')}</ZunaText>
              <ZunaText style={os.muted}>{orderCopy(language, 'stillToPay')}</ZunaText>
            </View>
            <View style={cp.notice}>
              <ZunaIcon name="shopping-basket" size={22} />
              <View style={{ flex: 1 }}>
                <ZunaText style={cp.heading}>{checkoutText(language, 'goodsFirst')}</ZunaText>
                <ZunaText style={cp.body}>{checkoutText(language, 'termsApart')}</ZunaText>
              </View>
            </View>
            <Led times={timesTo('agreement')}>
              <ConsentBox
                text={checkoutText(language, 'agree').replace('{amount}', money(maximum_goods_exposure))}
                given={consent.goods.given}
                onChange={consent.goods.give}
              />
            </Led>
            {verifyPhone && <Button literal compact secondary title={orderCopy(language, 'verifyPhone')} onPress={verifyPhone} />}
            <Press aria-expanded={isOpen} onPress={() => open(!isOpen)} style={cp.link}>
              <ZunaText style={cp.body}>{orderCopy(language, isOpen ? 'hideDetails' : 'details')}</ZunaText>
            </Press>
            {isOpen && <CheckoutDetails desk={desk} basket={basket} checkout={checkout} timesTo={timesTo} />}
          </>
        )}
      </View>
    </BuyerPage>
  );
}
