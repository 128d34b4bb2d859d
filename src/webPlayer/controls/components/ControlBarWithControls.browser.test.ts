/*
 * Opens the complete control bar in a browser and checks its layout at several sizes, its reaction
 * to the remote control and the playback speeds in its settings. The steps build on each other:
 * the film must play before the controls can be measured and pressed.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';

withTelevision();

const sizes = [
  [1920, 1080],
  [1280, 720],
  [480, 270],
];

test('the bar is empty until a video is loaded, and fits on screens of all sizes', async () => {
  const device = await openControls([
    ['components/ControlBarWithControls', 'ConnectedControlBarWithControls'],
  ]);
  const { streamUrl, focus, load, page, press, waitForPlayback } = device;
  // The one child is the gradient, which is displayed even before the player is ready.
  expect(await page.locator('.tk-control-bar > *').count()).toBe(1);
  await load(streamUrl('film'));
  await waitForPlayback();
  const row = page.locator('.tk-control-bar__section > *').locator('visible=true');

  for (const [width = 0, height = 0] of sizes) {
    await page.setViewportSize({ width, height });
    // The seek bar is left out of the measurement. The others are sorted from left to right, since
    // the check below compares neighbours.
    const boxes = await row.evaluateAll((controls) =>
      controls
        .filter((control) => !control.matches('.tk-seek-bar'))
        .map((control) => control.getBoundingClientRect().toJSON() as DOMRect)
        .sort((a, b) => a.left - b.left),
    );
    expect(boxes.length).toBeGreaterThan(4);
    // Each control must start at or after the right edge of the one before, so that none overlap,
    // and the last must end within the screen.
    let end = 0;
    for (const { left, right, bottom } of boxes) {
      expect(left).toBeGreaterThanOrEqual(end);
      expect(bottom).toBeLessThan(height);
      end = right;
    }
    expect(end).toBeLessThan(width);
  }

  await press('ArrowDown');
  expect(await focus()).toBe('PLAYER_CONTROL_PLAY_PAUSE');
  await press('Enter');
  // The button is named "Play" once the video is paused, which proves that Enter reached it.
  await page.getByRole('button', { name: 'Play' }).waitFor();

  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('menuitem', { name: 'Playback speed' }).click();
  const speeds = page.getByRole('menuitemradio');
  expect(await speeds.allTextContents()).toEqual(['0.25', '0.5', 'Normal', '1.25', '1.5', '2']);
});
