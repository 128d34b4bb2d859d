import type { Part } from './pages/webControls';
import { runInPage } from './runInPage';
import { openWebPlayer } from './webPlayer';

type TestPage = typeof import('./pages/webControls');

const text = ['WEBVTT', '', '00:00.000 --> 10:00.000', 'Good evening'].join('\n');

/** A text track for streams without subtitles. */
export const captions = {
  kind: 'subtitles',
  label: 'English',
  lang: 'en',
  src: `data:text/vtt,${encodeURIComponent(text)}`,
};

/** Opens the web player with these controls over it; see pages/webControls.tsx. */
export async function openControls(
  parts: Part[],
  ...playerOptions: Parameters<typeof openWebPlayer>
) {
  const device = await openWebPlayer(...playerOptions);
  const testPage = await runInPage<TestPage>(device.page, `import('/test/pages/webControls.tsx')`);
  const addControls = (parts: Part[]) =>
    testPage.evaluateHandle(({ render }, [player, parts]) => render(player, parts), [
      device.player,
      parts,
    ] as const);
  const root = await addControls(parts);
  return {
    ...device,
    /** Renders more controls over the player. */
    addControls,
    /** Removes the controls that were rendered first. The player stays. */
    removeControls: () => root.evaluate((root) => root.unmount()),
  };
}
