import { eachOf, either, flag, listOf, loose, maybe, number, type Of, record, text } from '../../base/schema';
import { Blocker } from '.';

/** A place to which somebody has things brought. */
export const SavedAddress = record({
  id: text,
  /** "HOME", "WORK" or "OTHER". */
  label: maybe(text),
  country_code: maybe(text),
  city_id: maybe(text),
  street_or_area: maybe(text),
  house_or_building: maybe(text),
  landmark: maybe(text),
  apartment: maybe(text),
  entrance: maybe(text),
  floor: maybe(either(number, text)),
  intercom: maybe(text),
  instructions: maybe(text),
  lat: maybe(either(number, text)),
  lon: maybe(either(number, text)),
  /** Its person has said that the point on the map is the right one. */
  map_confirmed: maybe(flag),
  point_source: maybe(text),
});
export type SavedAddress = Of<typeof SavedAddress>;

/** What people tell about themselves. */
export const PersonFacts = record({
  full_name: maybe(text),
  phone: maybe(text),
  phone_country_code: maybe(text),
  person_country_code: maybe(text),
  birth_date: maybe(text),
  saved_addresses: maybe(listOf(SavedAddress)),
});
export type PersonFacts = Of<typeof PersonFacts>;

/** A photo that proves something, and what was decided on it. */
export const PersonEvidence = record({
  id: text,
  purpose: text,
  /** Of which profile it proves something, and which photo it is. */
  profile_revision: maybe(number),
  sha256: maybe(text),
  decision: maybe(text),
  reason: maybe(text),
  valid_until: maybe(text),
  subject_id: maybe(text),
  subject_revision: maybe(number),
  business_id: maybe(text),
});
export type PersonEvidence = Of<typeof PersonEvidence>;

/** With what a courier brings goods. */
export const Vehicle = record({
  make: maybe(text),
  model: maybe(text),
  year: maybe(either(number, text)),
  color: maybe(text),
  plate_original: maybe(text),
  plate_normalized: maybe(text),
  plate_country_code: maybe(text),
  registration_number: maybe(text),
  /** "OWNED", "RENTED" or "AUTHORIZED_USE". */
  use_basis: maybe(text),
  legal_owner_name: maybe(text),
  use_right_reference: maybe(text),
  catalogue_match: maybe(text),
  clean_dry: maybe(flag),
  food_safe: maybe(flag),
  capabilities: maybe(listOf(text)),
  load_capacity_kg: maybe(text),
  capability_valid_until: maybe(text),
});
export type Vehicle = Of<typeof Vehicle>;

/** What an application says. */
export const RoleFacts = record({
  /** Only of a courier. */
  vehicle: maybe(Vehicle),
  license_number: maybe(text),
  license_country: maybe(text),
  license_expiry: maybe(text),

  market_ids: maybe(listOf(text)),
  category_ids: maybe(listOf(text)),
  legal_capacity_declared: maybe(flag),
  handling_notes: maybe(text),
  valid_until: maybe(text),
  review_reason: maybe(text),
});

/** What somebody wants to be in one city, and how far that has come. */
export const RoleApplication = record({
  id: text,
  role_kind: text,
  state: text,
  effective_state: maybe(text),
  country_code: text,
  city_id: text,
  current_revision: number,
  blockers: maybe(listOf(Blocker)),
  data: RoleFacts,
});
export type RoleApplication = Of<typeof RoleApplication>;

/** In which country somebody can apply for work. */
export const ApplicationContext = record({ actor_user_id: text, country_code: text });

/** The application that was saved, and its revision from then on. */
export const SavedRole = record({ application_id: text, revision: number });

/** A code on its way to a phone. It never says the code itself. */
export const PhoneChallenge = record({
  challenge_id: text,
  profile_revision: number,
  generation: number,
  purpose: text,
  state: text,
  deadline: text,
});
export type PhoneChallenge = Of<typeof PhoneChallenge>;

/** All that the marketplace knows of the person who asks. */
export const OnboardingPerson = record({
  actor_user_id: text,
  phone: maybe(record({ required: maybe(flag), state: maybe(text), verified: maybe(flag), valid_until: maybe(text) })),
  phone_challenge: loose(PhoneChallenge),
  real_phone_channel: maybe(text),
  /** What keeps the person from new work. */
  working_blockers: maybe(listOf(Blocker)),
  profile: maybe(record({ current_revision: number, data: maybe(PersonFacts) })),
  /** What is known already of somebody who has none. */
  profile_seed: maybe(PersonFacts),
  applications: maybe(eachOf(RoleApplication)),
  evidence: maybe(eachOf(PersonEvidence)),
  portrait: maybe(record({ evidence_id: maybe(text), current_revision: number })),
  server_time: maybe(text),
  next_validity_boundary: maybe(text),
});
export type OnboardingPerson = Of<typeof OnboardingPerson>;
