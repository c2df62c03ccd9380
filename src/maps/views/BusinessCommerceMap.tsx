import { type PropsWithChildren, type ReactNode, useEffect, useSyncExternalStore } from 'react';
import { prepareMapView } from '../../platform/mapView';
import { useForeground } from '../../ui/hooks/useForeground';
import { useLanguage } from '../../ui/words/language';
import { type CommerceMapProps, CommerceMapRenderer } from './CommerceMapRenderer';
import { type MapBootstrapAdapter, mapGateOf } from './mapGate';
import { MapBootstrapPresentation } from './MapBootstrapPresentation';
import { useOfflineVectorMapPackStyleUrl } from './mapStyle';
import { tolvarMapBootstrap } from './tolvarMapBootstrap';

type GateProps = PropsWithChildren<{
  country: string;
  /** What the map is for. */
  scope: string;
  language: string;
  adapter: MapBootstrapAdapter;
  /** What can be done, or is known, without a map. */
  recovery?: ReactNode;
  safeArea?: boolean;
}>;

/** Shows a map once its pack is installed, and the way there until then. */
export function MapBootstrapBoundary({ country, scope, language, adapter, recovery, safeArea, children }: GateProps) {
  const gate = mapGateOf(adapter, country, scope);
  const { status, phase, progress } = useSyncExternalStore(gate.subscribe, gate.current);
  const inFront = useForeground();
  useEffect(() => (inFront ? gate.enter() : undefined), [gate, inFront]);
  if (status === 'ready') return children;
  const shown = { status, phase, progress, country, language, recovery, safeArea };
  return <MapBootstrapPresentation {...shown} onRetry={gate.retry} onDownload={() => void gate.download()} />;
}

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
