/*
 * Mounts the provider over an in-memory store and checks which language it speaks as the device
 * locale, the stored value and the person's choices compete. The tests go through `speak`, which
 * hands back the live hook result once the first read of the store has had time to settle. Where
 * nothing valid is stored they expect English, so they depend on the test device's locale
 * resolving to it.
 */
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { catalogue } from '../../base/texts';
import { deferred } from '../../testing/deferred';
import { memoryStore } from '../../testing/memoryStore';
import { LanguageProvider, languageFromT, languageOfLocale, type TextKey, useLanguage } from './language';

const key = 'tolvar_dev_business_language';
/**
 * Words stand in the order English, Russian, Tajik, Latin American Spanish, Uzbek, so each
 * expected word below tells which language was asked.
 */
const first = catalogue({ 'a.out': ['Sign out', 'Выйти', 'Баромадан', 'Salir', 'Chiqish'] });
/**
 * 'a.out' is in both catalogues with different words, so an answer shows which one was asked
 * first. 'tolvar.back' is only here, so `languageFromT` works only if the lookup passes on from
 * `first`.
 */
const second = catalogue({
  'a.out': ['Log out', 'Выход', 'Баромад', 'Cerrar', 'Chiqib ketish'],
  'tolvar.back': ['Back', 'Назад', 'Бозгашт', 'Volver', 'Orqaga'],
});
const catalogues = [first, second];

/**
 * Callers must read `.current` anew after each change, because a render replaces the value there.
 */
async function speak(store: ReturnType<typeof memoryStore>) {
  const wrapper = ({ children }: PropsWithChildren) => (
    <LanguageProvider catalogues={catalogues} store={store}>
      {children}
    </LanguageProvider>
  );
  const { result } = renderHook(useLanguage, { wrapper });
  // The store is read in an effect and answers through a promise. This lets that answer arrive and
  // render before the caller looks; otherwise the device's language would still be showing.
  await act(async () => undefined);
  return result;
}

// Only the part before the first hyphen counts: 'tg-Cyrl-TJ' gives 'tg'. An empty locale gives an
// empty code, which is no language and so falls to 'en'.
test.each([
  ['ru-RU', 'ru'],
  ['es', 'es-419'],
  ['es-MX', 'es-419'],
  ['tg-Cyrl-TJ', 'tg'],
  ['de-DE', 'en'],
  ['', 'en'],
])('a device in "%s" speaks %s', (locale, language) => {
  expect(languageOfLocale(locale)).toBe(language);
});

test('the stored language replaces that of the device, and only if it is one of the five', async () => {
  const russian = await speak(memoryStore({ [key]: 'ru' }));
  expect(russian.current.t('a.out' as TextKey)).toBe('Выйти');
  expect(languageFromT(russian.current.t)).toBe('ru');
  // Codes are matched by exact case, so 'RU' is dropped and the device's English stays.
  const unread = await speak(memoryStore({ [key]: 'RU' }));
  expect(unread.current.t('a.out' as TextKey)).toBe('Sign out');
  // Every object inherits a `constructor`; the lookup must not take it for a text, and returns the
  // key.
  expect(unread.current.t('constructor' as TextKey)).toBe('constructor');
});

test('a language is shown once the store has it, one change at a time', async () => {
  const store = memoryStore();
  const speech = await speak(store);
  await act(async () => {
    const change = speech.current.setLanguage('uz');
    // 'tg' is a valid code, so it is refused only because the change to 'uz' is still being
    // stored.
    await expect(speech.current.setLanguage('tg')).rejects.toThrow('LANGUAGE_CHANGE_UNAVAILABLE');
    expect(speech.current.language).toBe('en');
    await change;
  });
  expect(speech.current.t('a.out' as TextKey)).toBe('Chiqish');
  expect(document.documentElement.lang).toBe('uz');
  // The failure is spent on one `set`: the last change below succeeds.
  store.fail('set');
  await expect(speech.current.setLanguage('tg')).rejects.toThrow('STORE_FAILED');
  await expect(speech.current.setLanguage('TG')).rejects.toThrow('LANGUAGE_CHANGE_UNAVAILABLE');
  // Neither the failed write nor the refused code has touched the store or the screen.
  expect([store.values[key], speech.current.language]).toEqual(['uz', 'uz']);
  // Passes only if the failed change has released its hold on storing.
  await act(() => speech.current.setLanguage('tg'));
  expect(speech.current.t('a.out' as TextKey)).toBe('Баромадан');
});

test('a choice made while the stored one is still being read wins', async () => {
  const store = memoryStore();
  const stored = deferred<string>();
  // The read stays open until the test resolves it, so the choice can come first.
  vi.spyOn(store, 'get').mockReturnValue(stored.promise);
  const speech = await speak(store);
  await act(() => speech.current.setLanguage('tg'));
  // The choice has raised the count of changes from 0 to 1, so the late 'ru' no longer matches the
  // count noted at opening and is ignored.
  await act(async () => stored.resolve('ru'));
  expect(speech.current.language).toBe('tg');
});
