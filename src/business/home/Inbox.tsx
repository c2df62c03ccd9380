/*
 * Lists the orders of a business, one page at a time, with a filter by stage. The filter is kept
 * by useHome and applied here to the page already read, so it narrows what is on view and reads
 * nothing itself. A press on a card hands the whole row to onOrder, from which the caller takes
 * the portion and the point. Who may not manage fulfillment sees a denial in place of the list.
 */
import { View } from 'react-native';
import type { Access } from '../../runtime/access';
import type { SellerPortionRow } from '../../runtime/records/portions';
import { BusinessPill } from '../../ui/business/buttons';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessActionRow, BusinessEmptyState } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { s } from '../../ui/tokens/styles';
import { useLanguage } from '../../ui/words/language';
import { businessReviewText } from '../../ui/words/reviewText';
import { businessOrderReference, CardAction, OrderCard, portionStage } from '../portions';
import { zunaBusinessHomeText } from './texts';
import { Unread } from './Unread';
import type { Home, OrderFilter } from './useHome';
import type { Here } from './here';

/**
 * Apart from 'all', a name here must equal a stage that portionStage gives, or its filter would
 * match nothing.
 */
const filters: readonly OrderFilter[] = ['all', 'new', 'working'];

type CardProps = { order: SellerPortionRow; current: Here; onPress: () => void };

/** The name of the point that an order is for. */
const pointOf = (order: SellerPortionRow, current: Here) =>
  order.point_label ||
  order.trading_point_label ||
  (order.trading_point_id === current.trading_point_id ? current.trading_point_label || current.point_label : undefined);

/** An order on its way through the business. */
export function InboxOrder({ order, current, onPress }: CardProps) {
  const { t } = useLanguage();
  // Used twice below, as a value and in the title of the card's action. There a missing reference
  // is filtered out, so that the title has no trailing space.
  const reference = businessOrderReference(order);
  // The point's name comes from the order itself if it has one. The name of the current point
  // serves only when the ids agree: an order for another point would otherwise be shown under the
  // wrong place.
  return (
    <OrderCard order={order} title={t('tolvar.sellerPortion')} onPress={onPress}>
      <Value title={t('ops.orderReference')} value={reference} />
      <Value userText title={t('tolvar.point')} value={pointOf(order, current)} />
      <CardAction title={[t('tolvar.order'), reference].filter(Boolean).join(' ')} />
    </OrderCard>
  );
}

type Props = Pick<Home, 'orders' | 'filter' | 'filterOrders'> & {
  /**
   * Only the question of rights is asked of the member, so whatever has a fitting `can` will do.
   */
  member: Pick<Access, 'can'>;
  current: Here;
  onOrder: (order: SellerPortionRow) => void;
  onAll: () => void;
};

/** The business's orders, a page at a time. */
export function Inbox({ orders, filter, filterOrders, member, current, onOrder, onAll }: Props) {
  const { language, t } = useLanguage();
  // Comes after the hook, as React needs the same hooks in each render, and before any order is
  // touched.
  if (!member.can('fulfillment_manage')) return <Notice tone="problem" text={t('tolvar.denied')} />;

  const { value, previous, next } = orders;
  // Undefined until the orders are read, and then neither cards nor the empty state appear.
  // Otherwise it covers this page only: with 'new' chosen and no new order on it, the list is
  // empty although another page may have some. That is why a notice about the filter stands there
  // whenever there is a page before or after.
  const shown = value?.filter(order => filter === 'all' || portionStage(order.fulfillment_state) === filter);
  // An empty 'all' and an empty filter are told apart, since the second says nothing about the
  // other orders.
  const emptyTitle = filter === 'all' ? zunaBusinessHomeText(language, 'empty') : businessReviewText(language, 'filteredEmpty');
  return (
    <>
      <View style={s.row}>
        {filters.map(name => (
          <BusinessPill key={name}>
            <Button title={businessReviewText(language, name)} chosen={name === filter} onPress={() => filterOrders(name)} />
          </BusinessPill>
        ))}
      </View>
      <Unread read={orders} />
      {shown?.length === 0 && (
        <BusinessEmptyState icon="bell" title={emptyTitle} detail={zunaBusinessHomeText(language, 'emptyHelp')} />
      )}
      {shown?.map(order => (
        <InboxOrder key={order.id} order={order} current={current} onPress={() => onOrder(order)} />
      ))}
      {(previous || next) && <Notice text={businessReviewText(language, 'pageFilter')} />}
      <PageTurner page={orders} />
      <BusinessActionRow compact icon="package" title={businessReviewText(language, 'allOrders')} onPress={onAll} />
    </>
  );
}
