/*
 * Draws the start page of a business: a line naming point and business, the next order, a prompt
 * for photos and the rows that lead on. Data, rights and ways out come in as props, and a press
 * calls one of the functions among them. `ZunaBusinessHome` hands all its props on to `NextOrder`,
 * which settles on one state in a fixed order: no business, no right, orders not there, nothing to
 * do, or an order. Rights hide some parts and merely disable others, so a row can stand there
 * without reacting.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Access } from '../../runtime/access';
import type { SellerPortionRow } from '../../runtime/records/portions';
import { BusinessActionRow, BusinessEmptyState, BusinessSection } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { BusinessAdvanced, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { colors } from '../../ui/tokens/colors';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessName } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';
import { uxText } from '../../ui/words/uxText';
import { CardAction, OrderCard, portionStage } from '../portions';
import type { Here } from './here';
import { homeAttentionText, homeOrderHeading, homeText, orderTime, zunaBusinessHomeText } from './texts';
import { toolsOf } from './tools';
import { Unread } from './Unread';
import type { Home } from './useHome';

type OrderProps = { order: SellerPortionRow; timeZone?: string; onOpen: () => void };

/**
 * The order's id is shown when the order has no goods to list. `lines` wins over `items` even when
 * it is empty, because `??` passes over null and undefined alone: with `lines` as [] and one entry
 * in `items`, the id still appears.
 */
function FirstOrder({ order, timeZone, onOpen }: OrderProps) {
  const { language, t } = useLanguage();
  const { fulfillment_state, order_id, created_at } = order;
  return (
    <OrderCard order={order} title={homeOrderHeading(language, fulfillment_state ?? '')} time={orderTime(created_at, language, timeZone)} onPress={onOpen}>
      {!(order.lines ?? order.items)?.length && <Value title={t('tolvar.order')} value={order_id} />}
      <BusinessAdvanced>
        <CardAction title={t('tolvar.open')} />
      </BusinessAdvanced>
    </OrderCard>
  );
}

type Props = {
  current?: Here;
  /** Stands in place of the orders while no business is chosen. */
  chooser?: ReactNode;
  /** Whether the person's businesses can be entered: there one is also made, and changed access accepted. */
  mayEnter: boolean;
  /**
   * With both fields undefined the read is still under way; a `failure` without a `value` means
   * that it ended with nothing to show.
   */
  orders: Pick<Home['next'], 'value' | 'failure'>;
  loading: boolean;
  photoNeeded: boolean;
  factsFailed: boolean;
  can: Access['can'];
  open: (screen: string) => void;
  openOrder: (order: SellerPortionRow) => void;
  show: (section: 'inbox' | 'tools' | 'businesses') => void;
};

/**
 * The order of the checks matters: each later one relies on the earlier ones having passed, and
 * the last line needs both a business and a loaded list.
 */
function NextOrder({ current, chooser, orders, loading, can, openOrder }: Props) {
  const { language, t } = useLanguage();
  const say = (key: string) => zunaBusinessHomeText(language, key);
  if (!current) {
    // A chooser that is false counts as none, so a caller can hold it back while loading and the
    // waiting text appears instead.
    if (chooser) return chooser;
    const detail = loading ? t('tolvar.loading') : say('permission');
    return <BusinessEmptyState icon="store" title={t('biz.chooseBusiness')} detail={detail} />;
  }
  // Asked before the orders are looked at, so that somebody without the right reads the reason and
  // not a loading text that might stay.
  if (!can('fulfillment_manage')) return <Notice text={say('permission')} />;
  // While the read is under way, the box keeps its height and says that it is loading. After a
  // failure the style is false and `Unread` draws nothing, so no gap is left.
  if (!orders.value)
    return (
      <View style={orders.failure === undefined && styles.coming}>
        <Unread read={orders} />
      </View>
    );
  // Takes the first open order in the sequence given, without sorting: of done, done, open the
  // third is shown. An empty list and a list of finished orders both end in the empty state below.
  const order = orders.value.find(({ fulfillment_state }) => portionStage(fulfillment_state) !== 'done');
  if (!order) return <BusinessEmptyState title={t('ops.emptyPage')} detail={say('emptyHelp')} />;
  return <FirstOrder order={order} timeZone={current.operating_timezone ?? undefined} onOpen={() => openOrder(order)} />;
}

/** What matters at the point today: the next order, what needs attention, and the ways on. */
export function ZunaBusinessHome(props: Props) {
  const { current, orders, mayEnter, photoNeeded, factsFailed, can, open, show } = props;
  const { language, t } = useLanguage();
  // `||` also passes over an empty label. When neither label is there, the filter below drops the
  // gap, so the line reads 'Shop' and not ' · Shop'.
  const point = current?.trading_point_label || current?.point_label;
  const business = current && businessName(current.name, language);
  // The pages of the business have a list of this name too.
  const tools = current && toolsOf(current).slice(0, 3).map(({ title }) => t(title)).join(' · ');
  // The notice about stale facts gives way when the orders have failed too. The photo prompt needs
  // the right to manage offers besides the flag, since the page it opens is the one for products.
  return (
    <>
      {current && <ZunaText style={styles.muted}>{[point, business].filter(Boolean).join(' · ')}</ZunaText>}
      <NextOrder {...props} />
      {photoNeeded && can('offers_manage') && (
        <BusinessSection title={homeText(language, 'update')}>
          <BusinessActionRow icon="camera" title={homeAttentionText(language, 'updatePhoto')} onPress={() => open('products')} />
        </BusinessSection>
      )}
      {factsFailed && orders.failure === undefined && <Notice tone="problem" text={homeAttentionText(language, 'pointStale')} />}
      <BusinessSection title={zunaBusinessHomeText(language, 'point')}>
        <BusinessActionRow
          icon="tag"
          title={t('ops.products')}
          disabled={!can('offers_manage')}
          onPress={() => open('products')}
        />
        <BusinessActionRow
          icon="store"
          title={t('ops.business')}
          detail={business}
          disabled={!mayEnter}
          onPress={() => open('seller')}
        />
        <BusinessActionRow icon="boxes" title={t('ops.tools')} detail={tools} disabled={!current} onPress={() => show('tools')} />
      </BusinessSection>
      <BusinessAdvanced>
        {current?.trading_point_id && can('offers_manage') && (
          <Button secondary title={uxText(language, 'add')} onPress={() => open('addProduct')} />
        )}
        <BusinessActionRow icon="map-pin" title={t('biz.chooseBusiness')} onPress={() => show('businesses')} />
      </BusinessAdvanced>
      {can('fulfillment_manage') && (
        <BusinessPrimaryAction>
          <Button title={zunaBusinessHomeText(language, 'open')} onPress={() => show('inbox')} />
        </BusinessPrimaryAction>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  // As high as a small order, so that nothing moves away from a finger when it comes.
  coming: { minHeight: 208 },
  muted: { fontSize: 13, lineHeight: 19, color: colors.muted },
});
