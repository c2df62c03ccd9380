// @vitest-environment node
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { everywhere, subjects, type Subject } from '../catalogue';
import { sameAs } from '../catalogue/same';

const read = (file: string) => {
  // Endings are tried in this order, so `x.ts` wins over `x/index.ts`. The paths are relative, so
  // the tests have to run from the folder that holds `src`.
  for (const ending of ['.ts', '.tsx', '/index.ts', '/index.tsx'])
    try {
      return { path: file + ending, text: readFileSync(file + ending, 'utf8') };
    } catch {
      // It ends otherwise.
    }
  return undefined;
};

/** The texts of a file and of all that it imports, but for what it loads later and what is there already. */
function codeOf(file: string, known: ReadonlyMap<string, string> = new Map(), found = new Map<string, string>()) {
  const source = read(file);
  // A file already found ends the walk, which also stops imports that go in a circle.
  if (!source || found.has(source.path) || known.has(source.path)) return found;
  found.set(source.path, source.text);
  // Only relative paths are followed. A line that starts with `import type` or `export type` is
  // passed over, and `import('./x')` has no `from`, so what is loaded later stays out.
  const imports = source.text.matchAll(/^(?:import|export)(?! type)[^;]*? from '(\.[^']+)';/gm);
  for (const [, name] of imports) codeOf(join(dirname(source.path), name!), known, found);
  return found;
}

/** The keys of the catalogue that code names. */
const keysIn = (code: ReadonlyMap<string, string>) =>
  [...code].flatMap(([path, text]) =>
    path.startsWith('src/catalogue/') ? [] : Array.from(text.matchAll(/'([a-z]+\.[\w.]*\w)'(?!:)/gi), ([, key]) => key!),
  );

const subjectOf = new Map<string, Subject>();
for (const [name, load] of Object.entries(subjects)) for (const key of Object.keys(await load())) subjectOf.set(key, name as Subject);
/**
 * A key that shares its text with another is looked up under that other one. A string that merely
 * looks like a key belongs to no subject and drops out.
 */
const needed = (code: ReadonlyMap<string, string>) =>
  keysIn(code).filter(key => !(key in everywhere)).flatMap(key => subjectOf.get((sameAs as Readonly<Record<string, string>>)[key] ?? key) ?? []);

const inside = codeOf('src/shell/Inside');
const screens = [...(inside.get('src/shell/screens.tsx') ?? '').matchAll(/^ {2}(\w+): \[.*?import\('(.*?)'\).*?\](?=,\n)/gms)];

test('the home needs no words but those that are always there', () => {
  expect(needed(inside)).toEqual([]);
});

test.each(screens.map(([row, name, path]) => [name!, path!, row!]))('the screen "%s" loads its words', (_name, path, row) => {
  // Files of `inside` are skipped here, since the test above already covers them. The quotes
  // around the subject keep a longer name from counting as a match.
  const missing = needed(codeOf(join('src/shell', path), inside)).filter(subject => !row.includes(`'${subject}'`));
  expect([...new Set(missing)]).toEqual([]);
});
