import { type Catalogue, languages, type Texts } from '../base/texts';
import { blockers } from './blockers';
import { labels } from './labels';
import { refusals } from './refusals';
import { sameAs } from './same';
import { screens } from './screens';
import { signIn } from './signIn';
import { states } from './states';
import { work } from './work';

type Rows = Readonly<Record<string, Texts>>;

/** What any screen may say. */
export const everywhere = { ...signIn, ...screens, ...labels, ...states, ...blockers, ...refusals, ...work } satisfies Rows;

/** What only some screens say, by subject. The row of a screen names those that it needs. */
export const subjects = {
  business: async () => (await import('./business')).business,
  places: async () => (await import('./places')).places,
  market: async () => (await import('./market')).market,
  map: async () => (await import('./map')).map,
  store: async () => (await import('./store')).store,
  person: async () => (await import('./person')).person,
  onboarding: async () => (await import('./onboarding')).onboarding,
  partner: async () => (await import('./partner')).partner,
  imports: async () => (await import('./imports')).imports,
  printing: async () => (await import('./printing')).printing,
  scans: async () => (await import('./scans')).scans,
  sales: async () => (await import('./sales')).sales,
  management: async () => (await import('./management')).management,
  staff: async () => (await import('./staff')).staff,
  report: async () => (await import('./report')).report,
  storage: async () => (await import('./storage')).storage,
  warehouse: async () => (await import('./warehouse')).warehouse,
  money: async () => (await import('./money')).money,
  recipient: async () => (await import('./recipient')).recipient,
  replacement: async () => (await import('./replacement')).replacement,
  custody: async () => (await import('./custody')).custody,
  courier: async () => (await import('./courier')).courier,
  runner: async () => (await import('./runner')).runner,
  runnerTasks: async () => (await import('./runnerTasks')).runnerTasks,
} satisfies Readonly<Record<string, () => Promise<Rows>>>;
export type Subject = keyof typeof subjects;

type Late = { [Name in Subject]: keyof Awaited<ReturnType<(typeof subjects)[Name]>> }[Subject];
/** Keys that end in a code of the server: which codes there are isn't known here. */
type Coded =
  | `${string}.${'state' | 'blocker' | 'dimension' | 'permission'}.${string}`
  | `qel.${'phoneState' | 'plate'}.${string}`
  | `tolvar.${'cameraPurpose' | 'map.open' | 'map.day' | 'map.filter'}.${string}`
  | `labels.${'page' | 'mode' | 'orientation' | 'native'}.${string}`;
/** What `t` can be asked for. */
export type Key = keyof typeof everywhere | Late | keyof typeof sameAs | Coded;

type Table = Record<string, string>;

/** A table without inherited members: "constructor" is no key of it. */
const tables: readonly Table[] = languages.map(() => Object.create(null));

/** The messages by language, as far as they were loaded. */
export const TOLVAR_TRANSLATIONS: Readonly<Record<string, Readonly<Table>>> = Object.assign(
  Object.create(null),
  Object.fromEntries(languages.map((language, column) => [language, tables[column]])),
);

function add(rows: Rows): void {
  for (const [key, texts] of Object.entries(rows)) tables.forEach((table, column) => (table[key] = texts[column]!));
  for (const [key, source] of Object.entries(sameAs))
    for (const table of tables) if (source in table) table[key] = table[source]!;
}
add(everywhere);

/** From then on, the words of these subjects are there. */
export const loadWords = async (...names: readonly Subject[]): Promise<void> =>
  (await Promise.all(names.map(name => subjects[name]()))).forEach(add);

/** The marketplace's messages for the lookup `t`. */
export const marketplaceCatalogue: Catalogue = (language, key) => TOLVAR_TRANSLATIONS[language]?.[key];
