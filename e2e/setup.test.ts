/*
 * Takes owners and staff through setting up a business: members and their rights, places in a
 * market, the profile, and the application to be a partner. `at` opens a tool on a screen, while
 * `elsewhere` gives somebody who reads and writes without one, to change things behind an open
 * screen's back. `happens('officeDecides')` stands in for the office, and has to come after
 * something was submitted. Several tests lose an answer with `fault` and settle it with Check
 * result, or let two people edit the same thing and check that neither one's input is lost.
 */
import { expect, test } from 'vitest';
import { demoBusinesses, demoPeople, demoPoints } from '../core/demo';
import { demoMarkets } from '../core/market/places';
import { market } from './market';

const { atWork, happens, fault, elsewhere } = market();

/** At a tool of the workspace, in a business of theirs. */
async function at(tool: string | RegExp, business: string, who: { phone: string; password: string } = demoPeople.owner) {
  const person = await atWork(who);
  await person.press(business);
  await person.press('Additional actions');
  await person.press('Products');
  await person.press('Additional actions');
  await person.press('Business tools');
  await person.press(tool);
  return person;
}

test('somebody is invited with few rights, accepts, and can do that and no more', async () => {
  const owner = await at('Staff and permissions', 'Test business · DEMO');
  await owner.press('Invite an individual employee');
  // Typed in capitals, the reference still has to find the cashier.
  await owner.type('Employee profile reference', demoPeople.cashier.id.toUpperCase());
  await owner.press('Temporary catalog helper');
  await owner.press('Prepare place request draft');
  await owner.see('Choose the market where the place will be requested.');
  await owner.see('Choose permitted market');
  await owner.press('Catalog management');
  await owner.type('Reason', 'Autumn help');
  await owner.press('Dates and places');
  // The first press takes the choice of all facilities away, which brings up the complaint; the
  // second puts it back so that the invitation can go out.
  await owner.press('All facilities within the granted Business/Market scope');
  await owner.see('Choose at least one store, or all of them.');
  await owner.press('All facilities within the granted Business/Market scope');
  await owner.press('Invite an individual employee');
  await owner.see(/Sitora/);

  // A second person with a page of their own; the owner's stays open and is used again at the end.
  const cashier = await atWork(demoPeople.cashier);
  await cashier.press('Bahor Greens · DEMO');
  await cashier.press('Business');
  await cashier.press('Accept scoped membership invitation');
  // Whoever has joined is at work there.
  await cashier.see('Flatbread');
  await cashier.press('Additional actions');
  await cashier.press('Business tools');
  await cashier.see('Prepare products before place approval');
  // That something is absent proves little on a page still loading, so a tool the cashier does
  // have is awaited first.
  await cashier.miss('Staff and permissions');
  await owner.press(/^Sitora/);
  await owner.press('History');
  await owner.see('Autumn help');
});

test('nobody is sent away without a question', async () => {
  const owner = await at('Staff and permissions', 'Test business · DEMO');
  await owner.press(/^Farhod/);
  await owner.type('Reason', 'Moved away');
  // The listener has to be there before the press, because the dialog opens during it. `once`
  // answers a single dialog, so the second press needs its own.
  owner.page.once('dialog', question => void question.dismiss());
  await owner.press('Revoke membership');
  await fault({ kind: 'lose', path: '/businesses/*/members/*/revoke' });
  owner.page.once('dialog', question => void question.accept());
  // Works only if the dismissed question left the membership as it was.
  await owner.press('Revoke membership');
  // Seen before Check result is pressed, so it cannot stem from the lost answer.
  await owner.see('Membership revoked');
  // That is their own doing, though nobody has told them yet.
  await owner.miss('Keep my edits over the latest data');
  await owner.press('Check result');
  await owner.miss('Check result');
});

test('somebody loses a right while they are at work', async () => {
  const seller = await atWork(demoPeople.seller);
  await seller.press('Bahor Greens · DEMO');
  await seller.press('Products');
  await seller.see('Published');
  const owner = await elsewhere('owner');
  const members = `/businesses/${demoBusinesses.greens.id}/members`;
  // The revision is read right before the write that names it as the expected one.
  const { items } = (await owner.read(members)).data as { items: { id: string; user_id: string; current_revision: number }[] };
  const { id, current_revision: expected_revision } = items.find(({ user_id }) => user_id === demoPeople.seller.id)!;
  // The list replaces the seller's rights, leaving `business_view` alone.
  await owner.write('PUT', `${members}/${id}`, { permissions: ['business_view'], trading_point_id: null, reason: 'Winter', expected_revision });
  // The seller has pressed nothing since, so the open screen must learn of the change by itself.
  await seller.miss('Published');
  await seller.press('Back');
  await seller.press('My business');
  await seller.press('Accept scoped membership invitation');
});

test('a business asks for its place in a market, is asked where that is, and gets it', async () => {
  const owner = await at('I sell at a market', 'Bahor Greens · DEMO');
  await owner.press('New place request');
  await owner.press(/^Market:/);
  await owner.press(/^Keldora Market/);
  await owner.press('Save draft');
  await owner.press('Submit reviewed draft');
  await owner.see('Submitted for review');
  // Each call brings the next decision: here the request comes back for want of a place, and after
  // the second submission it is approved.
  await happens('officeDecides');
  await owner.see('Correction required');
  await owner.press(/^Find a place in this market/);
  // The place wanted isn't on the first page.
  await owner.press('Next page');
  // Matches 22 and 14 with at least one character between them that isn't a digit, so the words
  // around the numbers don't matter; 2214 would not match.
  await owner.press(/22\D+14/);
  await owner.press('Save draft');
  await owner.press('Submit reviewed draft');
  await owner.see('Submitted for review');
  await happens('officeDecides');
  await owner.see('Business linked to reviewed place');
});

test('an owner puts a new description of the business in force', async () => {
  const owner = await at('Business profile proposals', 'Bahor Greens · DEMO');
  await owner.press('New proposal');
  // Left unsaved, so that the other change meets an edit in progress.
  await owner.type('Business name', 'Spring Greens');
  const other = await elsewhere('owner');
  const business = `/businesses/${demoBusinesses.greens.id}`;
  // The writer chooses the id, so the draft can be created by a plain PUT.
  const draft = `${business}/profile-drafts/${crypto.randomUUID()}`;
  const expected_business_revision = (await other.read(business)).data['current_revision'];
  const { name } = demoBusinesses.greens;
  // Revision 0 says that there is no such draft yet. Saving makes it 1, which is what applying
  // expects. The business's own revision is the same in both calls, since a draft alone doesn't
  // change the business.
  await other.write('PUT', `${draft}/draft`, { name, description: 'Herbs and roots', expected_revision: 0, expected_business_revision });
  await other.write('POST', `${draft}/apply`, { expected_revision: 1, expected_business_revision });
  await owner.press('Keep my edits over the latest data');
  // Only the name was edited here, so the description takes the value applied elsewhere. It is
  // polled because the field is filled in some time after the press.
  await expect.poll(() => owner.field('Business description').inputValue()).toBe('Herbs and roots');
  await owner.press('Discard unsaved edits');
  await owner.type('Business description', 'Herbs from the mountains');
  await owner.press('Save private proposal');
  await owner.press('Review and apply profile');
  await owner.see('Applied by owner');
  // The description that has just been replaced stays on show beside the applied one.
  await owner.see(/Herbs and roots/);
});

test('a point moves within its market for a while', async () => {
  const owner = await at('My current market location', 'Test business · DEMO');
  await owner.see('Published current place');
  await owner.type('Valid until', '01.01.2020 08:00');
  await owner.see('The end has to come after the beginning.');
  // Throws away the impossible end, so that it doesn't go into the draft saved below.
  await owner.press('Discard unsaved edits');
  await owner.type('Information for the reviewer', 'The same place until autumn');
  await owner.press('Save draft');
  await owner.press('Submit reviewed draft');
  await owner.see('Under review');
  await happens('officeDecides');
  await owner.see('Published');
});

test('a business applies to be a partner, step by step', async () => {
  const owner = await at('Partner setup', 'Test business · DEMO');
  expect(await owner.field('Legal business name').getAttribute('placeholder')).toMatch(owner.says('Required'));
  await owner.type('Legal business name', 'Bread and salt');
  await owner.type('Contact phone', '+992900000001');
  // A document can be added as soon as the step is saved, and before it is left.
  await expect.poll(() => owner.canPress('Attach · Registration')).toBe(false);
  // Saves without leaving the step, unlike Save and continue, so that the attach button can be
  // checked here.
  await owner.press('Save step');
  await owner.see('Step saved. You can resume later.');
  await expect.poll(() => owner.canPress('Attach · Registration')).toBe(true);
  await owner.press('Save and continue');
  await owner.see('Destination address');
  // The second step has a phone field of its own, which the first doesn't fill.
  await owner.type('Contact phone', '+992900000001');
  await owner.press('Save and continue');
  await owner.type('Handoff / loading instructions', 'At the counter');
  await owner.press('Save and continue');
  await owner.type('Individual ZUNA account ID', demoPeople.helper.id);
  // The method matters: reading the members uses the same path and must go through.
  await fault({ kind: 'lose', method: 'POST', path: '/businesses/*/members' });
  await owner.press('Invite');
  await owner.press('Check result');
  await owner.miss('Check result');
  await owner.see(/^Nigora/);
  // An id left standing would suggest that the helper is still to be invited.
  await expect.poll(() => owner.field('Individual ZUNA account ID').inputValue()).toBe('');
  await owner.press('Propose authorization at this Venue');
  await owner.press('Save and continue');
  await owner.type('Recipient name', 'Firuza');
  await owner.type('Phone / payment identifier', '+992900000001');
  await owner.see('This recipient isn’t saved yet.');
  await owner.press('Save payment recipient');
  await owner.see('Buyer will see this recipient in an exact Order');
  await owner.miss('This recipient isn’t saved yet.');
  await owner.press('Save and continue');
  await owner.press('We support explicit ACCEPT / DECLINE');
  await owner.type('Packaging rules', 'Paper bags');
  await owner.press('Save and continue');
  await owner.press('Submit current profile for review');
  await owner.see('Under review');
});

/** All that an application needs but a document, handed in. */
async function applied() {
  const owner = await elsewhere('owner');
  const path = `/businesses/${demoBusinesses.bakery.id}/venues/${demoMarkets.keldora.id}/onboarding`;
  // A function and not a value, because the revision moves on with the steps saved and has to be
  // read afresh before each write.
  const revision = async () => (await owner.read(path)).data['revision'];
  const phone = { contact_phone: demoPeople.owner.phone };
  const steps = {
    // What the app fills in by itself isn't saved yet.
    BUSINESS: { ...phone, legal_name: 'Bread and salt', document_ids: [] },
    VENUE: { ...phone, directory_revision: demoMarkets.keldora.revision },
    PICKUP_HOURS: { pickup_point_ids: [demoPoints.bakery.id], handoff_instructions: 'At the counter' },
    STAFF: { membership_ids: [demoPeople.owner.id] },
    PAYMENT: { instruction_id: demoPoints.bakery.id },
    FULFILLMENT: { supports_accept_decline: true, packaging_instructions: 'Paper bags' },
  };
  // Strictly one after the other, in the order written above: writes sent together would name the
  // same revision.
  for (const [step, fields] of Object.entries(steps))
    await owner.write('PUT', `${path}/steps/${step}`, { fields, expected_revision: await revision() });
  await owner.write('POST', `${path}/submit`, { expected_revision: await revision() });
}

test('an application is sent back for a document, gets it over a bad line, and is approved', async () => {
  // Comes before the decision, which needs an application to decide on; the screen is opened last
  // and finds it already sent back.
  await applied();
  await happens('officeDecides');
  const owner = await at('Partner setup', 'Test business · DEMO');
  await owner.see('Please add a photo of the registration.');
  // The wait begins before the press and is awaited after it. Awaiting it here would block for
  // ever, since only the press opens the chooser.
  const tooLarge = owner.page.waitForEvent('filechooser');
  await owner.press('Attach · Registration');
  // 11,000,000 bytes are too many whether 10 MB means 10,000,000 or 10,485,760; the 10,000,000 of
  // the next photo are within both.
  await (await tooLarge).setFiles({ name: 'paper.png', mimeType: 'image/png', buffer: Buffer.alloc(11_000_000, 7) });
  await owner.see('This photo can’t be sent. Choose an image of at most 10 MB.');
  await fault({ kind: 'lose', path: '/businesses/*/venues/*/onboarding/documents' });
  const choosing = owner.page.waitForEvent('filechooser');
  await owner.press('Attach · Registration');
  await (await choosing).setFiles({ name: 'paper.png', mimeType: 'image/png', buffer: Buffer.alloc(10_000_000, 7) });
  await owner.press('Check result');
  await owner.see('1. Registration');
  await owner.miss('Check result');
  // While the next one is on its way, whoever was typing goes on.
  const arrive = await owner.withhold(/onboarding\/documents$/);
  // Awaited below to be sure that the photo has left before the person turns away.
  const leaving = owner.page.waitForRequest(/onboarding\/documents$/);
  const another = owner.page.waitForEvent('filechooser');
  await owner.press('Attach · Registration');
  await (await another).setFiles({ name: 'paper.png', mimeType: 'image/png', buffer: Buffer.alloc(1000, 8) });
  await owner.see('Sending the photo…');
  await leaving;
  // Coming back to the front makes the app read the application again. The pattern ends at
  // onboarding, so the held answer for the document doesn't match it.
  const back = owner.page.waitForResponse(/onboarding$/);
  await owner.inFront(false);
  await owner.inFront(true);
  await back;
  await owner.field('Contact email').fill('bread@example.tj');
  // Counted at once and not polled: while the photo is still on its way, nobody may be asked to
  // check it.
  expect(await owner.page.getByText(owner.says('Check result')).count()).toBe(0);
  arrive();
  // Its answer came to somebody who had been away.
  await owner.press('Check result');
  await owner.see('2. Registration');
  // The application was read again after this was typed, and a document was added, yet the unsaved
  // text must survive both.
  expect(await owner.field('Contact email').inputValue()).toBe('bread@example.tj');
  await owner.press('Save and continue');
  await owner.press('Additional actions');
  await owner.press('7. Review & submit');
  await owner.press('Additional actions');
  await owner.press('Submit current profile for review');
  await owner.see('Under review');
  await happens('officeDecides');
  await owner.see('Venue eligible for live orders');
});

test('somebody answers for a point with their phone and a photo of it, while another paper of theirs is open', async () => {
  const owner = await at('I sell at a market', 'Test business · DEMO');
  await owner.press('New place request');
  await owner.press(/^Market:/);
  await owner.press(/^Keldora Market/);
  await owner.press('Save draft');
  // Left unsettled on purpose: the owner goes on to another tool with the outcome of this
  // submission still open.
  await fault({ kind: 'lose', path: '/businesses/*/market-place-requests/*/submit' });
  await owner.press('Submit reviewed draft');
  await owner.see('Check result');
  await owner.press('Back');
  await owner.press('Additional actions');
  await owner.press('Business tools');
  await owner.press('Partner setup');
  await owner.press('Additional actions');
  await owner.press('Contact phone');
  await owner.type('Reason for this change', 'New stall');
  // Settles the place request from within the partner application, where the reason typed just
  // before must not get in the way.
  await owner.press('Check result');
  await owner.press('Explicitly use my currently verified phone as this Point’s work contact');
  await owner.press('This market stall');
  await owner.press('Capture and submit');
  await owner.press('Confirm this photo');
  await owner.press('Include this exact photo in the request');
  await owner.press('Submit for review');
  // Waits until the application has arrived; decided any earlier, there would be nothing for the
  // office to approve.
  await owner.miss('No application yet');
  await happens('officeDecides');
  await owner.see('Approved');
});

test('a point prefers a runner', async () => {
  const owner = await at('Preferred market agents', 'Test business · DEMO');
  await owner.press('Choose');
  // Can be pressed only once the choice above has taken effect.
  await owner.press('Remove preference');
  await owner.see('Currently busy or unavailable');
});

test('what is typed outlives a locked phone, and stands beside what somebody else has saved meanwhile', async () => {
  // The same owner on two pages, each with its own unsaved input.
  const [owner, other] = [await at('I sell at a market', 'Bahor Greens · DEMO'), await at('I sell at a market', 'Bahor Greens · DEMO')];
  await owner.press('New place request');
  await owner.press(/^Market:/);
  await owner.press(/^Keldora Market/);
  await owner.type('Row, if known', '5');
  await owner.press('Save draft');
  // Finds the draft by the row saved on the first page.
  await other.press(/^5/);
  await other.type('Stall, if assigned', '17');
  // In the background with the 17 unsaved, this page misses what is saved next.
  await other.inFront(false);
  await owner.type('Landmark and how to find you', 'Under the clock');
  await owner.press('Save draft');
  await owner.see('Submit reviewed draft');
  await other.inFront(true);
  await other.press('Keep my edits over the latest data');
  // The landmark was saved on the first page and the stall typed on this one. Saving now must keep
  // both, which the last line checks from the other side.
  await expect.poll(() => other.field('Landmark and how to find you').inputValue()).toBe('Under the clock');
  await other.press('Save draft');
  await other.see('Submit reviewed draft');
  // What an input holds isn't part of the page's text, so the values themselves are searched.
  // Nothing is pressed on this page, so the 17 has to come by itself.
  await owner.page.waitForFunction(() => [...document.querySelectorAll('input')].some(({ value }) => value === '17'));
});
