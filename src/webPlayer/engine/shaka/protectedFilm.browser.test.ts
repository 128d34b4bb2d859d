import { expect, test } from 'vitest';
import { PLAYREADY, WIDEVINE } from '../../../../test/keySystems';
import { openProtectedFilm } from '../../../../test/protectedFilm';
import { withTelevision } from '../../../../test/television';

withTelevision();

const fastRetries = { shakaConfig: { drm: { retryParameters: { baseDelay: 20 } } } };
const open = (...keySystems: string[]) =>
  openProtectedFilm(
    ['shaka/addShakaHandlerAsync', 'addShakaHandlerAsync', fastRetries],
    ...keySystems,
  );

test('a protected film requests its keys by id, and plays even if one is missing', async () => {
  const { getLicenceRequests, loadFilm, player, waitForPlayback, configureLicences } =
    await open(WIDEVINE);
  await configureLicences({ without: ['720'] });
  await loadFilm();
  await waitForPlayback();
  const keyIds = expect.arrayContaining([expect.stringMatching(/^[\da-f]{32}$/)]);
  expect(getLicenceRequests()[0]).toEqual({ system: WIDEVINE, key_ids: keyIds });
  const levels = await player.evaluate((player) => player.getLevels().map(({ height }) => height));
  expect(levels).toEqual([216, 432, 0]);
});

test('if a key system fails, the other one is tried once', async () => {
  const {
    getLicenceRequests,
    addLicenceFault,
    loadFilm,
    player,
    waitForPlayback,
    getEvents,
    getEventTypes,
    configureLicences,
  } = await open(WIDEVINE, PLAYREADY);
  await configureLicences({ refusedSystem: WIDEVINE });
  await player.evaluate((player) => player.once('PLAY', () => player.pause()));
  await loadFilm();
  await expect.poll(getEventTypes).toContain('READY');
  expect(await getEvents('PLAY')).toHaveLength(1);
  await player.evaluate((player) => player.play());
  await waitForPlayback();
  expect(getLicenceRequests().at(-1).system).toBe(PLAYREADY);
  expect(await getEvents('ERROR')).toEqual([]);

  addLicenceFault({ status: 500 });
  await loadFilm();
  const message = 'license request failed: bad http status 500';
  await expect.poll(() => getEvents('ERROR')).toEqual([{ type: 'UNKNOWN', message }]);
});
