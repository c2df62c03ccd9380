// What every command needs first: the packages, the built app, a browser. Each is made only when it isn't there.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { cpSync, existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join, resolve } from 'node:path';

// What stops a command is told in a sentence.
process.on('uncaughtException', ({ message }) => {
  console.error(message);
  process.exit(1);
});

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) throw new Error(`This needs Node 20.19 or newer; here is ${process.version}.`);

const root = join(import.meta.dirname, '..');
process.chdir(root);
const require = createRequire(import.meta.url);

export function run(command, args, options = {}) {
  const { status, error } = spawnSync(command, args, { stdio: 'inherit', ...options });
  if (error || status !== 0) throw new Error(`${[command, ...args].join(' ')} failed${error ? `: ${error.message}` : ''}`);
}

/** Not what the bundler keeps for itself beside them. */
const isSource = name => name !== '.expo';

/** A digest of files and folders, to tell whether something has to be made again. */
function digestOf(paths, ...more) {
  const hash = createHash('sha256').update(JSON.stringify(more));
  const add = path => {
    if (!existsSync(path)) return;
    if (statSync(path).isDirectory()) readdirSync(path).toSorted().filter(isSource).forEach(name => add(join(path, name)));
    else hash.update(path).update(readFileSync(path));
  };
  paths.forEach(add);
  return hash.digest('hex');
}

/** Makes something unless the stamp says that it was made from the same. */
function once(stamp, digest, make) {
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === digest) return;
  rmSync(stamp, { force: true });
  make();
  writeFileSync(stamp, digest);
}

export function installPackages() {
  once('node_modules/.installed', digestOf(['package-lock.json']), () => {
    console.log('Installing the packages…');
    run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error']);
  });
}

/** Bundles the Expo project of a folder. */
export function bundle(platform, output, { project = '.', env = {}, options = [] } = {}) {
  const place = ['--platform', platform, '--output-dir', resolve(output)];
  run(process.execPath, [require.resolve('expo/bin/cli'), 'export', ...place, ...options], {
    cwd: project,
    env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1', ...env },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
}

const sources = ['src', 'assets', 'public', 'app.config.ts', 'metro.config.js', 'package-lock.json'];
const settings = ['EXPO_PUBLIC_CORE_URL', 'EXPO_PUBLIC_WEB_ORIGIN', 'EXPO_PUBLIC_SIGNER_SHA256'];

/** What is published on this machine has this signer. */
process.env.EXPO_PUBLIC_SIGNER_SHA256 ??= '0'.repeat(64);

/** Builds the app for a platform and gives the folder that holds it. */
export function buildApp(platform, env = {}, { name = platform, project, options } = {}) {
  const folder = join('dist', name);
  const effective = settings.map(name => env[name] ?? process.env[name] ?? '');
  mkdirSync('dist', { recursive: true });
  once(`${folder}.built`, digestOf([...sources, ...(project ? [project] : [])], effective), () => {
    console.log(`Building the app (${name})…`);
    rmSync(folder, { recursive: true, force: true });
    bundle(platform, folder, { project, env, options });
  });
  return folder;
}

/** The market of buyers, couriers and market runners, for a browser: only tests and whoever tries them open it. */
export function buildSides() {
  const project = 'sides';
  // The bundler takes a page's own files from its project only.
  cpSync('public', join(project, 'public'), { recursive: true });
  return buildApp('web', {}, { name: 'sides', project });
}

const chromium = () =>
  [process.env.CHROMIUM, 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
    .filter(Boolean)
    .map(name => spawnSync('sh', ['-c', 'command -v "$0"', name], { encoding: 'utf8' }).stdout.trim())
    .find(Boolean);

/** The Chromium on this machine. As root on Debian it installs one; elsewhere it says what to install. */
export function findChromium() {
  if (!chromium() && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium…');
    spawnSync('apt-get', ['update'], { stdio: 'ignore' });
    spawnSync('apt-get', ['install', '-y', '--no-install-recommends', 'chromium'], { stdio: 'ignore' });
  }
  const found = chromium();
  if (!found) throw new Error('The browser journeys need Chromium: install it, or name its program in CHROMIUM.');
  return found;
}
