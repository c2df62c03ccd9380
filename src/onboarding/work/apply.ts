import { businessDateReady } from '../../base/dates';
import { ensure, fail } from '../../base/failure';
import type { TolvarAPI } from '../../runtime/api';
import type { PhotoPayload } from '../../runtime/photo';
import type { WorkApplicationDraft } from '../../runtime/profileDraft';
import type { Market } from '../../runtime/records';
import type { OnboardingPerson, PersonEvidence, RoleApplication } from '../../runtime/records/person';
import { isOpen } from '../roleForm';

export type Typed = WorkApplicationDraft['profile'];
export type Photos = WorkApplicationDraft['photos'];
export const purposes = ['WORKING_PORTRAIT', 'PERSON_DOCUMENT'] as const;
export type Purpose = (typeof purposes)[number];

/** A date as people write it, or as it is stored: the day of the calendar that it names, if there is one. */
export function birthDateForApplication(text: string): string | null {
  const stored = text.replace(/^(\d\d)[./](\d\d)[./](\d{4})$/, '$3-$2-$1');
  return businessDateReady(stored, true) ? stored : null;
}

/** The same as people write it. */
export const dateInput = (stored: string): string => stored.replace(/^(\d{4})-(\d\d)-(\d\d)$/, '$3.$2.$1');

/** What is saved of somebody who wants to work at this market: without a country, they are from there. */
export const profileFor = (typed: Typed, { country_code }: Pick<Market, 'country_code'>) => ({
  full_name: typed.full_name,
  phone: typed.phone,
  birth_date: birthDateForApplication(typed.birth_date),
  person_country_code: typed.person_country_code || country_code,
  phone_country_code: typed.phone_country_code || country_code,
});
type Facts = ReturnType<typeof profileFor>;

/** Whether the server has exactly these facts. A change of them takes their proof from every photo. */
export const isSaved = (facts: Facts, { profile }: OnboardingPerson): boolean =>
  Boolean(profile) && (Object.keys(facts) as (keyof Facts)[]).every(name => (facts[name] || null) === (profile?.data?.[name] || null));

/** There is one application for each city. */
export const applicationIn = ({ applications }: OnboardingPerson, { country_code, city_id }: Pick<Market, 'country_code' | 'city_id'>): RoleApplication | undefined =>
  applications?.find(each => each.role_kind === 'KARVO' && each.country_code === country_code && each.city_id === city_id);

/** The photo that proves this already, if nobody has turned it down. */
export const proofOf = ({ evidence, profile }: OnboardingPerson, purpose: Purpose): PersonEvidence | undefined =>
  evidence?.find(each => each.purpose === purpose && each.profile_revision === profile?.current_revision && each.decision !== 'REJECTED');

type Application = {
  readonly facts: Facts;
  readonly market: Market;
  readonly photos: Photos;
  /** Waits until the app may write: a phone call in between ends nothing. */
  readonly ready: () => Promise<void>;
};

const reason = 'Applicant submitted own Tolvar Boy profile';

async function upload(api: TolvarAPI, profile_revision: number, purpose: Purpose, { capture_provenance: provenance, ...photo }: PhotoPayload) {
  await api.uploadPersonEvidence({ profile_revision, purpose, content_type: 'image/jpeg', provenance, ...photo, reason: `Applicant submitted ${purpose}` });
}

/**
 * Saves what has changed, and hands the application in. Whatever was done before a dead spot isn't done again. Where an
 * application is reviewed or decided already, nothing is written.
 */
export async function apply(api: TolvarAPI, { facts, market, photos, ready }: Application): Promise<void> {
  const { id, country_code, city_id } = market;
  ensure(country_code && city_id, 'EXACT_MARKET_REQUIRED');
  const before = await api.personOnboarding();
  if (!isOpen(applicationIn(before, market))) return;
  if (!isSaved(facts, before)) {
    const saved_addresses = before.profile?.data?.saved_addresses ?? [];
    await ready();
    await api.savePersonProfile({ ...facts, saved_addresses, expected_revision: before.profile?.current_revision ?? 0, reason });
  }
  const person = await api.personOnboarding();
  const revision = person.profile?.current_revision ?? fail('PERSON_PROFILE_RECEIPT_REQUIRED');
  for (const purpose of purposes) {
    const [photo, proof] = [photos[purpose], proofOf(person, purpose)];
    if (proof && (!photo || photo.sha256 === proof.sha256)) continue;
    await ready();
    await upload(api, revision, purpose, photo ?? fail('CURRENT_PERSON_PHOTO_REQUIRED'));
  }
  const application = applicationIn(person, market);
  const form = { role_kind: 'KARVO', admission_scope: 'MARKET', country_code, city_id, market_ids: [id], category_ids: [], legal_capacity_declared: false, handling_notes: '' };
  await ready();
  const saved = await api.saveRoleApplication({ ...form, expected_revision: application?.current_revision ?? 0, reason: 'Applicant requested work at selected market' });
  const { application_id, revision: expected_revision } = saved ?? fail('ROLE_APPLICATION_RECEIPT_REQUIRED');
  await ready();
  await api.submitRoleApplication(application_id, { expected_revision, reason: 'Applicant submitted market application for Admin review' });
}
