import { either, flag, listOf, maybe, number, type Of, record, text } from '../../base/schema';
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
  decision: maybe(text),
  reason: maybe(text),
  valid_until: maybe(text),
  subject_id: maybe(text),
  subject_revision: maybe(number),
  business_id: maybe(text),
});
export type PersonEvidence = Of<typeof PersonEvidence>;

/** What an application says. */
export const RoleFacts = record({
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
  phone_challenge: maybe(PhoneChallenge),
  real_phone_channel: maybe(text),
  profile: maybe(record({ current_revision: number, data: maybe(PersonFacts) })),
  applications: maybe(listOf(RoleApplication)),
  evidence: maybe(listOf(PersonEvidence)),
  portrait: maybe(record({ evidence_id: maybe(text), current_revision: number })),
  server_time: maybe(text),
  next_validity_boundary: maybe(text),
});
export type OnboardingPerson = Of<typeof OnboardingPerson>;
