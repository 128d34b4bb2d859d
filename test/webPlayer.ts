import { expect, onTestFinished } from 'vitest';
import { startDemo } from '../demo/server';
import type { PlayerConfigFragment } from '../src/webPlayer/engine/core/config';
import type { PlayerEvents } from '../src/webPlayer/engine/core/events';
import type { Package } from './pages/webPlayer';
import { runInPage } from './runInPage';
import { createStreamUrls, type Format } from './streams';
import { openModules } from './television';

type TestPage = typeof import('./pages/webPlayer');

// Short delays before retries, so that tests of errors are fast.
const dashConfig = { streaming: { retryIntervals: { MediaSegment: 20 } } };
const shakaConfig = { streaming: { retryParameters: { baseDelay: 50, maxAttempts: 1 } } };

/** The streaming engines, each with the format that it is tested with and the packages that add it. */
export const engines: [name: string, format: Format, packages: Package[]][] = [
  ['HLS', 'hls', []],
  ['DASH', 'dash', [['dash/addDashHandlerAsync', 'addDashHandlerAsync', { dashConfig }]]],
  ['Shaka', 'dash', [['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync', { shakaConfig }]]],
];

/**
 * Opens a page that contains only the web player, without controls; see pages/webPlayer.ts. The streams
 * come from a demo service that is started for this test.
 */
export async function openWebPlayer(
  packages: Package[] = [],
  config: PlayerConfigFragment = {},
  page: Parameters<typeof openModules>[0] = {},
) {
  const demo = await startDemo();
  onTestFinished(demo.close);
  const device = await openModules(page);
  const testPage = await runInPage<TestPage>(device.page, `import('/test/pages/webPlayer.ts')`);
  const player = await testPage.evaluateHandle(
    ({ open }, [packages, config]) => open(packages, config as PlayerConfigFragment),
    [packages, config as object] as const,
  );
  onTestFinished(() => player.evaluate((player) => player.destroy()));

  const getAllEvents = () => testPage.evaluate(({ events }) => events);
  /** Returns the payloads of the player's events of this type so far. */
  const getEvents = async <Type extends keyof PlayerEvents>(type: Type) =>
    (await getAllEvents())
      .filter((one) => one.type === type)
      .map(({ payload }) => payload) as PlayerEvents[Type][];
  const position = () => player.evaluate((player) => player.getCurrentTime());
  return {
    ...device,
    demo,
    player,
    streamUrl: createStreamUrls(demo),
    /** Returns the types of all events so far, in order. */
    getEventTypes: async () => (await getAllEvents()).map(({ type }) => type),
    getEvents,
    position,
    /** Loads a video. Returns the message of the error, or undefined if the video was loaded. */
    load: (url: string, request = {}) =>
      player.evaluate(
        (player, [url, request]) =>
          player.load({ source: { url }, ...request }).then(
            () => undefined,
            ({ message }: Error) => message,
          ),
        [url, request] as const,
      ),
    /** Waits until the position has moved by half a second. */
    async waitForPlayback() {
      const first = await position();
      await expect.poll(position).toBeGreaterThan(first + 0.5);
    },
  };
}
