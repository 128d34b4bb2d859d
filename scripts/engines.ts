import type { Plugin } from 'vite';
import type { Television } from '../config/televisions.ts';
import { olderStyles } from './olderStyles.ts';

/** Compiles the client for the browser engine of the given platform. */
export function compileForEngine({ operatingSystem }: Television): Plugin {
  // Native applications bring a current engine.
  if (operatingSystem !== 'web') {
    return { name: 'engine', config: () => ({ build: { target: 'es2022' } }) };
  }
  return {
    name: 'engine',
    // Televisions keep the browser that they were sold with. Models of 2021 have Chromium 79.
    config: () => ({ build: { target: 'chrome79' }, css: { postcss: { plugins: [olderStyles] } } }),
    transformIndexHtml: {
      order: 'pre',
      handler: () =>
        ['polyfills', 'gapPolyfill'].map((name) => ({
          tag: 'script',
          attrs: { type: 'module', src: `/src/platform/${name}.ts` },
        })),
    },
  };
}
