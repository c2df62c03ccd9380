import type { PersonFacts, SavedAddress } from '../../runtime/records/person';
import { mapCoordinate } from '../../runtime/commerceMap';

type ProfileProblem = 'name' | 'phone' | 'country' | 'city' | 'address' | 'point';

const isSaid = (text: string | null | undefined, least = 1): boolean => (text?.trim().length ?? 0) >= least;

const isFound = ({ street_or_area, house_or_building, landmark }: SavedAddress): boolean =>
  isSaid(street_or_area) && (isSaid(house_or_building) || isSaid(landmark));

const nowhere = { street_or_area: '', lat: '', lon: '', map_confirmed: false };

/** What choosing another place changes: in another city, nothing that was said of the way there holds. */
export const moved = ({ city_id }: SavedAddress, place: Partial<SavedAddress>): Partial<SavedAddress> => ({ ...(city_id ? nowhere : {}), ...place });

/** Whether a courier finds the way there. */
export const completeBuyerAddress = (address: SavedAddress): boolean =>
  isSaid(address.city_id) &&
  isSaid(address.country_code) &&
  isFound(address) &&
  address.map_confirmed === true &&
  isSaid(String(address.lat ?? '')) &&
  isSaid(String(address.lon ?? '')) &&
  mapCoordinate(address) !== null;

/** The first thing that a profile lacks before it can be saved; that of its addresses only where they are on screen. */
export function buyerProfileProblem(facts: PersonFacts, withAddresses: boolean): ProfileProblem | undefined {
  if (!isSaid(facts.full_name, 2)) return 'name';
  if (!isSaid(facts.phone)) return 'phone';
  if (!facts.person_country_code || !facts.phone_country_code) return 'country';
  const addresses = (withAddresses && facts.saved_addresses) || [];
  if (addresses.some(({ city_id }) => !city_id)) return 'city';
  if (addresses.some(address => !isFound(address))) return 'address';
  return addresses.every(completeBuyerAddress) ? undefined : 'point';
}

/** Where somebody tells what is missing of themselves: whoever is new tells all of it at once. */
export const sectionFor = (problem: ProfileProblem | undefined, isNew: boolean) => (problem === 'phone' && !isNew ? 'contact' : 'personal');
