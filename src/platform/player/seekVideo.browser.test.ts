import { expect, test } from 'vitest';
import { openPlayer } from '../../../test/player';
import { withTelevision } from '../../../test/television';
import { engines, openWebPlayer } from '../../../test/webPlayer';

withTelevision();

/** Starts a film at this position. `seek` is a function in the page that seeks to a position in seconds. */
const openFilm = {
  async native(start: number) {
    const { page, resume, streamUrl, testPage } = await openPlayer();
    await resume(streamUrl('film'), start);
    const seek = await testPage.evaluateHandle(
      ({ player }) =>
        (seconds: number) =>
          player.current?.seekTo(seconds),
    );
    return { page, seek };
  },
  async web(start: number) {
    const packages = engines.find(([name]) => name === 'Shaka')?.[2];
    const { page, load, player, streamUrl } = await openWebPlayer(packages);
    await load(streamUrl('film', 'dash'), { startFrom: start });
    return { page, seek: await player.evaluateHandle(({ seekTo }) => seekTo) };
  },
};

type Seek = (seconds: number) => unknown;

/**
 * Run in the page. Seeks to the first position, and to the second one when the data of the first position arrives, a
 * moment before the streaming engine notices the data.
 */
const seekTwice = ([seek, first, second]: readonly [Seek, number, number]) =>
  new Promise<void>((resolve) => {
    let hasSought = false;
    function seekAgain() {
      const { buffered } = document.querySelector('video') as HTMLVideoElement;
      const hasData = buffered.length > 0 && Math.abs(buffered.start(0) - first) < 10;
      if (!hasData || hasSought) return;
      hasSought = true;
      seek(second);
      resolve();
    }
    const { appendBuffer } = SourceBuffer.prototype;
    SourceBuffer.prototype.appendBuffer = function (data) {
      this.addEventListener('updateend', seekAgain, { capture: true, once: true });
      appendBuffer.call(this, data);
    };
    seek(first);
  });

test.each(['native', 'web'] as const)(
  'the %s player: a viewer who seeks again when the data of the first seek arrives gets to the second position',
  async (kind) => {
    const { page, seek } = await openFilm[kind](1200);
    const position = () => page.$eval('video', ({ currentTime }) => currentTime);
    await expect.poll(position).toBeGreaterThan(1200.5);
    // Try it twice: the engine sometimes notices the second seek in time.
    for (const [first, second] of [
      [900, 600],
      [500, 300],
    ] as const) {
      await page.evaluate(seekTwice, [seek, first, second] as const);
      await expect.poll(position).toBeGreaterThan(second + 0.5);
      expect(await position()).toBeLessThan(second + 30);
    }
  },
);
