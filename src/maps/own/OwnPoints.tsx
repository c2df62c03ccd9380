/*
 * Lets a person choose a city, then shows their points there on a map, in a list and as cards, and
 * opens one of them. `useOwnPoints` supplies the cities, the search and the selection; the map,
 * the list and the cards all select by `trading_point_id`, so they agree on one point. Opening
 * goes back up to `OwnPoints`, which either goes to the seller screen or first changes the working
 * city.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { identity } from '../../base/ids';
import { InlineSearch } from '../../ui/business/BusinessSearch';
import { OptionRow, Options } from '../../ui/business/OptionRow';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessSection } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Notice } from '../../ui/controls/Notice';
import { useBusinessCountry } from '../../ui/hooks/businessCountry';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced, BusinessFrame, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import type { ScreenProps } from '../../ui/page/place';
import { RecordChoice } from '../../ui/page/RecordChoice';
import { useArrival } from '../../ui/page/useArrival';
import { useCommand } from '../../ui/page/useCommand';
import { useReveal } from '../../ui/page/Viewport';
import { useWorkplace, type Work } from '../../ui/page/Workplace';
import { territoryCityName, territoryCountryName } from '../../ui/words/territories';
import { BusinessCommerceMap, prepareMap } from '../views';
import { PointCard } from './PointCard';
import { PointDirectory } from './PointDirectory';
import { type OwnCityRow, type OwnCommercePoint, placeOf, venueOf } from './points';
import { useOwnPoints } from './useOwnPoints';

/** The point as the rest of the app knows it, until its record is read. */
const recordOf = (point: OwnCommercePoint) => ({
  id: point.trading_point_id,
  business_id: point.business_id,
  label: point.point_label,
  market_id: point.market_id ?? '',
  market_name: point.venue_name,
});

/**
 * `own` is the result of the one `useOwnPoints` call in `OwnPoints`, so the city choice and the
 * points work from the same search.
 */
type CityProps = { work: Work; city: OwnCityRow; own: ReturnType<typeof useOwnPoints>; onOpen: (point: OwnCommercePoint) => void };

/** The points in one city. */
function PointsInCity({ work, city, own, onOpen }: CityProps) {
  const { t } = work;
  // `selected` is an id, `point` a row. The list marks its choice with `each === point`, so
  // `point` must be the very object in `found`; an equal copy would leave no row marked.
  const { points, search, look, selected, select, point, stale } = own;
  // `found` is empty both before an answer and after an empty one, so the notice for no results
  // also asks for `answer`. It asks for no `next_cursor` too: an empty page with more behind it is
  // not the end of the search.
  const { value: found = [], answer, loading } = points;
  // The draft is tied to the city and the query in force. Clearing a search for "tea" changes the
  // key, so the field starts again from the empty query; a new map area alone leaves the key, and
  // what is half typed, as it was.
  const [typed, type] = useKeyed(identity(city.id, search.query), search.query);
  const map = useReveal();
  // Points from a cached or still loading page can be looked at but not opened: without this, the
  // cards get no `onOpen` and the main button is disabled.
  const isCurrent = !stale && !loading;
  // In the plain look the cards of all points stand on the page, with what can be done.
  const isPlain = useIsPlain();
  const title = t('tolvar.scope.ownPoints');
  return (
    <>
      <InlineSearch
        label={t('tolvar.search')}
        value={typed}
        disabled={loading}
        onChange={type}
        onSearch={() => look({ query: typed.trim() })}
      />
      <View ref={map.piece}>
        <BusinessCommerceMap
          country={city.country_code}
          venues={found.map(venueOf)}
          selected={selected}
          onSelect={select}
          onArea={area => look({ area })}
          preserveReadViewport
          viewportBinding={city.id}
          placePicker
          t={t}
        />
      </View>
      {stale && <Notice text={t('tolvar.scope.cached')} />}
      {answer && !found.length && !answer.next_cursor && (
        <>
          <Notice text={t('tolvar.empty')} />
          {(search.query || search.area) && (
            <Button secondary title={t('tolvar.market.clearSearch')} onPress={() => look({ query: '', area: undefined })} />
          )}
        </>
      )}
      {answer?.partial && <Notice text={t('tolvar.scope.partial')} />}
      <BusinessSection title={title}>
        <Options title={title}>
          {(isPlain ? [] : found).map(each => (
            <OptionRow
              key={each.trading_point_id}
              icon="store"
              title={each.point_label}
              detail={placeOf(each)}
              chosen={each === point}
              onPress={() => select(each.trading_point_id)}
            />
          ))}
        </Options>
        {!stale && <PageTurner page={points} disabled={loading} />}
      </BusinessSection>
      <BusinessAdvanced>
        {point && <PointDirectory work={work} point={point} country={city.country_code} offline={stale} />}
        {found.map(each => (
          <PointCard
            key={each.trading_point_id}
            point={each}
            stale={stale}
            t={t}
            onShow={() => {
              // `venueOf` gives the map the same id, so this selects the venue there as well
              // before the map is brought into view.
              select(each.trading_point_id);
              map.show();
            }}
            onOpen={isCurrent ? () => onOpen(each) : undefined}
          />
        ))}
      </BusinessAdvanced>
      {!isPlain && (
        <BusinessPrimaryAction intent={identity(city.id, selected, answer?.generation, stale)}>
          <Button title={t('tolvar.open')} disabled={!point || !isCurrent} onPress={() => point && onOpen(point)} />
        </BusinessPrimaryAction>
      )}
    </>
  );
}

/** The points at which a person works, on a map and in a list, city by city. */
export function OwnPoints({ back, go }: ScreenProps) {
  const work = useWorkplace({ asks: true });
  const { t, language } = work;
  const own = useOwnPoints(work);
  const { denied, cities, city, points } = own;
  const goTo = useArrival(work, () => go({ screen: 'seller', tab: 'seller' }));
  const territory = useBusinessCountry();
  const move = useCommand(work.key, work);
  // Whoever works in another city begins there anew.
  const open = (point: OwnCommercePoint) => {
    // Opens at once only if the point's city is already the working one, or there is no territory
    // or city to compare. With `a` as the working city and a point in `b`, the press selects `b`
    // and does not go on to the point.
    if (!territory || !city || territory.scope.city === city.city_id) goTo(recordOf(point));
    else void move.run(() => territory.selectCity(city.city_id));
  };
  // Runs once on mounting, ahead of the map itself, which is rendered only after a city is chosen.
  useEffect(prepareMap, []);

  // One element with two places: on the page while no city is chosen, and among the additional
  // actions afterwards. The conditions on `city` exclude each other, so it never stands in both.
  const cityChoice = (
    <RecordChoice
      title={t('tolvar.map.chooseCity')}
      pages={cities}
      show={row => ({
        title: territoryCityName(row, row.country_code, language),
        detail: territoryCountryName(row.country_code, language),
      })}
    />
  );
  // The frame is built from both the change of city and the reading of points. A denial takes
  // precedence over its error, and with no city chosen it also keeps the city choice off the page.
  const frame = work.frame(move, points);
  return (
    <BusinessFrame
      {...frame}
      title={t('tolvar.scope.ownPoints')}
      back={back}
      error={denied ? 'BUSINESS_PERMISSION_DENIED' : frame.error}
    >
      <BusinessAdvanced>
        <Button secondary title={t('biz.myBusiness')} onPress={back} />
        {city && cityChoice}
      </BusinessAdvanced>
      {!city && !denied && cityChoice}
      {city && <PointsInCity work={work} city={city} own={own} onOpen={open} />}
    </BusinessFrame>
  );
}
