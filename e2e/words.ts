import { readdirSync, readFileSync } from 'node:fs';
import { type Language, languages } from '../src/base/texts';

const textIn = /'(?:[^'\\]|\\.)*'|"(?:[^"\\]|\\.)*"/g;
const fiveTexts = new RegExp(String.raw`\[\s*(?:(?:${textIn.source})\s*,\s*){4}(?:${textIn.source})\s*,?\s*\]`, 'g');
const unquoted = (text: string) => text.slice(1, -1).replaceAll(String.raw`\n`, ' ').replaceAll(/\\(.)/g, '$1');

const sources = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => /(?<!\.test)\.tsx?$/.test(file))
    .map(file => readFileSync(`${folder}/${file}`, 'utf8'));

const rowsIn = (code: string) =>
  (code.match(fiveTexts) ?? [])
    .map(row => row.match(textIn)!.map(unquoted))
    .filter(([, russian = '']) => /\p{Script=Cyrillic}/u.test(russian));

const english = (row: readonly string[]) => row[0]!;
const inAnyLanguage = (name: string) => languages.map(() => name);

/** What people of the demo market call their things may also stand as they wrote it. */
const core = sources('core');
const names = core.flatMap(rowsIn);

/** Every text in all languages, wherever its table stands. */
const rows = [...['src', 'sides'].flatMap(sources).flatMap(rowsIn), ...names, ...names.map(row => inAnyLanguage(english(row)))];

const literally = (text: string) => text.replaceAll(/[$()*+.?[\\\]^{|}]/g, String.raw`\$&`);
const withNumbers = (text: string) => literally(text).replaceAll(/(?<=\d)\\\.(?=\d)/g, '[.,]');
/** The text with anything where it has a {placeholder}. */
const filled = (text: string) => literally(text).replaceAll(/\\\{\w+\\\}/g, '.+');
const anyOf = (texts: readonly string[]) => `(?:${[...new Set(texts)].map(filled).join('|')})`;

const ownWords = (row: readonly string[]) => english(row).replaceAll(/\{\w+\}/g, '').length;
/** Texts with a {placeholder}. Those that say more by themselves come first: the others may be about anything. */
const templates = rows
  .filter(row => english(row).includes('{'))
  .toSorted((one, other) => ownWords(other) - ownWords(one))
  .map(row => ({ text: english(row), is: new RegExp(`^${filled(english(row))}$`) }));
const phrases = anyOf(rows.map(english).toSorted((one, other) => other.length - one.length));
const phrase = new RegExp(String.raw`(?<![\p{L}\d])(${phrases})(?![\p{L}\d])`, 'u');

/** Some spaces keep together what belongs together. */
const spaced = (pattern: string) => pattern.replaceAll(' ', String.raw`\s`);

/** How a person who uses the app in a language finds there what a journey names in English. */
export function reader(language: Language) {
  const here = (found: readonly string[][]) => anyOf(found.map(row => row[languages.indexOf(language)]!));

  /** Piece by piece; what people have named themselves keeps its English words. */
  const pieces = (words: string, between: (text: string) => string) =>
    words
      .split(phrase)
      .map((piece, at) => (at % 2 ? here([...rows.filter(row => english(row) === piece), inAnyLanguage(piece)]) : between(piece)))
      .join('');

  function source(words: string | RegExp): string {
    const isIt = (row: readonly string[]) => (typeof words === 'string' ? english(row) === words : words.test(english(row)));
    const found = rows.filter(isIt);
    if (found.length > 0) return here(found);
    if (typeof words !== 'string') return pieces(words.source, text => text);
    const template = templates.find(({ is }) => is.test(words));
    return template ? source(template.text) : pieces(words, withNumbers);
  }
  const translated = language !== 'en';
  return {
    /** The whole name of a control, or one of the texts that are its name together. */
    name(words: string | RegExp) {
      if (typeof words !== 'string') return translated ? new RegExp(source(words)) : words;
      return new RegExp(`^${translated ? source(words) : literally(words)}$`);
    },
    /** Words that stand somewhere in a text. */
    text: (words: string | RegExp) => (translated ? new RegExp(spaced(source(words)), typeof words === 'string' ? 'i' : '') : words),
  };
}

const wordsOf = (texts: readonly string[]) => texts.flatMap(text => text.replaceAll(/\{\w+\}/g, '').match(/\p{L}{3,}/gu) ?? []);
const vocabularies = languages.map((_, column) => new Set(wordsOf(rows.map(row => row[column]!))));
/** The words that people have written themselves, in the demo market or during a journey. */
const people = new Set(wordsOf(core.flatMap(code => (code.match(textIn) ?? []).map(unquoted).filter(text => /^[A-Z1-9][^_/]*$/.test(text)))));

export const isWritten = (text: string): void => wordsOf([text]).forEach(word => people.add(word));

/** What of a text a person who reads this language shouldn't meet: English words, and names that only the code knows. */
export function strangeWords(text: string, language: Language): string[] {
  const known = vocabularies[languages.indexOf(language)]!;
  // The apps are called the same in any language, and the letters of an id say nothing.
  const told = text.replaceAll(/ZUNA\s\w+|\b[\da-f-]*\d[\da-f-]*\b/gi, '');
  const left = wordsOf([told]).filter(word => vocabularies[0]!.has(word) && !known.has(word) && !people.has(word));
  // How a day is written, as dd.mm.yyyy, names nothing.
  const names = text.replaceAll(/\b([a-z])\1\.([a-z])\2\.([a-z])\3{3}\b/g, '').match(/\b[a-z]{2,}(?:\.[a-z]\w+)+\b|\b[A-Z]{2,}(?:_[A-Z]+)+\b/g) ?? [];
  return [...new Set([...left, ...names])];
}
