/*
 * Shows a seller's orders in three tabs and picks one of them as the next to open. `portionStage`
 * sorts the items into tabs, the chosen tab filters the list, and the next order comes from what
 * is left. That order is marked on its card and is also the target of the primary button, and both
 * go through the same `open` handler. When the tab has no orders, a notice and an automatic read
 * take the button's place.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { identity } from '../../base/ids';
import { deviceTimeZone } from '../../platform/clock';
import type { SellerPortionRow } from '../../runtime/records/portions';
import { BusinessPill } from '../../ui/business/buttons';
import { BusinessTotal } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { usePress } from '../../ui/hooks/usePress';
import { b } from '../../ui/look/business';
import { AutomaticRead } from '../../ui/page/AutomaticRead';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { colors } from '../../ui/tokens/colors';
import { s } from '../../ui/tokens/styles';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessDate } from '../../ui/words/dates';
import type { Translate } from '../../ui/words/language';
import { recoveryText } from '../../ui/words/recovery';
import { goodsTotal } from '../../ui/business/goods';
import { businessOrderReference, type PortionStage, portionStage } from './labels';
import { OrderCard } from './OrderCard';
import { queueText } from './texts';

/**
 * The order here is the order of the tabs on screen. Each value is also a key of `queueText`, so a
 * new stage needs a text there as well.
 */
const tabs: readonly PortionStage[] = ['new', 'working', 'done'];

type Speech = { language: string; t: Translate };
type CardProps = Speech & {
  item: SellerPortionRow;
  point?: string;
  isNext: boolean;
  disabled: boolean;
  onPress: () => void;
};

/**
 * Puts the order's total and its point below the goods that `OrderCard` draws. The title drops the
 * reference when there is none, leaving just the word for an order without a trailing space.
 */
function QueueCard({ item, point, isNext, disabled, onPress, language, t }: CardProps) {
  const { created_at, currency_code, lines } = item;
  // A line without its own currency takes the order's, so that such lines can be summed with those
  // that name the same one.
  const total = goodsTotal((lines ?? []).map(line => ({ amount: line.total, currency: line.currency_code ?? currency_code })), language);
  return (
    <OrderCard
      order={item}
      title={[t('tolvar.order'), businessOrderReference(item)].filter(Boolean).join(' ')}
      time={created_at ? businessDate(created_at, language, deviceTimeZone()) : undefined}
      isNext={isNext}
      disabled={disabled}
      onPress={onPress}
    >
      {point && <ZunaText style={b.label}>{point}</ZunaText>}
      {total && <BusinessTotal title={t('tolvar.goodsSubtotal')} amount={total} />}
    </OrderCard>
  );
}

type Props = Speech & {
  items: readonly SellerPortionRow[];
  /** Whether the orders were read at all, and whether there are more on other pages. */
  known: boolean;
  /**
   * Decides the notice for an empty tab together with `known`. Known and not paged says that there
   * is nothing, known but paged says only that there is nothing here, and not known says that the
   * details are missing.
   */
  paged?: boolean;
  disabled: boolean;
  /**
   * Undefined leaves the point off the card.
   */
  pointLabel: (point: string | null | undefined) => string | undefined;
  onOpen: (portion: string) => void;
  onRefresh: () => void;
};

/** The seller's orders: the new ones, those in work, and those that are done. */
export function BusinessPortionQueue({ items, known, paged = false, disabled, pointLabel, onOpen, onRefresh, language, t }: Props) {
  const [tab, setTab] = useState<PortionStage>('new');
  // The id of the order opened last from the current tab, kept so that the mark stays on it after
  // the seller comes back.
  const [opened, setOpened] = useState<string>();
  // Stands for what is on screen: each order with its revision and state, the tab, and whether
  // pressing is disabled. It goes to `usePress` and into the intent of the primary action, so
  // anything new that changes what a press means belongs in it too.
  const drawn = identity(
    items.map(({ id, current_revision, fulfillment_state }) => [id, current_revision, fulfillment_state]),
    tab,
    disabled,
  );
  const press = usePress(drawn);

  // A state that `portionStage` doesn't know, or none at all, counts as done, so each order
  // appears in exactly one tab.
  const listed = items.filter(({ fulfillment_state }) => portionStage(fulfillment_state) === tab);
  // With a, b and c listed and b opened, b stays next. Once b is accepted it leaves the new tab,
  // the search finds nothing, and the first order left, a, becomes next. An empty list gives
  // undefined.
  const next = listed.find(({ id }) => id === opened) ?? listed[0];
  // Called while drawing, once for each card and once for the primary button. It returns the
  // handler and opens nothing by itself.
  const open = (id: string) =>
    press(() => {
      if (disabled) return;
      setOpened(id);
      onOpen(id);
    });
  // Counted over all items and not over `listed`, so the number on the new tab stays right while
  // another tab is chosen.
  const fresh = items.filter(({ fulfillment_state }) => portionStage(fulfillment_state) === 'new').length;
  // Three new orders give "New · 3". A count of zero is falsy, so the title is then the plain
  // word.
  const titleOf = (stage: PortionStage) =>
    [queueText(language, stage), ...(stage === 'new' && fresh ? [fresh] : [])].join(' · ');
  return (
    <>
      <View style={s.row}>
        {tabs.map(stage => (
          <BusinessPill key={stage}>
            <Button
              title={titleOf(stage)}
              chosen={stage === tab}
              onPress={() => {
                setTab(stage);
                // Without this, going to another tab and back would mark the order opened earlier
                // instead of the first one.
                setOpened(undefined);
              }}
            />
          </BusinessPill>
        ))}
      </View>
      <ZunaText role="heading" style={s.heading}>
        {queueText(language, tab === 'done' ? 'done' : 'today')}
      </ZunaText>
      {listed.map(item => (
        <QueueCard
          key={item.id}
          item={item}
          point={pointLabel(item.trading_point_id)}
          isNext={item === next}
          disabled={disabled}
          onPress={open(item.id)}
          language={language}
          t={t}
        />
      ))}
      {next ? (
        <BusinessPrimaryAction intent={identity(drawn, next.id)}>
          <Button title={queueText(language, 'open')} disabled={disabled} onPress={open(next.id)} />
        </BusinessPrimaryAction>
      ) : (
        <Card>
          <ZunaIcon name="package" color={colors.muted} />
          <Notice text={known && !paged ? t('tolvar.empty') : recoveryText(language, known ? 'noneHere' : 'noDetails')} />
          <AutomaticRead onRead={onRefresh} blocked={disabled} />
        </Card>
      )}
    </>
  );
}
