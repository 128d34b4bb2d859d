/*
 * Tests the controls' context in a real browser, together with a player. The tests cover seeking
 * with the arrow keys, advertisement breaks reported by a simulated Chromecast receiver, and the
 * cleanup after the controls are removed. Each test opens its own page with just the controls it
 * needs.
 */
import { expect, test } from 'vitest';
import { installCastReceiver } from '../../../../test/castReceiver';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';
import { openWebPlayer } from '../../../../test/webPlayer';

withTelevision();

test('the arrow keys seek while no control has the focus', async () => {
  const { load, streamUrl, page, waitForPlayback, position, press, focus } = await openControls([
    ['components/PlayPause', 'ConnectedPlayPause'],
    ['components/SeekBar', 'ConnectedSeekBar'],
    ['components/Time', 'ConnectedTime'],
    ['components/Volume', 'ConnectedVolume'],
    ['components/Fullscreen', 'ConnectedFullscreen'],
  ]);
  await load(streamUrl('film'));
  await waitForPlayback();
  expect(await focus()).toBe('PLAYER_TIMELINE');
  await press('ArrowRight', 'ArrowRight');
  // The seek takes time to complete, so poll the position instead of reading it once.
  await expect.poll(position).toBeGreaterThan(20);
  await press('ArrowLeft');
  // A click beside the controls must leave the focus on the timeline, or the arrow keys would stop
  // seeking.
  await page.mouse.click(900, 500);
  expect(await focus()).toBe('PLAYER_TIMELINE');

  // Load another video during a drag and a pending seek. Neither must change the position in the new
  // video.
  const bar =
    (await page.locator('.tk-seek-bar').boundingBox()) ?? expect.fail('The seek bar has no size');
  await page.mouse.move(bar.x + bar.width / 2, bar.y + bar.height / 2);
  // The button stays down until the second video plays. A surviving drag would then seek to about
  // the middle of the bar on release.
  await page.mouse.down();
  await press('ArrowRight', 'ArrowRight', 'ArrowRight');
  await load(streamUrl('film'));
  await waitForPlayback();
  await page.mouse.up();
  await waitForPlayback();
  // The new video started from its beginning, so a position under 10 seconds shows that neither
  // the drag nor the three key presses carried over.
  expect(await position()).toBeLessThan(10);
});

test('a Chromecast receiver reports the breaks of its video', async () => {
  const { demo, load, page, player } = await openControls(
    [
      ['components/SeekBar', 'ConnectedSeekBar'],
      ['components/AdsLearnMore', 'ConnectedAdsLearnMore'],
    ],
    [],
    { cast: { enabled: true } },
  );
  const receiver = await page.evaluateHandle(installCastReceiver);
  await load(`${demo.address}/media/clips/city.mp4`);
  await player.evaluate((player) => player.startCasting());
  const breaks = [{ position: 10, duration: 5, isWatched: false }];
  // Wait until the receiver has been given the video before it reports changes to it.
  await expect.poll(() => receiver.evaluate(({ loaded }) => loaded.length)).toBe(1);
  await receiver.evaluate(({ change }, breaks) => {
    const breakClips = [{ id: 'car', clickThroughUrl: 'https://advertiser.test/' }];
    // The `breakClipId` matches the `id` of the clip above, which supplies the click-through URL
    // for "Learn More".
    change({ mediaInfo: { breaks, breakClips }, isPlayingBreak: true, breakClipId: 'car' });
  }, breaks);
  const marks = page.locator('.tk-seek-bar__ad');
  await marks.waitFor();
  await page.getByText('Learn More').waitFor();

  await player.evaluate((player) => player.stopCasting());
  // Once casting ends, the receiver's breaks must disappear from the state of the local player.
  await expect.poll(() => marks.count()).toBe(0);
  expect(await page.getByText('Learn More').isVisible()).toBe(false);
});

test('removed controls leave no listeners, classes or elements in the player', async () => {
  const packages: Parameters<typeof openWebPlayer>[0] = [
    ['core/plugins/ReplayPlugin', 'addReplay'],
  ];
  // A player with the same plugin but without controls serves as the reference.
  const plain = await openWebPlayer(packages);
  await plain.load(plain.streamUrl('film'));
  const inspect = (handle: typeof plain.player) =>
    handle.evaluate((player) => {
      // The cast reaches a field that the type doesn't offer. Its length is the number of
      // registered listeners.
      const { registrations } = player as unknown as { registrations: unknown[] };
      const { className, childElementCount } = player.getRootElement();
      return { listeners: registrations.length, className, childElementCount };
    });
  const parts = ['ReplayPlayer', 'InstantReplayButton', 'InstantReplayTitle', 'ReplayWrapper'];
  // The name "ReplayPlayer", for example, becomes the pair "components/ReplayPlayer" and
  // "ConnectedReplayPlayer".
  const device = await openControls(
    parts.map((name) => [`components/${name}`, `Connected${name}`]),
    packages,
  );
  await device.load(device.streamUrl('film'), { startFrom: 9 });
  await device.press('r');
  await device.page.locator('#videoplayer.tk-replay-playing').waitFor();
  // Remove the controls in the middle of a replay, so that the cleanup must also undo what the
  // running replay has added.
  await device.removeControls();
  expect(await inspect(device.player)).toEqual(await inspect(plain.player));
});
