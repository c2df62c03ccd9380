/*
 * Takes people from creating an account to a filled profile, an approved application and a
 * business with goods on sale. newcomer() makes an account under a name and phone of its own, so
 * the tests don't meet in one profile, and photograph() goes through the camera steps. The
 * office's decisions are events that a test starts itself after something is submitted. Other
 * tests cut requests, lose answers or reload the page to show which drafts survive and what is
 * sent again.
 */
import { expect, test } from 'vitest';
import { demoPeople } from '../core/demo';
import { market } from './market';

const { person, elsewhere, happens, codeOf, fault, ledger } = market();

/** Somebody whom the market doesn't know yet. */
async function newcomer(name: string, phone: string) {
  // Opens a page with nobody signed in, where an account can still be created.
  const somebody = await person();
  await somebody.press('Create an account');
  await somebody.type('First and last name', name);
  await somebody.type('Phone with country code', phone);
  await somebody.press(/^Country/);
  await somebody.press('Tajikistan');
  await somebody.press('Create an account');
  // Seeing the choice of country proves that the account exists, so callers can go on at once.
  await somebody.see('Choose country');
  return somebody;
}

/** Takes a photo and sends it. */
async function photograph({ press }: Awaited<ReturnType<typeof newcomer>>, button: string) {
  await press(button);
  await press('Capture and submit');
  await press('Confirm this photo');
}

test('a new account becomes a working seller, from the first name to the first offer', async () => {
  const seller = await newcomer('Parvina Test', '+992901112201');
  await seller.workIn('Tajikistan', 'Dushanbe');
  await seller.press('Additional actions');
  await seller.press('Profile');
  await seller.press('Business representative');
  await seller.press('Save');
  await seller.press('Personal details and contact');
  await seller.press('Request a verification code');
  await seller.see('Enter the SMS code');
  // Six characters, but one is a letter, so the code must not be open to confirmation: length
  // alone isn't enough.
  await seller.type('Six-digit phone code', '12345x');
  await expect.poll(() => seller.canPress('Confirm phone code')).toBe(false);
  // The code is looked up by the name given when the account was made, so the name has to match
  // exactly.
  await seller.type('Six-digit phone code', await codeOf({ full_name: 'Parvina Test' }));
  await seller.press('Confirm phone code');
  await seller.miss('Enter the SMS code');
  await seller.press('Add photo');
  await photograph(seller, 'Take current photo');

  await seller.press(/^Country and city/);
  await seller.press('Dushanbe');
  await seller.press('Right to work');
  await seller.press('Supporting details');
  await photograph(seller, 'Identity document');
  await seller.press('Save application');
  await seller.press('Submit for review');
  await seller.see(/Awaiting review$/);
  // The same event gives different outcomes: here the office asks for a correction, and after a
  // market is added and the application is sent again it approves.
  await happens('officeDecides');
  await seller.see(/Correction required$/);
  await seller.press('Markets');
  await seller.press('Keldora Market · DEMO');
  await seller.press('Save application');
  await seller.press('Submit for review');
  await seller.see(/Awaiting review$/);
  await happens('officeDecides');
  await seller.see(/Approved role$/);
  await seller.press('Back');

  await seller.press('My business');
  await seller.press('New business');
  await seller.press('Keldora Market · DEMO');
  await seller.type('Business name', 'Berries');
  await seller.type('Business description', 'From the hills');
  await fault({ kind: 'lose', method: 'POST', path: '/businesses' });
  await seller.press('Create own Business');
  await seller.see('Check result');
  // The name is changed while the first request is still unsettled. The business is created as it
  // was sent, and the new name stays behind as a draft for the next one.
  await seller.type('Business name', 'Nuts');
  await seller.press('Check result');
  await seller.press('Additional actions');
  await seller.see(/Under review$/);
  await happens('officeDecides');
  await seller.see(/Approved$/);
  await seller.press('Business tools');
  await seller.press('I sell at a market');
  await seller.press('New place request');
  await seller.press(/^Market:/);
  await seller.press(/^Keldora Market/);
  await seller.press(/^Find a place in this market/);
  await seller.press('Next page');
  // Looks for 22 and then 14 with no digit between them, whatever words or signs the page puts
  // there.
  await seller.press(/22\D+14/);
  await seller.press('Save draft');
  await seller.press('Submit reviewed draft');
  await seller.see('Submitted for review');
  await happens('officeDecides');
  await seller.see('Business linked to reviewed place');
  await seller.press('Back');
  await seller.press('Back');
  await seller.press('Products');
  await seller.press('Add product');
  await seller.press(/Dill/);
  await seller.type('Unit price', '3');
  await seller.press('Save');
  await photograph(seller, 'Product photo');
  await seller.press('Publish');
  await seller.see('Available to order · DEMO');

  await seller.reload();
  await seller.workIn('Tajikistan', 'Bokhtar');
  await seller.press('My business');
  await seller.press('New business');
  const typed = ['Business name', 'Business description'].map(title => seller.field(title).inputValue());
  // The draft outlives the reload and the change of city. Nuts was typed after the request had
  // gone and is kept, while the description that went with the first business is cleared.
  expect(await Promise.all(typed)).toEqual(['Nuts', '']);
});

test('what somebody types in their profile outlives a killed app, and a save whose answer was lost', async () => {
  const seller = await newcomer('Umed Test', '+992901112202');
  await seller.press('Additional actions');
  await seller.press('Profile');
  await seller.press('Personal profile');
  await seller.press('Save');
  await seller.see('Saved');
  await seller.type('First and last name', 'Umed Testov');
  // The draft has to be in the phone's storage before the page is reloaded, or the test would
  // depend on how fast it is written.
  await seller.page.waitForFunction(() => Object.keys(localStorage).some(name => name.endsWith('_business_profile_draft')));
  await seller.inFront(false);
  await seller.inFront(true);
  await seller.reload();
  await seller.press('Additional actions');
  await seller.press('Profile');
  await seller.press('Personal profile');
  const name = seller.field('First and last name');
  await expect.poll(() => name.inputValue()).toBe('Umed Testov');
  await fault({ kind: 'lose', method: 'PUT', path: '/onboarding/profile' });
  await seller.press('Save');
  await seller.see('Saved');
  // With the lost answer settled, nothing differs from what is saved, so there is nothing left to
  // press Save for.
  await expect.poll(() => seller.canPress('Save')).toBe(false);
  await expect.poll(() => name.inputValue()).toBe('Umed Testov');
});

test('a save that never arrived is sent again by whoever made it', async () => {
  const seller = await newcomer('Olim Test', '+992901112203');
  await seller.press('Additional actions');
  await seller.press('Profile');
  await seller.press('Personal profile');
  // A cut request doesn't arrive, so there is no result to find and the page offers to send it
  // again. A lost answer, as in the test before, is settled without that.
  await fault({ kind: 'cut', method: 'PUT', path: '/onboarding/profile' });
  await seller.press('Save');
  await seller.press('Retry saving');
  await seller.see('Saved');
});

test('somebody who works in two cities has an application in each', async () => {
  const helper = await newcomer('Safar Test', '+992901112204');
  await helper.press('Additional actions');
  await helper.press('Profile');
  await helper.press('Assistant');
  await helper.press('Save');
  await helper.press(/^Country and city/);
  await helper.press('Dushanbe');
  await helper.press('Save application');
  await helper.see(/Draft$/);
  await helper.press('Khujand');
  // The draft for Dushanbe must not show under Khujand: each city starts without an application
  // until one is saved there.
  await helper.see(/No application yet$/);
  await helper.press('Save application');
  await helper.see(/Draft$/);
  await helper.press('Dushanbe');
  await helper.see(/Draft$/);
  // A saved draft isn't enough to submit, as this person has given none of the supporting details.
  await expect.poll(() => helper.canPress('Submit for review')).toBe(false);
});

/** The photos that have arrived. */
const photos = async () => (await ledger()).filter(({ path }) => path === '/onboarding/evidence');

test('a portrait whose answer was lost is there once', async () => {
  // The first test has sent photos of its own, so the count starts from what is there.
  const before = (await photos()).length;
  const seller = await newcomer('Lola Test', '+992901112205');
  await seller.press('Additional actions');
  await seller.press('Profile');
  await seller.press('Personal profile');
  await seller.press('Save');
  await seller.see('Saved');
  await seller.press('Add photo');
  // Set up after the photo screen is open and before anything is sent, so that it meets this
  // upload.
  await fault({ kind: 'lose', method: 'POST', path: '/onboarding/evidence' });
  await photograph(seller, 'Take current photo');
  await seller.press('Close');
  await seller.press('Check result');
  await seller.press('Private evidence preview');
  // Waiting for the image itself shows that the stored photo can be read back, not just that the
  // upload was settled.
  await seller.page.getByRole('img', { name: seller.says('Private evidence preview') }).waitFor();
  expect((await photos()).length).toBe(before + 1);
});

test('what was saved doesn’t come back over what was changed elsewhere', async () => {
  // Uses owner, which is declared further down. That works because the function runs after the
  // declaration has been reached.
  const atProfile = async () => {
    await owner.press('Additional actions');
    await owner.press('Profile');
    await owner.press('Personal profile');
  };
  const owner = await person();
  await owner.signIn(demoPeople.owner);
  await atProfile();
  await owner.type('First and last name', 'Firuza');
  await owner.press('Save');
  await owner.see('Saved');
  const elsewhereToo = await elsewhere('owner');
  const { profile } = (await elsewhereToo.read('/onboarding/me')).data as { profile: { current_revision: number; data: object } };
  // The revision is read after the save on the phone and sent back as the expected one, so that
  // this write follows that save and isn't taken for an outdated one.
  const { data, current_revision: expected_revision } = profile;
  await elsewhereToo.write('PUT', '/onboarding/profile', { ...data, full_name: 'Firuza R.', expected_revision });
  await owner.reload();
  await atProfile();
  await expect.poll(() => owner.field('First and last name').inputValue()).toBe('Firuza R.');
  // The offer to discard would mean that the old name was kept as a draft and could be written
  // over the newer one.
  await owner.miss('Discard changes');
});
