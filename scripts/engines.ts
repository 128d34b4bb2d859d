import type { Plugin } from 'vite';
import type { Television } from '../config/televisions.ts';
import { olderStyles } from './olderStyles.ts';

/** Has the client run on the engine of a kind of set. */
export function forEngineOf({ operatingSystem }: Television): Plugin {
  // The client's own application brings its engine along.
  if (operatingSystem !== 'web') {
    return { name: 'engine', config: () => ({ build: { target: 'es2022' } }) };
  }
  return {
    name: 'engine',
    // Sets keep the browser that they were sold with: those of 2021 have this one.
    config: () => ({ build: { target: 'chrome79' }, css: { postcss: { plugins: [olderStyles] } } }),
    transformIndexHtml: {
      order: 'pre',
      handler: () =>
        ['olderEngine', 'olderGaps'].map((name) => ({
          tag: 'script',
          attrs: { type: 'module', src: `/src/platform/${name}.ts` },
        })),
    },
  };
}
