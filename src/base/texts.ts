/** The five languages, in the order in which every row of texts holds them. */
export const languages = ['en', 'ru', 'tg', 'es-419', 'uz'] as const;
export type Language = (typeof languages)[number];

/** One text in the five languages. */
export type Texts = readonly [en: string, ru: string, tg: string, es: string, uz: string];

export const isLanguage = (value: unknown): value is Language => languages.includes(value as Language);

/** The column of a language; a language outside the five reads English. */
export const textIn = (texts: Texts, language: string): string =>
  texts[Math.max(0, languages.indexOf(language as Language))]!;

/** A module's own texts: `say(language, key)`. A key outside the table gives no text. */
export function copy<Key extends string | number>(rows: Readonly<Record<Key, Texts>>) {
  function say(language: string, key: Key): string;
  function say(language: string, key: string): string | undefined;
  function say(language: string, key: string | number) {
    return Object.hasOwn(rows, key) ? textIn(rows[key as Key], language) : undefined;
  }
  return say;
}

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
