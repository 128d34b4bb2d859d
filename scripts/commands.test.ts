/*
 * Runs the command scripts in child processes, as a user would, and checks their exit status and
 * output. The first two tests expect failures to end with one readable line and no stack trace.
 * The last one builds a release into a temporary folder and searches the written files for values
 * of the demo service. All of them start their command through `run`, which blocks until the child
 * has ended.
 */
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { demoSettings } from '../demo/core/secrets';

/**
 * Node.js runs this code before the script because `--import` names it as a data URL, so the
 * version check reads 18.20.1 and stops.
 */
const asOldNode = `Object.defineProperty(process.versions, 'node', { value: '18.20.1' })`;

test.each([
  ['a PORT that is not a number', 'start', { PORT: 'tv' }, 'PORT is "tv"; it must be a number'],
  [
    'an old version of Node.js',
    'start',
    { NODE_OPTIONS: `--import="data:text/javascript,${encodeURIComponent(asOldNode)}"` },
    'KTX TV needs Node.js 20.19 or newer; this is 18.20.1.',
  ],
  [
    'a CHROMIUM that is not a program',
    'test',
    { CHROMIUM: 'scripts' },
    'CHROMIUM is "scripts"; it must be',
  ],
  ['an unknown PLATFORM', 'build', { PLATFORM: 'toaster' }, 'PLATFORM is "toaster"; it can be'],
])('%s ends a command with a message of one line', (_, command, env, sentence) => {
  const { status, stderr } = run(command, env);
  expect(status).toBe(1);
  expect(stderr).toContain(sentence);
  expect(stderr.trim().split('\n')).toHaveLength(1);
});

test('a port in use ends the start with a message of one line', async () => {
  // Port 0 lets the system choose a free port, which is known only once the server listens.
  const server = createServer().listen(0, 'localhost');
  onTestFinished(() => void server.close());
  await new Promise((resolve) => server.once('listening', resolve));
  const { port } = server.address() as AddressInfo;

  const { status, stderr } = run('start', { PORT: String(port) });
  expect(status).toBe(1);
  expect(stderr.trim()).toBe(`Port ${port} is taken; choose another one: PORT=8090 npm start`);
});

test('a release contains nothing of the demo service, and is built without git', () => {
  const folder = mkdtempSync(join(tmpdir(), 'ktx-tv-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const env = { API_ROOT: 'https://tv.example/api', API_KEY: 'own key', PATH: '' };
  const { status, stderr } = run('build', env, folder);
  expect(status).toBe(0);
  // Without the `m` and `s` flags, this pattern matches only if the whole output is a single line,
  // so an error about the missing git would fail here.
  expect(stderr).toMatch(/^Not set: REALM, .*IMAGE_ROOT.*\n$/);

  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' });
  expect(files).not.toContain('player.html');
  const code = files
    .filter((file) => file.endsWith('.js'))
    .map((file) => readFileSync(join(folder, file), 'utf8'))
    .join();
  expect(code).toContain('own key');
  for (const secret of Object.values(demoSettings())) expect(code).not.toContain(secret);
});

function run(command: string, env: Record<string, string>, ...words: string[]) {
  // Later entries win: `env` overrides the inherited variables, and the empty `NODE_ENV` hides the
  // test runner's value. `VITEST` is still inherited, which keeps the scripts from installing
  // packages.
  return spawnSync(process.execPath, [`scripts/${command}.mjs`, ...words], {
    env: { ...process.env, NODE_ENV: '', ...env },
    encoding: 'utf8',
  });
}
