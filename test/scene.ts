import type { JSHandle } from 'playwright-core';
import { openModules } from './television';

type Scene = typeof import('./pages/focus');

/** A page on which tests draw controls and groups of them; see pages/focus.tsx. */
export async function openScene({
  direction = 'ltr',
  isIsolated = false,
  platform = 'androidtv',
} = {}) {
  const set = await openModules({ isIsolated, platform });
  await set.page.evaluate((kept) => localStorage.setItem('textDirection', kept), direction);
  await set.page.goto(new URL('/test/pages/focus.html', set.page.url()).href);
  await set.page.waitForSelector('#root *');
  const scene = (await set.page.evaluateHandle(
    `import('/test/pages/focus.tsx')`,
  )) as JSHandle<Scene>;
  return {
    ...set,
    scene,
    setFocus: (key: string) => scene.evaluate(({ setFocus }, key) => setFocus(key), key),
    /** What was written down since the last call. */
    told: () => scene.evaluate(({ told }) => told.splice(0)),
  };
}
