/*
 * Runs instant replay in a real browser against a live stream. The first test goes through the
 * engines and compares the geometry of the videos before, during and after a replay. The second
 * uses one page to try the ways of starting and ending a replay, recording the plugin's state
 * changes in an array inside the page and emptying it after each step. Its steps build on each
 * other, so their order matters.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';
import { engines } from '../../../../test/webPlayer';
import type { ReplayPlugin } from '../../engine/core/plugins/ReplayPlugin';

withTelevision();

const parts: Parameters<typeof openControls>[0] = [
  ['components/ReplayPlayer', 'ConnectedReplayPlayer'],
  ['components/SeekBar', 'ConnectedSeekBar'],
  ['components/InstantReplayButton', 'ConnectedInstantReplayButton'],
  ['components/InstantReplayTitle', 'ConnectedInstantReplayTitle'],
  ['components/ReplayWrapper', 'ConnectedReplayWrapper'],
  ['components/Loader', 'ConnectedLoader'],
  ['contextMenu/ContextMenu', 'ConnectedContextMenu'],
];

/** Returns the position and the size of the live video, and the number of videos on the page. */
const measureVideos = (page: Page) =>
  page.evaluate(() => {
    // The fallback to the body yields numbers even when no live video matches, so a polling caller
    // gets a mismatch and tries again instead of failing on null.
    const live = document.querySelector('#videoplayer > video') ?? document.body;
    const { left, top, width, height } = live.getBoundingClientRect();
    return [left, top, width, height, document.querySelectorAll('video').length].map(Math.round);
  });

/**
 * Left, top, width, height and number of videos: during a replay the live video spans 1390 to 1870
 * across and 730 to 1000 down, and the page holds two videos.
 */
const inCorner = [1390, 730, 480, 270, 2];

test.each(engines)(
  'an instant replay plays the last seconds, and then the live video returns: %s',
  async (...engine) => {
    const [, format, packages] = engine;
    const { streamUrl, load, page, position, press, waitForPlayback } = await openControls(parts, [
      ['core/plugins/ReplayPlugin', 'addReplay'],
      ...packages,
    ]);
    await load(streamUrl('live', format));
    await waitForPlayback();
    // Includes the number of videos, so the comparison after the replay also proves that the extra
    // video is gone.
    const whole = await measureVideos(page);
    const before = await position();
    await press('r');
    const title = page.locator('.tk-replay-player-title__showing');
    await title.getByText('29REPLAY COUNTDOWN').waitFor();
    await expect.poll(() => measureVideos(page)).toEqual(inCorner);
    expect(await page.getByText('Live').isVisible()).toBe(true);
    await press('r');
    await expect.poll(() => measureVideos(page)).toEqual(whole);
    // The live position must have moved on by more than a second, so the live video doesn't resume
    // where the replay began.
    expect(await position()).toBeGreaterThan(before + 1);
    expect(await title.count()).toBe(0);
  },
);

test('a press starts a replay or ends it, and never both', async () => {
  const { streamUrl, load, page, player, press, waitForPlayback } = await openControls(parts, [
    ['core/plugins/ReplayPlugin', 'addReplay'],
  ]);
  await load(streamUrl('live'));
  await waitForPlayback();
  const states = await player.evaluateHandle((player) => {
    const states: string[] = [];
    const replay = player.getPluginByName('replay') as ReplayPlugin;
    replay.on('REPLAY_STATE_CHANGED', ({ state }) => states.push(state));
    return states;
  });
  // Returns the recorded states and empties the array in place, so each call sees just the changes
  // since the previous one.
  const takeStates = () => states.evaluate((states) => states.splice(0));
  const button = page.getByRole('button', { name: 'Replay' });

  async function replay(start: () => Promise<void>, end: () => Promise<void>) {
    await start();
    await page.locator('#videoplayer.tk-replay-playing').waitFor();
    expect(await takeStates()).toEqual(['LOADING', 'PLAYING']);
    await end();
    expect(await takeStates()).toEqual(['IDLE']);
  }
  const click = () => button.click();
  await replay(click, click);
  await replay(click, () => button.click({ button: 'right' }));
  const select = () => press('Enter');
  await replay(select, select);
  const holdKey = () => page.keyboard.down('r');
  await replay(holdKey, async () => {
    // The key is still down, so Playwright sends this as an automatic repeat. It must not end the
    // replay, and Escape then does.
    await holdKey();
    expect(await takeStates()).toEqual([]);
    await press('Escape');
  });

  // Release the key, or the next press of it would count as a repeat.
  await page.keyboard.up('r');

  // Open a menu. The replay must close this menu, which would otherwise keep the focus.
  await page.mouse.click(400, 300, { button: 'right' });
  const menu = page.locator('.tk-context-menu--in');
  await menu.waitFor();
  await replay(
    () => press('r'),
    async () => {
      expect(await menu.count()).toBe(0);
      await press('r');
    },
  );

  // While false, requests for the stream remain unanswered, so that the replay keeps loading. While
  // true, the requests fail.
  let isLost = false;
  await page.route(/\.(m4s|mp4|ts)$/, (route) => isLost && route.abort());
  await press('r');
  await page.locator('.tk-waiting').waitFor();
  await press('Escape');
  // There is no PLAYING in between, because the replay was ended while it was still loading.
  expect(await takeStates()).toEqual(['LOADING', 'IDLE']);
  // The route handler reads this variable for each request, so the next replay's requests fail
  // without a new route.
  isLost = true;
  await press('r');
  await page.getByText('This replay cannot be played').waitFor();
});
