/*
 * Checks the translated rows twice: as they are written in their modules, and as the lookup tables
 * serve them. Every subject is loaded before the first test, so the late words are covered along
 * with those in `everywhere`. The raw rows serve for comparing a translation with its English
 * text, while the tables show what a lookup returns, aliases from `sameAs` included.
 */
import { describe, expect, it } from 'vitest';
import { languages } from '../base/texts';
import { everywhere, loadWords, marketplaceCatalogue, type Subject, subjects, TOLVAR_TRANSLATIONS } from '.';
import { sameAs } from './same';

await loadWords(...(Object.keys(subjects) as Subject[]));
/**
 * The rows are fetched again in raw form because in the tables a later row overwrites an earlier
 * one with the same key.
 */
const late = await Promise.all(Object.values(subjects).map(load => load()));
const written = [everywhere, ...late].flatMap(rows => Object.entries(rows));
const english = TOLVAR_TRANSLATIONS.en!;

/**
 * Sorted, because word order differs between languages: "{b} of {a}" and "{a}: {b}" both give
 * "{a},{b}".
 */
const placeholders = (text: string) => (text.match(/\{\w+\}/g) ?? []).toSorted().join();

/** The keys of the rows in which `fault` finds something. */
const faulty = (fault: (english: string, text: string) => boolean) =>
  written.filter(([, [en, ...others]]) => others.some(text => fault(en, text))).map(([key]) => key);

describe('the marketplace catalogue', () => {
  it('holds every message once', () => {
    const keys = [...written.map(([key]) => key), ...Object.keys(sameAs)];
    expect(keys.filter((key, at) => keys.indexOf(key) !== at)).toEqual([]);
  });

  it('has a text in every language for every key', () => {
    for (const language of languages) {
      const texts = TOLVAR_TRANSLATIONS[language]!;
      // The order of keys counts too; it agrees because `add` writes each key to all tables in one
      // pass.
      expect(Object.keys(texts)).toEqual(Object.keys(english));
      expect(Object.keys(texts).filter(key => !texts[key]?.trim())).toEqual([]);
    }
  });

  it('answers for its own keys and languages only', () => {
    expect(marketplaceCatalogue('es-419', 'tolvar.back')).toBe('Volver');
    // On a plain object this would find the inherited constructor function; the tables have no
    // prototype.
    expect(marketplaceCatalogue('en', 'constructor')).toBeUndefined();
    expect(marketplaceCatalogue('fr', 'tolvar.back')).toBeUndefined();
    expect(english.constructor).toBeUndefined();
    expect(TOLVAR_TRANSLATIONS.constructor).toBeUndefined();
  });

  it.each([
    ['tolvar.recovery', 'Could not update. Try again.'],
    ['tolvar.blocker.KARVO_SELECTION_PREVIEW_STALE', 'Refresh server state. If the result is unknown, check the original operation before trying again.'],
    ['tolvar.blocker.KARVO_CANDIDATE_DECISION_STALE', 'Refresh server state. If the result is unknown, check the original operation before trying again.'],
    ['tolvar.blocker.TOLVAR_CASH_RECONCILIATION_REQUIRED', 'Refresh server state. If the result is unknown, check the original operation before trying again.'],
    ['tolvar.karvo.progress', 'Collection'],
    ['tolvar.blocker.CURRENT_KARVO_WORK_ALREADY_OFFERED_OR_ACCEPTED', 'Tolvar Boy collection progress'],
    ['tolvar.state.STALE', 'Guidance is stale. Refresh before continuing.'],
    ['tolvar.map.group.STORE_DECLINED', 'Declined'],
  ])('%s says "%s"', (key, text) => {
    expect(english[key]).toBe(text);
  });

  it('keeps the placeholders of a message in all languages', () => {
    expect(faulty((en, text) => placeholders(en) !== placeholders(text))).toEqual([]);
  });

  it('keeps brand names in Latin letters', () => {
    const brands = ['Tolvar Boy', 'ZUNA Business', 'ZUNA', 'Taxi'];
    // One direction only: "Preferred market agents" may become "Предпочитаемые Tolvar Boy", but a
    // brand in the English text must survive.
    expect(faulty((en, text) => brands.some(brand => en.includes(brand) && !text.includes(brand)))).toEqual([]);
  });

  it('mixes no Latin letter into a Cyrillic word', () => {
    // Only directly adjacent letters count, so "Tolvar Boy-ҳои" passes thanks to its hyphen.
    expect(faulty((_, text) => /\p{Script=Cyrillic}\p{Script=Latin}|\p{Script=Latin}\p{Script=Cyrillic}/u.test(text))).toEqual([]);
  });
});
