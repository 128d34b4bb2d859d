import { expect, test } from 'vitest';
import { type Television, turnOn, withTelevision } from '../television';
import { waitForRender, waitUntilStable } from '../waiting';

withTelevision();

async function openHome(options: Parameters<typeof turnOn>[0]) {
  const device = await turnOn(options);
  await device.page.waitForSelector('[data-focus-key^=VIDEO_LIST-home]');
  await device.page.waitForSelector('[data-focus-key]:focus');
  return device;
}

/** Returns the position of a control once it has stopped moving, as "x y". */
const positionOf = ({ page }: Television, key: string) =>
  waitUntilStable(async () => {
    const { x, y } = (await page.locator(`[data-focus-key="${key}"]`).boundingBox()) ?? {};
    return `${x} ${y}`;
  });

test.each(['webos', 'androidtv'] as const)(
  'on %s, a click in the third row opens the card under the pointer',
  async (platform) => {
    const device = await openHome({ platform });
    const { page, press, focus } = device;
    await press('ArrowDown', 'ArrowDown');
    const card = page
      .locator('[data-testid=contentList] > * > [data-line="2"] [data-focus-key]')
      .nth(2);
    const key = (await card.getAttribute('data-focus-key')) ?? '';
    const title = (await card.getAttribute('aria-label')) ?? '';

    const position = await positionOf(device, key);
    const [x = 0, y = 0] = position.split(' ').map(Number);
    await page.mouse.move(x + 50, y + 50);
    await page.mouse.down();
    expect(await focus()).toBe(key);
    expect(await positionOf(device, key)).toBe(position);
    await page.mouse.up();
    await page.getByRole('heading', { name: title }).waitFor();
  },
);

test('the arrow keys continue from the card under the pointer, and scroll the lists as usual', async () => {
  const device = await openHome({ platform: 'webos' });
  const { page, press, focus } = device;
  const card = page.locator('[data-focus-key^=VIDEO_LIST-home-live]').nth(2);
  await card.hover();
  const key = (await focus()) ?? '';
  expect(key).toBe(await card.getAttribute('data-focus-key'));
  await press('ArrowRight');
  const next = (await focus()) ?? '';
  const position = await positionOf(device, next);
  await press('ArrowUp', 'ArrowDown');
  expect(await focus()).toBe(next);
  expect(await positionOf(device, next)).toBe(position);
});

test('the pointer reaches the first and the last tab of the menu, and closes the menu beside them', async () => {
  const device = await openHome({ platform: 'webos' });
  const { page, focus } = device;
  const first = await focus();
  const kids = 'SIDE_NAV_BAR-KIDS';
  const position = await positionOf(device, kids);
  const [, top = 0] = position.split(' ').map(Number);
  // Point to the upper edge of the tab, which is its only visible part.
  await page.mouse.move(40, top + 5);
  expect(await focus()).toBe(kids);
  expect(await positionOf(device, kids)).not.toBe(position);
  await page.mouse.move(1100, 60);
  expect(await focus()).toBe(first);
  expect(await positionOf(device, kids)).toBe(position);
  await page.locator('[data-focus-key=SIDE_NAV_BAR-SEARCH]').click({ position: { x: 40, y: 46 } });
  await expect.poll(focus).toBe('SEARCH_INPUT');
});

/** Shows the pointer, and with it the arrows at the edges of the screen. */
async function showPointer({ page }: Television) {
  await page.evaluate(() =>
    document.dispatchEvent(new CustomEvent('cursorStateChange', { detail: { visibility: true } })),
  );
  await waitForRender(page);
}

test('in Arabic, the arrows at the edges of the screen move the focus to their side', async () => {
  const device = await openHome({ platform: 'webos', locale: 'ar-AE' });
  const { page, focus } = device;
  await showPointer(device);
  await expect.poll(focus).toContain('PRIMARY_BUTTON');
  await page.mouse.click(20, 540);
  expect(await focus()).toContain('SECONDARY_BUTTON');
  await page.mouse.click(1900, 540);
  expect(await focus()).toContain('PRIMARY_BUTTON');
});

test('the arrow beside the menu covers none of its icons', async () => {
  const device = await openHome({ platform: 'webos' });
  await showPointer(device);
  await device.page.click('[data-focus-key=SIDE_NAV_BAR-GUIDE]', { position: { x: 62, y: 46 } });
  await expect.poll(device.focus).toContain('EPG_CHANNEL_PROGRAMME');
});
