import { View } from 'react-native';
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

/** Shows what can be had at a place, */
export const openVenue = (desk: BuyerDesk, venue: CommerceVenue) =>
  desk.show('browse', aboutScope({ kind: 'VENUE', ...cityOf(desk), venue: venue.venue_id, venueName: venueName(venue, desk.present.language) }));

/** and what is sold in the whole city, or what of it is looked for. */
export const openCatalogue = (desk: BuyerDesk, query?: string) => desk.show('browse', aboutScope({ kind: 'CITY', ...cityOf(desk), query }));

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
