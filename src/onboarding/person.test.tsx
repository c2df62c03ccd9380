/*
 * Drives the whole profile page as a person would, by the texts on it, against an api of stubs.
 * The helper ann builds that api with an owner, renders the page and returns the api, so that a
 * test can change later answers and look at what was sent. Most tests then follow one path: change
 * something, let the server or the app's place in front change, and compare the body of the next
 * save or what can be read. Texts such as qel.submit are bare keys, which the page shows here as
 * they are.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import type { Owner } from '../runtime/owner';
import type { PersonProfileDraft } from '../runtime/profileDraft';
import type { OnboardingPerson } from '../runtime/records/person';
import type { TolvarRuntime } from '../runtime/runtime';
import { anOwner, AtWork } from '../testing/AtWork';
import { InBusiness } from '../testing/business';
import { deferred } from '../testing/deferred';
import { bringToFront } from '../testing/foreground';
import { PersonCenter } from './PersonCenter';

/**
 * These facts are complete but for the birth date, which the form doesn't need.
 */
const facts = { full_name: 'Ann', phone: '+992900000001', phone_country_code: 'TJ', person_country_code: 'TJ', birth_date: '' };
const there = { role_kind: 'BUSINESS_REPRESENTATIVE', country_code: 'TJ', city_id: 'dushanbe' };
const application = { ...there, id: 'a1', state: 'DRAFT', current_revision: 2, data: { market_ids: ['green'] } };
/**
 * The profile is in revision 3 and the application above in revision 2, so an expected revision
 * shows which of them it came from. The phone isn't required, which hides its panel until a test
 * gives another phone.
 */
const known: OnboardingPerson = { actor_user_id: 'ann', profile: { current_revision: 3, data: facts }, phone: { required: false } };

/**
 * Repeats one and the same row, ids included: enough where a test only counts.
 */
const many = <Row,>(length: number, row: Row) => Array.from({ length }, () => row);
/** The first has the id itself. */
const marketsCalled = (name: string, length: number, id: string) => Array.from({ length }, (_, index) => ({ id: index ? `${id} ${index}` : id, name }));

type Asked = {
  person?: Partial<OnboardingPerson>;
  kept?: PersonProfileDraft;
  keep?: TolvarRuntime['saveBusinessProfileDraft'];
  currentUser?: Owner['currentUser'];
  applies?: boolean;
  countries?: number;
  markets?: number;
};

/** The page, which somebody may leave and open again. */
function Visits({ applies }: { applies: boolean }) {
  // Leaving unmounts PersonCenter. What is there on the next visit must have been kept outside its
  // own state.
  const [open, show] = useState(true);
  if (!open) return <button onClick={() => show(true)}>Profile</button>;
  return <PersonCenter {...(applies && { first: 'BUSINESS_REPRESENTATIVE' })} back={() => show(false)} />;
}

/** Ann has told who she is already. */
async function ann({ person, kept, keep = async () => undefined, currentUser, applies = false, countries = 1, markets = 2 }: Asked = {}) {
  // The person given by a test is spread over the known one at the top level only: a phone or
  // profile given there replaces the whole of it.
  const api = {
    personOnboarding: vi.fn(async () => ({ ...known, ...person })),
    onboardingCountries: async () => many(countries, { country_code: 'TJ', name: 'Tajikistan' }),
    // Filters by the search text, so a city can be missing from an answer, as on a real search.
    onboardingCities: async ({ q }: { q?: string }) => ({
      items: [{ id: 'dushanbe', name: 'Dushanbe' }, { id: 'khujand', name: 'Khujand' }].filter(({ name }) => name.includes(q ?? '')),
    }),
    markets: vi.fn(async (_page: { offset: number }) => [...marketsCalled('Old Market', markets - 1, 'old'), { id: 'green', name: 'Green Market' }]),
    // No categories at all, so the first thing called Choose belongs to the markets.
    catalog: async () => [],
    savePersonProfile: vi.fn(async (_body: object) => ({})),
    saveRoleApplication: vi.fn(async (_body: object) => ({ application_id: 'a1', revision: 3 })),
    submitRoleApplication: vi.fn(async () => ({})),
    pending: vi.fn(async (): Promise<object | null> => null),
    reconcile: vi.fn(async () => ({})),
    ownEvidenceThumbnail: async () => ({ content_type: 'image/jpeg', content_base64: 'AAAA' }),
  };
  const owner = anOwner(api, currentUser && { currentUser });
  // The drafts are stubbed as well: one is loaded only if the test gives it, and what is saved
  // goes to keep, which by default forgets it.
  Object.assign(owner.runtime, {
    loadBusinessProfileDraft: async () => kept ?? null,
    saveBusinessProfileDraft: keep,
    clearBusinessProfileDraft: async () => undefined,
  } satisfies Partial<TolvarRuntime>);
  // Waiting for act lets the first reads settle, so a test begins with a page that is filled.
  await act(async () => {
    render(
      <InBusiness>
        <AtWork owner={owner}>
          <Visits applies={applies} />
        </AtWork>
      </InBusiness>,
    );
  });
  return api;
}

/**
 * Counts from 0 in the order of the document. A text that isn't there throws, so each press also
 * checks that it can be seen.
 */
const press = (text: string, nth = 0) => act(async () => void fireEvent.click(screen.getAllByText(text)[nth]!));
const type = (name: string, value: string) => act(async () => void fireEvent.change(screen.getByLabelText(name), { target: { value } }));

test('addresses that were saved elsewhere go back exactly as they came', async () => {
  // The rows hold a field, door, that a SavedAddress made here doesn't have. The comparison goes
  // into each row, so a dropped row or a stripped field fails.
  const saved_addresses = Array.from({ length: 11 }, (_, index) => ({ id: String(index), door: 'green' }));
  const api = await ann({ person: { profile: { current_revision: 3, data: { ...facts, saved_addresses } } } });
  await type('qel.fullName', 'Ann B.');
  await press('Save');
  expect(api.savePersonProfile.mock.calls).toEqual([[expect.objectContaining({ full_name: 'Ann B.', saved_addresses })]]);
});

test('what was typed is told to be saved once the server has it, and typing goes on from there', async () => {
  // The draft stands on revision 2 and the server has 3 with the same facts: what was typed has
  // arrived, though nobody saw the answer.
  const api = await ann({ kept: { base_revision: 2, profile: { ...facts, saved_addresses: [] }, section: null, edit_address: null, address_page: 'form' } });
  expect(screen.queryByText('Saved')).not.toBeNull();
  await type('qel.fullName', 'Ann B.');
  await press('Save');
  expect(api.savePersonProfile).toHaveBeenCalledTimes(1);
});

test('who gives up their changes is no longer told that something else has changed', async () => {
  const api = await ann();
  await type('qel.fullName', 'Ann B.');
  api.personOnboarding.mockResolvedValue({ ...known, profile: { current_revision: 4, data: { ...facts, full_name: 'Ann C.' } } });
  // The save is refused once with a conflict, while the read already gives revision 4 with another
  // name. Giving up the changes must bring that name into the field.
  api.savePersonProfile.mockRejectedValueOnce({ response: { status: 409, data: { detail: 'REVISION_CHANGED' } } });
  await press('Save');
  expect(screen.queryByText('Details changed. Get current data before acting.')).not.toBeNull();
  await press('qel.discardRefresh');
  expect(screen.queryByText('Details changed. Get current data before acting.')).toBeNull();
  expect(screen.queryByDisplayValue('Ann C.')).not.toBeNull();
});

test('what is typed before it is known who is back is kept, though its page is left', async () => {
  const keep = vi.fn(async (_draft: unknown) => undefined);
  const currentUser = vi.fn(async () => ({ id: 'ann', role: 'passenger' }));
  await ann({ keep, currentUser });
  // From here on the question who is there gets no answer. What is typed in that time still has to
  // reach keep when the page is left.
  currentUser.mockReturnValue(new Promise(() => undefined));
  await bringToFront(false);
  await bringToFront(true);
  await type('qel.fullName', 'Ann B.');
  await act(async () => void fireEvent.click(screen.getByLabelText('Back')));
  expect(keep).toHaveBeenCalledWith(expect.objectContaining({ profile: expect.objectContaining({ full_name: 'Ann B.' }) }));
});

test('the place that is chosen already keeps its markets when it is chosen again', async () => {
  const api = await ann({ applies: true, person: { applications: [application] } });
  await press('Green Market');
  await press('Old Market');
  await press('Tajikistan · Dushanbe');
  await press('Dushanbe');
  await press('Tajikistan');
  // The country now stands on the page twice, and index 1 takes the second. Had the same place
  // been taken for a new one, the markets in the save below would be missing.
  await press('Tajikistan', 1);
  await press('Save application');
  expect(api.saveRoleApplication.mock.calls).toEqual([[expect.objectContaining({ ...there, market_ids: ['green', 'old'] })]]);
});

test('who changes an application that was saved on another phone meanwhile is told so, and writes over nothing', async () => {
  const api = await ann({ applies: true, person: { applications: [application] } });
  await press('Green Market');
  await press('Old Market');
  // The other phone added a category and left the markets alone, which makes revision 3. The first
  // save must send nothing. After the edits are kept, the body joins both: the markets from here,
  // the category from there, and 3 as the expected revision.
  const elsewhere = { ...application, current_revision: 3, data: { ...application.data, category_ids: ['fruit'] } };
  api.personOnboarding.mockResolvedValue({ ...known, applications: [elsewhere] });
  await bringToFront(false);
  await bringToFront(true);
  await press('Save application');
  expect(api.saveRoleApplication).not.toHaveBeenCalled();
  await press('Keep my edits over the latest data');
  await press('Save application');
  expect(api.saveRoleApplication.mock.calls).toEqual([[expect.objectContaining({ market_ids: ['green', 'old'], category_ids: ['fruit'], expected_revision: 3 })]]);
});

test('an application is handed in once, however long the next read takes', async () => {
  const api = await ann({ applies: true, person: { applications: [application] } });
  // The read after the submission doesn't settle in this test, so the page still holds the old
  // draft when the button is pressed again.
  api.personOnboarding.mockReturnValueOnce(deferred<OnboardingPerson>().promise);
  await press('qel.submit');
  await press('qel.submit');
  expect(api.submitRoleApplication).toHaveBeenCalledTimes(1);
  expect(screen.queryByText(/submitted$/i)).not.toBeNull();
});

test('an application that comes back can be handed in again, also in the revision in which it was sent', async () => {
  const api = await ann({ applies: true, person: { applications: [application] } });
  // The state is REJECTED but the revision is still 2. A guard against a second submission that
  // went by the revision alone would block this one.
  api.personOnboarding.mockResolvedValue({ ...known, applications: [{ ...application, state: 'REJECTED' }] });
  await press('qel.submit');
  await press('qel.submit');
  expect(api.submitRoleApplication).toHaveBeenCalledTimes(2);
});

test('who doesn’t know yet whether an application was saved goes on with it', async () => {
  const api = await ann({ applies: true, person: { applications: [application] } });
  await press('Green Market');
  await press('Old Market');
  // The error has no response, so the save may or may not have arrived, and pending names it as
  // open. The market must still come off the list in that state.
  api.saveRoleApplication.mockRejectedValueOnce(new Error('Network Error'));
  api.pending.mockResolvedValue({ path: '/onboarding/applications' });
  await press('Save application');
  await press('Green Market');
  expect(screen.queryByRole('checkbox', { name: 'Green Market', checked: false })).not.toBeNull();
});

test('who goes on while the answer to their save is lost is told of no change by others once that is recorded', async () => {
  const api = await ann({ applies: true, person: { applications: [application] } });
  await press('Green Market');
  await press('Old Market');
  api.saveRoleApplication.mockRejectedValueOnce(new Error('Network Error'));
  // Reads the sent body at the moment it is asked, so it gives back exactly what the failed save
  // carried: green and old.
  api.pending.mockImplementation(async () => ({ path: '/onboarding/applications', body: api.saveRoleApplication.mock.calls[0]![0] }));
  await press('Save application');
  await press('Green Market');
  // After the lost save green is taken off, which leaves old. The reconcile then records the lost
  // save as revision 3 with both markets. That is the person's own change, so the next save goes
  // out without a question, with old alone and 3 as the expected revision.
  api.reconcile.mockImplementation(async () => {
    api.pending.mockResolvedValue(null);
    api.personOnboarding.mockResolvedValue({ ...known, applications: [{ ...application, current_revision: 3, data: { market_ids: ['green', 'old'] } }] });
    return { application_id: 'a1', revision: 3 };
  });
  await press('tolvar.reconcile');
  await press('Save application');
  expect(api.saveRoleApplication.mock.lastCall).toEqual([expect.objectContaining({ market_ids: ['old'], expected_revision: 3 })]);
});

test('what is begun for one city is there again after another', async () => {
  const api = await ann({ applies: true });
  // Goes back at the end, since the list of cities stays open after a choice.
  const choose = async (from: string, city: string) => {
    await press(from);
    await press(city);
    await press('tolvar.back');
  };
  // There is no application yet, hence the expected revision 0. Both cities have the same markets
  // here, so old in the save can only come from what was begun for Dushanbe.
  await choose('Tajikistan · Choose', 'Dushanbe');
  await press('Choose');
  await press('Old Market');
  await choose('Tajikistan · Dushanbe', 'Khujand');
  await choose('Tajikistan · Khujand', 'Dushanbe');
  await press('Save application');
  expect(api.saveRoleApplication.mock.calls).toEqual([[expect.objectContaining({ ...there, market_ids: ['old'], expected_revision: 0 })]]);
});

test('a photo of a document is out of sight when the app comes back', async () => {
  await ann({ applies: true, person: { evidence: [{ id: 'e1', purpose: 'PERSON_DOCUMENT' }] } });
  await press('qel.photoPreview');
  // The option hidden also counts images outside the accessibility tree. So 0 below means that the
  // photo is gone from the page, not merely covered.
  expect(screen.queryAllByRole('img', { hidden: true })).toHaveLength(1);
  await bringToFront(false);
  await bringToFront(true);
  expect(screen.queryAllByRole('img', { hidden: true })).toHaveLength(0);
});

test('a chosen city keeps its name while another is looked for', async () => {
  await ann({ applies: true, person: { applications: [application] } });
  await press('Tajikistan · Dushanbe');
  const search = screen.getByRole('textbox', { name: 'qel.searchCity' });
  // The answer to Khu holds Khujand alone, so the name of the chosen Dushanbe has to come from
  // what was known before the search.
  await act(async () => void fireEvent.change(search, { target: { value: 'Khu' } }));
  await act(async () => void fireEvent.keyDown(search, { key: 'Enter' }));
  await press('tolvar.back');
  expect(screen.queryAllByText('Tajikistan · Dushanbe')).toHaveLength(1);
});

test.each([
  [20, 19],
  [21, 0],
])('of a page of %i markets %i old ones can be chosen', async (markets, options) => {
  // One of the markets is the green one: 20 make 19 old ones and a full page. With 21 there is one
  // more than a page holds and the whole answer is refused, not cut, so none can be chosen. The
  // empty data leaves nothing chosen, and the row reads Choose in both cases.
  await ann({ applies: true, markets, person: { applications: [{ ...application, data: {} }] } });
  await press('Choose');
  expect(screen.queryAllByText('Old Market')).toHaveLength(options);
});

test('the way back from a later page leads to the first', async () => {
  const api = await ann({ applies: true, person: { applications: [application] } });
  // Names the rows by their offset, so the text tells the page: 0, then 20, then 40. One step back
  // from 40 would show Market 20, but previous has to show Market 0. The first row has the id
  // green on each page, so the closed row can name what is chosen.
  api.markets.mockImplementation(async ({ offset }) => marketsCalled(`Market ${offset}`, 20, 'green'));
  await bringToFront(false);
  await bringToFront(true);
  await press('Market 0');
  await press('tolvar.more');
  await press('tolvar.more');
  expect(screen.queryAllByText('Market 40')).toHaveLength(20);
  await press('tolvar.previous');
  expect(screen.queryAllByText('Market 0')).toHaveLength(20);
});

test('a dead spot adds nothing to what can be read already', async () => {
  const api = await ann({ applies: true, person: { applications: [application] } });
  // Two calls are the first read and the one on coming back. The second fails, but the rows of the
  // first are still there, and IdsChoice shows a failure only without them.
  api.markets.mockRejectedValue(new Error('Network Error'));
  await bringToFront(false);
  await bringToFront(true);
  expect(api.markets).toHaveBeenCalledTimes(2);
  expect(screen.queryByText('Could not update details.')).toBeNull();
});

test('what was filled in for a role is there when its page is opened again', async () => {
  const api = await ann({ applies: true, person: { applications: [application] } });
  await press('Green Market');
  await press('Old Market');
  await act(async () => void fireEvent.click(screen.getByLabelText('Back')));
  await press('Profile');
  // Nothing is typed on the second visit and the stubbed drafts give back nothing, so both markets
  // must come from what was kept between the visits.
  await press('Save application');
  expect(api.saveRoleApplication.mock.calls).toEqual([[expect.objectContaining({ market_ids: ['green', 'old'] })]]);
});

test('what is taken back is no change', async () => {
  await ann({ applies: true, person: { applications: [application] } });
  await press('Green Market');
  await press('Old Market');
  // An edited application can't be handed in. The second press on the old market brings the choice
  // back to green alone, as it was saved, and so the button returns.
  expect(screen.queryByText('qel.submit')).toBeNull();
  await press('Old Market');
  expect(screen.queryByText('qel.submit')).not.toBeNull();
});

test.each([
  [50, 100, 30, 1],
  [51, 100, 30, 0],
  [50, 101, 30, 0],
  [50, 100, 31, 0],
])('with %i applications, %i photos and %i countries there are %i forms', async (applications, photos, countries, forms) => {
  // The first case stands at all three limits at once and is shown. Each of the others goes one
  // beyond a single limit, so a missing form points to that one.
  const evidence = many(photos, { id: 'e1', purpose: 'POINT_ENTRY' });
  await ann({ countries, person: { applications: many(applications, application), evidence } });
  expect(screen.queryAllByLabelText('qel.fullName')).toHaveLength(forms);
});

test('a phone that is only typed isn’t told to be verified', async () => {
  await ann({ person: { phone: { state: 'SMS_VERIFIED', verified: true } } });
  expect(screen.queryAllByText(/verified$/i)).toHaveLength(1);
  // The typed number differs from the saved one, so the panel falls back to REQUIRED although the
  // server's proof is unchanged.
  await act(async () => void fireEvent.change(screen.getByDisplayValue(facts.phone), { target: { value: '+992900000077' } }));
  expect(screen.queryAllByText(/verified$/i)).toHaveLength(0);
});

test('whoever has typed something reads why neither a code nor a photo can be sent', async () => {
  await ann({ applies: true, person: { phone: { state: 'FORMAT_VALID_NOT_VERIFIED' } } });
  expect(screen.queryAllByText('qel.unsaved')).toHaveLength(0);
  await type('qel.fullName', 'Ann B.');
  // One of the three is the phone panel's: the name is edited and the number isn't, so its proof
  // still counts but no code can be sent before a save.
  expect(screen.queryAllByText('qel.unsaved')).toHaveLength(3);
});

test('a country in which the marketplace isn’t is still the one of whoever is from there', async () => {
  // The api offers just Tajikistan. PersonFields adds the saved RU to the choices, and without
  // that the country would have no name to show.
  await ann({ person: { profile: { current_revision: 3, data: { ...facts, person_country_code: 'RU' } } } });
  expect(screen.queryByText('Russia')).not.toBeNull();
});
