/*
 * Drives the app in a browser through what can happen to an account: signing in and out, sessions
 * that end or run out, recovery codes, the choice of language and the offer of a newer release.
 * The tests take their phones from one `market`, and `fault` makes the service refuse, lose an
 * answer or let a session expire. A fault is ordered before the step that is to meet it. Being
 * signed in shows as `home`, being signed out as 'Continue without password'.
 */
import { expect, test } from 'vitest';
import { demoPeople as demo } from '../core/demo';
import { market } from './market';

/**
 * Support approves after 300 ms, so the newcomer who closes the app meanwhile gets an answer
 * without anybody acting for support.
 */
const { person, atWork, fault, publish } = market({ approveAfter: 300 });
const home = 'Choose country';

test('a number typed without a password is there with one, and the browser’s own way back stays in the app', async () => {
  const owner = await person();
  await owner.type('Phone number', '+992900000');
  await owner.press('Sign in with password');
  const phone = owner.field('Phone with country code');
  // `inputValue` reads just once, so it is polled until the number has been carried over into this
  // form.
  await expect.poll(() => phone.inputValue()).toBe('+992900000');
  await owner.press('Forgot password');
  await owner.see('Recovery code');
  await owner.goBack();
  await owner.miss('Recovery code');
  await expect.poll(() => phone.inputValue()).toBe('+992900000');
});

test('a person signs in with a password, is still there after a reload, and signs out', async () => {
  const owner = await person();
  await owner.press('Sign in with password');
  await owner.type('Phone with country code', demo.owner.phone);
  await owner.type('Password', 'not the password');
  await owner.press('Sign in');
  await owner.see('Could not sign in. Check your details and connection.');
  await owner.type('Password', demo.owner.password);
  await owner.press('Sign in');
  await owner.see(home);
  await owner.reload();
  await owner.see(home);
  await owner.signOut();
  await owner.press('Sign in with password');
  // This shows that the form is open. Only then does the missing error tell that the failed
  // attempt is forgotten.
  await owner.see('Forgot password');
  await owner.miss('Could not sign in. Check your details and connection.');
  await owner.reload();
  await owner.see('Continue without password');
});

test('a browser that opens the app in several tabs at once stays signed in', async () => {
  const owner = await person();
  await owner.signIn(demo.owner);
  await owner.see(home);
  const context = owner.page.context();
  const tabs = [owner.page, await context.newPage(), await context.newPage()];
  // A starting app resumes its session, so three tabs that load together ask for it at the same
  // moment. The second round begins with what the first has left behind, and fails if one tab has
  // spoiled the session for the others.
  for (let start = 0; start < 2; start += 1) {
    await Promise.all(tabs.map(tab => tab.goto(new URL(owner.page.url()).origin)));
    await Promise.all(tabs.map(tab => tab.getByText(owner.says(home)).first().waitFor()));
  }
});

test('a session that the server has ended is renewed on the return to the app, or its person signs in again', async () => {
  const owner = await person();
  await owner.signIn(demo.owner);
  await owner.see(home);
  // Refuses the question who is signed in, then puts the app away and takes it up again, which
  // makes it ask.
  const back = async () => {
    await fault({ kind: 'refuse', method: 'GET', path: '/users/me', status: 401 });
    await owner.inFront(false);
    await owner.inFront(true);
  };
  // Listened for before `back()`, since the answer may have passed by the time that is done.
  const renewed = owner.page.waitForResponse(/session\/resume$/);
  await back();
  await renewed;
  // Only a session that was taken once is renewed again.
  await owner.page.waitForResponse(answer => answer.url().endsWith('/users/me') && answer.ok());
  await owner.see(home);
  // With the renewal refused as well, nothing is left but to sign in.
  await fault({ kind: 'refuse', method: 'POST', path: '/auth/mobile/session/resume', status: 401 });
  await back();
  await owner.see('Continue without password');
});

test('a session that runs out while a price is typed takes nothing away, and the save goes through', async () => {
  const owner = await atWork();
  await owner.press('Bahor Greens · DEMO');
  await owner.press('Products');
  await owner.press(/^Row 4, stall 12/);
  await owner.press('Add product');
  await owner.press(/Dill/);
  await owner.type('Unit price', '4.25');
  // The session ends between the typing and the save, so the save itself has to survive the
  // renewal.
  await fault({ kind: 'expire' });
  await owner.press('Save');
  await owner.see('Not published. Buyers cannot see this draft.');
  expect(await owner.field('Unit price').inputValue()).toMatch(/^4[.,]25$/);
  await fault({ kind: 'expire' });
  await owner.press('Back to my listings');
  // The dot stands for any character here, so a price written as 4,25 passes as well.
  await owner.see(/^4.25 TJS/);
});

test('who signs in again after the server has ended their session is at work again', async () => {
  const owner = await atWork();
  await owner.see('Bahor Greens · DEMO');
  await fault({ kind: 'refuse', method: 'GET', path: '/users/me', status: 401 });
  // Without this second refusal the app would renew the session by itself, and nobody would have
  // to sign in.
  await fault({ kind: 'refuse', method: 'POST', path: '/auth/mobile/session/resume', status: 401 });
  await owner.inFront(false);
  await owner.inFront(true);
  await owner.signIn(demo.owner);
  await owner.workIn('Tajikistan', 'Dushanbe');
  await owner.see('Bahor Greens · DEMO');
});

test('a browser that clears its database asks for a new sign-in, which it keeps', async () => {
  const owner = await person();
  const { page } = owner;
  // Playwright offers this kind of session in Chromium only.
  const browser = await page.context().newCDPSession(page);
  // Only IndexedDB is emptied. Cookies and local storage stay, so the app finds some of its traces
  // and not others.
  const clear = () => browser.send('Storage.clearDataForOrigin', { origin: new URL(page.url()).origin, storageTypes: 'indexeddb' });
  await owner.signIn(demo.owner);
  await owner.see(home);
  await clear();
  await owner.reload();
  await owner.see('Continue without password');
  // This time the database goes while the page is open, with no reload before the sign-in. The
  // reload at the end shows that the new session was stored all the same.
  await clear();
  await owner.signIn(demo.owner);
  await owner.see(home);
  await owner.reload();
  await owner.see(home);
});

test('a resume whose answer is lost is tried again and succeeds', async () => {
  const owner = await person();
  await owner.signIn(demo.owner);
  await owner.see(home);
  await fault({ kind: 'lose', method: 'POST', path: '/auth/mobile/session/resume', times: 1 });
  // Installed before the reload, so that the timers of the starting app run on this clock.
  await owner.page.clock.install();
  await owner.reload();
  await owner.see('Could not update details.');
  // Lets 16 seconds pass at once, which brings on the next try. The message has to be seen first,
  // or the time might jump before the app has begun to wait.
  await owner.page.clock.fastForward(16000);
  await owner.see(home);
});

test('support lets a person in who has no password, even when the app was closed meanwhile', async () => {
  const newcomer = await person();
  await newcomer.type('Phone number', '+992 (90) 000-00-04');
  await newcomer.press('Continue without password');
  // Three groups of four, as in ABCD-EF23-GH45. Once the code is there the request has been made,
  // so the reload interrupts the waiting and not the asking.
  await newcomer.see(/^[A-Z2-7]{4}-[A-Z2-7]{4}-[A-Z2-7]{4}$/);
  await newcomer.reload();
  await newcomer.see('Access confirmed');
  await newcomer.press('Sign in');
  await newcomer.see(home);
});

test('a new account sets its password and comes back with it, and with its recovery code', async () => {
  const phone = '+992901112233';
  const owner = await person();
  await owner.press('Create an account');
  await owner.type('First and last name', 'Test Person');
  await owner.type('Phone with country code', phone);
  await owner.press(/^Country/);
  await owner.press('Tajikistan');
  await owner.press('Create an account');
  await owner.see(home);

  // The answer is held back until `answer()` is called. Otherwise 'Loading' could be gone before
  // anybody looks for it.
  const answer = await owner.withhold(/\/auth\/mobile\/credentials$/);
  await owner.openSecurity();
  await owner.page.getByLabel(owner.says('Loading')).waitFor();
  answer();
  await owner.type('New password', 'market-2026');
  await owner.press('Set account password');
  await owner.see('Save this one-use recovery code privately before continuing.');
  // Read while it is on the screen, because the recovery after signing out needs it.
  const code = await owner.page.getByText(/^[A-Z0-9]+(-[A-Z0-9]+)+$/).innerText();
  await owner.press('I saved the code');
  await owner.signOut();

  await owner.press('Sign in with password');
  await owner.press('Forgot password');
  await owner.type('Phone with country code', phone);
  await owner.type('Recovery code', code);
  // Another password than the first, so the sign-in below proves that the recovery has replaced
  // it.
  await owner.type('New password', 'market-2027');
  await owner.press('Recover password');
  await owner.see('Save this one-use recovery code privately before continuing.');
  await owner.press('I saved the code');
  await owner.type('Password', 'market-2027');
  await owner.press('Sign in');
  await owner.see(home);
});

test('a session that runs out neither keeps a password from being changed nor takes its new recovery code away', async () => {
  const owner = await person();
  await owner.page.clock.install();
  await owner.signIn(demo.owner);
  await owner.see(home);
  await fault({ kind: 'expire' });
  await owner.openSecurity();
  await owner.type('Password', demo.owner.password);
  // The same password again, so that `demo.owner` still holds what opens this account.
  await owner.type('New password', demo.owner.password);
  await fault({ kind: 'expire' });
  await owner.press('Set account password');
  await owner.see('Save this one-use recovery code privately before continuing.');
  // The third expiry comes while the new code is on the screen. When 31 seconds have passed the
  // page fetches the credentials again, and the code must still be there to be confirmed.
  await fault({ kind: 'expire' });
  const renewed = owner.page.waitForResponse(answer => answer.url().endsWith('/credentials') && answer.ok());
  await owner.page.clock.fastForward(31_000);
  await renewed;
  await owner.press('I saved the code');
});

test('the app speaks the language of the phone, and the one chosen holds after a restart', async () => {
  const seller = await person({ locale: 'ru-RU' });
  await seller.see('Продолжить без пароля');
  await seller.press(/Русский/);
  await seller.press('O‘zbekcha');
  // The button still speaks Russian: the new language takes hold once it is pressed.
  await seller.press('Продолжить');
  await seller.see('Parolsiz davom etish');
  await seller.reload();
  await seller.see('Parolsiz davom etish');
});

test('a newer release is offered once the home stands still, and not again after "Later"', async () => {
  await publish({ versionCode: 99, versionName: '1.9.0' });
  const owner = await person();
  await owner.signIn(demo.owner);
  await owner.see('Update available');
  await owner.see('1.9.0');
  await owner.press('Later');
  await owner.miss('Update available');
  await owner.openSecurity();
  await owner.press('Back');
  await owner.see(home);
  // An offer that isn't there yet could still come, so it gets two seconds before its absence
  // counts.
  await owner.page.waitForTimeout(2000);
  await owner.miss('Update available');
});

test('a connection that breaks on the way in only makes it longer', async () => {
  const owner = await person();
  let broken = 0;
  // The first request for this script breaks off, and later ones pass.
  await owner.page.route('**/Inside-*.js', route => ((broken += 1) === 1 ? route.abort() : route.continue()));
  await owner.reload();
  await owner.signIn(demo.owner);
  await owner.see(home);
  // Proves that the script was asked for again. If the pattern matched no file, `broken` would
  // stay 0 and the rest would pass without testing anything.
  expect(broken).toBeGreaterThan(1);
});
