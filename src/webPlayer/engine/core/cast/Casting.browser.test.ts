/*
 * Runs the player in a browser page with a simulated cast receiver, and checks that playback moves
 * between the two without losing its place. Each test opens a player with casting enabled,
 * installs the receiver in the page, and then drives both sides through handles. What the receiver
 * was asked to load is compared with what the player reports. The steps within a test build on
 * each other, so their order matters.
 */
import { expect, test } from 'vitest';
import { installCastReceiver } from '../../../../../test/castReceiver';
import { withTelevision } from '../../../../../test/television';
import { openWebPlayer } from '../../../../../test/webPlayer';
import type { ChromecastHandler } from './ChromecastHandler';

withTelevision();

test('a film continues on a cast receiver, and then on the device again', async () => {
  const { demo, load, page, player, position, waitForPlayback, getEvents } = await openWebPlayer(
    [],
    {
      cast: { enabled: true },
    },
  );
  const receiver = await page.evaluateHandle(installCastReceiver);
  const film = `${demo.address}/media/clips/city.mp4`;
  await load(film, { startFrom: 5 });
  await waitForPlayback();

  await player.evaluate((player) => player.startCasting());
  // `startCasting()` doesn't wait until the video has been loaded again, so the test polls for the
  // receiver's first request.
  await expect.poll(() => receiver.evaluate(({ loaded }) => loaded.length)).toBe(1);
  const [loaded] = await receiver.evaluate(({ loaded }) => loaded);
  expect(loaded).toMatchObject({ autoplay: true, media: { url: film, contentType: 'video/mp4' } });
  // The film started at 5 and has played on since, so the receiver must get the current position
  // and not the original `startFrom`.
  expect(loaded?.currentTime).toBeGreaterThan(5);
  expect((await getEvents('CAST_STATE_CHANGE')).at(-1)).toEqual({
    castState: 'CONNECTED',
    deviceName: 'Living Room',
  });
  expect(await page.locator('#videoplayer.tk-casting').count()).toBe(1);
  expect(await page.locator('video').count()).toBe(0);

  // The array stays in the page and is filled by the subscriptions. They must exist before the
  // receiver changes its state below.
  const changes = await player.evaluateHandle((player) => {
    const changes: unknown[] = [];
    const handler = player.getHandler() as ChromecastHandler;
    handler.onBreaksChange.subscribe((change) => changes.push(change));
    handler.onIsPlayingClickableBreakChange.subscribe((change) => changes.push(change));
    handler.onIsSkippableStateChange.subscribe((change) => changes.push(change));
    return changes;
  });
  const breaks = [{ position: 10, duration: 5, isWatched: false }];
  await receiver.evaluate(({ change }, breaks) => {
    const breakClips = [{ id: 'car', clickThroughUrl: 'https://advertiser.test/' }];
    // The break refers to its clip by id. The click-through URL is found only if `breakClipId`
    // matches an entry of `breakClips`.
    change({ mediaInfo: { breaks, breakClips }, isPlayingBreak: true, breakClipId: 'car' });
    // 6 seconds watched are at least the 5 required, so the last expected change is
    // `isAdSkippable: true`.
    change({ whenSkippable: 5, currentBreakClipTime: 6 });
  }, breaks);
  expect(await changes.jsonValue()).toEqual([
    { breaks },
    { isPlayingClickableBreak: true, clickThroughUrl: 'https://advertiser.test/' },
    { isAdSkippable: false },
    { isAdSkippable: true },
  ]);

  // Seek while the receiver is still playing: the device must later continue from the receiver's
  // position, not from the one where casting began.
  await player.evaluate((player) => player.seekTo(14));
  // The player is already casting, so this call requests a session again instead of taking over a
  // connected one. Afterwards the video is expected back on the device.
  await player.evaluate((player) => player.startCasting());
  await expect.poll(position).toBeGreaterThan(14);
  expect(await page.locator('video').count()).toBe(1);
  expect(await page.locator('.tk-casting').count()).toBe(0);
  await player.evaluate((player) => player.destroy());
  // Destroying the player must remove the listeners of both `Casting` and the handler, or they
  // would keep reacting to the receiver.
  expect(await receiver.evaluate(({ countListeners }) => countListeners())).toBe(0);
});

test('a receiver that is already connected takes over the first film, but none that is playing', async () => {
  const { demo, load, page, player, waitForPlayback, getEventTypes } = await openWebPlayer([], {
    cast: { enabled: true },
  });
  const receiver = await page.evaluateHandle(installCastReceiver);
  const getState = () =>
    player.evaluate((player) => [player.getCastState(), player.getHandler().getId()]);
  // Nothing is playing yet, so the connected receiver may take over without a call of
  // `startCasting()`.
  await receiver.evaluate(({ connect }) => connect('CONNECTED'));
  await load(`${demo.address}/media/clips/city.mp4`);
  await expect.poll(getState).toEqual(['CONNECTED', 'chromecast']);
  await receiver.evaluate(({ leave }) => leave());
  await waitForPlayback();
  // Now a film is playing on the device. The player therefore reports `NOT_CONNECTED`, although
  // the receiver itself is connected.
  await receiver.evaluate(({ connect }) => connect('CONNECTED'));
  expect(await getState()).toEqual(['NOT_CONNECTED', 'native']);
  // The viewer's request overrides the policy. As the receiver is already connected, it takes over
  // without a new session request.
  await player.evaluate((player) => player.startCasting());
  await expect.poll(getState).toEqual(['CONNECTED', 'chromecast']);

  const getReceiverState = () => receiver.evaluate(({ getPlace }) => getPlace());
  await load(`${demo.address}/media/clips/city.mp4`, { startFrom: 3 });
  expect(await getReceiverState()).toEqual(['PLAYING', 3]);
  // The first film was replaced, not finished, so the change must not look like its end.
  expect(await getEventTypes()).not.toContain('ENDED');
  // The receiver must fall idle as soon as the old handler is destroyed, whatever becomes of this
  // request.
  await load('none', { source: { sourceType: 'RESOLVABLE' } });
  expect(await getReceiverState()).toEqual(['IDLE', 0]);
  await player.evaluate((player) => player.destroy());
  expect(await page.locator('.tk-casting').count()).toBe(0);
});

test('a live stream keeps its position and languages when it moves to a receiver and back', async () => {
  const { streamUrl, load, page, player, waitForPlayback } = await openWebPlayer([], {
    cast: { enabled: true },
  });
  const url = streamUrl('liveDvr');
  const widevine = { licenseServerUrl: 'https://licences.test/', headers: { a: 'b' } };
  const textTracks = [{ kind: 'subtitles', label: 'English', lang: 'en', src: '/en.vtt' }];
  // One hour ago, in milliseconds.
  const date = Date.now() - 3_600_000;
  await load(url, { startFrom: new Date(date), source: { url, drm: { widevine }, textTracks } });
  await player.evaluate((player) => {
    const german = player.getAudioTracks().find(({ lang }) => lang === 'de');
    if (german) player.setCurrentAudioTrack(german);
    player.setCurrentTextTrack(player.getTextTracks().find(({ src }) => src));
  });
  // Load the cast SDK only now: casting must also work if the SDK loads later than the video.
  const receiver = await page.evaluateHandle(installCastReceiver);
  await receiver.evaluate((receiver, date) => {
    // Lets the receiver's timeline begin 5000 seconds before `date`. The same moment is thus at
    // about 5000 on the receiver, which the limits of 4990 and 5020 below check with some
    // tolerance for elapsed time.
    receiver.startAbsoluteTime = date / 1000 - 5000;
  }, date);
  const castState = () => player.evaluate((player) => player.getCastState());
  await expect.poll(castState).toBe('NOT_CONNECTED');
  await player.evaluate((player) => player.startCasting());
  const time = () => receiver.evaluate(({ getPlace }) => Number(getPlace()[1]));
  await expect.poll(time).toBeGreaterThan(4990);
  expect(await time()).toBeLessThan(5020);
  expect(await receiver.evaluate(({ loaded }) => loaded[0])).toMatchObject({
    activeTrackIds: [0],
    customData: { widevine },
    media: { tracks: [{ language: 'en', trackContentId: '/en.vtt' }] },
  });

  // The viewer's choice of German audio and English subtitles must survive the way back, as must
  // the position.
  await player.evaluate((player) => player.stopCasting());
  await waitForPlayback();
  const languages = () =>
    player.evaluate((player) => [
      player.getCurrentAudioTrack()?.lang,
      player.getCurrentTextTrack()?.lang,
    ]);
  await expect.poll(languages).toEqual(['de', 'en']);
  // The position may be counted from another start on the device, so compare the time of
  // broadcast: start date plus current seconds.
  const onAir = await player.evaluate(
    (player) => (player.getStartDate()?.getTime() ?? 0) + player.getCurrentTime() * 1000,
  );
  expect(Math.abs(onAir - date)).toBeLessThan(20_000);
});
