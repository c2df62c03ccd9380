import { catalogue, languages, type Texts } from '../base/texts';
import { blockers } from './blockers';
import { business } from './business';
import { courier } from './courier';
import { custody } from './custody';
import { labels } from './labels';
import { map } from './map';
import { market } from './market';
import { money } from './money';
import { partner } from './partner';
import { places } from './places';
import { recipient } from './recipient';
import { replacement } from './replacement';
import { runner } from './runner';
import { runnerTasks } from './runnerTasks';
import { sameAs } from './same';
import { screens } from './screens';
import { signIn } from './signIn';
import { states } from './states';
import { store } from './store';

/** A table without inherited members, so that "constructor" is no key of it. */
function table<Value>(entries: Iterable<readonly [string, Value]>) {
  const own: Record<string, Value> = Object.create(null);
  for (const [key, value] of entries) own[key] = value;
  return own;
}

/** All subjects; a key stands in one of them only. */
export const subjects: readonly Readonly<Record<string, Texts>>[] = [
  signIn, labels, business, places, market, map, store, partner, money, recipient, replacement, custody, courier, runner,
  runnerTasks, states, blockers,
];

const rows = table(subjects.flatMap(subject => Object.entries(subject)));
for (const [key, source] of Object.entries(sameAs)) rows[key] = rows[source]!;

/** The marketplace's messages for the lookup `t`. */
export const marketplaceCatalogue = catalogue({ ...screens, ...rows });

/** The same messages by language, for those who read one language directly. */
export const TOLVAR_TRANSLATIONS: Readonly<Record<string, Readonly<Record<string, string>>>> = table(
  languages.map((language, column) => [
    language,
    table(Object.entries(rows).map(([key, texts]) => [key, texts[column]!])),
  ]),
);
