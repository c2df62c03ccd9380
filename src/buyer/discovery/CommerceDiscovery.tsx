/*
 * Finds the shopping places of a city and shows them on a map and as cards. Query, focus and
 * filters are kept together and go into usePlaces, whose answer feeds the map, the cards and the
 * page turner alike. Picking a venue, on the map or through its card, lists its sources under that
 * card. Opening a venue, a storefront or a source is left to the host's callbacks, and these
 * controls are enabled only while the answer is neither stale nor being replaced.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { identity } from '../../base/ids';
import type { JsonObject } from '../../base/json';
import { BusinessCommerceMap, type MapArea } from '../../maps/views';
import { venueName } from '../../runtime/commerceMap';
import type { MarketSource } from '../../runtime/records/catalogue';
import type { PublicOffer } from '../../runtime/records/offers';
import type { CommerceVenue } from '../../runtime/records/places';
import { PageTurner } from '../../ui/business/PageTurner';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Notice } from '../../ui/controls/Notice';
import { VisibleActions } from '../../ui/controls/VisibleActions';
import { useKeyed } from '../../ui/hooks/useKeyed';
import type { Present } from '../../ui/page/Presence';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { useMarket } from '../desk';
import { bs, BuyerCategoryPill, ListState, ShoppingSearch } from '../kit';
import { usePlaces } from '../places';
import { buyerMapText } from '../words';
import { applied, type Filters, isApplied } from './filters';
import { filterText, VenueCard } from './VenueCard';
import { VenueSources } from './VenueSources';

/** Of saved information nothing can be ordered. */
const unusable = (venue: CommerceVenue): CommerceVenue => ({
  ...venue,
  availability: { state: 'UNKNOWN' },
  has_current_source: null,
  current_orderable_result_count: null,
  registered: venue.registered?.map(offer => ({ ...offer, orderable: false })),
  observations: venue.observations?.map(seen => ({ ...seen, usable_source: false })),
});

/**
 * Takes the key out instead of setting it to undefined, because the button that clears the filters
 * appears as long as any key is left. { venue_kind: 'STORE', open_now: true } becomes { open_now:
 * true }.
 */
const anyKind = ({ venue_kind: _kind, ...others }: Filters): Filters => others;

type Props = {
  /** As a buyer's app looks, and not as the kit does by itself. */
  colored?: boolean;
  present: Present;
  country: string;
  city: string;
  cityName?: string;
  /** Where the goods are to go. */
  destination?: (JsonObject & { readonly lat: string; readonly lon: string }) | undefined;
  initialQuery?: string;
  /** The place at which somebody begins. */
  initialVenue?: string;
  /**
   * All three callbacks get the venue with the country and city of the props written over its own.
   */
  onVenue: (venue: CommerceVenue) => void;
  onStorefront: (venue: CommerceVenue, offer: PublicOffer) => void;
  onSource: (venue: CommerceVenue, source: MarketSource) => void;
};

/** The shopping places of a city with what can be had there, on a map and in a list. */
export function CommerceDiscovery({ colored = false, present, country, city, cityName, destination, initialQuery = '', initialVenue, ...open }: Props) {
  const { language, t } = present;
  const market = useMarket(present, country, city, true);
  // One key for this person in this city. The search, the picked venue and the map's viewport are
  // all bound to it.
  const there = identity(present.key, country, city);
  const [{ query, focus, filters }, look] = useKeyed<{ query: string; focus?: string | undefined; filters: Filters }>(there, {
    query: initialQuery,
    focus: initialVenue,
    filters: {},
  });
  // Typed text is kept apart from the query, so that typing alone asks for nothing; `seek` copies
  // it over. The query is part of the key: after ' rice ' is sought the query is 'rice', and the
  // field starts again from that.
  const [typed, type] = useKeyed(identity(there, query), query);
  // `picked` marks a venue on the map and opens its sources, while `focus` narrows the search
  // itself to one venue_id. An initial venue sets both.
  const [picked, pick] = useKeyed<string | null>(there, initialVenue ?? null);
  // Not keyed by place, so the choice between map and list outlasts a change of city while the
  // component stays mounted.
  const [onMap, showMap] = useState(true);
  const [filtering, showFilters] = useState(false);
  // A missing focus or destination is left out of the request altogether. Both are spread after
  // the filters, so that no filter can override them.
  const places = usePlaces({ present, market, country, city }, 20, {
    query,
    ...filters,
    ...(focus && { venue_id: focus }),
    ...(destination && { recipient_destination: destination }),
  });
  const { answer, value = [], stale, turning } = places;
  // Saved venues are downgraded once, here, so that the map and the cards can't disagree about
  // what is orderable.
  const found = stale ? value.map(unusable) : value;
  // Gates opening and page turning: there must be an answer, it must be current, and no other may
  // be on its way.
  const isSettled = answer !== undefined && !stale && !turning;
  // Replaces the filters as a whole but keeps query and focus. A caller that wants to add to the
  // filters has to spread the old ones in, as the map does with its area.
  const narrow = (next: Filters) => look(latest => ({ ...latest, filters: next }));
  // Focus and filters stay, so a new word is looked for within the focused venue until all venues
  // are asked for.
  const seek = () => look(latest => ({ ...latest, query: typed.trim() }));
  /** A place as it is chosen: its host knows by it where that is. */
  const inCity = (venue: CommerceVenue): CommerceVenue => ({ ...venue, country_code: country, city_id: city });
  // The title serves as the key, so titles within one row have to differ.
  const choice = (title: string, selected: boolean, onPress: () => void) =>
    colored ? <BuyerCategoryPill key={title} title={title} selected={selected} onPress={onPress} /> : <Button key={title} title={title} chosen={selected} onPress={onPress} />;
  // A press switches the code on or off. Kinds share one slot, so pressing STORE while MARKET is
  // applied replaces it.
  const filter = (code: string, title: string) => choice(title, isApplied(filters, code), () => narrow(applied(filters, code)));
  const sought = buyerMapText(language, 'search');
  // Built once because the two looks place it differently: above the map for buyers, below it in
  // the plain look.
  const views = (
    <VisibleActions>
      {choice(t('tolvar.map.view'), onMap, () => showMap(true))}
      {choice(t('tolvar.map.list'), !onMap, () => showMap(false))}
      {choice(buyerMapText(language, filtering ? 'hideFilters' : 'filters'), filtering, () => showFilters(!filtering))}
    </VisibleActions>
  );
  // Which cards appear depends on view and look. With the map open, only the picked venue has a
  // card. In the list, buyers see every venue found, while the plain look shows them all until one
  // is picked and then that one alone. A pick that isn't on the current page shows no card on the
  // map view. The area chosen on the map is a filter too, so clearing the filters also drops it.
  return (
    <>
      <Card title={[t('tolvar.map.discovery'), cityName].filter(Boolean).join(' · ')}>
        <View style={bs.page}>
          {colored && (
            <>
              <ShoppingSearch language={language} label={sought} value={typed} onChange={type} onSearch={seek} />
              <VisibleActions>
                {choice(shoppingCopy(language, 'all'), !filters.venue_kind, () => narrow(anyKind(filters)))}
                {filter('MARKET', shoppingCopy(language, 'market'))}
                {filter('STORE', shoppingCopy(language, 'store'))}
                {/* Nobody can look for them yet. */}
                <BuyerCategoryPill disabled title={shoppingCopy(language, 'farmers')} selected={false} onPress={() => undefined} />
              </VisibleActions>
              {views}
            </>
          )}
          {onMap && (
            <BusinessCommerceMap
              country={country}
              venues={found.map(venue => ({ ...venue, name: venueName(venue, language), venue_kind: venue.venue_kind ?? undefined }))}
              selected={picked}
              onSelect={pick}
              destination={destination}
              onArea={(area: MapArea) => narrow({ ...filters, ...area })}
              guidanceText={buyerMapText(language, 'guidance')}
              presentationHeight={colored ? 230 : undefined}
              preserveReadViewport
              viewportBinding={there}
              t={t}
            />
          )}
          {!colored && (
            <>
              {views}
              <Field title={sought} value={typed} onChange={type} />
              <Button title={t('tolvar.search')} onPress={seek} />
            </>
          )}
          {filtering && <VisibleActions>{answer?.filters?.map(code => filter(code, filterText(code, { language, t })))}</VisibleActions>}
          {Object.keys(filters).length > 0 && <Button secondary title={t('tolvar.map.clearFilters')} onPress={() => narrow({})} />}
          {turning && <Notice text={buyerMapText(language, 'updating')} />}
          {stale && <Notice text={buyerMapText(language, 'lastKnown')} />}
          <ListState language={language} list={places} />
        </View>
      </Card>

      {found
        .filter(({ venue_id }) => (!onMap && (colored || !picked)) || venue_id === picked)
        .map(venue => (
          <View key={venue.venue_id} style={bs.page}>
            <VenueCard
              colored={colored}
              venue={venue}
              language={language}
              t={t}
              onPick={() => pick(venue.venue_id)}
              onFocus={() => {
                // The map marks whatever is picked, so the venue is picked as the map is brought
                // up. `focus` is left alone, and the search therefore doesn't change.
                pick(venue.venue_id);
                showMap(true);
              }}
            >
              <Button secondary title={t('tolvar.map.openVenue')} disabled={!isSettled} onPress={() => open.onVenue(inCity(venue))} />
            </VenueCard>
            {venue.venue_id === picked && (
              <VenueSources
                venue={venue}
                language={language}
                t={t}
                scope={identity(there, query, filters)}
                enabled={isSettled}
                partial={answer?.partial === true}
                onStorefront={offer => open.onStorefront(inCity(venue), offer)}
                onSource={source => open.onSource(inCity(venue), source)}
              />
            )}
          </View>
        ))}
      {answer?.partial && <Notice text={t('tolvar.scope.partial')} />}
      <PageTurner page={places} disabled={!isSettled} />
      {(focus || query || picked) && (
        <Button
          secondary
          title={t('tolvar.map.allVenues')}
          onPress={() => {
            pick(null);
            // Replaced and not merged: with `focus` absent, venue_id drops out of the next
            // request.
            look({ query: '', filters: {} });
          }}
        />
      )}
    </>
  );
}
