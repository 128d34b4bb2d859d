import { spawnSync } from 'node:child_process';
import { findOrInstallChromium, missingChromium } from './chromium.mjs';
import { stop } from './ready.mjs';

const chromium = findOrInstallChromium();
if (!chromium) stop(missingChromium);

const colors = `--colors=${process.stdout.isTTY ? 'force' : 'off'}`;
const checks = [
  ['Format, lint, floors and import circles', 'biome', 'ci', '--error-on-warnings', colors, '.'],
  ['Types', 'tsc'],
  ['Tests', 'vitest', 'run'],
];
for (const [name, program, ...words] of checks) {
  console.log(`\n${name}`);
  const { status } = spawnSync(`node_modules/.bin/${program}`, words, {
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, CHROMIUM: chromium },
    shell: process.platform === 'win32',
  });
  if (status !== 0) stop(`\n${name}: failed.`);
}
