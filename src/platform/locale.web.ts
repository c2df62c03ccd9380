export const deviceLocale = (): string => navigator.language || 'en';

/** Screen readers choose their voice by it, and browsers whether to offer a translation. */
export const announceLanguage = (language: string): void => {
  document.documentElement.lang = language;
};

/** The language in which the app speaks. */
export const announcedLanguage = (): string => document.documentElement.lang || deviceLocale();
