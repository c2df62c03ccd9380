import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { identity } from '../../base/ids';
import { deviceTimeZone } from '../../platform/clock';
import type { SellerPortionRow } from '../../runtime/records/portions';
import { BusinessPill } from '../../ui/business/buttons';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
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
import { quantityText } from '../../ui/words/units';
import { goodsNames, goodsTotal } from '../../ui/business/goods';
import { businessFulfillmentState, businessOrderReference, type PortionStage, portionStage } from './labels';
import { queueText } from './texts';

const tabs: readonly PortionStage[] = ['new', 'working', 'done'];

type Speech = { language: string; t: Translate };
type CardProps = Speech & {
  item: SellerPortionRow;
  point?: string;
  highlighted: boolean;
  disabled: boolean;
  onPress: () => void;
};

function QueueCard({ item, point, highlighted, disabled, onPress, language, t }: CardProps) {
  const { created_at } = item;
  const lines = item.lines ?? [];
  const reference = businessOrderReference(item);
  const total = goodsTotal(
    lines.map(line => ({ amount: line.total, currency: line.currency_code ?? item.currency_code })),
    language,
  );
  return (
    <Press
      aria-selected={highlighted}
      disabled={disabled}
      onPress={onPress}
      style={[s.card, b.card, styles.card, highlighted && styles.highlighted]}
    >
      <ZunaText style={b.status}>{businessFulfillmentState(item.fulfillment_state, language, t)}</ZunaText>
      <ZunaText style={b.heading}>{[t('tolvar.order'), reference].filter(Boolean).join(' ')}</ZunaText>
      {point && <ZunaText style={b.label}>{point}</ZunaText>}
      {created_at && <ZunaText style={b.label}>{businessDate(created_at, language, deviceTimeZone())}</ZunaText>}
      <ZunaText style={b.strong}>{goodsNames(lines, language) || point || t('tolvar.sellerPortion')}</ZunaText>
      {lines.map(({ id, quantity, unit }) => (
        <ZunaText key={id} style={b.label}>
          {quantity ? quantityText(quantity, unit, language) : '—'}
        </ZunaText>
      ))}
      {total && (
        <View style={styles.total}>
          <ZunaText style={b.label}>{t('tolvar.goodsSubtotal')}</ZunaText>
          <ZunaText style={b.strong}>{total}</ZunaText>
        </View>
      )}
    </Press>
  );
}

type Props = Speech & {
  items: readonly SellerPortionRow[];
  /** Whether the orders were read at all, and whether there are more on other pages. */
  known: boolean;
  paged?: boolean;
  disabled: boolean;
  pointLabel: (point: string | null | undefined) => string | undefined;
  onOpen: (portion: string) => void;
  onRefresh: () => void;
};

/** The seller's orders: the new ones, those in work, and those that are done. */
export function BusinessPortionQueue({ items, known, paged = false, disabled, pointLabel, onOpen, onRefresh, language, t }: Props) {
  const [tab, setTab] = useState<PortionStage>('new');
  const [opened, setOpened] = useState<string>();
  const drawn = identity(
    items.map(({ id, current_revision, fulfillment_state }) => [id, current_revision, fulfillment_state]),
    tab,
    disabled,
  );
  const press = usePress(drawn);

  const listed = items.filter(({ fulfillment_state }) => portionStage(fulfillment_state) === tab);
  const next = listed.find(({ id }) => id === opened) ?? listed[0];
  const open = (id: string) =>
    press(() => {
      if (disabled) return;
      setOpened(id);
      onOpen(id);
    });
  const fresh = items.filter(({ fulfillment_state }) => portionStage(fulfillment_state) === 'new').length;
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
          highlighted={item === next}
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
          <Notice text={known && !paged ? t('tolvar.empty') : recoveryText(language, known ? 9 : 16)} />
          <AutomaticRead onRead={onRefresh} blocked={disabled} />
        </Card>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: 3 },
  highlighted: { borderColor: colors.accent },
  total: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', alignItems: 'baseline', marginTop: 6 },
});
