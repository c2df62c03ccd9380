import { getLocales } from 'expo-localization';

/** The device's first language tag, such as "ru-RU". */
export const deviceLocale = (): string => getLocales()[0]?.languageTag ?? 'en';

/** Tells the device in which language the app speaks. */
export const announceLanguage = (language: string): void => {
  spoken = language;
};

let spoken = deviceLocale();
/** The language in which the app speaks. */
export const announcedLanguage = (): string => spoken;
