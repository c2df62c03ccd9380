/*
 * Follows buyers from finding goods to the basket, and through their own profile. Each test opens
 * a page with `atMarket`; where something has to change behind the buyer's back, `elsewhere` gives
 * a person without a screen, whom `stall` turns into a seller with offers and prices. `withhold`
 * keeps an answer back until the function it returns is called, so a test can look at the app in
 * between. What is checked again and again is that search, page, input and basket survive lost
 * answers and changes made by others.
 */
import { expect, test } from 'vitest';
import { demoPeople, demoPoints } from '../core/demo';
import { market } from './market';
import { stall } from './stall';

const { atMarket, elsewhere, fault } = market();

test('a buyer finds tomatoes at a market, and puts them into the basket', async () => {
  const buyer = await atMarket();
  await buyer.press('Filters');
  await buyer.press('Stores');
  await buyer.press('Home');
  await buyer.see('Places in Dushanbe');
  await buyer.press('Catalogue');
  await buyer.see('Market products');
  await buyer.press('Compare prices');
  await buyer.press('Tomatoes · kg');
  await buyer.press('Lowest price first');
  await buyer.see('Arithmetic mean');
  await buyer.press('Home');
  await buyer.press(/^Keldora Market · DEMO/);
  await buyer.press('New');
  await buyer.see('New arrivals');
  await buyer.press('Back');
  await buyer.press('Next page');
  // Whoever looks for something else begins at its first page, and so does whoever comes back from that.
  await buyer.press('Herbs');
  await buyer.press('Clear search and filters');
  await buyer.see('Tomatoes');
  // No way back means that this is the first page.
  await buyer.miss('Previous page');
  await buyer.press('Next page');
  await buyer.press('Previous page');
  await buyer.press('About');
  await buyer.press('Sellers and information');
  await buyer.press(/^Anvar Vegetables/);
  await buyer.press(/^Choose quantity · Tomatoes/);
  await buyer.press('Increase quantity');
  await buyer.type('Quantity', '1,25');
  await buyer.see('Enter a permitted quantity');
  // The comma is read as a decimal sign: 1,5 is permitted for tomatoes, while 1,25 was refused
  // just above.
  await buyer.type('Quantity', '1,5');
  await buyer.press('About the product');
  await buyer.see('Similar products');
  // What she ordered before isn't what she has in her basket.
  const news = await buyer.withhold(/\/basket$/);
  await buyer.press(/^Add to basket/);
  // Seen while the news of the basket is still held back, so it cannot come from there.
  await buyer.see('Continue checkout');
  news();
  await buyer.see('Added to cart.');
  await buyer.press('Continue shopping');
  await buyer.press(/^Choose quantity · Cucumbers/);
  await buyer.see('Cucumbers');
});

test('whoever has never bought anything fills a first basket, also when the answer is lost', async () => {
  const madina = await atMarket(demoPeople.firstTimer);
  await madina.press('Basket');
  await madina.see('No goods in your cart');
  await madina.press('Places');
  await madina.press(/^Keldora Market · DEMO/);
  await madina.press(/^Choose quantity · Dill/);
  await madina.press('Increase quantity');
  // The answer is lost for the basket's context and not for the goods, yet a single Check result
  // has to end with the goods in the basket.
  await fault({ kind: 'lose', method: 'POST', path: '/basket/context' });
  await madina.press(/^Add to basket/);
  await madina.press('Check result');
  await madina.see('Added to cart.');
  await madina.press('Continue checkout');
});

test('what nobody has on sale is bought as a market runner saw it, or looked for', async () => {
  const buyer = await atMarket();
  await buyer.press(/^Keldora Market · DEMO/);
  await buyer.press('Sellers and information');
  await buyer.press('Other ways to find products');
  await buyer.press('Found at the market');
  await buyer.see('Details · Honey');
  await buyer.press('Market collections');
  await buyer.press(/^Jamshed Odinaev/);
  await buyer.press('Details · Onions');
  await buyer.press('Back');
  await buyer.press('Details · Potatoes');
  await buyer.type('Requested quantity', '2');
  await buyer.press('About the product');
  await buyer.press('Add request');
  await buyer.see('Potatoes');
  await buyer.press('Home');
  await buyer.press(/^Keldora Market · DEMO/);
  await buyer.press('Find for me');
  await buyer.press('Find for me · Watermelon');
  await buyer.type('What to find', 'Ripe, for today');
  await buyer.type('Maximum unit price', '60');
  // Tomatoes may be bought by 1,5 but watermelons may not, so what is permitted depends on the
  // goods.
  await buyer.type('Quantity', '1,5');
  await buyer.see('Enter a permitted quantity');
  await buyer.type('Quantity', '2');
  await fault({ kind: 'lose', method: 'POST', path: '/baskets/*/sourced-lines' });
  await buyer.press('Add request');
  await buyer.press('Check result');
  await buyer.see('Ripe, for today');
  await buyer.press('Continue checkout');
  await buyer.press('Delivery');
  await buyer.press('Choose a saved delivery address');
  await buyer.press(/^Home:/);
  await buyer.press('Agree to the search reward');
  await buyer.inSight('I approve the shown maximum possible search reward');
});

test('whoever looks for goods among the places is led to them', async () => {
  const buyer = await atMarket();
  await buyer.press('Home');
  await buyer.type('Search places or districts', 'Almonds');
  await buyer.press('Search');
  await buyer.press('Find products · Almonds');
  await buyer.press(/^Choose quantity · Almonds/);
  await buyer.press('Back');
  // The words searched for among the places have come along to the goods, and are still there
  // after a look at one of them.
  expect(await buyer.field('In all points of this city').inputValue()).toBe('Almonds');
  await buyer.type('In all points of this city', 'Potatoes');
  await buyer.press('Search');
  await buyer.press('Places · Potatoes');
  await buyer.press(/^Keldora Market · DEMO/);
  await buyer.press('Details · Potatoes');
  await buyer.press('Back');
  await buyer.press('Clear search and filters');
  // Tomatoes don't match the search for potatoes, so seeing them shows that it is gone.
  await buyer.see('Tomatoes');
});

test('a category that only a market runner has goods in leads to them', async () => {
  const buyer = await atMarket();
  await buyer.press(/^Keldora Market · DEMO/);
  await buyer.press('More matching categories');
  await buyer.see('Dill');
  await buyer.press('Honey and sweets');
  await buyer.miss('Dill');
  await buyer.press('Details · Honey');
  await buyer.press('Back');
  // The categories were paged on above, and Herbs stands on the page before.
  await buyer.press('Previous page');
  await buyer.press('Herbs');
  await buyer.see('Dill');
});

test('the places of a city are found on a map, with what can be had there', async () => {
  const buyer = await atMarket();
  await buyer.see('Keldora Market · DEMO');
  // Changing the hash doesn't reload the page, so the running app itself has to follow it to the
  // map.
  await buyer.page.evaluate(() => (location.hash = 'map'));
  await buyer.press('Filters');
  await buyer.press('Supermarket');
  await buyer.press('List');
  await buyer.see('Navruz supermarket');
  await buyer.press('Clear filters');
  await buyer.type('Search markets and shops', 'Potatoes');
  await buyer.press('Search');
  await buyer.press('Details · Keldora Market · DEMO');
  await buyer.see('Potatoes');
  await buyer.press('Show on map');
  await buyer.press('Details · Potatoes');
});

test('what a seller puts on sale comes to a buyer who reads, and so does its new price', async () => {
  const { offer, price } = stall(await elsewhere('owner'), demoPoints.greensBack);
  const buyer = await atMarket();
  await buyer.press(/^Keldora Market · DEMO/);
  // The list has to be open before the offer is made, or the goods would simply be there from the
  // start.
  await buyer.see('Tomatoes');
  const id = await offer('Basil from Hisor', '7.20');
  await buyer.see('Basil from Hisor');
  await buyer.press(/^Choose quantity · Basil from Hisor/);
  await buyer.see('7.20 TJS / bunch');
  await price(id, 'Basil from Hisor', '8.10');
  // The price changes while the buyer has these goods open. The screen must follow before they are
  // added, so that 8.10 and not 7.20 goes into the basket.
  await buyer.see('8.10 TJS / bunch');
  await buyer.press(/^Add to basket/);
  await buyer.see('Basil from Hisor');
  await buyer.see('8.10 TJS');
});

test('a buyer who loses the line on the second page finds page, search and category as they were', async () => {
  const { offer, price } = stall(await elsewhere('owner'), demoPoints.greensFront);
  const ids = [];
  // Awaited one by one, so `ids` is in the order of the numbers and its last entry is Basil 24.
  for (let number = 1; number <= 24; number += 1) ids.push(await offer(`Basil ${number}`));
  const buyer = await atMarket();
  await buyer.press('Home');
  await buyer.press('Catalogue');
  await buyer.press('Herbs');
  await buyer.type('In all points of this city', 'Basil');
  await buyer.press('Search');
  await buyer.see('Basil 24');
  await buyer.press('Next page');
  await buyer.see('Basil 4');

  // Meanwhile, something on the first page costs more: nobody has to begin again for that.
  const context = buyer.page.context();
  // Cut off first and only then repriced, so the buyer cannot hear of the change when it happens.
  await context.setOffline(true);
  await price(ids.at(-1)!, 'Basil 24', '9');
  // Only a page after the first is asked for with a cursor. The wait is set up before the line
  // returns, as the app may read at once.
  const readAgain = buyer.page.waitForResponse(/\/offers\?.*cursor=/);
  await context.setOffline(false);
  await readAgain;
  await buyer.see('Basil 4');
  expect(await buyer.field('In all points of this city').inputValue()).toBe('Basil');
  // Matches one name as long as there are fewer than 40 goods; Basil 40 would begin the same way.
  await buyer.press(/^Choose quantity · Basil 4/);
  await buyer.press('Back');
  await buyer.press('Previous page');
  await buyer.see('9.00 TJS / bunch');
});

test('whoever is new begins their profile with their name, adds a photo, and goes on shopping from there', async () => {
  const madina = await atMarket(demoPeople.firstTimer);
  await madina.press('Profile');
  await madina.see('Personal details');
  await madina.press('Back');
  await madina.press('Profile photo');
  expect(await madina.canPress('Take current photo')).toBe(false);
  await madina.press('Continue');
  await madina.press('Take current photo');
  await madina.press('Capture and submit');
  await madina.press('Confirm this photo');
  await madina.see('Private evidence preview');
  await madina.miss('Working portrait');
  await madina.press('Back');
  await madina.press('Orders');
  // Shows that the profile has really been left, so that finding this text again below means
  // something.
  await madina.miss('Home, work and other places');
  await madina.press('Profile');
  await madina.see('Home, work and other places');
});

test('what a buyer has changed on another phone stays when they save their name on this one', async () => {
  const buyer = await atMarket();
  await buyer.press('Profile');
  await buyer.press('Name and date of birth');
  await buyer.type('First and last name', 'Zarina Saidova');
  const other = await elsewhere('buyer');
  const { profile } = (await other.read('/onboarding/me')).data as { profile: { current_revision: number; data: object } };
  // They save before this phone has heard of it.
  const news = await buyer.withhold(/\/onboarding\/me$/);
  // The rest of the profile is sent back unchanged, and only the birth date is new. The revision
  // moves on, while the phone still holds the old one.
  await other.write('PUT', '/onboarding/profile', { ...profile.data, birth_date: '1990-01-31', expected_revision: profile.current_revision });
  await buyer.press('Save');
  news();
  await buyer.see(/^This has been changed meanwhile/);
  // Saving stays shut until the buyer has decided what becomes of the edits.
  expect(await buyer.canPress('Save')).toBe(false);
  await buyer.press('Keep my edits over the latest data');
  await buyer.press('Save');
  await buyer.see('Saved');
  // The name comes from this phone and the date from the other; had either save overwritten the
  // whole profile, one of them would be missing.
  expect((await other.read('/onboarding/me')).data['profile']).toMatchObject({ data: { full_name: 'Zarina Saidova', birth_date: '1990-01-31' } });
});

test('a buyer leaves nothing on a phone that somebody else takes up', async () => {
  const phone = await atMarket();
  // Looks around first, so that there is something to leave behind.
  await phone.press('Orders');
  await phone.press('Profile');
  await phone.press('Account access');
  await phone.press('Sign out');
  await phone.see('Sign in');
  // Names ending in `_installation` may stay after signing out. The rest is polled, because it may
  // still be on its way out when Sign in appears.
  const kept = () => phone.page.evaluate(() => Object.keys(localStorage).filter(name => !name.endsWith('_installation')));
  await expect.poll(kept).toEqual([]);
  await phone.signIn(demoPeople.firstTimer);
  // The next person is asked for the city anew, and doesn't inherit the last one's.
  await phone.press('Dushanbe');
});
