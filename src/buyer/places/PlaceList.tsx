import { View } from 'react-native';
import { says } from '../../base/spelling';
import { venueName } from '../../runtime/commerceMap';
import type { CommerceVenue } from '../../runtime/records/places';
import { PageTurner } from '../../ui/business/PageTurner';
import { buyerCityName } from '../../ui/words/territories';
import { aboutScope, type BuyerDesk } from '../desk';
import { ListState } from '../kit';
import { PlaceRow } from './PlaceCard';
import type { usePlaces } from './usePlaces';

/** The city in which somebody looks around. */
const cityOf = ({ view: { country, city }, present: { language } }: BuyerDesk) => ({ country, city: city!.id, cityName: buyerCityName(city!, country, language) });

/** Whether a place was looked for, and not what can be had there. */
export const isCalled = ({ name, display_names, address }: CommerceVenue, query: string): boolean =>
  says(query, [name, address, ...Object.values(display_names ?? {})]);

/** Shows what can be had at a place, or only what of it was looked for. */
export function openVenue(desk: BuyerDesk, venue: CommerceVenue, query = '') {
  const place = { venue: venue.venue_id, venueName: venueName(venue, desk.present.language) };
  desk.show('browse', aboutScope({ kind: 'VENUE', ...cityOf(desk), ...place, ...(!isCalled(venue, query) && { query }) }));
}

/** The same for the whole city. */
export const openCatalogue = (desk: BuyerDesk, query?: string) => desk.show('browse', aboutScope({ kind: 'CITY', ...cityOf(desk), query }));

type Props = { desk: BuyerDesk; places: ReturnType<typeof usePlaces>; /** What was looked for. */ query?: string };

/** Places under each other, a page at a time. */
export function PlaceList({ desk, places, query }: Props) {
  const { language } = desk.present;
  const { value: found, stale, turning } = places;
  const isSettled = !stale && !turning;
  return (
    <>
      <ListState language={language} list={places} />
      {found && (
        <View>
          {found.map(venue => (
            <PlaceRow key={venue.venue_id} venue={venue} language={language} disabled={!isSettled} onOpen={() => openVenue(desk, venue, query)} />
          ))}
        </View>
      )}
      <PageTurner page={places} disabled={!isSettled} />
    </>
  );
}
