import { identity } from '../../base/ids';
import { type City, newAddress, type Person } from '../../onboarding';
import type { SavedAddress } from '../../runtime/records/person';
import { useDraft } from '../../ui/page/useDraft';

/** A point that was put on the map is confirmed by whoever saves it. */
const confirmed = (address: SavedAddress): SavedAddress =>
  address.point_source === 'USER_SELECTED_MAP' && address.lat && address.lon ? { ...address, map_confirmed: true } : address;

/** An address over which somebody types. Half of one stays until it is saved, wherever they go meanwhile. */
export function useAddress({ session, addresses, fields }: Person, id: string, near: City = { country_code: fields.person_country_code, city_id: '' }) {
  const saved = addresses.find(each => each.id === id);
  const draft = useDraft<SavedAddress>(session, identity('address', id), saved ?? newAddress(id, near));
  const own = confirmed(draft.values);
  return {
    ...draft,
    /** As it is saved. */
    own,
    isSaved: saved !== undefined,
    /** All addresses with this one, and without it. */
    list: saved ? addresses.map(each => (each === saved ? own : each)) : [...addresses, own],
    others: addresses.filter(each => each !== saved),
  };
}
