import type { Plugin } from 'vite';
import type { Television } from '../config/televisions.ts';
import { olderStyles } from './olderStyles.ts';

/** Compiles the client for the browser engine of the given platform. */
export function compileForEngine({ operatingSystem }: Television): Plugin {
  // Compile for a current browser engine if a native application contains the client: the application
  // includes such an engine.
  if (operatingSystem !== 'web') {
    return { name: 'engine', config: () => ({ build: { target: 'es2022' } }) };
  }
  return {
    name: 'engine',
    // Compile for Chromium 79, the browser of televisions from 2021. Televisions keep the browser that
    // they were sold with.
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
