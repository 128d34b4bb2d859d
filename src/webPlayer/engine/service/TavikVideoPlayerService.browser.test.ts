/*
 * Plays films through the service in a browser page and checks the network requests that this
 * causes. `openService` prepares the page and starts recording; `requestsFor` waits for a title to
 * be ready, then hands over the requests recorded since its previous call. Each step is therefore
 * followed by `requestsFor`, or its requests would be counted in the next one.
 */
import type { Request } from 'playwright-core';
import { expect, test } from 'vitest';
import { films as clearFilms } from '../../../../demo/catalogue/titles';
import { unlisted } from '../../../../demo/catalogue/unlisted';
import { installKeySystems, WIDEVINE } from '../../../../test/keySystems';
import { runInPage } from '../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../test/television';
import type { VelmoraAdvertisingPlugin } from '../core/plugins/advertising/VelmoraAdvertisingPlugin';

type TestPage = typeof import('../../../../test/pages/playerService');

withTelevision();

const films = {
  clear: clearFilms[0],
  encrypted: unlisted.find((one) => one.delivery === 'encrypted'),
};

async function openService(film: keyof typeof films, engine?: 'dash' | 'shaka') {
  const { page } = await openModules();
  await installKeySystems(page, WIDEVINE);
  const testPage = await runInPage<TestPage>(page, `import('/test/pages/playerService.ts')`);
  const id = String(films[film]?.id);
  // A handle leaves the result in the page, because its functions, such as `play`, can't be copied
  // to the test.
  const opened = await testPage.evaluateHandle(({ open }, given) => open(...given), [
    id,
    engine,
  ] as const);
  // Recording starts after the service is open, so requests made while opening it don't count.
  const requests: Request[] = [];
  page.on('request', (request) => void requests.push(request));
  return {
    page,
    opened,
    /**
     * Waits until the video with this title is ready, and returns all network requests of the page
     * since the previous call.
     */
    async requestsFor(title: string) {
      // Each poll empties the list in the page, so a title is seen once. If two titles arrive
      // between polls, the comparison fails and neither is seen again.
      await expect
        .poll(() => testPage.evaluate(({ readyTitles }) => readyTitles.splice(0)))
        .toEqual([title]);
      return requests.splice(0);
    },
  };
}

test('the streams of a film are requested once, and not again if the client has just loaded them', async () => {
  const { page, opened, requestsFor } = await openService('clear');
  // Keeps the part between `api/` and an id that starts with a digit: `/api/playback/vod/12` gives
  // `playback/vod`. Other requests are dropped.
  const askedFor = async (title: string) =>
    (await requestsFor(title)).flatMap((request) => /api\/(.*)\/\d/.exec(request.url())?.[1] ?? []);
  const once = ['v3/stream/vod', 'playback/vod'];
  // With 2 the loaded streams are used, and with 6 further down they are requested again: the
  // values lie on either side of the five seconds in `STREAM_LIFETIME_MS`.
  const player = await opened.evaluateHandle(({ play }) => play('fresh', 2));
  expect(await askedFor('fresh')).toEqual([]);

  // The loaded streams allow a single use, which the first load has taken, so loading the same
  // source again must request them.
  await player.evaluate((player) => player.load(player.getMediaInfo() as never));
  expect(await askedFor('fresh')).toEqual(once);

  // If this advertisement of 20 seconds still applied to the next film, its start position of 1
  // would become 21.
  await player.evaluate((player) =>
    (player.getPluginByName('advertising') as VelmoraAdvertisingPlugin).setSchedule([
      { start: 0, adverts: [{ duration: 20 }] },
    ]),
  );
  // `void` discards the promise, so `evaluate` neither waits for the player nor tries to copy it
  // out of the page.
  await opened.evaluate(({ play }) => void play('old', 6));
  expect(await askedFor('old')).toEqual(once);
  // Expect the start position unchanged: the advertisements of the previous film must not be added to
  // it.
  expect(await player.evaluate((player) => player.getMediaInfo()?.startFrom)).toBe(1);

  await player.evaluate((player, { source }) => player.load({ source }), opened);
  expect(await askedFor('old')).toEqual(once);

  // `configure` destroys the old player, whose element must disappear, and the new player hasn't
  // loaded a video yet.
  await opened.evaluate(({ service }) => service.configure());
  expect(await page.locator('video').count()).toBe(0);
});

test.each(['dash', 'shaka'] as const)(
  'an encrypted film plays with %s, and licence requests contain the authorisation and the keys',
  async (engine) => {
    const { opened, requestsFor } = await openService('encrypted', engine);
    await opened.evaluate(({ play }) => void play('encrypted', 0));
    const licences = (await requestsFor('encrypted')).filter((request) =>
      request.url().includes('/licence/'),
    );
    // Playwright returns header names in lower case, hence the spelling of the names below.
    const headers = await licences[0]?.allHeaders();
    expect(headers).toHaveProperty('authorization', expect.stringMatching(/^Bearer ./));
    const info = JSON.parse(atob(headers?.['x-drm-info'] ?? ''));
    // A key id has 32 hexadecimal digits, or 36 characters with hyphens.
    expect(info).toEqual({
      system: WIDEVINE,
      key_ids: expect.arrayContaining([expect.stringMatching(/^[\da-f-]{32,36}$/)]),
    });
  },
);
