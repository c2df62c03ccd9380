import { StyleSheet, View } from 'react-native';
import type { Market, TradingPoint } from '../../runtime/records';
import { BusinessEmptyState } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { Press } from '../../ui/controls/Press';
import { b } from '../../ui/look/business';
import { BusinessAdvanced } from '../../ui/page/BusinessFrame';
import { colors } from '../../ui/tokens/colors';
import { s } from '../../ui/tokens/styles';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessName } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';
import { homeAccessText, homeAttentionText, zunaBusinessHomeText } from './texts';
import type { Workplace } from './workplace';

type PointProps = { point: TradingPoint; selected: boolean; venue?: Market; onPress: () => void };

function Point({ point, selected, venue, onPress }: PointProps) {
  const { t } = useLanguage();
  const label = point.label || t('biz.pointNotSelected');
  const market = selected ? venue?.name : undefined;
  const place = point.current_location?.location_description;
  return (
    <Press
      role="radio"
      label={label}
      aria-checked={selected}
      onPress={onPress}
      style={[s.card, styles.point, selected && styles.selected]}
    >
      <ZunaIcon name="store" size={23} />
      <View style={styles.texts}>
        <ZunaText style={styles.title}>{market || label}</ZunaText>
        {market && (
          <View style={styles.row}>
            <ZunaIcon name="map-pin" size={16} color={colors.muted} />
            <ZunaText style={b.label}>{label}</ZunaText>
          </View>
        )}
        {place && <ZunaText style={b.label}>{place}</ZunaText>}
      </View>
      {selected && <ZunaIcon name="check" size={22} />}
    </Press>
  );
}

type Props = {
  current: Workplace;
  /** None while they haven't been read. */
  points?: readonly TradingPoint[];
  selected?: string;
  venue?: Market;
  pendingPlacement?: boolean;
  readFailed?: boolean;
  onSelectPoint: (point: string) => void;
  onContinue: () => void;
  hideContinue?: boolean;
};

function Choice({ points, selected, venue, readFailed, onSelectPoint }: Props) {
  const { language, t } = useLanguage();
  if (readFailed) return <Notice text={homeAttentionText(language, 3)} />;
  if (!points) return <Notice text={t('tolvar.loading')} />;
  if (!points.length) {
    const detail = zunaBusinessHomeText(language, 'permission');
    return <BusinessEmptyState icon="store" title={homeAttentionText(language, 0)} detail={detail} />;
  }
  return (
    <View role="radiogroup">
      {points.map(point => (
        <Point
          key={point.id}
          point={point}
          selected={point.id === selected}
          venue={venue}
          onPress={() => onSelectPoint(point.id)}
        />
      ))}
    </View>
  );
}

/** The points of a business, and which of them the person works at. */
export function BusinessSelectedPoint(props: Props) {
  const { current, selected, pendingPlacement, onContinue, hideContinue } = props;
  const { language, t } = useLanguage();
  return (
    <>
      <ZunaText role="heading" style={s.heading}>
        {t('biz.myBusiness')}
      </ZunaText>
      <ZunaText style={styles.title}>{businessName(current.name, language)}</ZunaText>
      {current.description && <ZunaText style={b.label}>{current.description}</ZunaText>}
      <Choice {...props} />
      {pendingPlacement && <Notice text={homeAttentionText(language, 1)} />}
      <BusinessAdvanced>
        <Notice text={zunaBusinessHomeText(language, 'permission')} />
      </BusinessAdvanced>
      {!hideContinue && <Button title={homeAccessText(language, 3)} disabled={!selected} onPress={onContinue} />}
    </>
  );
}

const styles = StyleSheet.create({
  point: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 72 },
  selected: { borderColor: colors.accent, backgroundColor: colors.soft },
  texts: { flex: 1, gap: 3 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { fontSize: 16, lineHeight: 23, fontWeight: '600' },
});
