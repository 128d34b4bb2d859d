/*
 * Plays single video files through the browser's own player and checks start positions, seeking
 * and a silent server. Each test opens its own page. Some replace the server's answers or the
 * page's timers before loading, because the replacement must be in place when the player first
 * uses it.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../../../test/television';
import { openWebPlayer } from '../../../../../../test/webPlayer';

withTelevision();

test('a film in one file shows no frame before its start position', async () => {
  const { demo, load, position, getEventTypes } = await openWebPlayer();
  // Without autoplay the position stays put, so it can be compared with exactly 5.
  const request = { startFrom: 5, autoplay: 'NO' };
  expect(await load(`${demo.address}/media/clips/city.mp4`, request)).toBeUndefined();
  await expect.poll(getEventTypes).toContain('READY');
  expect(await position()).toBe(5);
  const order = (await getEventTypes()).filter(
    (type) => type === 'SEEKED' || type === 'LOADED_DATA',
  );
  // The seek has to end before the first frame is announced. In the reverse order, the viewer
  // would briefly see the beginning of the film.
  expect(order).toEqual(['SEEKED', 'LOADED_DATA']);
});

test('while a film in one file loads, the viewer can seek on from its start position', async () => {
  const { demo, load, player, position } = await openWebPlayer();
  await player.evaluate((player) =>
    player.once('LOAD_START', () => {
      // The nudge counts from the requested start, although nothing has loaded yet: 8 + 3 = 11.
      // The seek to `NaN` that follows must leave this target alone.
      player.nudge(3);
      player.seekTo(Number.NaN);
    }),
  );
  await load(`${demo.address}/media/clips/city.mp4`, { startFrom: 8, autoplay: 'NO' });
  expect(await position()).toBe(11);
  // Seek to a date, which has no effect: a film in one file has no dates.
  await player.evaluate((player) => player.seekTo(new Date()));
  expect(await position()).toBe(11);
});

test('a film whose server does not support range requests plays on when the viewer skips forwards', async () => {
  const { demo, load, page, player, position, waitForPlayback } = await openWebPlayer();
  // Always send the whole file with a generic content type, like simple file servers do.
  await page.route('**/clips/city', async (route) => {
    // Drop the `range` header, so that the server answers with the whole file. The page asks for
    // an address without `.mp4`, which gives no hint of the format either; the extension is added
    // only for the real request.
    const { range, ...headers } = route.request().headers();
    const response = await route.fetch({ url: `${route.request().url()}.mp4`, headers });
    await route.fulfill({
      body: await response.body(),
      contentType: 'binary/octet-stream',
      headers: { 'Access-Control-Allow-Origin': '*' },
    });
  });
  expect(await load(`${demo.address}/media/clips/city`)).toBeUndefined();
  await waitForPlayback();
  const before = await position();
  await player.evaluate((player) => player.nudge(10));
  // The skip may have no effect without range requests, so the test only demands that the film
  // doesn't jump back.
  expect(await position()).toBeGreaterThanOrEqual(before);
  await player.evaluate((player) => player.seekTo(0));
  expect(await position()).toBeLessThan(before);
});

test('a server that accepts a request and never answers is reported', async () => {
  const { demo, load, page, getEvents } = await openWebPlayer();
  await page.evaluate(() => {
    // Keep the original function, since the replacement calls it. RxJS timers run on
    // `setInterval`, so the handler's timeout of 10 seconds ends after 10,000 / 20 = 500 ms.
    const { setInterval } = window;
    const runSooner = (run: TimerHandler, wait = 0) => setInterval(run, wait / 20);
    window.setInterval = runSooner as typeof setInterval;
  });
  // A route handler that does nothing leaves the request pending forever, so the browser reports
  // no error of its own.
  await page.route('**/city.mp4', () => {});
  const message = await load(`${demo.address}/media/clips/city.mp4`);
  expect(await getEvents('ERROR')).toEqual([{ type: 'TOTAL_FAILURE', message }]);
});
