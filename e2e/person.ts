import type { Locator, Page } from 'playwright-core';

type Hands = {
  press(name: string | RegExp): Promise<void>;
  type(label: string, text: string): Promise<void>;
};

/** What whoever has the app in hand does again and again. */
export const habits = ({ press, type }: Hands) => ({
  async signIn({ phone, password }: { phone: string; password: string }) {
    await press('Sign in with password');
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

/** What a person does with the app, in the words of the screen. */
export function person(page: Page) {
  const named = (name: string | RegExp): Locator =>
    page
      .getByRole('button', { name, exact: typeof name === 'string' })
      .or(page.getByRole('radio', { name, exact: typeof name === 'string' }))
      .or(page.getByRole('tab', { name, exact: typeof name === 'string' }))
      .or(page.getByRole('combobox', { name }))
      .filter({ visible: true })
      .first();
  const press = (name: string | RegExp) => named(name).click();
  const type = (label: string, text: string) =>
    page.getByRole('textbox', { name: label, exact: true }).filter({ visible: true }).fill(text);
  const text = (words: string | RegExp) => page.getByText(words).filter({ visible: true }).first();
  const openSettings = async () => {
    await press('Additional actions');
    await press('Profile');
    await press('Settings');
  };
  return {
    page,
    press,
    type,
    see: (words: string | RegExp) => text(words).waitFor(),
    miss: (words: string | RegExp) => text(words).waitFor({ state: 'hidden' }),
    reload: () => page.reload(),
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
