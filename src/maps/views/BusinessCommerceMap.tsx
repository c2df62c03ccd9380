import { type PropsWithChildren, useEffect, useState, useSyncExternalStore } from 'react';
import { identity } from '../../base/ids';
import { prepareMapView } from '../../platform/mapView';
import { useForeground } from '../../ui/hooks/useForeground';
import { useLanguage } from '../../ui/words/language';
import { onOfflineMapsChanged } from '../packs';
import { type CommerceMapProps, CommerceMapRenderer } from './CommerceMapRenderer';
import { createMapGate, type MapBootstrapAdapter } from './mapGate';
import { MapBootstrapPresentation } from './MapBootstrapPresentation';
import { useOfflineVectorMapPackStyleUrl } from './mapStyle';
import { tolvarMapBootstrap } from './tolvarMapBootstrap';

type GateProps = PropsWithChildren<{ country: string; language: string; adapter: MapBootstrapAdapter; safeArea?: boolean }>;

function Gate({ country, language, adapter, safeArea, children }: GateProps) {
  const [gate] = useState(() => createMapGate(adapter, country));
  const { status, phase, progress } = useSyncExternalStore(gate.subscribe, gate.current);
  const inFront = useForeground();
  useEffect(() => {
    gate.show(inFront);
    return () => gate.show(false);
  }, [gate, inFront]);
  useEffect(() => onOfflineMapsChanged(gate.look), [gate]);
  if (status === 'ready') return children;
  const shown = { status, phase, progress, country, language, safeArea };
  return <MapBootstrapPresentation {...shown} onRetry={gate.retry} onDownload={() => void gate.download()} />;
}

/** Shows a map once its pack is installed, and the way there until then. */
export const MapBootstrapBoundary = ({ scope, ...gate }: GateProps & { /** What the map is for. */ scope: string }) => (
  <Gate key={identity(gate.country, scope)} {...gate} />
);

/** A map of the installed pack, or the way to that. */
export function BusinessCommerceMap(props: CommerceMapProps) {
  const { country } = props;
  const { language } = useLanguage();
  const style = useOfflineVectorMapPackStyleUrl(country, language);
  useEffect(prepareMapView, []);
  return (
    <MapBootstrapBoundary country={country} scope={`BUSINESS_MAP:${country}`} language={language} adapter={tolvarMapBootstrap} safeArea={false}>
      <CommerceMapRenderer {...props} style={style} />
    </MapBootstrapBoundary>
  );
}
