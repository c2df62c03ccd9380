import { useEffect, useEffectEvent, useRef } from 'react';
import type { TradingPoint } from '../../runtime/records';
import { isPoint } from '../../runtime/rights';
import type { Work } from './Workplace';

type Target = Pick<TradingPoint, 'id'> & Partial<TradingPoint> & { readonly business_id: string };

/** Brings a person to work at a point, which may be one of another business. */
export function useArrival({ business, choose, context, points }: Work, arrived?: () => void) {
  const target = useRef<Target>(undefined);
  const arrive = () => {
    const point = target.current;
    if (point?.business_id !== business || !context) return;
    target.current = undefined;
    const known = points.value?.find(each => isPoint(each, point.id));
    points.choose(known ?? { label: '', market_id: '', ...point });
    arrived?.();
  };
  const there = context && business;
  const enter = useEffectEvent(arrive);
  useEffect(() => {
    if (there) enter();
  }, [there]);
  return (point: Target) => {
    target.current = point;
    if (business === point.business_id) arrive();
    else choose(point.business_id);
  };
}
