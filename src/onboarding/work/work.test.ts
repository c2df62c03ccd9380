/*
 * Checks the rules of handing in a work application: how dates are read, what a draft keeps when
 * storage is short, which calls `apply` makes, and what makes a phone or a vehicle unfit. Storage
 * and server are small fakes inside the tests. They record what was accepted or called, so the
 * tests compare outcomes and order, not inner steps.
 */
import { expect, test } from 'vitest';
import type { TolvarAPI } from '../../runtime/api';
import type { PhotoPayload } from '../../runtime/photo';
import type { WorkApplicationDraft } from '../../runtime/profileDraft';
import type { Market } from '../../runtime/records';
import type { OnboardingPerson } from '../../runtime/records/person';
import { apply, birthDateForApplication, dateInput, profileFor } from './apply';
import { phoneGap } from './Eligibility';
import { keep, known } from './useApplication';
import { isVehicle } from './vehicle';

// The day comes first unless the text is already in stored form, and separators may be mixed. 2000
// was a leap year and 2026 isn't, so the same 29 February passes once and fails once. Single
// digits and a leading space are refused.
test.each([
  ['29.02.2000', '2000-02-29'],
  ['01/02.2000', '2000-02-01'],
  ['2000-02-01', '2000-02-01'],
  ['29.02.2026', null],
  ['31.04.2000', null],
  ['1.2.2000', null],
  [' 01.02.2000', null],
  ['', null],
])('the birth date “%s” is %s', (typed, stored) => {
  expect(birthDateForApplication(typed)).toBe(stored);
  // What `dateInput` shows for a stored date must read back as that same date.
  if (stored) expect(birthDateForApplication(dateInput(stored))).toBe(stored);
});

/**
 * `size` counts base64 characters, not bytes: 400 of them stand for 300 bytes. The hash only has
 * the right length; it isn't computed from the content.
 */
const photo = (size: number): PhotoPayload => ({
  content_base64: 'A'.repeat(size),
  sha256: 'a'.repeat(64),
  capture_provenance: 'DEVICE_APP_CAMERA',
  app_capture: { source: 'CURRENT_APP_CAMERA', captured_at: '2026-01-01T00:00:00Z' },
});
const typed = { full_name: 'Sherzod', phone: '+992900000016', birth_date: '29.02.2000', phone_country_code: '', person_country_code: '', saved_addresses: [] };

// `room` is how many photos the fake store accepts in one draft. In the second row it would accept
// both, so it must be `keep` that leaves one out, for 2 × 1,900,000 characters. With -1 even a
// draft without photos is refused, since 0 > -1.
test.each([
  ['both photos', 400, 2, ['WORKING_PORTRAIT', 'PERSON_DOCUMENT']],
  ['one photo, where two are too much for a draft', 1_900_000, 2, ['WORKING_PORTRAIT']],
  ['one photo, where there is no room for another', 400, 1, ['WORKING_PORTRAIT']],
  ['what was typed, where there is no room for photos', 400, 0, []],
  ['nothing, where there is no room at all', 400, -1, undefined],
])('a phone keeps %s, and says so unless that is all', async (_what, size, room, photos) => {
  let kept: WorkApplicationDraft | undefined;
  const save = async (draft: unknown) => {
    const next = draft as WorkApplicationDraft;
    // Throwing before the assignment leaves `kept` at the last draft that was accepted.
    if (Object.keys(next.photos).length > room) throw new Error('QuotaExceededError');
    kept = next;
  };
  const form = { profile: typed, market_id: 'market', photos: { WORKING_PORTRAIT: photo(size), PERSON_DOCUMENT: photo(size) } };
  expect(await keep(save, form, () => true)).toBe(photos?.length === 2);
  // When nothing was accepted, `kept` is undefined and so is the whole expression, as the last row
  // expects.
  expect(kept && Object.keys(kept.photos)).toEqual(photos);
});

const market = { id: 'market', country_code: 'TJ', city_id: 'city' } as Market;
const facts = profileFor(typed, market);

/** Hands an application in, where the server knows this of the person, and tells what was written. */
async function written(known: Partial<OnboardingPerson>, photos = {}) {
  // `savePersonProfile` replaces this, so a later `personOnboarding` answers with the profile at
  // revision 2, as a server would.
  let person = { actor_user_id: 'me', ...known } as OnboardingPerson;
  const calls: string[] = [];
  // Makes a fake call that notes its name when it runs, so `calls` shows the order too.
  const note = (name: string, answer: object = {}) => async () => {
    calls.push(name);
    return answer;
  };
  const api = {
    personOnboarding: async () => person,
    async savePersonProfile() {
      calls.push('profile');
      person = { ...person, profile: { current_revision: 2, data: facts } };
    },
    uploadPersonEvidence: note('photo'),
    saveRoleApplication: note('application', { application_id: 'one', revision: 1 }),
    submitRoleApplication: note('submit'),
  } as unknown as TolvarAPI;
  await apply(api, { facts, market, photos, ready: async () => undefined });
  return calls;
}

test('what is there already isn’t sent again, and what is being reviewed stays as it is', async () => {
  const photos = { WORKING_PORTRAIT: photo(4), PERSON_DOCUMENT: photo(4) };
  expect(await written({}, photos)).toEqual(['profile', 'photo', 'photo', 'application', 'submit']);
  const profile = { current_revision: 2, data: facts };
  // The evidence carries the same revision as the profile. That lets the next line pass without
  // any photos: neither profile nor photo is sent again.
  const evidence = ['WORKING_PORTRAIT', 'PERSON_DOCUMENT'].map(purpose => ({ id: purpose, purpose, profile_revision: 2 }));
  expect(await written({ profile, evidence })).toEqual(['application', 'submit']);
  // It names another market but the same country and city, and still keeps a new application from
  // being written.
  const another = { id: 'a', role_kind: 'KARVO', country_code: 'TJ', city_id: 'city', current_revision: 1, data: { market_ids: ['another'] } };
  for (const state of ['SUBMITTED', 'PENDING_REVIEW', 'APPROVED']) expect(await written({ applications: [{ ...another, state }] }, photos)).toEqual([]);
  await expect(written({}, {})).rejects.toThrow('CURRENT_PERSON_PHOTO_REQUIRED');
});

// Being verified outweighs an expired state. A `valid_until` equal to the server's time already
// counts as expired, and a phone that is merely required gives no gap of its own.
test.each([
  [{ verified: true, state: 'EXPIRED' }, undefined],
  [{ verified: false, state: 'EXPIRED' }, 'expired'],
  [{ verified: false, valid_until: '2026-01-01T00:00:00Z' }, 'expired'],
  [{ verified: false, state: 'FORMAT_VALID_NOT_VERIFIED' }, 'unverified'],
  [{ verified: false, state: 'REQUIRED' }, undefined],
])('a phone that is %o keeps from new work as %s', (phone, gap) => {
  expect(phoneGap({ actor_user_id: 'me', phone, server_time: '2026-01-01T00:00:00Z', working_blockers: ['EXACT_VERIFIED_PHONE_REQUIRED'] })).toBe(gap);
});

test('a vehicle was built after the first one, and carries something', () => {
  // The upper limit moves with the calendar, so it is worked out at each run: next year passes,
  // the year after fails.
  const next = new Date().getFullYear() + 1;
  const are = ([['1885', '1'], ['1886', '1'], [String(next), '1'], [String(next + 1), '1'], ['2000', '0'], ['2000', '']] as const).map(([year, load_capacity_kg]) => isVehicle({ year, load_capacity_kg }));
  expect(are).toEqual([false, true, true, false, false, false]);
});

test('an application begins with what is known of somebody who has no profile yet', () => {
  const profile_seed = { full_name: 'Sherzod', phone_country_code: 'UZ', birth_date: '2000-02-29' };
  const { profile } = known({ actor_user_id: 'me', profile_seed }, { full_name: 'S.', phone: '+998900000016' });
  // The seed's name wins over 'S.', while the phone comes from the second argument because the
  // seed has none. The seed's birth date isn't taken over: the field stays empty.
  expect(profile).toMatchObject({ full_name: 'Sherzod', phone: '+998900000016', phone_country_code: 'UZ', birth_date: '' });
});
