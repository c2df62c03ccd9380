/*
 * Shows the way between two fixed stops on a map, with its length, time and turns in words
 * beneath. The route is asked for when the page opens, when the language changes and when the
 * button is pressed, and everything shown is derived from the last answer. A found road is drawn
 * and told with distance and minutes; a fallback gives only a distance and a notice that the way
 * is unknown. The same words also serve as the recovery for a missing map.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { computeRoute, getNavigationManeuverIcon, isFallbackRouteResult } from '../src/maps/routing';
import { BusinessCommerceMap, MapBootstrapBoundary } from '../src/maps/views/BusinessCommerceMap';
import { tolvarMapBootstrap } from '../src/maps/views/tolvarMapBootstrap';
import { coreAddress } from '../src/session/profile';
import { Button } from '../src/ui/controls/Button';
import { Notice } from '../src/ui/controls/Notice';
import { Value } from '../src/ui/controls/Value';
import { Frame } from '../src/ui/page/Frame';
import { colors } from '../src/ui/tokens/colors';
import { s } from '../src/ui/tokens/styles';
import { ZunaIcon } from '../src/ui/tokens/ZunaIcon';
import { ZunaMaterialIcons } from '../src/ui/tokens/ZunaMaterialIcons';
import { ZunaText } from '../src/ui/tokens/ZunaText';
import { type Translate, useLanguage } from '../src/ui/words/language';
import { marketMapText } from '../src/ui/words/marketMap';
import { quantityNumber } from '../src/ui/words/units';

/** From the bus station to the school of the town around the market. */
const stops = [
  { id: 'from', lat: 38.558896, lon: 68.79377 },
  { id: 'to', lat: 38.562317, lon: 68.782685 },
];

/** Stands where a way would be drawn, as long as there is no map. */
const RouteUnavailable = ({ t }: { t: Translate }) => (
  <View aria-live="polite" style={styles.panel}>
    <ZunaIcon name="map" color={colors.muted} />
    <ZunaText role="heading" style={[s.heading, styles.panelTitle]}>
      {t('tolvar.mapUnavailable')}
    </ZunaText>
  </View>
);

/** The way through a town, on the map and in words: by road, or straight where nobody knows one. */
export function Road() {
  const { t, language } = useLanguage();
  const [route, show] = useState<Awaited<ReturnType<typeof computeRoute>>>();
  // The route that is already shown stays until the new answer replaces it.
  const find = () => {
    const online = { coreApiBaseUrl: coreAddress(), countryCode: 'TJ', narrationLanguage: language };
    void computeRoute({ waypoints: stops, online }).then(show);
  };
  // The instructions come in the language they were asked for, so another language needs another
  // route. `find` returns nothing, as an effect without a clean-up must.
  useEffect(find, [language]);

  // Three cases: undefined before the answer, false for a fallback, true for a road. What is told
  // about a fallback therefore asks for `route` as well, or it would show while the answer is
  // still awaited.
  const isRoad = route && !isFallbackRouteResult(route);
  // Metres become kilometres with two digits: 1234 gives 1.23. The 0 before an answer isn't shown,
  // since both places that use this need a route.
  const kilometres = quantityNumber(((route?.distanceMeters ?? 0) / 1000).toFixed(2), language);
  // Minutes are rounded up, so 61 seconds are told as 2 minutes and a short way never as 0. The
  // turns follow for a fallback too, if it has any.
  const told = (
    <>
      {isRoad && (
        <>
          <Value title={t('tolvar.map.distance')} value={`${kilometres} ${t('tolvar.map.km')}`} />
          <Value title={t('tolvar.map.roadEstimate')} value={`${Math.ceil(route.durationSeconds / 60)} ${t('tolvar.map.minutes')}`} />
        </>
      )}
      {route && !isRoad && (
        <>
          <Value title={t('tolvar.distance')} value={kilometres} />
          <Notice text={marketMapText(language, 'unknown')} />
        </>
      )}
      {route?.maneuvers.map(({ instruction, maneuverType }) => (
        <View key={instruction} style={[s.row, { flexWrap: 'nowrap' }]}>
          <ZunaMaterialIcons name={getNavigationManeuverIcon(maneuverType)} size={20} />
          <ZunaText style={s.text}>{instruction}</ZunaText>
        </View>
      ))}
    </>
  );
  // Repeats the words without the map, so that distance and turns can still be read when it can't
  // be shown.
  const withoutMap = (
    <>
      <RouteUnavailable t={t} />
      {told}
    </>
  );
  // The boundary stands around the frame, so the recovery takes the place of the whole page, title
  // and button included. The ids of the stops are also the keys of their labels, and `from` is
  // marked as one's own. Only a road is handed on as a verified path; for a fallback the map gets
  // null and no line that could pass for a road.
  return (
    <MapBootstrapBoundary country="TJ" scope="ROAD" language={language} adapter={tolvarMapBootstrap} recovery={withoutMap}>
      <Frame t={t} title={marketMapText(language, 'title')}>
        <BusinessCommerceMap
          country="TJ"
          venues={[]}
          participants={stops.map(stop => ({ ...stop, label: marketMapText(language, stop.id), own: stop.id === 'from' }))}
          marketRoute={isRoad ? { state: 'VERIFIED_PATH', coordinates: route.geometry.coordinates } : null}
          t={t}
        />
        {told}
        <Button title={marketMapText(language, 'readGuide')} onPress={find} />
      </Frame>
    </MapBootstrapBoundary>
  );
}

const styles = StyleSheet.create({
  panel: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    minHeight: 160,
    padding: 20,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.border,
    backgroundColor: colors.soft,
  },
  panelTitle: { textAlign: 'center' },
});
