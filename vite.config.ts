import { spawnSync } from 'node:child_process';
import { fileURLToPath } from 'node:url';
import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';
import { environmentOf, isRelease } from './config/environment.ts';
import { demoSettings } from './demo/core/secrets.ts';
import { demoWhileDeveloping } from './demo/vitePlugin.ts';
import { forEngineOf } from './scripts/engines.ts';
import { licences } from './scripts/licences.ts';
import { LongestFirst } from './test/longestFirst.ts';
import { SecondTries } from './test/secondTries.ts';

/** Nothing without git, or outside of a repository. */
const commitHere = () =>
  spawnSync('git', ['rev-parse', 'HEAD'], { encoding: 'utf8' }).stdout?.trim();

const environment = environmentOf(
  isRelease(process.env)
    ? { ...process.env, COMMIT_HASH: process.env.COMMIT_HASH || commitHere() }
    : { ...demoSettings(), ...process.env },
);

const pathOf = (file: string) => fileURLToPath(new URL(file, import.meta.url));

/** Sets that run the client in their browser bring no player. */
const ownPlayer = {
  find: /^\.\/PlayerView$/,
  replacement: pathOf('src/views/Video/web/PlayerView.tsx'),
};

export default defineConfig({
  plugins: [react(), demoWhileDeveloping(), forEngineOf(environment.television), licences()],
  resolve: {
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      { find: /^react-native-svg$/, replacement: pathOf('src/platform/vectors.ts') },
      ...(environment.television.operatingSystem === 'web' ? [ownPlayer] : []),
    ],
  },
  define: {
    // The toolkit's animations end with the name that Node.js has for it.
    global: 'globalThis',
    __BUILD__: JSON.stringify(environment),
  },
  build: {
    // Each engine that plays streams comes as one file.
    chunkSizeWarningLimit: 900,
    rolldownOptions: {
      output: {
        codeSplitting: {
          // A file for each step of the start, with what the steps before did not need. The screens
          // come last: their style sheets follow from the realm settings, which must be there.
          groups: [
            // The entry stays by itself: it waits for the client, which must not wait for it.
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
    reporters: ['default', new SecondTries()],
    // A busy machine takes its time.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 30_000 } },
    projects: [
      {
        extends: true,
        test: {
          name: 'logic',
          environment: 'node',
          include: ['{config,src,demo,scripts}/**/*.test.{ts,tsx}'],
          exclude: ['**/*.browser.test.ts'],
          isolate: false,
          setupFiles: 'test/freshModules.ts',
          // It leaves out the endings of its own files, which Node.js wants.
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
          // A busy machine may let a key come too late.
          retry: 1,
          isolate: false,
        },
      },
    ],
  },
});
