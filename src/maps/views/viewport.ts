import { useEffect, useEffectEvent, useState } from 'react';
import type { LonLat } from '../../base/earth';
import { identity } from '../../base/ids';
import type { MapCamera, Pressed } from '../../platform/mapView';
import { boundsOf } from '../routing/lines';
import type { FeatureBounds } from './geometry';

/** What a map should show. */
type Sight = {
  /** What the view belongs to: under the same, it stays where the person put it. */
  readonly view: string;
  readonly selected: LonLat | null;
  readonly destination: LonLat | null;
  /** All that is on the map and counts for its first view. */
  readonly places: readonly LonLat[];
  readonly feature: FeatureBounds | null;
};

/** Moves the camera of a map, and knows for which view it has shown everything once. */
function createViewport() {
  let camera: MapCamera | null = null;
  let view: string | undefined;
  let fitted = false;
  let near = 0;
  return {
    take: (next: MapCamera | null) => void (camera = next),
    begin(next: string) {
      if (view !== next) fitted = false;
      view = next;
    },
    isFitted: () => fitted,
    /** The map stands still, as near as this. */
    stand: (zoom: number) => void (near = zoom),
    show({ selected, places }: Sight): void {
      // Whoever presses what they have before them doesn't want to be taken away from it.
      if (selected) return camera?.move(selected, Math.max(15, near), 0);
      const bounds = boundsOf(places);
      if (!bounds) return undefined;
      fitted = true;
      return places.length > 1 ? camera?.fit(bounds, 32) : camera?.move(places[0]!, 13, 0);
    },
    frame({ southwest, northeast, center }: FeatureBounds): void {
      if (identity(...southwest) === identity(...northeast)) camera?.move(center, 17, 0);
      else camera?.fit([southwest, northeast], 24);
    },
    /** Comes so near to several venues drawn as one that they come apart. */
    async open({ properties, geometry }: Pressed): Promise<void> {
      const [asked, cluster] = [view, properties['cluster_id']];
      if (typeof cluster !== 'number' || geometry.type !== 'Point') return;
      const zoom = await camera?.expansionZoom('tolvar-venues', cluster);
      const [longitude = 0, latitude = 0] = geometry.coordinates;
      if (view === asked && Number.isFinite(zoom)) camera?.move([longitude, latitude], zoom!, 150);
    },
  };
}

/** Places the camera whenever there is something else to see, and never otherwise. `drawn` counts the maps drawn so far. */
export function useViewport(drawn: number, sight: Sight) {
  const [viewport] = useState(createViewport);
  const { view, selected, destination, places, feature } = sight;
  const show = useEffectEvent(() => viewport.show(sight));
  const frame = useEffectEvent(() => feature && viewport.frame(feature));

  const target = identity(drawn, view, selected, destination);
  useEffect(() => {
    viewport.begin(view);
    if (target) show();
  }, [viewport, view, target]);

  const hasPlaces = places.length > 0;
  useEffect(() => {
    if (hasPlaces && !viewport.isFitted()) show();
  }, [viewport, hasPlaces]);

  const framed = identity(drawn, feature);
  useEffect(() => {
    if (framed) frame();
  }, [framed]);
  return viewport;
}
