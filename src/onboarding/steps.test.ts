// @vitest-environment node
import { expect, test } from 'vitest';
import { currentPhoneChallenge, accepted } from './phoneChallenge';
import { blankRole, toggleId } from './roleForm';
import { nextStep, type Standing } from './steps';

/**
 * With stored: false the facts can be saved although nobody has edited them; once stored, saving
 * needs an edit.
 */
const saved = { stored: true, edited: false, complete: true };
/**
 * The starting point for every row: a saved profile, nothing running and no role. Rows are laid
 * over it one level deep, so a row that changes the profile has to give all three of its fields.
 */
const standing = { busy: false, pending: false, overtaken: false, profile: saved };
const there = { ...blankRole('TJ'), city_id: 'c1' };
/**
 * An empty list of blockers lets a draft be submitted; a single one, as in the row with 'A', turns
 * the button off.
 */
const application = (state: string, blockers: string[] = []) => ({ id: 'a', role_kind: 'STAFF_HELPER', state, blockers, country_code: 'TJ', city_id: 'c1', current_revision: 1, data: {} });
/**
 * more comes last, so a row can replace the form, the edited flag or the application.
 */
const role = (more: object = {}) => ({ form: there, edited: false, application: undefined, ...more });

test.each<[string, Partial<Standing>, string]>([
  ['a new person whose facts came with the account saves them', { profile: { ...saved, stored: false } }, 'save'],
  ['nothing has changed', {}, 'save off'],
  ['a fact is missing', { profile: { stored: true, edited: true, complete: false } }, 'save off'],
  ['the profile comes before the role', { profile: { ...saved, edited: true }, role: role() }, 'save'],
  ['a role in a city', { role: role() }, 'saveRole'],
  ['a role nowhere', { role: role({ form: blankRole('TJ') }) }, 'saveRole off'],
  ['a role where nobody is served', { role: role({ form: { ...there, country_code: 'US' } }) }, 'saveRole off'],
  ['a saved application', { role: role({ application: application('DRAFT') }) }, 'submit'],
  ['one that lacks something', { role: role({ application: application('REJECTED', ['A']) }) }, 'submit off'],
  ['one that is changed', { role: role({ application: application('REJECTED'), edited: true }) }, 'saveRole'],
  ['one that is being reviewed', { role: role({ application: application('SUBMITTED') }) }, 'submit off'],
  ['a lost save is looked for', { lost: 'waiting', pending: true }, 'checkingSave off'],
  ['a save that never arrived', { lost: 'retry', pending: true }, 'retrySave'],
])('%s', (_, change, expected) => {
  const { step, enabled } = nextStep({ ...standing, ...change });
  // Step and gate are joined in one text: a step that can't be pressed gets ' off' behind its
  // name, so 'submit off' means the right step, but disabled.
  expect(enabled ? step : `${step} off`).toBe(expected);
});

/**
 * Valid for the person below: the revision is the same, 2, and the deadline lies five minutes
 * after server_time.
 */
const challenge = {
  challenge_id: 'd0000000-0000-4000-8000-000000000001',
  profile_revision: 2,
  generation: 1,
  purpose: 'PHONE_POSSESSION',
  state: 'AWAITING',
  deadline: '2026-12-23T10:05:00Z',
};
const person = { actor_user_id: 'p', profile: { current_revision: 2 }, server_time: '2026-12-23T10:00:00Z', phone_challenge: challenge };

test('only a code for this very profile, still valid and not told, can be typed', () => {
  // Each entry spoils one thing: an older revision, a deadline that is just reached, a used state,
  // a generation below 1, and a code that was told along with the challenge.
  const wrong = [{ profile_revision: 1 }, { deadline: person.server_time }, { state: 'USED' }, { generation: 0 }, { code: '123456' }];
  expect(currentPhoneChallenge(person)).toBe(challenge);
  // The filter keeps the changes that still give a challenge, so a failing test names the one that
  // slipped through.
  expect(wrong.filter(change => currentPhoneChallenge({ ...person, phone_challenge: { ...challenge, ...change } }))).toEqual([]);
  expect(currentPhoneChallenge({ ...person, phone: { verified: true } })).toBe(undefined);
});

test('a code that isn’t accepted is a refusal, in an answer as in a failure', async () => {
  // The same body is used twice, once as a normal answer and once inside a failed response, and
  // both must end in the same detail.
  const no = { accepted: false, code: 'PHONE_CODE_INVALID' };
  const refusal = { response: { data: { detail: 'PHONE_CODE_INVALID' } } };
  await expect(accepted(Promise.resolve(no))).rejects.toMatchObject(refusal);
  // A plain object is rejected here, not an Error, so the code has to be found in response.data.
  await expect(accepted(Promise.reject({ response: { status: 422, data: no } }))).rejects.toMatchObject(refusal);
  await expect(accepted(Promise.resolve({ accepted: true }))).resolves.toBe(undefined);
});

test('a full list takes no more, and gives back', () => {
  // A full list gives 'c' no place, but an id already in it can still be taken out. With one of
  // two places used, 'b' is added at the end.
  expect([toggleId(['a', 'b'], 'c', 2), toggleId(['a', 'b'], 'a', 2), toggleId(['a'], 'b', 2)]).toEqual([['a', 'b'], ['b'], ['a', 'b']]);
});
