import { isCount } from '../base/count';
import { ensure } from '../base/failure';
import { type Fields, fieldsOf, isObject } from '../base/json';
import { type Facts, says } from './facts';
import { isPhotoPayload, type PhotoPayload } from './photo';
import type { SavedAddress } from './records/person';

const texts = ['full_name', 'phone', 'phone_country_code', 'person_country_code', 'birth_date'] as const;
const addressFields = [
  'id', 'label', 'country_code', 'city_id', 'street_or_area', 'house_or_building', 'landmark', 'apartment',
  'entrance', 'floor', 'intercom', 'instructions', 'lat', 'lon', 'map_confirmed', 'point_source',
] as const satisfies readonly (keyof SavedAddress)[];
const sections = ['personal', 'contact', 'addresses', 'photo'] as const;
const addressPages = ['form', 'map', 'instructions'] as const;
const photoPurposes = ['WORKING_PORTRAIT', 'PERSON_DOCUMENT'] as const;
/** So many addresses one person may keep. */
export const mostAddresses = 10;
const longestProfileDraft = 32768;
const longestApplicationDraft = 3500000;

type DraftProfile = { readonly [Field in (typeof texts)[number]]: string } & {
  readonly saved_addresses: readonly SavedAddress[];
};

/** The profile form as its person left it. */
export type PersonProfileDraft = {
  readonly base_revision: number;
  readonly profile: DraftProfile;
  /** The profile over which it was typed. */
  readonly seen?: DraftProfile;
  readonly section: (typeof sections)[number] | null;
  readonly edit_address: string | null;
  readonly address_page: (typeof addressPages)[number];
};

/** The application of a market runner as its person left it. */
export type WorkApplicationDraft = {
  readonly profile: DraftProfile;
  readonly market_id: string;
  readonly photos: { readonly [Purpose in (typeof photoPurposes)[number]]?: PhotoPayload };
};

/** What the server answers to a saved profile. */
export type ProfileSaveReceipt = {
  readonly user_id: string;
  readonly revision: number;
  readonly result_kind: string;
  readonly account_credentials_changed: boolean;
  readonly historical_order_changed: boolean;
};

const only = <Item>(known: readonly Item[], value: unknown): Item | undefined => known.find(item => item === value);
const text = (value: unknown): string => (typeof value === 'string' ? value : '');

const address = (value: unknown): SavedAddress => {
  const given = fieldsOf(value);
  return Object.fromEntries(addressFields.flatMap(field => (field in given ? [[field, given[field]]] : []))) as SavedAddress;
};

/** A profile with the fields that a draft keeps, each in its place. */
export function buyerDraftProfile(profile: Fields): DraftProfile {
  const addresses = profile['saved_addresses'];
  return {
    full_name: text(profile['full_name']),
    phone: text(profile['phone']),
    phone_country_code: text(profile['phone_country_code']),
    person_country_code: text(profile['person_country_code']),
    birth_date: text(profile['birth_date']),
    saved_addresses: Array.isArray(addresses) ? addresses.slice(0, mostAddresses).map(address) : [],
  };
}

export function buyerProfileDraft(value: unknown): PersonProfileDraft | null {
  if (!isObject(value) || !isObject(value['profile']) || !isCount(value['base_revision'])) return null;
  const addresses = value['profile']['saved_addresses'];
  if (!Array.isArray(addresses) || addresses.length > mostAddresses) return null;
  const draft: PersonProfileDraft = {
    base_revision: value['base_revision'],
    profile: buyerDraftProfile(value['profile']),
    ...(isObject(value['seen']) && { seen: buyerDraftProfile(value['seen']) }),
    section: only(sections, value['section']) ?? null,
    edit_address: typeof value['edit_address'] === 'string' ? value['edit_address'] : null,
    address_page: only(addressPages, value['address_page']) ?? 'form',
  };
  return JSON.stringify(draft).length <= longestProfileDraft ? draft : null;
}

/** What a profile says, however a coordinate is written and whether or not its place was confirmed. */
function factsOf(profile: Fields): string {
  const { saved_addresses, ...own } = buyerDraftProfile(profile);
  const places = saved_addresses.map(saved =>
    address({ ...saved, lat: String(saved.lat ?? ''), lon: String(saved.lon ?? ''), map_confirmed: true }),
  );
  return JSON.stringify([own, places]);
}

export const buyerProfileFactsMatch = (one: Fields, other: Fields): boolean => factsOf(one) === factsOf(other);

/** What the receipt of a saved profile says: by this person, on the next revision, with nothing else changed. */
export const saveReceipt: Facts = {
  user_id: '{actor}',
  revision: (revision, { body }) => isCount(revision) && revision === Number(Object(body).expected_revision) + 1,
  result_kind: 'IMMUTABLE_PROFILE_DRAFT_RECEIPT',
  account_credentials_changed: false,
  historical_order_changed: false,
};

/** What is left of a draft once a save went through: nothing when it was saved, else the edits on the new revision. */
export function settleBuyerProfileDraft(
  draft: PersonProfileDraft | null,
  saved: Fields,
  receipt: ProfileSaveReceipt,
  actor: string,
): PersonProfileDraft | null {
  ensure(says(receipt, saveReceipt, { actor, body: saved }), 'BUYER_PROFILE_RECEIPT_SCOPE_REQUIRED');
  if (!draft || draft.base_revision !== Number(saved['expected_revision'])) return draft;
  return buyerProfileFactsMatch(draft.profile, saved) ? null : { ...draft, base_revision: receipt.revision };
}

/** A photo as a draft keeps it; base64 from elsewhere may be cut. */
const keptPhoto = (photo: unknown): PhotoPayload | null => {
  if (!isPhotoPayload(photo) || photo.content_base64.length % 4 !== 0) return null;
  const { content_base64, sha256, capture_provenance, app_capture } = photo;
  const { source, captured_at } = app_capture;
  return { content_base64, sha256, capture_provenance, app_capture: { source, captured_at } };
};

export function workApplicationDraft(value: unknown): WorkApplicationDraft | null {
  if (!isObject(value) || !isObject(value['profile'])) return null;
  const { market_id } = value;
  if (typeof market_id !== 'string' || market_id.length > 80) return null;
  const given = isObject(value['photos']) ? value['photos'] : {};
  const photos: { [Purpose in (typeof photoPurposes)[number]]?: PhotoPayload } = {};
  for (const purpose of photoPurposes) {
    if (!given[purpose]) continue;
    const photo = keptPhoto(given[purpose]);
    if (!photo) return null;
    photos[purpose] = photo;
  }
  const draft = { profile: buyerDraftProfile(value['profile']), market_id, photos };
  return JSON.stringify(draft).length <= longestApplicationDraft ? draft : null;
}
