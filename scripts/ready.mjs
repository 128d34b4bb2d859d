// Use built-in modules only, and old syntax: this runs before packages are installed, on any Node.js
// version.
import { spawnSync } from 'node:child_process';
import { accessSync, constants, mkdtempSync, rmSync, statSync } from 'node:fs';
import { homedir, tmpdir } from 'node:os';
import { join } from 'node:path';

const minVersion = [20, 19];

/** Ends the command with a message instead of a stack trace. */
export function stop(sentence) {
  console.error(sentence);
  process.exit(1);
}

const modifiedAt = (file) => {
  try {
    return statSync(file).mtimeMs;
  } catch {
    return 0;
  }
};

/** Installs the packages. Returns whether this was successful. */
function install(...options) {
  const words = ['ci', '--no-audit', '--no-fund', '--loglevel=error', ...options];
  const { status } = spawnSync('npm', words, {
    stdio: ['ignore', 'ignore', 'inherit'],
    shell: process.platform === 'win32',
  });
  return status === 0;
}

/** Like `install`, for users without a home folder, in which npm keeps its cache. */
function installWithoutHome() {
  const cache = mkdtempSync(join(tmpdir(), 'npm-'));
  const isInstalled = install(`--cache=${cache}`);
  rmSync(cache, { recursive: true });
  return isInstalled;
}

function hasHome() {
  try {
    accessSync(homedir(), constants.W_OK);
    return true;
  } catch {
    return false;
  }
}

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < minVersion[0] || (major === minVersion[0] && minor < minVersion[1])) {
  stop(`KTX TV needs Node.js ${minVersion.join('.')} or newer; this is ${process.versions.node}.`);
}

// Don't install packages while tests run: until the installation ends, they would be missing.
const isTest = Boolean(process.env.VITEST);
if (!isTest && modifiedAt('node_modules/.package-lock.json') < modifiedAt('package-lock.json')) {
  console.log('Installing the packages …');
  const isInstalled = hasHome() ? install() : installWithoutHome();
  if (!isInstalled) stop('The packages could not be installed; npm says above why.');
}
