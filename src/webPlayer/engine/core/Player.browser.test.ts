/*
 * Runs the player in a browser page and checks what it reports through its events. Each test opens
 * its own player, loads demo clips or streams, and sends commands into the page with
 * `player.evaluate`. The `load` helper returns undefined on success and the error message on
 * failure, so a failed load doesn't end the test. Event lists accumulate across loads, which is
 * why some tests compare counts or slice the list.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

test.each(['in one file', 'in segments'])(
  'a film %s plays, and emits its events in order',
  async (kind) => {
    const { streamUrl, demo, load, waitForPlayback, getEventTypes } = await openWebPlayer();
    const clip = `${demo.address}/media/clips/city.mp4`;
    expect(await load(kind === 'in one file' ? clip : streamUrl('film'))).toBeUndefined();
    await waitForPlayback();
    const steps = [
      'PLAY',
      'HANDLER_CREATED',
      'HANDLER_ELEMENT_CREATED',
      'LOAD_START',
      'LOADED_DATA',
      'READY',
    ];
    // The filter keeps repeated events, so this also fails if a step is emitted twice.
    expect((await getEventTypes()).filter((type) => steps.includes(type))).toEqual(steps);
  },
);

test('a missing source is reported once, and the next one plays', async () => {
  const { demo, load, waitForPlayback, getEvents } = await openWebPlayer();
  const message = await load(`${demo.address}/media/clips/none.mp4`);
  expect(await getEvents('ERROR')).toEqual([{ type: 'TOTAL_FAILURE', message }]);
  expect(await load(`${demo.address}/media/clips/city.mp4`)).toBeUndefined();
  await waitForPlayback();
  expect(await getEvents('ERROR')).toHaveLength(1);
});

test('commands apply to a video whose source is still being resolved', async () => {
  const { demo, player, position, getEvents } = await openWebPlayer();
  await player.evaluate(async (player, url) => {
    // Not awaited, so that the commands below run while the load is pending. `load` stores the
    // request before it first waits; without that, `seekTo` would return early.
    const loading = player.load({ source: { url } });
    player.pause();
    player.seekTo(8);
    player.setVolume(0.5);
    await loading;
  }, `${demo.address}/media/clips/city.mp4`);
  expect(await position()).toBeCloseTo(8);
  expect(await getEvents('PLAYING')).toHaveLength(0);
  expect(await getEvents('VOLUME_CHANGE')).toEqual([{ isMuted: false, volume: 0.5 }]);
});

test('the next video plays at normal speed, and stops waiting when it fails', async () => {
  const { demo, load, player, waitForPlayback, getEvents, getEventTypes } = await openWebPlayer();
  const film = `${demo.address}/media/clips/city.mp4`;
  await load(film);
  await waitForPlayback();
  await player.evaluate((player) => player.setPlaybackRate(2));
  const before = (await getEventTypes()).length;
  await load(`${demo.address}/media/clips/none.mp4`);
  const after = (await getEventTypes()).slice(before);
  const waits = after.filter((type) => ['PAUSE', 'WAITING', 'ERROR'].includes(type));
  // The first `PAUSE` ends the old film, and `WAITING` belongs to the new load. The third entry
  // may be any one of the three types. Nothing may follow `ERROR`, not even another `WAITING`.
  expect(waits).toEqual(['PAUSE', 'WAITING', expect.anything(), 'PAUSE', 'ERROR']);
  expect((await getEvents('RATE_CHANGE')).at(-1)).toEqual({ playbackRate: 1 });
});

test('the next film begins with automatic quality', async () => {
  const { streamUrl, load, player } = await openWebPlayer();
  const quality = () => player.evaluate((player) => player.getCurrentLevel()?.label);
  await load(streamUrl('film'));
  await player.evaluate((player) => {
    const [lowest] = player.getLevels();
    if (lowest) player.setCurrentLevel(lowest);
  });
  expect(await quality()).toBe('216p');
  // `load` clears the stored quality choice, whereas `reload` would apply it again.
  await load(streamUrl('film'));
  expect(await quality()).toBe('Auto');
});

test('skipping starts from the current position, not from the target of an earlier skip', async () => {
  const { demo, load, page, player, position } = await openWebPlayer();
  await load(`${demo.address}/media/clips/city.mp4`, { autoplay: 'NO' });
  const skip = () => player.evaluate((player) => player.nudge(5));
  await skip();
  // Continue to second 9, as if the viewer had watched the video until then.
  await page.locator('video').evaluate((video: HTMLVideoElement) => {
    // Moves the element directly, so the player gets no new seek target. The next skip must give 9
    // + 5 = 14; counting from the old target would give 5 + 5 = 10.
    video.currentTime = 9;
  });
  await skip();
  expect(await position()).toBeCloseTo(14);
});

test('an error in a listener stops neither other listeners nor the player', async () => {
  const { demo, load, player, waitForPlayback } = await openWebPlayer();
  const film = `${demo.address}/media/clips/city.mp4`;
  await load(film);
  await player.evaluate((player) =>
    player.on('HANDLER_DESTROYING', () => {
      throw new Error('A listener failed');
    }),
  );
  await load(film);
  await waitForPlayback();
  await player.evaluate((player) => player.destroy());
  expect(await load(film)).toBe('This player has been destroyed');
  expect(await player.evaluate((player) => player.getRootElement().childElementCount)).toBe(0);
});
