// Runs before anything is installed, and on any Node.js: keep it to built-in modules.
import { spawnSync } from 'node:child_process';
import { statSync } from 'node:fs';

const oldest = [20, 19];

/** Ends the command with one sentence instead of a stack trace. */
export function stop(sentence) {
  console.error(sentence);
  process.exit(1);
}

const timeOf = (file) => {
  try {
    return statSync(file).mtimeMs;
  } catch {
    return 0;
  }
};

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < oldest[0] || (major === oldest[0] && minor < oldest[1])) {
  stop(`KTX TV needs Node.js ${oldest.join('.')} or newer; this is ${process.versions.node}.`);
}

if (timeOf('node_modules/.package-lock.json') < timeOf('package-lock.json')) {
  console.log('Installing the packages …');
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: ['ignore', 'ignore', 'inherit'],
    shell: process.platform === 'win32',
  });
  if (status !== 0) stop('The packages could not be installed; npm says above why.');
}
