import { expect } from 'vitest';
import type { BuiltSet } from './setup';
import { type Television, turnOn } from './television';

/** The video with sound: previews among the cards are silent. */
export const videoOf = ({ page }: Television) =>
  page.evaluate(() => {
    const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
    return video && { position: video.currentTime, isPaused: video.paused };
  });

/** Waits until the picture moves and says where it is. */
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

/** Those of a set, and those that the client draws itself. */
export const dialogSelector = 'dialog, [role=dialog]';

/** Of the page before a video and after its end. */
const firstButtons = ['[data-focus-key$="-play"]:focus', '[data-focus-key^=RESUME]:focus'];

/** From the card of a title to its page, with the focus on the button that begins the video. */
export async function openTitlePage(device: Pick<Television, 'page' | 'press'>) {
  await device.press('Enter');
  // A handle of the button would keep the page for good.
  await device.page.locator(firstButtons.join()).waitFor();
}

/** From a card to the moving picture, by way of the page before it. */
export async function playTitle(device: Television) {
  await openTitlePage(device);
  await device.press('Enter');
  return waitForPlayback(device);
}

/** Presses an arrow until it leads to the card. */
export async function moveFocusTo(card: string, arrow: string, device: Television) {
  const goOn = async () => {
    if (!(await device.focus())?.includes(card)) await device.press(arrow);
    return device.focus();
  };
  await expect.poll(goOn, { interval: 200 }).toContain(card);
}

/**
 * Moves the focus to a button of the player: down to the row of buttons, then along the row. The
 * controls may hide on the way, after which the first key only shows them again.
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

/** From the top of Home to the first card of a row. */
export async function moveFocusToRow(row: string, device: Television) {
  await device.page.waitForSelector('[data-focus-key]:focus');
  await moveFocusTo(`-home-${row}-`, 'ArrowDown', device);
}

/** Home with the focus on the first card of a row. */
export async function turnOnAtRow(
  row: string,
  before?: (device: Television) => unknown,
  platform?: BuiltSet,
) {
  const device = await turnOn({
    platform,
    async before(device) {
      // Other tests run meanwhile, and a large picture takes much of the machine.
      await device.page.setViewportSize({ width: 960, height: 540 });
      await before?.(device);
    },
  });
  await moveFocusToRow(row, device);
  return device;
}

export const heartbeatsOf = ({ demo }: Television) =>
  demo.world.log.on('/beacon').map(({ body }) => (body as Record<string, unknown>[])[0]);
