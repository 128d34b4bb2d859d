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

/** Installs a browser if there is none. If that fails, ends the command with a message. */
export function provideChromium() {
  const { CHROMIUM } = process.env;
  if (CHROMIUM && !isProgram(CHROMIUM)) {
    stop(`CHROMIUM is "${CHROMIUM}"; it must be the file of a browser that can be run.`);
  }
  if (findChromium()) return;
  // Prefer the system's package manager, but only root can use it. Containers of Debian usually run as
  // root.
  if (process.getuid?.() === 0 && onPath('apt-get')) installPackage();
  if (findChromium()) return;
  // Let Playwright install its own browser. This does nothing if the browser is installed already.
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
