import type { JSHandle } from 'playwright-core';
import type { Part } from './pages/webControls';
import { openWebPlayer } from './webPlayer';

type Scene = typeof import('./pages/webControls');

const text = ['WEBVTT', '', '00:00.000 --> 10:00.000', 'Good evening'].join('\n');

/** Captions for a video that brings none. */
export const captions = {
  kind: 'subtitles',
  label: 'English',
  lang: 'en',
  src: `data:text/vtt,${encodeURIComponent(text)}`,
};

/** The web player with some of its controls over it; see pages/webControls.tsx. */
export async function openControls(parts: Part[], ...given: Parameters<typeof openWebPlayer>) {
  const set = await openWebPlayer(...given);
  const scene = (await set.page.evaluateHandle(
    `import('/test/pages/webControls.tsx')`,
  )) as JSHandle<Scene>;
  const draw = (parts: Part[]) =>
    scene.evaluateHandle(({ draw }, [player, parts]) => draw(player, parts), [
      set.player,
      parts,
    ] as const);
  const root = await draw(parts);
  return {
    ...set,
    /** Adds controls that come later. */
    draw,
    /** Takes the controls away, and leaves the player. */
    remove: () => root.evaluate((root) => root.unmount()),
  };
}
