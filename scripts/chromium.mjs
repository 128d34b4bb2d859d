import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

/** Debian's Chromium without windows, which takes half the time for a page. */
const shell = 'chromium-headless-shell';
const names = [
  shell,
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
];

/** What the browser is started with to stand in for the television. */
export const asTelevision = [
  '--autoplay-policy=no-user-gesture-required',
  // What the address bar would suggest: two pages behind every window, which keep a core busy.
  '--disable-features=WebUIOmniboxPopup,WebUIOmniboxAimPopup',
];

const isProgram = (file) => {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};

const onPath = (name) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, name))
    .find(isProgram);

export const missingChromium =
  'Chromium was not found: install it (Debian: apt-get install chromium), or name its file in CHROMIUM.';

/** The browser that stands in for the television: the one in CHROMIUM, else one on PATH. */
export function findChromium() {
  const { CHROMIUM } = process.env;
  if (CHROMIUM) return isProgram(CHROMIUM) ? CHROMIUM : undefined;
  return names.map(onPath).find(Boolean);
}

/** Where Debian's packages can be installed without asking anybody, a missing browser is fetched. */
export function findOrInstallChromium() {
  const isChosen = process.env.CHROMIUM || onPath(shell);
  if (isChosen || process.getuid?.() !== 0 || !onPath('apt-get')) return findChromium();
  console.log('Installing Chromium …');
  const apt = (...words) =>
    spawnSync('apt-get', ['-qq', ...words], {
      stdio: 'ignore',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  apt('update');
  apt('install', '-y', '--no-install-recommends', shell);
  if (!findChromium()) apt('install', '-y', '--no-install-recommends', 'chromium');
  return findChromium();
}
