import { accessSync, constants, statSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** Chromium without windows, which takes half the time for a page. */
export const shell = 'chromium-headless-shell';
const names = [
  shell,
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  'microsoft-edge',
  'msedge',
];

/** What the browser is started with to stand in for the television. */
export const asTelevision = [
  '--autoplay-policy=no-user-gesture-required',
  // What the address bar would suggest: two pages behind every window, which keep a core busy.
  '--disable-features=WebUIOmniboxPopup,WebUIOmniboxAimPopup',
];

export const isProgram = (file) => {
  try {
    accessSync(file, constants.X_OK);
    return statSync(file).isFile();
  } catch {
    return false;
  }
};

export const onPath = (name) => {
  const file = process.platform === 'win32' ? `${name}.exe` : name;
  return (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, file))
    .find(isProgram);
};

/** Where browsers are on systems that don't put them on PATH. */
function usualPlaces() {
  const { HOME, LOCALAPPDATA, PROGRAMFILES, 'PROGRAMFILES(X86)': PROGRAMFILES_X86 } = process.env;
  const places = {
    darwin: {
      folders: [HOME && join(HOME, 'Applications'), '/Applications'],
      files: ['Google Chrome', 'Chromium', 'Microsoft Edge'].map(
        (name) => `${name}.app/Contents/MacOS/${name}`,
      ),
    },
    win32: {
      folders: [LOCALAPPDATA, PROGRAMFILES, PROGRAMFILES_X86],
      files: [
        'Google/Chrome/Application/chrome.exe',
        'Chromium/Application/chrome.exe',
        'Microsoft/Edge/Application/msedge.exe',
      ],
    },
  };
  const { folders = [], files = [] } = places[process.platform] ?? {};
  return files.flatMap((file) => folders.filter(Boolean).map((folder) => join(folder, file)));
}

/**
 * The browser that stands in for the television: the one in CHROMIUM, else one that is installed.
 * Without any, Playwright takes its own.
 */
export function findChromium() {
  const { CHROMIUM } = process.env;
  return CHROMIUM || names.map(onPath).find(Boolean) || usualPlaces().find(isProgram);
}
