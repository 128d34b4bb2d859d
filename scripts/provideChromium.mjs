import { spawnSync } from 'node:child_process';
import { findChromium, isProgram, onPath, shell } from './chromium.mjs';
import { stop } from './ready.mjs';

function installPackage() {
  console.log('Installing Chromium …');
  const apt = (...words) =>
    spawnSync('apt-get', ['-qq', ...words], {
      stdio: 'ignore',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  apt('update');
  apt('install', '-y', '--no-install-recommends', shell);
  if (!findChromium()) apt('install', '-y', '--no-install-recommends', 'chromium');
}

/** Fetches a browser where there is none, or ends the command. */
export function provideChromium() {
  const { CHROMIUM } = process.env;
  if (CHROMIUM && !isProgram(CHROMIUM)) {
    stop(`CHROMIUM is "${CHROMIUM}"; it must be the file of a browser that can be run.`);
  }
  if (findChromium()) return;
  // Only root can install packages, and containers of Debian usually run as root.
  if (process.getuid?.() === 0 && onPath('apt-get')) installPackage();
  if (findChromium()) return;
  // Does nothing if Playwright has it already.
  const { status } = spawnSync(
    process.execPath,
    ['node_modules/playwright-core/cli.js', 'install', shell],
    { stdio: ['ignore', 'inherit', 'inherit'] },
  );
  if (status === 0) return;
  stop(
    'Chromium was not found, and could not be fetched; Playwright says above why. Install Chromium, Chrome or Edge, or name its file in CHROMIUM.',
  );
}
