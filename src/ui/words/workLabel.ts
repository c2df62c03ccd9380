/*
 * Turns raw values such as codes, amounts, dates and catalogue texts into the words shown in the
 * work app. `workLabel` is the centre: it tries a fixed sequence of recognisers, each returning
 * undefined when the text is not its kind, and ends with `referenceLabel`. `catalogueText` calls
 * back into `workLabel`, so a wording found for a code is made plainer as well. Notices, blocker
 * messages, record labels and translations build on that result and add their own special cases.
 * The only module state is constant tables and patterns.
 */
import type { Catalogue } from '../../base/texts';
import { marketplaceCatalogue } from '../../catalogue';
import { type Blocker, blockerCodes, blockerText } from './blockers';
import { utcText } from './dates';
import type { Translate } from './language';
import { currencyNotConfirmed, formatCurrencyAmount } from './money';
import { referenceLabel } from './reference';
import { type WorkKey, workText } from './workText';
import { plainerCatalogue, plainerKeys, plainerText, workCode, workReview } from './workWords';

/**
 * Matched on the exact text, before any other step. The keys `true` and `false` are strings
 * because `workLabel` converts booleans with `String` first.
 */
const states = new Map<string, WorkKey>([
  ['TAXI', 'taxi'],
  ['COURIER', 'courier'],
  ['KARVO', 'karvo'],
  ['OFFERED', 'pending'],
  ['ACCEPTED', 'accepted'],
  ['DECLINED', 'declined'],
  ['EXPIRED', 'expired'],
  ['COMPLETED', 'complete'],
  ['CANCELLED', 'cancelled'],
  ['UNKNOWN', 'unknown'],
  ['AVAILABLE', 'available'],
  ['UNAVAILABLE', 'unavailable'],
  ['true', 'yes'],
  ['false', 'no'],
]);

const money = /^(-?\d+(?:\.\d+)?) ([A-Z]{3})$/;
/**
 * Anchored at both ends, so only a text that is nothing but such a name is replaced whole.
 * Spellings inside a longer text are left to `runnerSpellings`.
 */
const runner = /^(market agent|рыночный агент|агент\s*№?\s*\d+|bozor agenti)$/i;
/**
 * Use this pattern and `instants` with `replace` only: with the `g` flag, `test` and `exec`
 * remember a position between calls and can skip a match.
 */
const runnerSpellings = /tolvar[ -]?boy|толвар[ -]?бой/gi;
const codeList = /^[A-Z_]+(, [A-Z_]+)+$/;
/**
 * Seconds and a zone are required. Without a zone, `Date.parse` would read the time in the
 * device's own time zone.
 */
const instants = /\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(?:\.\d+)?(?:Z|[+-]\d\d:\d\d)/g;
/** Test data is marked in capitals. */
const testData = /^SYNTHETIC|NOT[_ ]OPERATIONAL|\bQEL\b/;
/**
 * The lookahead demands an underscore, which separates codes from ordinary words in capitals:
 * `NEW_CODE_2` matches, `FRAGILE` does not.
 */
const anyCode = /^(?=.*_)[A-Z][A-Z0-9_]*$/;

const unknown = (language: string) => workText(language, 'unknown');

function moneyText(text: string, language: string): string | undefined {
  if (text === 'currency_required' || text === 'Currency not confirmed') return currencyNotConfirmed(language);
  // Without a match the empty array leaves `amount` undefined, which passes the text on to the
  // next step. The amount stays a string, so `0 TJS` is truthy and still gets formatted.
  const [, amount, currency] = money.exec(text) ?? [];
  return amount && formatCurrencyAmount(amount, currency, { language });
}

function plainerFor(text: string, language: string, texts: Catalogue): string | undefined {
  // Works backwards from a displayed text to its key by comparing it with what the catalogue says
  // in the same language. If two keys share one text, the first in `plainerKeys` wins.
  const key = plainerKeys.find(each => texts(language, each) === text);
  return key && plainerText(language, key);
}

function catalogueText(text: string, language: string, texts: Catalogue): string | undefined {
  const found = ['tolvar.source.', 'tolvar.state.'].map(prefix => texts(language, prefix + text));
  // A candidate equal to the input is skipped, since passing it to `workLabel` again would recurse
  // without end.
  const other = found.find(each => each && each !== text);
  return other && workLabel(other, language, texts);
}

/**
 * Needs at least two codes separated by a comma and a space. Each is looked up in `workCode`
 * alone, not in `states`, so `ACCEPTED, CASH` reads "To be confirmed, Cash" in English.
 */
const listText = (text: string, language: string): string | undefined =>
  codeList.test(text)
    ? text.split(', ').map(code => workCode(language, code) ?? unknown(language)).join(', ')
    : undefined;

function datesText(text: string, language: string): string | undefined {
  const dated = text.replace(instants, instant => {
    const time = Date.parse(instant);
    return Number.isNaN(time) ? unknown(language) : utcText(time, language);
  });
  // An unchanged text must give undefined, or the steps after this one in `workLabel` would never
  // run.
  return dated === text ? undefined : dated;
}

function markedText(text: string, language: string): string | undefined {
  // Must come before the code check: `NOT_OPERATIONAL` fits both patterns and has to read as test
  // data, not as unknown.
  if (testData.test(text)) return workText(language, 'test');
  return anyCode.test(text) ? unknown(language) : undefined;
}

/** Any value in the plain words of the work app. `texts` are the catalogues whose words it makes plainer. */
export function workLabel(value: unknown, language: string, texts: Catalogue = marketplaceCatalogue): string {
  // Compared explicitly so that `0` and `false` count as real values and get a label of their own.
  if (value === undefined || value === null || value === '') return '—';
  if (typeof value === 'object') return unknown(language);
  const text = String(value);
  const state = states.get(text);
  if (state) return workText(language, state);
  if (runner.test(text)) return 'Tolvar Boy';
  // The order matters, as the first step with a result ends the chain. `workCode` and
  // `catalogueText` precede `markedText`, which would call every code with an underscore unknown,
  // `FOOD_SAFE` included. `datesText` precedes it too, so a marked text with a date keeps its
  // words.
  return (
    moneyText(text, language) ??
    plainerFor(text, language, texts) ??
    workCode(language, text) ??
    catalogueText(text, language, texts) ??
    listText(text, language) ??
    datesText(text, language) ??
    markedText(text, language) ??
    referenceLabel(text.replace(runnerSpellings, 'Tolvar Boy'))
  );
}

export function workNotice(text: string | null | undefined, language: string, texts: Catalogue = marketplaceCatalogue): string {
  if (!text) return '';
  const label = workLabel(text, language, texts);
  // The checks run on the label, not on the raw text, so they also see wording that `workLabel`
  // fetched from the catalogue for a code.
  if (label.includes('A2 ')) return workText(language, 'funds');
  const noOffers = /No current suitable offers|Нет действующих подходящих предложений/.test(label);
  return noOffers ? workText(language, 'noOffers') : label;
}

/**
 * Goes from specific to general: a review text for the exact code, then patterns found anywhere in
 * it, then the blocker's own text, then the general review text. `WORKING_PHONE_REQUIRED` and
 * `PHONE_POSSESSION:1` thus give the same sentence.
 */
function workMessage(code: string, language: string, t: Translate): string {
  const review = workReview(language, code);
  if (review) return review;
  if (/PHONE|POSSESSION/.test(code)) return workText(language, 'phone');
  if (/A2|FUNDS|BANK_SOURCE/.test(code)) return workText(language, 'funds');
  const text = blockerText(code, t);
  return text === undefined ? workText(language, 'review') : workLabel(text, language);
}

/** What stands in the way of work, a text for each reason. */
export function workMessages(values: readonly (Blocker | null | undefined)[], language: string, t: Translate): string[] {
  const found = blockerCodes(values);
  // With no codes found, any truthy value still yields one general message, so a blocker of
  // unknown shape is not silently dropped. Only null or undefined entries, or no entries, give an
  // empty list.
  if (!found.length) return values.some(Boolean) ? [workText(language, 'review')] : [];
  // Duplicates are removed after translation, because different codes can share a sentence. A
  // `Set` keeps the order of first appearance.
  return [...new Set(found.map(code => workMessage(code, language, t)))];
}

/** The label of a record; test data is told apart by the end of its id. */
export function workReferenceLabel(value: unknown, id: string | null | undefined, language: string): string {
  const label = workLabel(value, language);
  // Compares with the test label in the same language, so the two calls must receive the same
  // `language`. An id shorter than eight characters is shown whole.
  return id && label === workText(language, 'test') ? `${label} · #${id.slice(-8)}` : label;
}

/** The plainer words for a key of the catalogues, or else for the text that stands under it. */
export const workTranslation = (key: string, fallback: unknown, language: string): string =>
  plainerCatalogue(language, key) ?? workLabel(fallback, language);
