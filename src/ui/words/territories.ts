/*
 * Names countries and cities in the reader's language. Each name goes through a chain of sources,
 * from a translation down to the bare code, so an unknown place still gets a label. City lookup
 * ends in country lookup, and both rely on the tables here, which are keyed by upper-case country
 * codes.
 */
import { copy } from '../../base/texts';

const countries = copy({
  TJ: ['Tajikistan', 'Таджикистан', 'Тоҷикистон', 'Tayikistán', 'Tojikiston'],
  RU: ['Russia', 'Россия', 'Русия', 'Rusia', 'Rossiya'],
  UZ: ['Uzbekistan', 'Узбекистан', 'Ӯзбекистон', 'Uzbekistán', 'O‘zbekiston'],
  US: ['United States', 'США', 'ИМА', 'Estados Unidos', 'AQSh'],
});

/**
 * Keys are the country, one space and the city code in lower case, with any hyphen or underscore
 * kept. The country is part of the key, so the same code under another country does not match.
 */
const cities = copy({
  'TJ dushanbe': ['Dushanbe', 'Душанбе', 'Душанбе', 'Dusambé', 'Dushanbe'],
  'TJ bokhtar': ['Bokhtar', 'Бохтар', 'Бохтар', 'Bojtar', 'Boxtar'],
  'TJ vahdat': ['Vahdat', 'Вахдат', 'Ваҳдат', 'Vahdat', 'Vahdat'],
  'TJ kulob': ['Kulob', 'Куляб', 'Кӯлоб', 'Kulob', 'Ko‘lob'],
  'TJ istaravshan': ['Istaravshan', 'Истаравшан', 'Истаравшан', 'Istaravshan', 'Istaravshan'],
  'TJ tursunzoda': ['Tursunzoda', 'Турсунзаде', 'Турсунзода', 'Tursunzoda', 'Tursunzoda'],
  'TJ khujand': ['Khujand', 'Худжанд', 'Хуҷанд', 'Juyand', 'Xo‘jand'],
  'RU moscow': ['Moscow', 'Москва', 'Маскав', 'Moscú', 'Moskva'],
  'UZ tashkent': ['Tashkent', 'Ташкент', 'Тошканд', 'Taskent', 'Toshkent'],
  'UZ samarkand': ['Samarkand', 'Самарканд', 'Самарқанд', 'Samarcanda', 'Samarqand'],
  'US jacksonville': ['Jacksonville', 'Джексонвилл', 'Ҷексонвилл', 'Jacksonville', 'Jeksonvill'],
});

/** The words of the country and city fields. */
export const territoryText = copy({
  country: ['Country', 'Страна', 'Кишвар', 'País', 'Mamlakat'],
  choose: ['Choose country', 'Выберите страну', 'Кишварро интихоб кунед', 'Elige el país', 'Mamlakatni tanlang'],
  city: ['City', 'Город', 'Шаҳр', 'Ciudad', 'Shahar'],
  chooseCity: ['Choose city', 'Выберите город', 'Шаҳрро интихоб кунед', 'Elige la ciudad', 'Shaharni tanlang'],
  noCities: ['No available cities yet', 'Доступных городов пока нет', 'Ҳоло шаҳри дастрас нест', 'Aún no hay ciudades disponibles', 'Hozircha shaharlar yo‘q'],
  pending: [
    'Reconcile the pending action before changing country',
    'Прежде чем менять страну, проверьте незавершённое действие',
    'Пеш аз иваз кардани кишвар амали анҷомнаёфтаро санҷед',
    'Revisa la acción pendiente antes de cambiar de país',
    'Mamlakatni almashtirishdan oldin tugallanmagan amalni tekshiring',
  ],
});

/** The countries in which the marketplace serves buyers. */
export const serviceCountryChoices: readonly string[] = ['TJ', 'UZ', 'RU'];

/**
 * Rules out only the United States and a missing country, so it accepts more than the choices
 * above.
 */
export const serviceCountryAvailable = (country: string | null | undefined): boolean =>
  Boolean(country) && country !== 'US';

/**
 * An empty fallback counts as none: KZ with '' gives "KZ", while KZ with "Казахстан" gives that
 * name.
 */
export const territoryCountryName = (country: string, language: string, fallback?: string | null): string =>
  countries(language, country) ?? (fallback || country);

export const buyerCountryName = (country: string, language: string): string => territoryCountryName(country, language);

/**
 * Decides when local_name may be shown: "Samarqand" appears to a reader of uz, but not of en. A
 * country absent here never uses its local name.
 */
const ownLanguages = new Map([['TJ', 'tg'], ['RU', 'ru'], ['UZ', 'uz'], ['US', 'en']]);

type Names = Readonly<Record<string, string>> | null;

/** What a record says about the name of a city. */
export type CityNames = {
  readonly city_names?: Names;
  readonly data?: { readonly city_names?: Names } | null;
  readonly city_code?: string | null;
  /** The name in the country's own language. */
  readonly local_name?: string | null;
  readonly city_name?: string | null;
  readonly name?: string | null;
};

export function territoryCityName(city: CityNames, country: string, language: string): string {
  // An empty translation gives way to the nested one. One made of spaces does not: it is taken
  // here, fails the next check, and the search goes on with the city code.
  const translated = city.city_names?.[language] || city.data?.city_names?.[language];
  if (translated?.trim()) return translated;
  // Brings " DushanBe " to "dushanbe", the form the table keys have.
  const code = (city.city_code ?? '').trim().toLowerCase();
  // Only for display when no name is found: "nizhny_novgorod-2" ends as "Nizhny novgorod 2". The
  // lookup uses the code itself.
  const words = code.replace(/[_-]/g, ' ');
  // The order is the priority, and || lets an empty string pass on to the next source. Without a
  // code the capitalised words are '' too, which leaves the country's name as the last resort.
  return (
    cities(language, `${country} ${code}`) ||
    (ownLanguages.get(country) === language && city.local_name) ||
    city.city_name ||
    city.name ||
    words.charAt(0).toUpperCase() + words.slice(1) ||
    territoryCountryName(country, language)
  );
}

export const buyerCityName = territoryCityName;
