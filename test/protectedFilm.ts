import type { JSHandle } from 'playwright-core';
import { giveKeySystems } from './keySystem';
import type { Package } from './pages/webPlayer';
import { openWebPlayer } from './webPlayer';

type Scene = typeof import('./pages/protectedFilm');

/** The web player with the demo's protected film before it, on a set that has these key systems. */
export async function openProtectedFilm(handler: Package, ...keySystems: string[]) {
  const set = await openWebPlayer([handler]);
  const { address, demo, page, player } = set;
  await giveKeySystems(page, ...keySystems);
  const scene = (await page.evaluateHandle(
    `import('/test/pages/protectedFilm.ts')`,
  )) as JSHandle<Scene>;
  const url = address('protected', 'dash');
  const [, place, ticket] = /dash\/(\w+\/\w+)\/([^/]+)/.exec(url) ?? [];
  const licences = `/media/licence/${place}`;
  return {
    ...set,
    /** Says how it ended: nothing, or the message of the failure. */
    loadFilm: (request = {}) =>
      player.evaluate((player, [scene, ...given]) => scene.load(player, ...given), [
        scene,
        url,
        `Bearer ${ticket}`,
        demo.address + licences,
        request,
      ] as const),
    /** Makes the licence server refuse, delay or drop what it is asked. */
    disturb: (fault: object) => demo.world.faults.add({ path: licences, ...fault }),
    /** What it shall do with the keys; see `/control/licences`. */
    wish: (wishes: object) =>
      fetch(`${demo.address}/control/licences`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify(wishes),
      }),
    /** What each licence request said of itself. */
    asked: () =>
      demo.world.log
        .on(licences)
        .flatMap(({ headers }) => headers['x-drm-info'] ?? [])
        .map((info) => JSON.parse(Buffer.from(String(info), 'base64').toString())),
  };
}
