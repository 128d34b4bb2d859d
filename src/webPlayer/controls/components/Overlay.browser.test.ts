import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';
import { DEFAULT_OVERLAY_TIMEOUT } from '../context/overlayStates';

withTelevision();

test('the controls come with the pointer, and go when it rests beside them or leaves', async () => {
  const { load, address, seePlaying, press, focus, page } = await openControls([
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
  const quick = 500;
  const asEver = await page.evaluateHandle(() => window.setTimeout);
  await page.evaluate(
    ([timeout, quick]) => {
      const { setTimeout } = window;
      const sooner = (run: TimerHandler, wait?: number, ...given: unknown[]) =>
        setTimeout(run, wait === timeout ? quick : wait, ...given);
      window.setTimeout = sooner as typeof setTimeout;
    },
    [DEFAULT_OVERLAY_TIMEOUT, quick] as const,
  );
  await load(address('film'));
  await seePlaying();
  const button = page.locator('.tk-play-pause');
  const isShown = () => button.isVisible();
  const surface = [900, 600] as const;

  await page.mouse.move(...surface);
  await expect.poll(isShown).toBe(true);
  await expect.poll(isShown).toBe(false);
  expect(await focus()).toBe('PLAYER_TIMELINE');
  // The first press shows where the others lead.
  await press('ArrowDown');
  expect(await focus()).toBe('PLAYER_TIMELINE');
  await press('ArrowDown');
  expect(await focus()).toBe('PLAYER_CONTROL_PLAY_PAUSE');

  await page.locator('.tk-icon--pause').hover();
  // Longer than they stay by themselves.
  await page.waitForTimeout(2 * quick);
  expect(await isShown()).toBe(true);
  await page.evaluate(() => document.dispatchEvent(new MouseEvent('mouseleave')));
  await expect.poll(isShown).toBe(false);
  // Nor do they stay for a pointer that has pressed, or whose icon is gone.
  const icon = page.locator('.tk-forward svg');
  await page.mouse.move(...surface);
  await icon.click();
  await expect.poll(isShown).toBe(false);
  await page.mouse.move(...surface);
  await icon.hover();
  await icon.evaluate(({ style }) => style.setProperty('display', 'none'));
  await expect.poll(isShown).toBe(false);
  // A finger rests nowhere.
  await page.mouse.move(...surface);
  await page.locator('.tk-icon--pause').dispatchEvent('touchstart');
  await expect.poll(isShown).toBe(false);

  await page.evaluate((asEver) => {
    window.setTimeout = asEver;
  }, asEver);
  // A finger finds the button only once it is seen.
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
  // Nor can it point: its first touch brings the slider.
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
