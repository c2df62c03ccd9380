// @vitest-environment node
import { expect, test } from 'vitest';
import { cities, demoMarkets } from '../market/places';
import { service } from '../testing';

/**
 * The tests below share this one service and the people in it.
 */
const core = service();
const { id: city_id, country_code } = cities[0]!;

test('an application is its person’s own, needs proofs, and only the office decides on it', async () => {
  const [owner, seller] = [await core.person('owner'), await core.person('seller')];
  const form = { expected_revision: 0, role_kind: 'STAFF_HELPER', country_code, city_id, legal_capacity_declared: true, reason: 'a' };
  // The form names the first city while this market lies in another one, so the request is turned
  // down before anything is stored. That is why the next one can still start from revision 0.
  const elsewhere = await owner.write('POST', '/onboarding/applications', { ...form, market_ids: [demoMarkets.norvela.id] });
  expect(elsewhere.data).toEqual({ detail: 'application_place_unknown' });
  // How long a role counts is for the office to say: the date is sent here only to show that it
  // doesn't reach the stored data.
  const { application_id, revision } = (await owner.write('POST', '/onboarding/applications', { ...form, valid_until: '2099-01-01' })).data;
  const [application] = (await owner.read('/onboarding/me')).data['applications'] as { data: object }[];
  expect(application!.data).toEqual({ legal_capacity_declared: true });
  // The draft now stands at revision 1, so a form that still expects 0 conflicts.
  expect((await owner.write('POST', '/onboarding/applications', form)).status).toBe(409);
  const submit = `/onboarding/applications/${String(application_id)}/submit`;
  // An application is looked up by its id and its owner together, so for somebody else it doesn't
  // exist: 404, not 403.
  expect((await seller.write('POST', submit, { expected_revision: revision })).status).toBe(404);
  // Submitting answers with the first gap only. The phone is checked before the portrait and is
  // already proved, so the portrait is named.
  expect((await owner.write('POST', submit, { expected_revision: revision })).data).toEqual({ detail: 'WORKING_PORTRAIT_REQUIRED' });
  const decide = `/office/applications/${String(application_id)}/decide`;
  expect((await owner.write('POST', decide, { expected_revision: revision })).status).toBe(403);
  expect((await seller.read('/onboarding/me')).data['applications']).toEqual([]);
});

test('another phone has to be proved anew, and a wrong code proves nothing', async () => {
  const owner = await core.person('owner');
  const phone = async () => (await owner.read('/onboarding/me')).data['phone'];
  expect(await phone()).toMatchObject({ verified: true });
  // Saving takes the profile from revision 1 to 2, which the challenge and the code below have to
  // name.
  await owner.write('PUT', '/onboarding/profile', { expected_revision: 1, full_name: 'A', phone: '+992900000099' });
  expect(await phone()).toMatchObject({ verified: false });
  const { challenge_id } = (await owner.write('POST', '/onboarding/phone/challenges', { profile_revision: 2 })).data;
  const confirm = (code: string) => owner.write('POST', '/onboarding/phone/confirm', { profile_revision: 2, challenge_id, code });
  // A wrong code gets an answer with accepted false, not a refusal with a detail.
  expect((await confirm('no code')).data).toEqual({ accepted: false, code: 'PHONE_CODE_INVALID' });
  expect(await phone()).toMatchObject({ verified: false });
});

// The last date has the right form, but February 2001 had 28 days.
test.each([
  ['phone', 'ask my neighbour', 'PROFILE_PHONE_INVALID'],
  ['birth_date', 'Помидоры', 'PROFILE_BIRTH_DATE_INVALID'],
  ['birth_date', '2001-02-30', 'PROFILE_BIRTH_DATE_INVALID'],
])('nobody’s %s is “%s”', async (name, typed, detail) => {
  const seller = await core.person('seller');
  expect((await seller.write('PUT', '/onboarding/profile', { expected_revision: 1, full_name: 'A', [name]: typed })).data).toEqual({ detail });
});
