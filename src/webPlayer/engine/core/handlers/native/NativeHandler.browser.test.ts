import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../../test/television';
import { openWebPlayer } from '../../../../../../test/webPlayer';

withTelevision();

test('a film in one file shows no other picture before the one where it begins', async () => {
  const { demo, load, position, types } = await openWebPlayer();
  const request = { startFrom: 5, autoplay: 'NO' };
  expect(await load(`${demo.address}/media/clips/city.mp4`, request)).toBeUndefined();
  await expect.poll(types).toContain('READY');
  expect(await position()).toBe(5);
  const order = (await types()).filter((type) => type === 'SEEKED' || type === 'LOADED_DATA');
  expect(order).toEqual(['SEEKED', 'LOADED_DATA']);
});

test('until a film in one file is there, the viewer can go on from where it shall begin', async () => {
  const { demo, load, player, position } = await openWebPlayer();
  await player.evaluate((player) =>
    player.once('LOAD_START', () => {
      player.nudge(3);
      player.seekTo(Number.NaN);
    }),
  );
  await load(`${demo.address}/media/clips/city.mp4`, { startFrom: 8, autoplay: 'NO' });
  expect(await position()).toBe(11);
  // It has no dates.
  await player.evaluate((player) => player.seekTo(new Date()));
  expect(await position()).toBe(11);
});

test('a film that a plain file store sends plays on where somebody wants to skip a piece', async () => {
  const { demo, load, page, player, position, seePlaying } = await openWebPlayer();
  // It sends every file whole, as no more than bytes.
  await page.route('**/clips/city', async (route) => {
    const { range, ...headers } = route.request().headers();
    const response = await route.fetch({ url: `${route.request().url()}.mp4`, headers });
    await route.fulfill({
      body: await response.body(),
      contentType: 'binary/octet-stream',
      headers: { 'Access-Control-Allow-Origin': '*' },
    });
  });
  expect(await load(`${demo.address}/media/clips/city`)).toBeUndefined();
  await seePlaying();
  const before = await position();
  await player.evaluate((player) => player.nudge(10));
  expect(await position()).toBeGreaterThanOrEqual(before);
  await player.evaluate((player) => player.seekTo(0));
  expect(await position()).toBeLessThan(before);
});

test('a server that accepts a request and never answers it is told of', async () => {
  const { demo, load, page, toldOf } = await openWebPlayer();
  await page.evaluate(() => {
    const { setInterval } = window;
    const quick = (run: TimerHandler, wait = 0) => setInterval(run, wait / 20);
    window.setInterval = quick as typeof setInterval;
  });
  await page.route('**/city.mp4', () => {});
  const message = await load(`${demo.address}/media/clips/city.mp4`);
  expect(await toldOf('ERROR')).toEqual([{ type: 'TOTAL_FAILURE', message }]);
});
