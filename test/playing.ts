import { expect } from 'vitest';
import type { BuiltPlatform } from './setup';
import { type Television, turnOn } from './television';

/** Returns the state of the video that has sound. Previews on cards are muted. */
export const videoOf = ({ page }: Television) =>
  page.evaluate(() => {
    const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
    return video && { position: video.currentTime, isPaused: video.paused };
  });

/** Waits until the video plays, and returns its position in seconds. */
export async function waitForPlayback(device: Television) {
  let last = 0;
  const moved = async () => {
    const { position = 0, isPaused = true } = (await videoOf(device)) ?? {};
    const hasMoved = !isPaused && last > 0 && position > last;
    last = position;
    return hasMoved;
  };
  await expect.poll(moved).toBe(true);
  return last;
}

/** Matches dialogs of the platform, and those that the client renders itself. */
export const dialogSelector = 'dialog, [role=dialog]';

/** The buttons on the page of a title that start or resume the video. */
const playButtons = ['[data-focus-key$="-play"]:focus', '[data-focus-key^=RESUME]:focus'];

/** Presses the focused card, and waits until the play button on the page of its title has the focus. */
export async function openTitlePage(device: Pick<Television, 'page' | 'press'>) {
  await device.press('Enter');
  // Don't use `waitForSelector`: its element handle would keep the page in memory.
  await device.page.locator(playButtons.join()).waitFor();
}

/** Opens the title of the focused card, plays it, and returns the position of the video in seconds. */
export async function playTitle(device: Television) {
  await openTitlePage(device);
  await device.press('Enter');
  return waitForPlayback(device);
}

/** Presses an arrow key until the focus key of the focused control contains this text. */
export async function moveFocusTo(key: string, arrow: string, device: Television) {
  const move = async () => {
    if (!(await device.focus())?.includes(key)) await device.press(arrow);
    return device.focus();
  };
  await expect.poll(move, { interval: 200 }).toContain(key);
}

/**
 * Moves the focus to a button of the player: down to the row of buttons, then along the row. It checks
 * the focus after each key press, because a key only displays the controls again if they are hidden.
 */
export async function moveFocusToPlayerButton(
  button: string,
  arrow: 'ArrowLeft' | 'ArrowRight',
  device: Television,
) {
  const move = async () => {
    const key = (await device.focus()) ?? '';
    const isInRow = /^PLAY(_PAUSE|ER_CONTROL_)/.test(key);
    if (key !== button) await device.press(isInRow ? arrow : 'ArrowDown');
    return device.focus();
  };
  await expect.poll(move, { interval: 200 }).toBe(button);
}

/** Moves the focus from the top of Home down to the first card of a row. */
export async function moveFocusToRow(row: string, device: Television) {
  await device.page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo(`-home-${row}-`, 'ArrowDown', device);
}

/** Opens the client and moves the focus to the first card of a row on Home. */
export async function turnOnAtRow(
  row: string,
  before?: (device: Television) => unknown,
  platform?: BuiltPlatform,
) {
  const device = await turnOn({
    platform,
    async before(device) {
      // Use a small screen: rendering a large video would slow down other tests.
      await device.page.setViewportSize({ width: 960, height: 540 });
      await before?.(device);
    },
  });
  await moveFocusToRow(row, device);
  return device;
}

export const heartbeatsOf = ({ demo }: Television) =>
  demo.world.log.requestsTo('/beacon').map(({ body }) => (body as Record<string, unknown>[])[0]);
