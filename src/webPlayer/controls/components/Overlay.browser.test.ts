import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';
import { DEFAULT_OVERLAY_TIMEOUT } from '../context/overlayStates';

withTelevision();

test('the controls appear when the pointer moves, and hide when it rests beside them or leaves', async () => {
  const { load, streamUrl, waitForPlayback, press, focus, page } = await openControls([
    [
      'components/Overlay',
      'ConnectedOverlay',
      {},
      [
        ['components/SeekBar', 'ConnectedSeekBar'],
        ['components/PlayPause', 'ConnectedPlayPause'],
        ['components/Forward', 'ConnectedForward'],
        ['components/Volume', 'ConnectedVolume'],
      ],
    ],
  ]);
  const shortTimeout = 500;
  const originalSetTimeout = await page.evaluateHandle(() => window.setTimeout);
  await page.evaluate(
    ([timeout, shortTimeout]) => {
      const { setTimeout } = window;
      const setShorterTimeout = (run: TimerHandler, wait?: number, ...given: unknown[]) =>
        setTimeout(run, wait === timeout ? shortTimeout : wait, ...given);
      window.setTimeout = setShorterTimeout as typeof setTimeout;
    },
    [DEFAULT_OVERLAY_TIMEOUT, shortTimeout] as const,
  );
  await load(streamUrl('film'));
  await waitForPlayback();
  const button = page.locator('.tk-play-pause');
  const isShown = () => button.isVisible();
  const surface = [900, 600] as const;

  await page.mouse.move(...surface);
  await expect.poll(isShown).toBe(true);
  await expect.poll(isShown).toBe(false);
  expect(await focus()).toBe('PLAYER_TIMELINE');
  // The first key press only displays the controls. The second one moves the focus.
  await press('ArrowDown');
  expect(await focus()).toBe('PLAYER_TIMELINE');
  await press('ArrowDown');
  expect(await focus()).toBe('PLAYER_CONTROL_PLAY_PAUSE');

  await page.locator('.tk-icon--pause').hover();
  // Wait longer than the time after which unused controls are hidden.
  await page.waitForTimeout(2 * shortTimeout);
  expect(await isShown()).toBe(true);
  await page.evaluate(() => document.dispatchEvent(new MouseEvent('mouseleave')));
  await expect.poll(isShown).toBe(false);
  const icon = page.locator('.tk-forward svg');
  await page.mouse.move(...surface);
  // Click an icon. The click must start the timer that hides the controls, although the pointer stays
  // on the icon.
  await icon.click();
  await expect.poll(isShown).toBe(false);
  await page.mouse.move(...surface);
  await icon.hover();
  // Remove the icon under the pointer. The controls must also hide, although the pointer doesn't move.
  await icon.evaluate(({ style }) => style.setProperty('display', 'none'));
  await expect.poll(isShown).toBe(false);
  await page.mouse.move(...surface);
  // Touch an icon. The controls must also hide, because a finger doesn't rest there like a pointer.
  await page.locator('.tk-icon--pause').dispatchEvent('touchstart');
  await expect.poll(isShown).toBe(false);

  await page.evaluate((originalSetTimeout) => {
    window.setTimeout = originalSetTimeout;
  }, originalSetTimeout);
  // Simulate touches. The first one only displays the controls, and the second one presses the button.
  const finger = await page.context().newCDPSession(page);
  const tap = async (place = button) => {
    const box = await place.boundingBox();
    const touchPoints = [{ x: (box?.x ?? 0) + 20, y: (box?.y ?? 0) + 20 }];
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  };
  const label = () => button.getAttribute('aria-label');
  await tap();
  await expect.poll(isShown).toBe(true);
  await tap();
  await expect.poll(label).toBe('Play');
  // The first tap on the mute button only displays the volume slider, because a finger can't hover.
  const mute = page.getByRole('button', { name: 'Mute' });
  await tap(mute);
  await page.getByRole('slider', { name: 'Volume' }).waitFor();
  expect(await mute.isVisible()).toBe(true);
  await tap(mute);
  await page.getByRole('button', { name: 'Unmute' }).waitFor();

  const isFullscreen = () => page.evaluate(() => document.fullscreenElement !== null);
  await page.mouse.move(...surface);
  await button.dblclick();
  expect(await isFullscreen()).toBe(false);
  await page.mouse.dblclick(...surface);
  await expect.poll(isFullscreen).toBe(true);
});
