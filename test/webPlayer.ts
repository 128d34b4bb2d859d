import type { JSHandle } from 'playwright-core';
import { expect, onTestFinished } from 'vitest';
import { startDemo } from '../demo/server';
import type { PlayerConfigFragment } from '../src/webPlayer/engine/core/config';
import type { PlayerEvents } from '../src/webPlayer/engine/core/events';
import type { Package } from './pages/webPlayer';
import { type Format, streamsOf } from './streams';
import { openModules } from './television';

type Scene = typeof import('./pages/webPlayer');

/** What fails, fails soon. */
const dashConfig = { streaming: { retryIntervals: { MediaSegment: 20 } } };
const shakaConfig = { streaming: { retryParameters: { baseDelay: 50, maxAttempts: 1 } } };

/** The engines that play streams, with the kind of stream that each is tried with. */
export const engines: [name: string, format: Format, packages: Package[]][] = [
  ['HLS', 'hls', []],
  ['DASH', 'dash', [['dash/addDashHandlerAsync', 'addDashHandlerAsync', { dashConfig }]]],
  ['Shaka', 'dash', [['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync', { shakaConfig }]]],
];

/** The web player alone on the page, with a service of its own behind it; see pages/webPlayer.ts. */
export async function openWebPlayer(
  packages: Package[] = [],
  config: PlayerConfigFragment = {},
  page: Parameters<typeof openModules>[0] = {},
) {
  const demo = await startDemo();
  onTestFinished(demo.close);
  const set = await openModules(page);
  const scene = (await set.page.evaluateHandle(
    `import('/test/pages/webPlayer.ts')`,
  )) as JSHandle<Scene>;
  const player = await scene.evaluateHandle(
    ({ open }, [packages, config]) => open(packages, config as PlayerConfigFragment),
    [packages, config as object] as const,
  );
  onTestFinished(() => player.evaluate((player) => player.destroy()));

  const told = () => scene.evaluate(({ told }) => told);
  /** What came with the events of one type. */
  const toldOf = async <Type extends keyof PlayerEvents>(type: Type) =>
    (await told())
      .filter((one) => one.type === type)
      .map(({ payload }) => payload) as PlayerEvents[Type][];
  const position = () => player.evaluate((player) => player.getCurrentTime());
  return {
    ...set,
    demo,
    player,
    address: streamsOf(demo),
    /** All that the player told, by type and in order. */
    types: async () => (await told()).map(({ type }) => type),
    toldOf,
    position,
    /** Loads an address, and says how it ended: nothing, or the message of the failure. */
    load: (url: string, request = {}) =>
      player.evaluate(
        (player, [url, request]) =>
          player.load({ source: { url }, ...request }).then(
            () => undefined,
            ({ message }: Error) => message,
          ),
        [url, request] as const,
      ),
    /** Waits until the picture moves. */
    async waitForPlayback() {
      const first = await position();
      await expect.poll(position).toBeGreaterThan(first + 0.5);
    },
  };
}
