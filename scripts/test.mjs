/*
 * Runs the project's checks one after the other and stops at the first that fails. A browser is
 * provided first, because the tests come last and a missing one should show at once.
 */
import { spawnSync } from 'node:child_process';
import { join } from 'node:path';
import { provideChromium } from './provideChromium.mjs';
import { stop } from './ready.mjs';

provideChromium();

/**
 * The choice is made here and passed on to Biome: colours in a terminal, none in a redirected log.
 */
const colors = `--colors=${process.stdout.isTTY ? 'force' : 'off'}`;
const checks = [
  ['Format, lint, layers and import cycles', 'biome', 'ci', '--error-on-warnings', colors, '.'],
  ['Types', 'tsc'],
  ['Unused code (exceptions are in knip.ts)', 'knip', '--production', '--no-progress'],
  ['Tests', 'vitest', 'run'],
];
// Switch off this cache: knip would leave a compiled copy of its settings in the file system.
process.env.JITI_FS_CACHE = 'false';
for (const [name, program, ...words] of checks) {
  console.log(`\n${name}`);
  const { status } = spawnSync(join('node_modules/.bin', program), words, {
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: process.platform === 'win32',
  });
  // `status` is null if the program could not be started, which also counts as a failure.
  if (status !== 0) stop(`\n${name}: failed.`);
}
