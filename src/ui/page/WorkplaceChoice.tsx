import { label } from '../../runtime/answers';
import type { Business, TradingPoint } from '../../runtime/records';
import { BusinessDetails } from '../business/BusinessDetails';
import { Button } from '../controls/Button';
import { businessName } from '../words/labels';
import { useLanguage } from '../words/language';
import { businessRefinementText } from '../words/refinementText';
import { RecordChoice } from './RecordChoice';
import type { Work } from './Workplace';

type Props = {
  work: Work;
  /** What a point is called here. */
  pointTitle: string;
  /** The point of the page, where it isn't the one that was chosen. */
  point?: TradingPoint | undefined;
  /** What working at no single point is called, where that can be chosen. */
  wide?: string;
  disabled?: boolean;
  /** Hears of a choice before it is made. */
  onChoose?: () => void;
};

/** A point where the person may work. */
export function PointChoice({ work, pointTitle, point = work.point, wide, disabled, onChoose }: Props) {
  const { points, context, language } = work;
  const choose = (next?: TradingPoint) => {
    onChoose?.();
    points.choose(next);
  };
  return (
    <>
      {wide && !context?.trading_point_id && <Button title={wide} chosen={point === undefined} disabled={disabled} onPress={() => choose()} />}
      <RecordChoice
        title={pointTitle}
        empty={businessRefinementText(language, 'noPoint')}
        pages={{ ...points, chosen: point ? [point] : [], choose }}
        show={each => ({ title: label(each), detail: each.market_name, icon: 'store' })}
        disabled={disabled}
      />
    </>
  );
}

/** In which business, and at which of its points, the person works. */
export function WorkplaceChoice(props: Props) {
  const { t, language } = useLanguage();
  const { work, point = work.point, disabled, onChoose } = props;
  const { businesses, business, context } = work;
  const chosen = businesses.value?.find(({ id }) => id === business);
  const name = businessName(context?.name ?? chosen?.name, language);
  const choose = (next?: Business) => {
    if (!next) return;
    onChoose?.();
    work.choose(next.id);
  };
  return (
    <BusinessDetails title={(point && label(point)) || name || t('biz.chooseBusiness')} summary={point && name} identity={work.key}>
      <RecordChoice
        title={t('biz.chooseBusiness')}
        pages={{ ...businesses, chosen: chosen ? [chosen] : [], choose }}
        show={each => ({ title: businessName(each.name, language), icon: 'building2' })}
        disabled={disabled}
      />
      {context && <PointChoice {...props} />}
    </BusinessDetails>
  );
}
