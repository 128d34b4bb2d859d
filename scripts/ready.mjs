// Use built-in modules only, and old syntax: this runs before packages are installed, on any Node.js
// version.
import { spawnSync } from 'node:child_process';
import { statSync } from 'node:fs';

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

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < minVersion[0] || (major === minVersion[0] && minor < minVersion[1])) {
  stop(`KTX TV needs Node.js ${minVersion.join('.')} or newer; this is ${process.versions.node}.`);
}

// Don't install packages while tests run: until the installation ends, they would be missing.
const isTest = Boolean(process.env.VITEST);
if (!isTest && modifiedAt('node_modules/.package-lock.json') < modifiedAt('package-lock.json')) {
  console.log('Installing the packages …');
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: ['ignore', 'ignore', 'inherit'],
    shell: process.platform === 'win32',
  });
  if (status !== 0) stop('The packages could not be installed; npm says above why.');
}
