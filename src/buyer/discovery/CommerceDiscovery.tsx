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
import { Notice } from '../../ui/controls/Notice';
import { VisibleActions } from '../../ui/controls/VisibleActions';
import { useKeyed } from '../../ui/hooks/useKeyed';
import type { Present } from '../../ui/page/Presence';
import { ZunaText } from '../../ui/tokens/ZunaText';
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

const anyKind = ({ venue_kind: _kind, ...others }: Filters): Filters => others;

type Props = {
  present: Present;
  country: string;
  city: string;
  cityName?: string;
  /** Where the goods are to go. */
  destination?: JsonObject;
  initialQuery?: string;
  /** The place at which somebody begins. */
  initialVenue?: string;
  onVenue: (venue: CommerceVenue) => void;
  onStorefront: (venue: CommerceVenue, offer: PublicOffer) => void;
  onSource: (venue: CommerceVenue, source: MarketSource) => void;
};

/** The shopping places of a city with what can be had there, on a map and in a list. */
export function CommerceDiscovery({ present, country, city, cityName, destination, initialQuery = '', initialVenue, ...open }: Props) {
  const { language, t } = present;
  const market = useMarket(present, country, city, true);
  const there = identity(present.key, country, city);
  const [{ query, focus, filters }, look] = useKeyed<{ query: string; focus?: string | undefined; filters: Filters }>(there, {
    query: initialQuery,
    focus: initialVenue,
    filters: {},
  });
  const [typed, type] = useKeyed(identity(there, query), query);
  const [picked, pick] = useKeyed<string | null>(there, initialVenue ?? null);
  const [onMap, showMap] = useState(true);
  const [filtering, filter] = useState(false);
  const places = usePlaces({ present, market, country, city }, 20, {
    query,
    ...filters,
    ...(focus && { venue_id: focus }),
    ...(destination && { recipient_destination: destination }),
  });
  const { answer, value = [], stale, turning } = places;
  const found = stale ? value.map(unusable) : value;
  const isSettled = answer !== undefined && !stale && !turning;
  const narrow = (next: Filters) => look(latest => ({ ...latest, filters: next }));
  const kind = (code: string, title: string) => (
    <BuyerCategoryPill title={title} selected={isApplied(filters, code)} onPress={() => narrow(applied(filters, code))} />
  );
  return (
    <>
      <ZunaText role="heading" style={bs.heading}>
        {[t('tolvar.map.discovery'), cityName].filter(Boolean).join(' · ')}
      </ZunaText>
      <ShoppingSearch
        language={language}
        label={buyerMapText(language, 'search')}
        value={typed}
        onChange={type}
        onSearch={() => look(latest => ({ ...latest, query: typed.trim() }))}
      />
      <VisibleActions>
        <BuyerCategoryPill title={shoppingCopy(language, 'all')} selected={!filters.venue_kind} onPress={() => narrow(anyKind(filters))} />
        {kind('MARKET', shoppingCopy(language, 'market'))}
        {kind('STORE', shoppingCopy(language, 'store'))}
      </VisibleActions>
      <VisibleActions>
        <BuyerCategoryPill title={t('tolvar.map.view')} selected={onMap} onPress={() => showMap(true)} />
        <BuyerCategoryPill title={t('tolvar.map.list')} selected={!onMap} onPress={() => showMap(false)} />
        <BuyerCategoryPill title={buyerMapText(language, filtering ? 'hideFilters' : 'filters')} selected={filtering} onPress={() => filter(!filtering)} />
      </VisibleActions>
      {onMap && (
        <BusinessCommerceMap
          country={country}
          venues={found.map(venue => ({ ...venue, name: venueName(venue, language), venue_kind: venue.venue_kind ?? undefined }))}
          selected={picked}
          onSelect={pick}
          onArea={(area: MapArea) => narrow({ ...filters, ...area })}
          guidanceText={buyerMapText(language, 'guidance')}
          presentationHeight={230}
          preserveReadViewport
          viewportBinding={there}
          t={t}
        />
      )}
      {filtering && (
        <VisibleActions>
          {answer?.filters?.map(code => (
            <BuyerCategoryPill key={code} title={filterText(code, { language, t })} selected={isApplied(filters, code)} onPress={() => narrow(applied(filters, code))} />
          ))}
        </VisibleActions>
      )}
      {Object.keys(filters).length > 0 && <Button secondary title={t('tolvar.map.clearFilters')} onPress={() => narrow({})} />}
      {stale && <Notice text={buyerMapText(language, 'lastKnown')} />}
      <ListState language={language} list={places} />

      {found
        .filter(({ venue_id }) => !onMap || venue_id === picked)
        .map(venue => (
          <View key={venue.venue_id} style={bs.page}>
            <VenueCard
              venue={venue}
              language={language}
              t={t}
              onPick={() => pick(venue.venue_id)}
              onFocus={() => {
                pick(venue.venue_id);
                showMap(true);
              }}
            >
              <Button secondary title={t('tolvar.map.openVenue')} disabled={!isSettled} onPress={() => open.onVenue(venue)} />
            </VenueCard>
            {venue.venue_id === picked && (
              <VenueSources
                venue={venue}
                language={language}
                t={t}
                scope={identity(there, query, filters)}
                enabled={isSettled}
                partial={answer?.partial === true}
                onStorefront={offer => open.onStorefront(venue, offer)}
                onSource={source => open.onSource(venue, source)}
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
            look({ query: '', filters: {} });
          }}
        />
      )}
    </>
  );
}
