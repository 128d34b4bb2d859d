import { expect, test } from 'vitest';
import { moveFocusTo, moveFocusToRow, openTitlePage } from '../playing';
import { signIn } from '../signIn';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

async function pressPlay(device: Television) {
  await moveFocusToRow('new', device);
  await openTitlePage(device);
  await device.context.setOffline(true);
  await device.press('Enter');
}

async function goBeyondLoadedRows(device: Television) {
  await device.context.setOffline(true);
  await moveFocusTo('ERROR_BUTTON', 'ArrowDown', device);
}

async function openHistory(device: Television) {
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-ACCOUNT', 'ArrowDown', device);
  await device.press('Enter');
  await expect.poll(device.focus).toContain('-HISTORY');
  await device.page.waitForSelector('[data-focus-key^=HISTORY_VIDEO_CARD]');
  await device.context.setOffline(true);
  await device.press('Enter');
  await device.page.getByText('you are offline').waitFor();
  await device.press('ArrowRight');
}

async function openSearch(device: Television) {
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft', device);
  await moveFocusTo('-SEARCH', 'ArrowUp', device);
  await device.context.setOffline(true);
  await device.press('Enter');
}

test.each<[string, (device: Television) => Promise<void>, RegExp]>([
  ['a film', pressPlay, /^PLAYER/],
  ['further rows', goBeyondLoadedRows, /^VIDEO_LIST/],
  ['the history', openHistory, /^HISTORY_VIDEO_CARD/],
  ['the code of a screen', openSearch, /^SEARCH_INPUT/],
])(
  'if %s cannot load offline, an error has the focus until the device is online again',
  async (_, open, expected) => {
    const device = await turnOn({ before: signIn, hasFakeClock: true });
    const { page, context, focus } = device;
    await page.waitForSelector('text=New films');
    await page.waitForSelector('[data-focus-key]:focus');
    await open(device);
    await page.getByText('you are offline').waitFor();
    const button = await focus();
    expect(await page.locator(':focus').textContent()).toMatch(/try again/i);
    // Wait long enough for some retries.
    await page.clock.runFor(10_000);
    expect(await focus()).toBe(button);
    await context.setOffline(false);
    await expect.poll(focus, { timeout: 10_000 }).toMatch(expected);
  },
);

test('on a device that reports its connection, a message covers Home while it is offline', async () => {
  const { page, context, focus } = await turnOn({ platform: 'webos' });
  await page.waitForSelector('text=New films');
  await expect.poll(focus).toMatch(/^Home-/);
  const card = await focus();
  await context.setOffline(true);
  await page.getByText('you are offline').waitFor();
  await expect.poll(focus).not.toBe(card);
  await context.setOffline(false);
  await expect.poll(focus).toBe(card);
  expect(await page.getByText('you are offline').count()).toBe(0);
});
