// npm run bench: how fast the app is, and how large. A measurement, no test.
import { buildApp, buildSides, bundle, findChromium, installPackages, run } from './prepare.mjs';

installPackages();
const site = buildApp('web');
const sides = buildSides();
const android = buildApp('android', { EXPO_PUBLIC_CORE_URL: 'http://localhost:8080/api' });
const [blank, pages] = ['blank', 'pages'].map(name => {
  const folder = `dist/${name}`;
  bundle('web', folder, { project: `scripts/bench/${name}` });
  return folder;
});
run(process.execPath, ['--import', 'tsx', 'scripts/bench/main.ts', ...process.argv.slice(2)], {
  env: { ...process.env, SITE: site, SIDES: sides, ANDROID: android, BLANK: blank, PAGES: pages, CHROMIUM: findChromium() },
});
