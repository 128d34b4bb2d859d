import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { films } from '../../../../demo/catalogue/titles';
import { openModules, withTelevision } from '../../../../test/television';

type Scene = typeof import('../../../../test/pages/playerService');

withTelevision();

async function openService() {
  const { page } = await openModules();
  const scene = (await page.evaluateHandle(
    `import('/test/pages/playerService.ts')`,
  )) as JSHandle<Scene>;
  const opened = await scene.evaluateHandle(({ open }, id) => open(id), String(films[0]?.id));
  const asked: string[] = [];
  page.on('request', (request) => {
    const [, question] = /\/api\/(.*)\/\d/.exec(request.url()) ?? [];
    if (question) asked.push(question);
  });
  /** Waits until the video is ready, and says what the platform was asked for it. */
  const askedFor = async (title: string) => {
    await expect.poll(() => scene.evaluate(({ ready }) => ready.splice(0))).toEqual([title]);
    return asked.splice(0);
  };
  return { page, opened, askedFor };
}

test('the platform is asked once about a film, and not at all where the client just did', async () => {
  const { page, opened, askedFor } = await openService();
  const once = ['v3/stream/vod', 'playback/vod'];
  const player = await opened.evaluateHandle(({ play }) => play('fresh', 2));
  expect(await askedFor('fresh')).toEqual([]);

  await player.evaluate((player) => player.load(player.getMediaInfo() as never));
  expect(await askedFor('fresh')).toEqual(once);

  await opened.evaluate(({ play }) => void play('old', 6));
  expect(await askedFor('old')).toEqual(once);

  await player.evaluate((player, { source }) => player.load({ source }), opened);
  expect(await askedFor('old')).toEqual(once);

  await opened.evaluate(({ service }) => service.configure());
  expect(await page.locator('video').count()).toBe(0);
});
