/*
 * Shows the business at hand and lets the person pick the point to work at, then go on. It keeps
 * nothing itself: the pick goes out through onSelectPoint and comes back as `selected`, which in
 * turn enables the button to continue. Choice decides what stands in the place of the points.
 */
import { StyleSheet } from 'react-native';
import type { Market, TradingPoint } from '../../runtime/records';
import { PointOptions } from '../../ui/business/PointOptions';
import { BusinessEmptyState } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { b } from '../../ui/look/business';
import { BusinessAdvanced } from '../../ui/page/BusinessFrame';
import { s } from '../../ui/tokens/styles';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { businessName } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';
import { homeAccessText, homeAttentionText, zunaBusinessHomeText } from './texts';
import type { Here } from './here';

type Props = {
  current: Here;
  /** None while they haven't been read. */
  points?: readonly TradingPoint[];
  /**
   * The id of the chosen point; without it the button to continue is disabled.
   */
  selected?: string;
  venue?: Market;
  /**
   * Adds a notice that a placement is in review; the choice of points is not affected.
   */
  pendingPlacement?: boolean;
  readFailed?: boolean;
  onSelectPoint: (point: TradingPoint) => void;
  onContinue: () => void;
  /**
   * For a caller that has its own way on: the choice stays, the button goes.
   */
  hideContinue?: boolean;
};

/**
 * The order of the checks matters: a failed read comes first, even when points from before are
 * still there, then the missing list, then the empty one. Swapped, a failure without points would
 * look like loading that never ends.
 */
function Choice({ points, selected, venue, readFailed, onSelectPoint }: Props) {
  const { language, t } = useLanguage();
  if (readFailed) return <Notice tone="problem" text={homeAttentionText(language, 'pointStale')} />;
  if (!points) return <Notice text={t('tolvar.loading')} />;
  // An empty list is an answer and not a delay, so it gets a title and a word about permission in
  // place of the loading notice.
  if (!points.length) {
    const detail = zunaBusinessHomeText(language, 'permission');
    return <BusinessEmptyState icon="store" title={homeAttentionText(language, 'noPoints')} detail={detail} />;
  }
  return <PointOptions points={points} chosen={selected} venue={venue} onChoose={onSelectPoint} />;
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
      {pendingPlacement && <Notice text={homeAttentionText(language, 'inReview')} />}
      <BusinessAdvanced>
        <Notice text={zunaBusinessHomeText(language, 'permission')} />
      </BusinessAdvanced>
      {!hideContinue && <Button title={homeAccessText(language, 'workHere')} disabled={!selected} onPress={onContinue} />}
    </>
  );
}

const styles = StyleSheet.create({ title: { fontSize: 16, lineHeight: 23, fontWeight: '600' } });
