// npm test: everything that must hold before a change lands.
import { spawn } from 'node:child_process';
import { existsSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buildApp, buildSides, findChromium, installPackages } from './prepare.mjs';

/**
 * A folder of its own under the temporary directory keeps the reports of two runs at once apart;
 * it is removed at the end.
 */
const reports = mkdtempSync(join(tmpdir(), 'zuna-'));
let passed = 0;
let failed = 0;

/**
 * Gives nothing back, which `attempt` uses as its answer for a failure.
 */
const count = (good, name) => {
  if (good) passed += 1;
  else failed += 1;
  console.log(`${good ? '✓' : '✗'} ${name}`);
};

/** Runs a program to its end and gives what it said. */
const finish = (args, env = {}) =>
  new Promise(resolve => {
    const child = spawn(process.execPath, args, { env: { ...process.env, ...env } });
    // Both streams go into one list in order of arrival, and the bytes are joined before they are
    // decoded, so a letter split between two chunks stays whole.
    const said = [];
    for (const stream of [child.stdout, child.stderr]) stream.on('data', chunk => said.push(chunk));
    // `close` comes after both streams have ended, so no output is lost. A program killed by a
    // signal has the code null and counts as failed.
    child.on('close', code => resolve({ good: code === 0, said: Buffer.concat(said).toString() }));
  });

async function check(name, args, env) {
  const { good, said } = await finish(args, env);
  if (!good) console.log(said);
  count(good, name);
}

/** Runs a suite of tests, or only some files of it. */
async function runTests(config, env, files = []) {
  // Slashes become dashes so that the report lies directly in the folder: `e2e/vitest.config.mts`
  // gives `e2e-vitest.config.mts.json`.
  const report = join(reports, `${config}.json`.replaceAll('/', '-'));
  // A second run of a suite writes to the same path. Were the old report left, a run that broke
  // off early would be read with the numbers of the one before.
  rmSync(report, { force: true });
  const vitest = ['node_modules/vitest/vitest.mjs', 'run', ...files, '--config', config, '--reporter=dot', '--reporter=json'];
  const { good, said } = await finish([...vitest, `--outputFile.json=${report}`], env);
  if (!good) console.log(said);
  const { numTotalTests = 0, numFailedTests = 0, testResults = [] } = existsSync(report) ? JSON.parse(readFileSync(report, 'utf8')) : {};
  const broken = testResults.filter(({ status }) => status === 'failed');
  const names = broken.flatMap(({ assertionResults }) => assertionResults.filter(({ status }) => status === 'failed').map(({ title }) => title));
  // A run that failed without a failed test, or without any report, still counts as one failure.
  return { total: numTotalTests, bad: numFailedTests || Number(!good), files: broken.map(({ name }) => name), names };
}

/** Runs a suite and adds its numbers. Where `again`, files that failed beside others run once more by themselves. */
async function suite(name, config, env, again = false) {
  const { total, files, ...first } = await runTests(config, env);
  // Without a second run `last` is `first` itself, so the list of unsteady tests below comes out
  // empty.
  const last = again && files.length ? await runTests(config, env, files) : first;
  // The total is that of the first run, as the second covers only some files: of 40 tests with 3
  // failed and then 1, 39 passed. A run without a report has 0 tests and 1 failure, which would
  // give -1.
  const good = Math.max(total - last.bad, 0);
  passed += good;
  failed += last.bad;
  console.log(`${last.bad ? '✗' : '✓'} ${name}: ${good} passed, ${last.bad} failed`);
  for (const unsteady of first.names.filter(each => !last.names.includes(each))) console.log(`  only at the second try: ${unsteady}`);
}

/**
 * `make` has to be synchronous: a promise would be counted as passed before it settled.
 */
function attempt(name, make) {
  try {
    const made = make();
    count(true, name);
    return made;
  } catch (failure) {
    console.log(failure.message);
    return count(false, name);
  }
}

installPackages();
// These run side by side, and what each says is printed only after its end, so their outputs don't
// mix. They start programs from `node_modules`, so the packages come first.
await Promise.all([
  check('types', ['node_modules/typescript/bin/tsc', '--noEmit']),
  check('lint', ['node_modules/oxlint/bin/oxlint', '--deny-warnings']),
  check('imports', ['scripts/imports.mjs']),
  suite('unit and component tests', 'vitest.config.mts'),
]);
const settings = { EXPO_PUBLIC_CORE_URL: 'http://localhost:8080/api' };
attempt('the Android bundle', () => buildApp('android', settings));
/**
 * The name gives this build its own folder and stamp. The digest doesn't cover the options, so
 * under the name `android` the bundle just made would be taken for this one.
 */
const phone = attempt('the same, for a phone made for tests', () =>
  buildApp('android', settings, { name: 'phone', options: ['--no-bytecode'] }),
);
const site = attempt('the app for the browser', () => buildApp('web'));
const sides = attempt('the other sides of the market', buildSides);
const chromium = attempt('a browser for the journeys', findChromium);
// What is missing here was already counted as failed by `attempt`, so leaving the journeys out
// can't turn the run green.
if (phone && site && sides && chromium) {
  const places = { ...settings, PHONE: phone, SITE: site, SIDES: sides, CHROMIUM: chromium };
  await suite('journeys', 'e2e/vitest.config.mts', places, true);
  await check('the benchmark, once through its shortest part', ['--import', 'tsx', 'scripts/bench/main.ts', 'sales'], { ...places, ROUNDS: '1' });
}

rmSync(reports, { recursive: true, force: true });
console.log(`\n${passed} passed, ${failed} failed`);
process.exitCode = failed ? 1 : 0;
