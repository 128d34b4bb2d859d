import { beforeAll, expect, test } from 'vitest';
import { televisions } from '../../config/televisions';
import { hasOlderBrowser, installOlderBrowser, turnOnOlderDevice } from '../olderDevice';

// Allow several minutes, because the first run downloads the browser.
beforeAll(() => {
  if (hasOlderBrowser) installOlderBrowser();
}, 300_000);

const getButtonEdges = () =>
  [...document.querySelectorAll('[data-focus-key*="HERO_ACTIONS"]')]
    .map((button) => button.getBoundingClientRect())
    .map(({ left, right }) => ({ left, right }));

const getVideo = () => {
  const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
  return { position: video?.currentTime ?? 0, width: video?.videoWidth ?? 0 };
};

const testInOlderBrowser = test.skipIf(!hasOlderBrowser);

testInOlderBrowser('a television from 2021 opens a film from Home and returns', async () => {
  const device = await turnOnOlderDevice('webos');
  await expect.poll(device.focus).toContain('HERO_ACTIONS');
  const [first, second] = await device.read(getButtonEdges);
  expect(second?.left).toBeGreaterThan((first?.right ?? 0) + 10);

  /** Presses a key until the focus key of the focused control contains this text. */
  async function moveFocusTo(control: string, key: string) {
    const step = async () => {
      if (!(await device.focus())?.includes(control)) await device.press(key);
      return (await device.focus()) ?? '';
    };
    await expect.poll(step, { interval: 250 }).toContain(control);
  }
  await moveFocusTo('-home-new-', 'ArrowDown');
  const card = await device.focus();
  await device.press('Enter');
  // Wait for the page of the film. Its play button starts the film.
  await expect.poll(device.focus).toMatch(/-play$/);
  await device.press('Enter');
  await expect.poll(async () => (await device.read(getVideo)).position).toBeGreaterThan(1);
  expect((await device.read(getVideo)).width).toBeGreaterThan(0);

  await device.press(televisions.webos.remoteKeys.BACK);
  await expect.poll(device.focus).toBe(card);

  // Open a page without a hero. Its first row must get the focus, not the menu.
  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft');
  await moveFocusTo('GUIDE', 'ArrowDown');
  await device.press('Enter');
  await expect.poll(device.focus).toContain('EPG_CHANNEL_PROGRAMME');

  await moveFocusTo('SIDE_NAV_BAR', 'ArrowLeft');
  await moveFocusTo('ACCOUNT', 'ArrowDown');
  await device.press('Enter');
  await expect.poll(device.focus).not.toContain('SIDE_NAV_BAR');
  await moveFocusTo('LANGUAGE_TOGGLE', 'ArrowUp');

  await device.loseNetwork();
  const isMessageVisible = () => {
    const { top = 0, bottom = 0 } = document.activeElement?.getBoundingClientRect() ?? {};
    const isInDialog = document.querySelector('[role="dialog"]')?.contains(document.activeElement);
    return Boolean(isInDialog) && top > 0 && bottom < innerHeight;
  };
  await expect.poll(() => device.read(isMessageVisible)).toBe(true);
  expect(device.errors).toEqual([]);
});

testInOlderBrowser.each(['dash', 'shaka', 'hls'])(
  'a television from 2021 plays a film with %s',
  async (engine) => {
    const device = await turnOnOlderDevice('webos', `/player.html?case=film&engine=${engine}`);
    const position = async () => (await device.read(getVideo)).position;
    await expect.poll(position).toBeGreaterThan(0.5);
    expect((await device.read(getVideo)).width).toBeGreaterThan(0);
    expect(device.errors).toEqual([]);
  },
);
