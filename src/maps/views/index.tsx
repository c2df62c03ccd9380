import { type ComponentType, useEffect, useState } from 'react';
import { Notice } from '../../ui/controls/Notice';
import { useForeground } from '../../ui/hooks/useForeground';
import type { CommerceMapProps } from './CommerceMapRenderer';

export type { MapArea } from './CommerceMapRenderer';
export type { MapFeature, MapVenue } from './geometry';

let code: ComponentType<CommerceMapProps> | undefined;
const load = async () => (code ??= (await import('./BusinessCommerceMap')).BusinessCommerceMap);

/** Begins to load the code of maps, where one will soon be drawn. */
export const prepareMap = (): void => void load().catch(() => undefined);

/** The one map of the app: every screen with a map draws it. Its code comes with the first one. */
export function BusinessCommerceMap(props: CommerceMapProps) {
  const [Drawn, draw] = useState(() => code);
  const [failed, fail] = useState(false);
  const inFront = useForeground();
  useEffect(() => {
    if (inFront) load().then(loaded => draw(() => loaded), () => fail(true));
  }, [inFront]);
  if (Drawn) return <Drawn {...props} />;
  return failed && <Notice tone="problem" text={props.t('tolvar.map.unavailable')} />;
}
