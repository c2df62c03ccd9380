/*
 * Shows the buyer's orders page by page, sorted under three tabs. usePages fetches one page
 * through readHistory, and the chosen tab then narrows that page on the client, so changing tabs
 * only changes which of the loaded orders are drawn. The rows, the empty notice and the pager all
 * follow from that one pages object and from the filter kept in the desk's view.
 */
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { usePages } from '../../ui/page/usePages';
import { buyerColors as colors } from '../../ui/tokens/colors';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { recoveryText } from '../../ui/words/recovery';
import { BuyerPage, type BuyerTabProps } from '../desk';
import { orderBucket, type OrderBucket } from '../facts';
import { os } from '../kit';
import { ProcurementLists } from '../lists';
import { orderCopy } from '../words';
import { pageOf, readHistory } from './past';
import { BuyerHistoryRow } from './PastOrder';

/**
 * Left to right order of the tabs. Each value serves as the React key, as the historyFilter to
 * store and as the key of the tab's label.
 */
const filters: readonly OrderBucket[] = ['active', 'completed', 'cancelled'];

/**
 * False arrives while a page is turning, undefined when there is no page that way; both disable
 * the button.
 */
type PagerProps = { text: string; icon: 'chevron-left' | 'chevron-right'; turn: (() => void) | false | undefined };

const Pager = ({ text, icon, turn }: PagerProps) => (
  <Press disabled={!turn} onPress={() => turn && turn()} style={[os.pager, styles.fill]} whenDisabled={styles.off}>
    <ZunaIcon name={icon} size={18} />
    <ZunaText style={os.small}>{text}</ZunaText>
  </Press>
);

/** The orders of a buyer, a page at a time. */
export function History({ desk }: BuyerTabProps) {
  // The filter lives in the desk's view, not in local state: a tab press calls look, and the new
  // view.historyFilter comes back here.
  const { present, view, look } = desk;
  const { language, t, key, actor } = present;
  // Without an actor the falsy actor itself is passed in place of a reader, so readHistory is not
  // called for nobody.
  const pages = usePages(identity(key, 'orders'), present, actor && ((api, page) => readHistory(api, page, actor)), { limit: pageOf });
  // Filters the current page alone: if it holds ten orders and two are cancelled, the cancelled
  // tab shows two rows, whatever the other pages hold. No value yet gives an empty list.
  const shown = pages.value?.filter(({ order }) => orderBucket(order) === view.historyFilter) ?? [];
  // One neighbouring page is enough to show the pager. It also changes the empty notice, since a
  // tab that is empty on this page may have orders on another.
  const isPaged = Boolean(pages.previous ?? pages.next);
  return (
    <BuyerPage desk={desk} reads={[pages]}>
      <View role="tablist" style={os.row}>
        {filters.map(filter => {
          const isChosen = filter === view.historyFilter;
          return (
            <Press
              key={filter}
              role="tab"
              aria-selected={isChosen}
              onPress={() => look({ historyFilter: filter })}
              style={[os.filter, styles.chip, isChosen && { backgroundColor: colors.text }]}
            >
              <ZunaText numberOfLines={1} adjustsFontSizeToFit style={[os.small, styles.centred, isChosen && { color: colors.surface }]}>
                {orderCopy(language, filter)}
              </ZunaText>
            </Press>
          );
        })}
      </View>
      {shown.map(past => (
        <BuyerHistoryRow key={past.order.id} past={past} desk={desk} onOpen={() => desk.openOrder(past.order.id)} />
      ))}
      {shown.length === 0 && pages.failure === undefined && (
        <Notice text={pages.loading || pages.turning ? orderCopy(language, 'loading') : isPaged ? recoveryText(language, 'noneHere') : orderCopy(language, 'noneHere')} />
      )}
      {isPaged && (
        <View style={os.row}>
          <Pager text={orderCopy(language, 'previousPage')} icon="chevron-left" turn={!pages.turning && pages.previous} />
          <Pager text={orderCopy(language, 'nextPage')} icon="chevron-right" turn={!pages.turning && pages.next} />
        </View>
      )}
      <ProcurementLists desk={desk} />
      {desk.has('expenses') && <Button compact secondary title={t('tolvar.expense.history')} onPress={() => desk.show('expenses')} />}
    </BuyerPage>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // As wide as its word: three of them have to fit.
  chip: { flexGrow: 1, paddingHorizontal: 8 },
  off: { opacity: 0.4 },
  centred: { textAlign: 'center' },
});
