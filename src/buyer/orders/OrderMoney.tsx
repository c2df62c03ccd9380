/*
 * Lays out what an order costs, either as a full breakdown or as the short list beside a paused
 * order. Both take an expense record into account only if isOf matches it to the order, and
 * otherwise rely on the figures the order itself carries. Amounts are picked and formatted, not
 * added up, so a missing figure leads to another row, a pending text or no row at all.
 */
import { View } from 'react-native';
import { spoken } from '../../base/texts';
import type { OrderExpense } from '../../runtime/records/expenses';
import { isPickup, type Order } from '../../runtime/records/orders';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { useLanguage } from '../../ui/words/language';
import { buyerAmount } from '../../ui/words/money';
import { isOf } from '../desk';
import { type BuyerOrder, orderServices, orderTotals } from '../facts';
import { MoneyRows, os } from '../kit';
import { componentText, orderCopy, pickupText, refineCopy } from '../words';
import { savedOrderText } from './texts';

/** Whether an expense says its last word: both its fields have to say so. */
export const finalTotal = ({ complete_total, final_total }: OrderExpense): string | undefined =>
  complete_total === true && final_total ? final_total : undefined;

type MoneyProps = {
  /** An order, or the basket that becomes one. */
  order: BuyerOrder;
  /** What is known of its costs beside it. */
  expense?: OrderExpense | undefined;
  /**
   * Governs only the maximum row under an expense breakdown; the rows drawn from the order alone
   * show their goods limit regardless.
   */
  showMaximum?: boolean;
};

/** What an order costs, as far as that is known. Nothing is reckoned here. */
export function BuyerOrderMoney({ order, expense, showMaximum = true }: MoneyProps) {
  const { t, language } = useLanguage();
  const { currency_code, goods_subtotal, maximum_goods_exposure, delivery_fee } = orderTotals(order);
  const services = orderServices(order);
  // An expense counts only with a components list that belongs to this order. An empty list still
  // passes and selects the expense rows. The cast is there because order may also be a basket.
  const usable = expense?.components && isOf(expense, order as Order) ? expense : undefined;
  // Undefined both without a usable expense and when finalTotal declines. With complete_total true
  // and final_total '120' it is '120'; with complete_total false it is undefined, so the estimate
  // may show and the text that the sum is not final appears.
  const total = usable && finalTotal(usable);
  // Leaving the currency out, or passing undefined, means the order's own currency; the component
  // rows pass the currency of the expense.
  const money = (value?: string | null, currency = currency_code) => buyerAmount(value, currency, language);
  // Stands where a price would, for orders that are not picked up: beside delivery when no fee is
  // known, or in the expense rows when there is neither a total nor an estimate.
  const pending = refineCopy(language, 'servicesPending');
  // The delivery price from the services wins; delivery_fee steps in only when that one is null or
  // undefined.
  const delivery = services?.delivery ?? delivery_fee;
  // Shared by both branches so that the goods limit has the same title in each. Only the branch
  // without an expense makes it strong, as no sum stands there.
  const most = (value?: string | null) => ({ title: refineCopy(language, 'goodsLimit'), value: money(value) });
  // Used only while total is undefined. The sum rows exclude one another: total first, then
  // estimate, then the pending text. A pickup order with neither gets no sum row.
  const estimate = usable?.current_goods_and_services_estimate;
  return (
    <View style={os.card}>
      {usable ? (
        <MoneyRows
          rows={[
            ...usable.components!.map(({ kind, amount }) => ({ title: componentText(t, kind), value: money(amount, usable.currency) })),
            total !== undefined && { title: t('tolvar.expense.final'), value: money(total), strong: true },
            total === undefined && Boolean(estimate) && { title: t('tolvar.expense.estimate'), value: money(estimate), strong: true },
            total === undefined && !estimate && !isPickup(order) && { title: orderCopy(language, 'services'), value: pending },
            // Below the sum: it is no part of it.
            ...usable.components!.map(({ kind, maximum_amount }) => showMaximum && kind === 'GOODS' && Boolean(maximum_amount) && most(maximum_amount)),
          ]}
        />
      ) : (
        <MoneyRows
          rows={[
            { title: orderCopy(language, 'goods'), value: money(goods_subtotal) },
            { ...most(maximum_goods_exposure), strong: true },
            !isPickup(order) && { title: t('tolvar.expense.component.COURIER_DELIVERY'), value: delivery ? money(delivery) : pending },
            !isPickup(order) && services?.stairs !== undefined && { title: orderCopy(language, 'stairs'), value: money(services.stairs, services.currency) },
          ]}
        />
      )}
      {isPickup(order) && <ZunaText style={os.muted}>{pickupText(language, 'noDelivery')}</ZunaText>}
      {total === undefined && <ZunaText style={os.muted}>{t('tolvar.expense.notFinal')}</ZunaText>}
    </View>
  );
}

/**
 * Any key other than 'open' gives the payment terms text, so a new key needs its own case here.
 */
export const buyerSavedOrderText = (language: string, key: string): string =>
  key === 'open' ? savedOrderText(language, 'open') : orderCopy(language, 'paymentTerms');

/**
 * The caller has to pass expense even when it is undefined. With showAction false the button is
 * left out and onOpen is never called from here.
 */
type SavedProps = { order: Order; expense: OrderExpense | undefined; onOpen: () => void; showAction?: boolean };

/** In place of an order whose payment terms have changed under it: what was agreed stays, the delivery waits. */
export function BuyerSavedOrderStatus({ order, expense, onOpen, showAction = true }: SavedProps) {
  const { t, language } = useLanguage();
  // The goods amount comes from the order, so it shows even when the expense is missing or belongs
  // to another order.
  const { currency_code, goods_subtotal } = orderTotals(order);
  // Delivery and the agreed maximum are each left out when undefined; unlike in BuyerOrderMoney,
  // no pending text takes their place.
  const services = orderServices(order);
  const say = spoken(savedOrderText, language);
  // Each KARVO_WORK component becomes a row of its own: two of them give two rows, not one sum. An
  // expense of another order, or one without components, adds none.
  const runners = expense && isOf(expense, order) ? (expense.components?.filter(({ kind }) => kind === 'KARVO_WORK') ?? []) : [];
  return (
    <View style={{ gap: 12 }}>
      <View style={{ width: 44, height: 44, borderRadius: 12, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.soft }}>
        <ZunaIcon name="triangle-alert" size={24} />
      </View>
      <ZunaText role="heading" style={os.title}>
        {say('paused')}
      </ZunaText>
      <ZunaText style={os.body}>{`${say('termsChanged')}\n${say('saved')}`}</ZunaText>
      <View style={{ borderTopWidth: 1, borderBottomWidth: 1, borderColor: colors.border, paddingVertical: 8 }}>
        <MoneyRows
          rows={[
            { title: say('goods'), value: buyerAmount(goods_subtotal, currency_code, language) },
            ...runners.map(({ amount }) => ({ title: t('tolvar.expense.component.KARVO_WORK'), value: buyerAmount(amount, expense?.currency, language) })),
            services?.delivery !== undefined && { title: say('delivery'), value: buyerAmount(services.delivery, services.currency, language) },
            services?.maximum !== undefined && { title: say('agreed'), value: buyerAmount(services.maximum, services.currency, language), strong: true },
          ]}
        />
      </View>
      <Notice text={say('help')} />
      {showAction && <Button title={say('open')} onPress={onOpen} />}
    </View>
  );
}
