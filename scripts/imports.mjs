// Keeps the house in order: imports go down only, features meet at their doors, and nothing runs in a circle.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';

const floors = ['base', 'platform', 'session', 'runtime', 'catalogue', 'ui', 'common', 'sides', 'shell'];
/** What more than one side of the market uses. */
const common = ['onboarding', 'offers', 'handover', 'maps'];
/** Whose each of the other features is. */
const sides = { business: 'seller', backoffice: 'seller', buyer: 'buyer' };
const rooms = ['hooks', 'tokens', 'words', 'look', 'controls', 'business', 'page', 'media', 'work'];
const endings = ['', '.ts', '.tsx', '/index.ts', '/index.tsx'];

const files = ['src', 'sides', 'core', 'e2e']
  .flatMap(folder => readdirSync(folder, { recursive: true }).map(file => join(folder, file).replaceAll('\\', '/')))
  .filter(file => /\.tsx?$/.test(file));
const isTest = file => /\.test\.tsx?$|^src\/testing\//.test(file);

function importsOf(file) {
  const text = readFileSync(file, 'utf8');
  const names = [...text.matchAll(/(?:\bfrom|\bimport)\s*\(?\s*'(\.[^']*)'/g)].map(match => match[1]);
  return names.flatMap(name => {
    const path = normalize(join(dirname(file), name)).replaceAll('\\', '/');
    const found = endings.map(ending => path + ending).find(candidate => files.includes(candidate));
    return found ?? (existsSync(path) ? [] : [path]);
  });
}

/** Where a file lives: its floor, and the room or feature on it. */
function place(file) {
  const [, floor, room] = file.split('/');
  if (floor === 'ui') return { floor, room };
  if (floor === 'maps') return { floor: 'common', room: `${floor}/${room}` };
  if (common.includes(floor)) return { floor: 'common', room: floor };
  if (Object.hasOwn(sides, floor)) return { floor: 'sides', room: `${floor}/${room}`, side: sides[floor] };
  return { floor };
}

function fault(from, to) {
  const [here, there] = [place(from), place(to)];
  const down = floors.indexOf(here.floor) - floors.indexOf(there.floor);
  if (here.side && there.side && here.side !== there.side) return `the ${here.side} knows no ${there.side}`;
  if (down < 0) return `${here.floor} stands below ${there.floor}`;
  if (down > 0) return undefined;
  if (here.floor === 'ui' && rooms.indexOf(here.room) < rooms.indexOf(there.room))
    return `${here.room} stands below ${there.room}`;
  if (['common', 'sides'].includes(here.floor) && here.room !== there.room && !/\/index\.tsx?$/.test(to))
    return `${there.room} is entered through its index only`;
  return undefined;
}

/** The core service shares with the app what both speak of, and no screen. */
const shared = ['base', 'session', 'runtime', 'catalogue'];
const stranger = file => file.startsWith('src/') && !shared.includes(place(file).floor) && 'the core service knows no screen';

const graph = new Map(files.filter(file => !isTest(file)).map(file => [file, importsOf(file)]));
const faults = [...graph].flatMap(([from, imports]) =>
  imports.flatMap(to => {
    const why = from.startsWith('src/') ? fault(from, to) : from.startsWith('core/') && stranger(to);
    return why ? [`${from} imports ${to}: ${why}`] : [];
  }),
);

// On some machines Tools.tsx and tools.ts are the same file to whoever imports one of them.
const plain = file => file.replace(/\.tsx?$/, '').toLowerCase();
const byName = new Map(files.map(file => [plain(file), file]));
for (const file of files) {
  const other = byName.get(plain(file));
  if (other !== file) faults.push(`${file} and ${other} differ only in their capitals or ending`);
}

const seen = new Set();
function findCircle(file, path) {
  if (path.includes(file)) return faults.push(`a circle: ${[...path.slice(path.indexOf(file)), file].join(' → ')}`);
  if (seen.has(file)) return undefined;
  seen.add(file);
  for (const next of graph.get(file) ?? []) findCircle(next, [...path, file]);
  return undefined;
}
for (const file of graph.keys()) findCircle(file, []);

console.log(faults.length ? faults.join('\n') : `${files.length} files, imports in order`);
process.exitCode = faults.length ? 1 : 0;
