import type { Plugin } from 'vite';
import { olderStyles } from './olderStyles.ts';

/** The client's own application brings its engine along. */
const applications = ['androidtv', 'firetv', 'tvos'];

/** Has the client run on the engines of a platform's sets. */
export function forEngineOf(platform: string): Plugin {
  if (applications.includes(platform)) {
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
