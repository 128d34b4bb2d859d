import { accessSync, constants, statSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** The program of Chromium without windows. It needs half the time to open a page. */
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

/** Command-line arguments with which the browser simulates a television. */
export const televisionArguments = [
  '--autoplay-policy=no-user-gesture-required',
  // Disable the suggestions of the address bar: they open two hidden pages for each window, which keep
  // a processor core busy.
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

/** Returns the usual paths of browsers on macOS and Windows, where they aren't on `PATH`. */
function findDefaultPaths() {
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
 * Returns the path of the browser that simulates the television: the one in `CHROMIUM`, or else an
 * installed one. Returns undefined if there is none. Playwright then uses its own.
 */
export function findChromium() {
  const { CHROMIUM } = process.env;
  return CHROMIUM || names.map(onPath).find(Boolean) || findDefaultPaths().find(isProgram);
}
