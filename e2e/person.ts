import type { Locator, Page } from 'playwright-core';
import type { Language } from '../src/base/texts';
import { deferred } from '../src/testing/deferred';
import { isWritten, reader } from './words';

/** Milliseconds in which what a journey waits for has to be there, also on a slow machine with much else to do. */
export const patience = 60_000;

/** Looks until something is there, as long as that; `why` tells what is missing. */
export async function until<Found>(look: () => Found | Promise<Found>, why: () => string): Promise<NonNullable<Found>> {
  for (const end = Date.now() + patience; Date.now() < end; await new Promise(next => setTimeout(next, 50))) {
    const found = await look();
    if (found) return found;
  }
  throw new Error(why());
}

type Hands = {
  press(name: string | RegExp): Promise<void>;
  type(label: string, text: string): Promise<void>;
};

/** What whoever has the app in hand does again and again. */
export const habits = ({ press, type }: Hands) => ({
  async signIn({ phone, password, role }: { phone: string; password: string; role?: 'driver' }) {
    await press('Sign in with password');
    if (role) await press('Work');
    await type('Phone with country code', phone);
    await type('Password', password);
    await press('Sign in');
  },
  async workIn(country: string, city: string) {
    await press(/^Country:/);
    await press(country);
    await press(/^City:/);
    await press(city);
  },
});

const isOnTop = (element: Element) => {
  const { x, y, width, height } = element.getBoundingClientRect();
  return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
};

/**
 * What a person does with the app. Journeys name the words of the screen in English, whatever language it speaks. `look`
 * is how they look at each page they pass.
 */
export function person(page: Page, language: Language = 'en', look = async (): Promise<void> => undefined) {
  const read = reader(language);
  const named = (words: string | RegExp, place: Page | Locator = page): Locator => {
    const name = read.name(words);
    return place
      .getByRole('button', { name })
      .or(place.getByRole('radio', { name }))
      .or(place.getByRole('tab', { name }))
      .or(place.getByRole('combobox', { name: read.text(words) }))
      .or(place.getByRole('switch', { name }))
      .or(place.locator('button, [role=radio], [role=checkbox]').filter({ has: page.getByText(name) }))
      .filter({ visible: true })
      .first();
  };
  let withheld = 0;
  /** Who sees the wheel turn waits, unless it is for something withheld: the page may be another in a moment. */
  const atRest = async () => {
    if (!withheld) await page.getByRole('progressbar').filter({ visible: true }).first().waitFor({ state: 'hidden' });
  };
  const press = async (name: string | RegExp) => {
    const control = named(name);
    await control.waitFor();
    await atRest();
    await look();
    // What a window covers can't be pressed. The window may go meanwhile.
    const onTop = named(name, page.getByRole('dialog'));
    if (await onTop.count()) await onTop.click({ timeout: 15000 }).catch(() => control.click());
    else await control.click();
  };
  const field = (label: string) => page.getByRole('textbox', { name: read.name(label) }).filter({ visible: true });
  const type = async (label: string | Locator, text: string) => {
    isWritten(text);
    const place = typeof label === 'string' ? field(label) : label;
    // Nobody types where they can't touch: what a busy page shows may be gone before the text is there.
    await place.click({ trial: true });
    await place.fill(text);
  };
  const text = (words: string | RegExp) => page.getByText(read.text(words)).filter({ visible: true }).first();
  const openSettings = async () => {
    await press('Additional actions');
    await press('Profile');
    await press('Settings');
  };
  return {
    page,
    look,
    press,
    type,
    field,
    /** What the screen says for these English words, to look for it in another way. */
    says: read.text,
    see: (words: string | RegExp) => text(words).waitFor(),
    async miss(words: string | RegExp) {
      await atRest();
      await text(words).waitFor({ state: 'hidden' });
    },
    /** Whether a control can be pressed now. */
    canPress: (name: string) => named(name).isEnabled(),
    /** Waits until a control can be pressed where it is, or a text be read, or a field be typed in, without scrolling. */
    async inSight(name: string) {
      const control = named(name).or(field(name)).or(text(name)).first();
      await until(() => control.evaluate(isOnTop), () => `${name} is out of sight`);
    },
    /** The next requests like this get no answer until what this gives is called. */
    async withhold(path: RegExp): Promise<() => void> {
      const { promise, resolve } = deferred<void>();
      await page.route(path, async route => {
        await promise;
        await route.continue();
      });
      withheld += 1;
      return () => {
        withheld -= 1;
        resolve();
      };
    },
    reload: () => page.reload(),
    /** The browser's own way back. */
    goBack: () => page.goBack(),
    ...habits({ press, type }),
    /** Puts the phone away, or takes it up again. */
    inFront: (visible: boolean) =>
      page.evaluate(
        visibility => {
          Object.defineProperty(document, 'visibilityState', { configurable: true, value: visibility });
          document.dispatchEvent(new Event('visibilitychange'));
        },
        visible ? 'visible' : 'hidden',
      ),
    async openSecurity() {
      await openSettings();
      await press('Account access and security');
    },
    async signOut() {
      await openSettings();
      await press('Sign out');
    },
  };
}
