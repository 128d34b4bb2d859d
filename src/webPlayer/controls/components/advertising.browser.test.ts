/*
 * Runs the advertising controls in a browser against a real player page. The first test walks
 * through one break in order: countdown, blocked seeking, skipping, the advertiser's page and the
 * last advertisement. Its steps depend on each other, because each starts from the position and
 * focus that the previous one left. The second test checks that the "Learn More" label lets clicks
 * through to an SDK's frame.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';
import type { GoogleImaDaiPlugin } from '../../engine/core/plugins/advertising/GoogleImaDaiPlugin';

withTelevision();

test('a viewer sees the length of a break, opens the page of the advertiser, and skips an advertisement', async () => {
  // The advertisements follow each other from second 0, so they cover 0 to 10, 10 to 50 and 50 to
  // 80. The second can be skipped from 10 + 5 = 15.
  const adverts = [
    { duration: 10 },
    { duration: 40, skippableAfter: 5, clickThroughUrl: 'http://advertiser.test/' },
    { duration: 30 },
  ];
  const { streamUrl, context, focus, load, page, player, position, press } = await openControls(
    [
      ['components/AdsLearnMore', 'ConnectedAdsLearnMore'],
      ['components/PlayPause', 'ConnectedPlayPause'],
      ['components/SeekBar', 'ConnectedSeekBar'],
      ['components/AdsSkipAd', 'ConnectedAdsSkipAd'],
      [
        'components/BreakStatusContainer',
        'ConnectedBreakStatusContainer',
        {},
        [['components/BreakStatus', 'ConnectedBreakStatus']],
      ],
    ],
    [
      [
        'core/plugins/advertising/YospaceSsaiPlugin',
        'addYospaceSsai',
        { schedule: [{ start: 0, adverts }] },
      ],
    ],
  );
  // Without autoplay the position changes only when the test seeks or skips, which makes the exact
  // comparisons below possible.
  await load(streamUrl('film'), { autoplay: 'NO' });
  const goTo = (second: number) =>
    player.evaluate((player, second) => player.seekTo(second), second);
  const status = page.locator('.tk-break-status');
  const skip = page.locator('.tk-skip-ad-container');
  const learnMore = page.getByRole('button', { name: 'Learn More' });
  await status.getByText('Ad 1 of 3 · 0:10').waitFor();
  expect([await skip.count(), await learnMore.isVisible()]).toEqual([0, false]);

  // This is 2.5 seconds into the second advertisement. The remaining 5 - 2.5 = 2.5 seconds are
  // displayed rounded up, as 3.
  await goTo(12.5);
  await skip.getByText('Skip in 3s').waitFor();
  expect(await focus()).toBe('PLAYER_TIMELINE');
  // Try to seek out of the advertisement break with a key and with the pointer.
  await press('ArrowRight');
  await page.getByRole('slider').click();
  expect(await position()).toBe(12.5);
  // Ten seconds into the second advertisement, the wait of 5 seconds is over, and the skip button
  // takes the focus.
  await goTo(20);
  await skip.getByText('Skip Ad').waitFor();
  await expect.poll(focus).toBe('PLAYER_SKIP_AD');

  // Going back before second 15 starts the countdown again, so the button has to give up the
  // focus.
  await goTo(12.5);
  await expect.poll(focus).not.toBe('PLAYER_SKIP_AD');
  // Press Enter after the skip button has been disabled. The press must not activate another control.
  await press('Enter');
  // The play button is on the page too, so a press that reached it would have ended the pause.
  expect(await player.evaluate((player) => player.getIsPaused())).toBe(true);

  // Start waiting before the click, otherwise the new page could open before anything listens for
  // it.
  const opened = context.waitForEvent('page');
  // Move the focus to the button that opens the advertiser's page. The skip button must not take the
  // focus when it is enabled again.
  await learnMore.click();
  const advertiser = await opened;
  // The advertiser's page must not get a reference to the window of the player.
  expect(await advertiser.evaluate(() => opener)).toBeNull();
  await advertiser.close();
  await goTo(20);
  await skip.getByText('Skip Ad').waitFor();
  expect(await learnMore.evaluate((button) => button === document.activeElement)).toBe(true);

  // Move from "Learn More" to the skip button and press it. This leads to second 50, where the
  // third advertisement begins.
  await press('ArrowDown', 'Enter');
  await status.getByText('Ad 3 of 3 · 0:30').waitFor();
  expect(await position()).toBeCloseTo(50);
  // The third advertisement has no `skippableAfter`, so the button is gone and the focus returns
  // to the timeline.
  expect(await skip.count()).toBe(0);
  expect(await focus()).toBe('PLAYER_TIMELINE');
});

test('clicks reach the frame of an advertising SDK that handles them itself', async () => {
  const { streamUrl, load, page, player } = await openControls(
    [['components/AdsLearnMore', 'ConnectedAdsLearnMore']],
    [['core/plugins/advertising/GoogleImaDaiPlugin', 'addGoogleImaDai']],
  );
  await load(streamUrl('film'));
  await player.evaluate((player) => {
    // Returns the name of any property as its value. `Type.AD_BREAK_STARTED` is therefore
    // "AD_BREAK_STARTED", the name of the event dispatched below.
    const Type = new Proxy({}, { get: (_, name) => name });
    Object.assign(window, { google: { ima: { dai: { api: { StreamEvent: { Type } } } } } });
    const plugin = player.getPluginByName('googleImaDai') as GoogleImaDaiPlugin;
    const streams = new EventTarget();
    plugin.setStreamManager(streams as never);
    plugin.getAdContainer().append(document.createElement('iframe'));
    streams.dispatchEvent(new Event('AD_BREAK_STARTED'));
  });
  const label = page.getByText('Learn More');
  await label.waitFor();
  const clickedTag = await label.evaluate((label) => {
    const { x, y } = label.getBoundingClientRect();
    // Finds the topmost element that accepts the pointer at the label's corner. The label is
    // visible there, but the frame must get the click.
    return document.elementFromPoint(x, y)?.tagName;
  });
  expect(clickedTag).toBe('IFRAME');
});
