/** The languages in which routes are told, by that of the app; the others read the one that most people there know. */
const narrations: ReadonlyMap<string, readonly [language: string, isFallback: boolean]> = new Map([
  ['ru', ['ru-RU', false]],
  ['tg', ['ru-RU', true]],
  ['uz', ['ru-RU', true]],
  ['es', ['es-ES', false]],
  ['en', ['en-US', false]],
]);

export type NarrationLanguageChoice = { readonly language: string; readonly isFallback: boolean };

export function resolveValhallaNarrationLanguage(appLanguage: unknown): NarrationLanguageChoice {
  const [primary = ''] = (typeof appLanguage === 'string' ? appLanguage : '').trim().toLowerCase().split(/[-_]/);
  const [language, isFallback] = narrations.get(primary) ?? ['en-US', true];
  return { language, isFallback };
}

/** The tag of a language, as "ru-RU"; null for anything else. */
export const languageTag = (value: unknown): string | null =>
  typeof value === 'string' && /^[a-z]{2,3}(-[a-z\d]{2,8}){0,3}$/i.test(value) ? value : null;
