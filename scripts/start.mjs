// npm start: the app and a core service of its own, at one address.
import { spawn } from 'node:child_process';
import { buildApp, buildSides, installPackages } from './prepare.mjs';

installPackages();
const site = buildApp('web');
const sides = buildSides();
const core = spawn(process.execPath, ['--import', 'tsx', 'core/main.ts'], {
  stdio: 'inherit',
  env: { ...process.env, SITE: site, SIDES: sides },
});
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => core.kill(signal));
core.on('exit', code => (process.exitCode = code ?? 0));
