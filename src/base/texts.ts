/** The five languages, in the order in which every row of texts holds them. */
export const languages = ['en', 'ru', 'tg', 'es-419', 'uz'] as const;
export type Language = (typeof languages)[number];

/** One text in the five languages. */
export type Texts = readonly [en: string, ru: string, tg: string, es: string, uz: string];

export const isLanguage = (value: unknown): value is Language => languages.includes(value as Language);

/** The column of a language; a language outside the five reads English. */
export const textIn = (texts: Texts, language: string): string =>
  texts[Math.max(0, languages.indexOf(language as Language))]!;

/** A code from outside, which may have a text. What is written out in the code, and no key, is misspelt. */
type Code<Key, Asked> = string extends Asked ? Asked : Extract<Asked, Key> extends never ? never : Asked;

export interface Say<Key> {
  (language: string, key: Key): string;
  <Asked extends string>(language: string, code: Asked & Code<Key, Asked>): string | undefined;
}

/** A module's own texts: `say(language, key)`. A key outside the table gives no text. */
export const copy = <Key extends string>(rows: Readonly<Record<Key, Texts>>): Say<Key> =>
  ((language: string, key: Key) => (Object.hasOwn(rows, key) ? textIn(rows[key], language) : undefined)) as Say<Key>;

/** The same in one language: `const say = spoken(cartCopy, language)`. */
export const spoken = <Key>(texts: Say<Key>, language: string) => (key: Key): string => texts(language, key);

/** Like `copy`, but a key outside the table stands for itself. */
export function copyOrKey(rows: Readonly<Record<string, Texts>>) {
  const say = copy(rows);
  return (language: string, key: string): string => say(language, key) ?? key;
}

/** Texts for the lookup `t`: a missing key or a language outside the five gives none. */
export type Catalogue = (language: string, key: string) => string | undefined;

export function catalogue(rows: Readonly<Record<string, Texts>>): Catalogue {
  return (language, key) => {
    const column = languages.indexOf(language as Language);
    return column >= 0 && Object.hasOwn(rows, key) ? rows[key]![column] : undefined;
  };
}

/** The size of a text as it is sent and stored. */
export function utf8Size(text: string): number {
  let size = 0;
  for (const character of text) {
    const code = character.codePointAt(0)!;
    size += code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
  }
  return size;
}
