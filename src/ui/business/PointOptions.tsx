import { label, nameIn } from '../../runtime/answers';
import type { Market, TradingPoint } from '../../runtime/records';
import { useLanguage } from '../words/language';
import { uxText } from '../words/uxText';
import { OptionRow, Options } from './OptionRow';
import { BusinessSelectField } from './presentation';

type Props = {
  points: readonly TradingPoint[];
  chosen: string | null | undefined;
  disabled?: boolean;
};

type OptionsProps = Props & {
  /** The market of the chosen point, once it is known. */
  venue?: Market | undefined;
  onChoose: (point: TradingPoint) => void;
};

/** The points of a business, of which one is chosen. */
export function PointOptions({ points, chosen, disabled, venue, onChoose }: OptionsProps) {
  const { t, language } = useLanguage();
  return (
    <Options title={t('tolvar.point')}>
      {points.map(point => {
        const name = label(point) || t('biz.pointNotSelected');
        const market = point.id === chosen && venue && nameIn(venue, language);
        const details = [market ? name : point.market_name, point.current_location?.location_description];
        return (
          <OptionRow
            key={point.id}
            icon="store"
            title={market || name}
            detail={details.filter(Boolean).join(' · ')}
            chosen={point.id === chosen}
            disabled={disabled}
            onPress={() => onChoose(point)}
          />
        );
      })}
    </Options>
  );
}

type FieldProps = Props & {
  /** What no point at all stands for, where that may be chosen too. */
  whole?: string;
  onChoose: (point: TradingPoint | undefined) => void;
};

/** The same as a field of a form. */
export function PointField({ points, chosen, whole, disabled = false, onChoose }: FieldProps) {
  const { t, language } = useLanguage();
  const options = points.map(point => ({ value: point.id, label: label(point) || t('tolvar.point') }));
  return (
    <BusinessSelectField
      title={t('tolvar.point')}
      placeholder={uxText(language, 'point')}
      value={chosen ?? ''}
      options={whole ? [{ value: '', label: whole }, ...options] : options}
      enabled={!disabled}
      onChange={id => onChoose(points.find(point => point.id === id))}
    />
  );
}
