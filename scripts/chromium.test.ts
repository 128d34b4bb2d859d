/*
 * Checks that the browser search finds an installed browser and that the test command reports a
 * failed download. Temporary home folders stand in for real installations. The table test pretends
 * to be on another platform and points one environment variable at such a folder; the other test
 * runs the command itself in a child process.
 */
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { findChromium } from './chromium.mjs';

/** Creates a home folder that contains only this file. */
function homeWith(file: string, text = '') {
  const home = mkdtempSync(join(tmpdir(), 'home-'));
  onTestFinished(() => rmSync(home, { recursive: true }));
  mkdirSync(dirname(join(home, file)), { recursive: true });
  writeFileSync(join(home, file), text, { mode: 0o755 });
  return home;
}

test.each([
  ['linux', 'microsoft-edge', 'PATH'],
  ['darwin', 'Applications/Google Chrome.app/Contents/MacOS/Google Chrome', 'HOME'],
  ['win32', 'Microsoft/Edge/Application/msedge.exe', 'LOCALAPPDATA'],
] as const)('a browser on %s is found at %s', (platform, file, variable) => {
  const home = homeWith(file);
  vi.spyOn(process, 'platform', 'get').mockReturnValue(platform);
  // Clear both before setting the row's variable: the Linux row sets `PATH` itself, and a
  // non-empty `CHROMIUM` would end the search early.
  for (const name of ['CHROMIUM', 'PATH']) vi.stubEnv(name, '');
  onTestFinished(() => void vi.unstubAllEnvs());
  vi.stubEnv(variable, home);
  expect(findChromium()).toBe(join(home, file));
});

// Run this test only on Linux: on other systems, a browser may be installed outside of `PATH`.
test.runIf(process.platform === 'linux')(
  'without an installed browser, Playwright installs one',
  () => {
    const standIn = 'console.log(process.argv.slice(2).join(" ")); process.exit(1)';
    const { status, stdout, stderr } = spawnSync(process.execPath, [resolve('scripts/test.mjs')], {
      cwd: homeWith('node_modules/playwright-core/cli.js', standIn),
      env: { PATH: '' },
      encoding: 'utf8',
    });
    expect(stdout).toBe('install chromium-headless-shell\n');
    expect(stderr).toContain('Chromium was not found, and could not be fetched');
    expect(status).toBe(1);
  },
);
