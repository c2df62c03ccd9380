/*
 * Lets a buyer look through the places of a city by search, by kind, in a list or on a map. The
 * query and the kind live in the desk's view and change through look, while the typed text, the
 * map's area, the picked place and the open panels are kept here. Query, kind and area go into one
 * usePlaces call, so the map, the picked card and the list all draw from the same page. Opening a
 * place or the catalogue hands over to the desk.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { identity } from '../../base/ids';
import { BusinessCommerceMap, type MapArea } from '../../maps/views';
import { venueName } from '../../runtime/commerceMap';
import { Button } from '../../ui/controls/Button';
import { Press } from '../../ui/controls/Press';
import { VisibleActions } from '../../ui/controls/VisibleActions';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { shoppingCopy } from '../../ui/words/shoppingCopy';
import { BuyerPage, type BuyerTabProps } from '../desk';
import { bs, BuyerCategoryPill, ShoppingSearch } from '../kit';
import { buyerMapText, mallLabel, placeRefineText, placeText } from '../words';
import { PlaceCard } from './PlaceCard';
import { isCalled, openCatalogue, openVenue, PlaceList } from './PlaceList';
import { usePlaces } from './usePlaces';

type KindsProps = { language: string; kind: string; onKind: (kind: string) => void };

/** Which kind of places is shown. */
function Kinds({ language, kind, onKind }: KindsProps) {
  // Supermarkets are a finer choice within the stores: with SUPERMARKET picked, the stores pill
  // stays selected and the second row stays open.
  const isShop = kind === 'STORE' || kind === 'SUPERMARKET';
  // A pill is selected when its code is the current kind, unless the caller says otherwise, as the
  // stores pill of the first row does.
  const pill = (code: string, title: string, selected = kind === code) => (
    <BuyerCategoryPill key={`${code} ${title}`} title={title} selected={selected} onPress={() => onKind(code)} />
  );
  return (
    <>
      <VisibleActions>
        {pill('', shoppingCopy(language, 'all'))}
        {pill('MARKET', placeText(language, 'markets'))}
        {pill('STORE', placeText(language, 'stores'), isShop)}
        {pill('SHOPPING_CENTER', mallLabel(language))}
      </VisibleActions>
      {isShop && (
        <VisibleActions>
          {pill('STORE', placeRefineText(language, 'ordinaryStores'))}
          {pill('SUPERMARKET', placeRefineText(language, 'supermarkets'))}
        </VisibleActions>
      )}
    </>
  );
}

/** The places of a city, by search, by kind, and on a map. */
export function PlacesTab({ desk }: BuyerTabProps) {
  const { present, view, openProfile } = desk;
  const { language, t } = present;
  const { query, kind = '' } = view.places;
  const city = identity(present.actor, view.country, view.city?.id);
  // Typing changes only this text. The search itself starts when it is sent, trimmed, into the
  // view as the query.
  const [typed, type] = useKeyed(identity(city, query), query);
  const [area, search] = useKeyed<MapArea | undefined>(city, undefined);
  const [picked, pick] = useKeyed<string | null>(city, null);
  const [onMap, showMap] = useState(false);
  // Read once, at the first render: the kinds start unfolded if one is already chosen, so that a
  // narrowed list shows why. Later only the filter button changes it.
  const [filtering, filter] = useState(Boolean(kind));
  // Without a kind or an area their fields are left out of the request altogether. The area is
  // spread last, so its fields win over earlier ones of the same name.
  const places = usePlaces({ ...desk, country: view.country, city: view.city?.id }, 12, { search_mode: 'PLACES', query, ...(kind && { venue_kind: kind }), ...area });
  // The picked place is looked up in the current page. If a new search or a turned page doesn't
  // hold it, the card goes away although the id is still kept.
  const chosen = places.value?.find(({ venue_id }) => venue_id === picked);
  // Merges into the current choices, so picking a kind keeps the query and a new query keeps the
  // kind.
  const look = (wanted: Partial<typeof view.places>) => desk.look({ places: { ...view.places, ...wanted } });
  // The button that clears the area shows in the list too, since the area narrows the list as
  // well. The catalogue is offered at the end when no place on the page is itself called by the
  // query; this also holds for a page that came back empty, but not while there is no page yet.
  return (
    <BuyerPage desk={desk} header={{ profile: openProfile && (() => openProfile()) }} pageKey={identity(query, kind, area, places.answer?.page)}>
      <ShoppingSearch
        language={language}
        label={placeText(language, 'search')}
        value={typed}
        onChange={type}
        onSearch={() => look({ query: typed.trim() })}
      />
      <View style={[bs.row, { justifyContent: 'space-between' }]}>
        <VisibleActions>
          <BuyerCategoryPill title={shoppingCopy(language, 'list')} selected={!onMap} onPress={() => showMap(false)} />
          <BuyerCategoryPill title={shoppingCopy(language, 'map')} selected={onMap} onPress={() => showMap(true)} />
        </VisibleActions>
        <Press label={buyerMapText(language, 'filters')} aria-expanded={filtering} onPress={() => filter(!filtering)} style={bs.iconButton}>
          <ZunaIcon name="sliders-horizontal" size={22} />
        </Press>
      </View>
      {filtering && <Kinds language={language} kind={kind} onKind={code => look({ kind: code })} />}
      {onMap && (
        <BusinessCommerceMap
          country={view.country}
          venues={(places.value ?? []).map(venue => ({ ...venue, name: venueName(venue, language), venue_kind: venue.venue_kind ?? undefined }))}
          selected={picked}
          onSelect={pick}
          onArea={search}
          presentationHeight={270}
          preserveReadViewport
          viewportBinding={city}
          placePicker
          t={t}
        />
      )}
      {area && <Button secondary title={t('tolvar.map.clearFilters')} onPress={() => search(undefined)} />}
      {chosen && (
        <PlaceCard
          venue={chosen}
          language={language}
          t={t}
          openLabel={t('tolvar.map.openVenue')}
          disabled={places.stale || places.turning}
          onOpen={() => openVenue(desk, chosen, query)}
        />
      )}
      <PlaceList desk={desk} places={places} query={query} />
      {query && places.value?.every(venue => !isCalled(venue, query)) && (
        <Button secondary userText title={`${shoppingCopy(language, 'search')} · ${query}`} onPress={() => openCatalogue(desk, query)} />
      )}
    </BuyerPage>
  );
}
