import { View } from 'react-native';
import { venueName } from '../../runtime/commerceMap';
import type { CommerceVenue } from '../../runtime/records/places';
import { PageTurner } from '../../ui/business/PageTurner';
import { buyerCityName } from '../../ui/words/territories';
import { aboutScope, type BuyerDesk } from '../desk';
import { ListState } from '../kit';
import { PlaceRow } from './PlaceCard';
import type { usePlaces } from './usePlaces';

/** Shows what can be had at a place. */
export function openVenue({ show, view, present: { language } }: BuyerDesk, venue: CommerceVenue) {
  const { country, city } = view;
  const cityName = city ? buyerCityName(city, country, language) : undefined;
  const place = { country, city: venue.city_id ?? city!.id, cityName, venue: venue.venue_id, venueName: venueName(venue, language) };
  show('browse', aboutScope({ kind: 'VENUE', ...place }));
}

type Props = { desk: BuyerDesk; places: ReturnType<typeof usePlaces> };

/** Places under each other, a page at a time. */
export function PlaceList({ desk, places }: Props) {
  const { language } = desk.present;
  const { value: found, stale, turning } = places;
  const isSettled = !stale && !turning;
  return (
    <>
      <ListState language={language} list={places} />
      {found && (
        <View>
          {found.map(venue => (
            <PlaceRow key={venue.venue_id} venue={venue} language={language} disabled={!isSettled} onOpen={() => openVenue(desk, venue)} />
          ))}
        </View>
      )}
      <PageTurner page={places} disabled={!isSettled} />
    </>
  );
}
