import { spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';
import { environmentOf, isRelease } from './config/environment.ts';
import { demoSettings } from './demo/core/secrets.ts';
import { demoWhileDeveloping } from './demo/vitePlugin.ts';
import { compileForEngine } from './scripts/engines.ts';
import { licences } from './scripts/licences.ts';
import { LongestFirst } from './test/longestFirst.ts';
import { RetryReporter } from './test/retryReporter.ts';

/** Returns the hash of the current commit, or nothing without git or outside a repository. */
const currentCommit = () =>
  spawnSync('git', ['rev-parse', 'HEAD'], { encoding: 'utf8' }).stdout?.trim();

const environment = environmentOf(
  isRelease(process.env)
    ? { ...process.env, COMMIT_HASH: process.env.COMMIT_HASH || currentCommit() }
    : { ...demoSettings(), ...process.env },
);

const toPath = (file: string) => fileURLToPath(new URL(file, import.meta.url));

/**
 * Devices that run the client in their browser have no native player. Their builds use the web player.
 */
const webPlayer = {
  find: /^\.\/PlayerView$/,
  replacement: toPath('src/views/Video/web/PlayerView.tsx'),
};

export default defineConfig({
  plugins: [react(), demoWhileDeveloping(), compileForEngine(environment.television), licences()],
  resolve: {
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      { find: /^react-native-svg$/, replacement: toPath('src/platform/vectors.ts') },
      ...(environment.television.operatingSystem === 'web' ? [webPlayer] : []),
    ],
  },
  define: {
    // Some packages, such as the animations of `react-native-web`, use the global object under its
    // Node.js name.
    global: 'globalThis',
    __BUILD__: JSON.stringify(environment),
  },
  build: {
    // Each streaming engine is one large file that can't be split.
    chunkSizeWarningLimit: 900,
    rolldownOptions: {
      output: {
        codeSplitting: {
          // One file for each step of the start, without the modules that earlier steps have loaded.
          // The screens come last: their styles are computed from the realm settings, which have to be
          // loaded first.
          groups: [
            // Keep the entry in a file of its own: it imports the client dynamically, so the client
            // must not import it.
            { name: 'toolkit', tags: ['$initial'], test: /(?<!index\.html|entry\.ts)$/ },
            { name: 'client', test: /app\/BaseApp\.tsx$/ },
            { name: 'store', test: /lib\/store\/(content|liveEvent)\/(reducer|workflows)\.ts$/ },
            { name: 'screens', test: /(Home\/Home|MainStackSidebar)\.tsx$/ },
          ],
        },
      },
    },
  },
  test: {
    restoreMocks: true,
    unstubGlobals: true,
    sequence: { sequencer: LongestFirst },
    reporters: ['default', new RetryReporter()],
    // Print the console output of failed tests only.
    silent: 'passed-only',
    // Allow for a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 30_000 } },
    // The tests need the demo service, whatever the shell has set for a build.
    env: { API_ROOT: '' },
    projects: [
      {
        extends: true,
        define: { __BUILD__: JSON.stringify(environmentOf(demoSettings())) },
        test: {
          name: 'logic',
          environment: 'node',
          include: ['{config,src,demo,scripts}/**/*.test.{ts,tsx}'],
          exclude: ['**/*.browser.test.ts'],
          isolate: false,
          setupFiles: 'test/freshModules.ts',
          // This package imports its own files without extensions, which Node.js rejects.
          server: { deps: { inline: [/@react-navigation/] } },
        },
      },
      {
        extends: true,
        test: {
          name: 'television',
          environment: 'node',
          include: ['test/journeys/*.test.ts', 'src/**/*.browser.test.ts'],
          globalSetup: 'test/setup.ts',
          // On a busy machine, a simulated key press may arrive too late for what a test expects.
          retry: 1,
          isolate: false,
        },
      },
    ],
  },
});
