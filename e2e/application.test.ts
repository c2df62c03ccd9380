/*
 * Follows people who apply for work from their phone: what they have begun survives leaving the
 * page and a restart of the app, but is hidden from the next person on the same phone. The small
 * helpers take the somebody whose phone it is and press through steps that recur. The service's
 * side shows in `ledger`, and `happens` brings about what the office does.
 */
import { expect, test } from 'vitest';
import { demoPeople } from '../core/demo';
import { market } from './market';

const { atMarket, fault, happens, ledger } = market();
type Somebody = Awaited<ReturnType<typeof atMarket>>;

async function photograph({ press }: Somebody, what: string) {
  await press(what);
  await press('Capture and submit');
  await press('Confirm this photo');
}

async function toApplication({ press }: Somebody) {
  await press('Tolvar Boy');
  await press('Connect Tolvar Boy');
}

const nameOf = ({ field }: Somebody) => field('Full name').inputValue();

test('whoever uses a phone after somebody else sees nothing of what they had begun', async () => {
  // Who works is no buyer, also where nobody has heard at first who they are.
  await fault({ kind: 'refuse', path: '/users/me', times: 2 });
  const phone = await atMarket(demoPeople.courier);
  await toApplication(phone);
  await phone.type('Full name', 'Somebody else');
  await photograph(phone, 'Your photo');
  await phone.see('Your photo · Photo added');
  await phone.press('Back');
  await phone.press('Connect Tolvar Boy');
  await phone.see('Your photo · Photo added');
  expect(await nameOf(phone)).toBe('Somebody else');
  for (const way of ['Back', 'Back', 'Sign out']) await phone.press(way);
  await phone.signIn(demoPeople.applicant);
  await toApplication(phone);
  // The applicant's own name has to appear. An empty field would hide the courier's name too, but
  // wouldn't show that the form now belongs to somebody else.
  await expect.poll(() => nameOf(phone)).toBe(demoPeople.applicant.full_name);
  await phone.miss('Your photo · Photo added');
});

test('somebody applies to run through a market, though the phone ends the app in between', async () => {
  const sherzod = await atMarket(demoPeople.applicant);
  const { press, see, type } = sherzod;
  await toApplication(sherzod);
  await type('Full name', 'Sherzod the Second');
  // 2001 was no leap year, so this day doesn't exist. 2000 can be divided by 400 and was one, so
  // the same day passes below.
  await type('Date of birth · dd.mm.yyyy', '29.02.2001');
  await see('Check the date and write it as dd.mm.yyyy.');
  await type('Date of birth · dd.mm.yyyy', '29.02.2000');
  await press('Market');
  await press('Keldora Market · DEMO');
  await see('Keldora Market · DEMO · Dushanbe');
  await photograph(sherzod, 'Your photo');
  await see('Your photo · Photo added');
  // It is kept once it can be read again.
  await press('Back');
  await press('Connect Tolvar Boy');
  await see('Your photo · Photo added');
  await sherzod.reload();
  await toApplication(sherzod);
  await see('Your photo · Photo added');
  // The name has outlived the reload, and the application can't be submitted while the identity
  // document is missing.
  expect([await nameOf(sherzod), await sherzod.canPress('Submit application')]).toEqual(['Sherzod the Second', false]);

  await photograph(sherzod, 'Identity document');
  await press('Submit application');
  await see('Application under review');
  // One entry for the portrait and one for the document: neither the way back nor the reload has
  // made the portrait count twice.
  expect((await ledger()).filter(({ path }) => path === '/onboarding/evidence')).toHaveLength(2);
  // The decision falls while the phone shows the review, and has to arrive there without a press.
  await happens('officeDecides');
  await see(/Approved role/);
  await press('Back');
  await press('Profile');
  await press('Documents and security');
  await see('Work profile');
  // The profile now bears the name from the application.
  expect(await sherzod.field('First and last name').inputValue()).toBe('Sherzod the Second');
  await sherzod.miss('Eligibility status');
});

test('a runner who wants to be a courier tells of their vehicle, and hands in what proves it', async () => {
  const jamshed = await atMarket(demoPeople.runner);
  const { press, see, type } = jamshed;
  await press('Courier');
  await press('Connect Courier');
  await press('Requested markets');
  await press(/^Country and city/);
  await press('Dushanbe');
  await press('I confirm my right to work');
  await press('Vehicle');
  await type('Vehicle make', 'Tesna');
  await type('Year (identification fact)', '2015');
  await press('Driving licence');
  await type('Driver licence number', 'AB 1234');
  await press('Cargo space and equipment');
  await press('Fragile goods');
  // Fragile goods alone don't complete the cargo space; the draft can be saved once the capacity
  // is given.
  expect(await jamshed.canPress('Save draft')).toBe(false);
  await type('Actual load capacity (kg)', '400');
  await press('Save draft');
  await press('Documents and current photos');
  await photograph(jamshed, 'Vehicle front');
  await see('Private photo preview');
  await jamshed.look();
});
