import { identity } from '../../base/ids';
import { type City, newAddress, type Person } from '../../onboarding';
import type { SavedAddress } from '../../runtime/records/person';
import { useDraft } from '../../ui/page/useDraft';

/** A point that was put on the map is confirmed by whoever saves it. */
const confirmed = (address: SavedAddress): SavedAddress =>
  address.point_source === 'USER_SELECTED_MAP' && address.lat && address.lon ? { ...address, map_confirmed: true } : address;

type Typed = SavedAddress & { readonly revision?: string };
/** One half of an address says nothing without the other: whatever is saved of it makes it another one. */
const revised = (address: SavedAddress): Typed => ({ ...address, revision: identity(address) });

/** An address over which somebody types. Half of one stays until it is saved, wherever they go meanwhile. */
export function useAddress({ session, addresses, fields }: Pick<Person, 'session' | 'addresses' | 'fields'>, id: string, near: City = { country_code: fields.person_country_code, city_id: '' }) {
  const saved = addresses.find(each => each.id === id);
  const draft = useDraft<Typed>(session, identity('address', id), saved ? revised(saved) : newAddress(id, near));
  const { revision: _revision, ...own } = draft.values;
  return {
    ...draft,
    change: (typed: Partial<SavedAddress>) => draft.change(latest => confirmed({ ...latest, ...typed })),
    /** As it is saved. */
    own,
    /** It is saved so. What was typed meanwhile stays. */
    saved: () => draft.saved(revised(own)),
    isSaved: saved !== undefined,
    /** All addresses with this one, and without it. */
    list: saved ? addresses.map(each => (each === saved ? own : each)) : [...addresses, own],
    others: addresses.filter(each => each !== saved),
  };
}
