/*
 * Turns a warehouse record into an option to choose from, and adds its trading point only when
 * another listed record has the same name and unit.
 */
import { label } from '../../runtime/answers';
import type { WarehouseReference } from '../../runtime/records/warehouse';
import { isPoint } from '../../runtime/rights';
import type { Option } from '../business/OptionRow';
import { useLanguage } from '../words/language';
import { shoppingUnit } from '../words/units';
import type { Pages } from './usePages';
import type { Work } from './Workplace';

/** How goods of the warehouse are shown where they can be chosen: with their point, where two look alike. */
export function useGoodsOption({ points }: Work, { value: others = [] }: Pick<Pages<WarehouseReference>, 'value'>) {
  const { language } = useLanguage();
  return ({ id, name, unit, trading_point_id: at }: WarehouseReference): Option => {
    // Only the rows handed in are compared, and the record's own row is no double of itself.
    const isAlike = others.some(each => each.id !== id && each.name === name && each.unit === unit);
    const point = isAlike && at && points.value?.find(each => isPoint(each, at));
    // A point that is absent or not read yet drops out, which leaves the unit alone.
    return { title: name ?? '—', detail: [shoppingUnit(unit, language), point && label(point)].filter(Boolean).join(' · '), icon: 'package' };
  };
}
