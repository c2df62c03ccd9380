import { getLocales } from 'expo-localization';

/** The device's first language tag, such as "ru-RU". */
export const deviceLocale = (): string => getLocales()[0]?.languageTag ?? 'en';
