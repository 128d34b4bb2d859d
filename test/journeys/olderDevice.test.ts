import { beforeAll, expect, test } from 'vitest';
import { televisions } from '../../config/televisions';
import { hasOlderBrowser, installOlderBrowser, turnOnOlderDevice } from '../olderDevice';

// The first time, the browser has to come from the registry.
beforeAll(() => {
  if (hasOlderBrowser) installOlderBrowser();
}, 300_000);

const placesOfButtons = () =>
  [...document.querySelectorAll('[data-focus-key*="HERO_ACTIONS"]')]
    .map((button) => button.getBoundingClientRect())
    .map(({ left, right }) => ({ left, right }));

const film = () => {
  const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
  return { position: video?.currentTime ?? 0, width: video?.videoWidth ?? 0 };
};

const journey = test.skipIf(!hasOlderBrowser);

journey('a set of 2021 goes from Home to a film and back', async () => {
  const device = await turnOnOlderDevice('webos');
  await expect.poll(device.focus).toContain('HERO_ACTIONS');
  const [first, second] = await device.read(placesOfButtons);
  expect(second?.left).toBeGreaterThan((first?.right ?? 0) + 10);

  /** Presses a key until the focus is there. */
  async function goTo(place: string, key: string) {
    const step = async () => {
      if (!(await device.focus())?.includes(place)) await device.press(key);
      return (await device.focus()) ?? '';
    };
    await expect.poll(step, { interval: 250 }).toContain(place);
  }
  await goTo('-home-new-', 'ArrowDown');
  const card = await device.focus();
  await device.press('Enter');
  // Its page comes first.
  await expect.poll(device.focus).toMatch(/-play$/);
  await device.press('Enter');
  await expect.poll(async () => (await device.read(film)).position).toBeGreaterThan(1);
  expect((await device.read(film)).width).toBeGreaterThan(0);

  await device.press(televisions.webos.remoteKeys.BACK);
  await expect.poll(device.focus).toBe(card);

  // A page without a hero begins in its first row, and not in the menu.
  await goTo('SIDE_NAV_BAR', 'ArrowLeft');
  await goTo('GUIDE', 'ArrowDown');
  await device.press('Enter');
  await expect.poll(device.focus).toContain('EPG_CHANNEL_PROGRAMME');

  await goTo('SIDE_NAV_BAR', 'ArrowLeft');
  await goTo('ACCOUNT', 'ArrowDown');
  await device.press('Enter');
  await expect.poll(device.focus).not.toContain('SIDE_NAV_BAR');
  await goTo('LANGUAGE_TOGGLE', 'ArrowUp');

  await device.loseNetwork();
  const isMessageSeen = () => {
    const { top = 0, bottom = 0 } = document.activeElement?.getBoundingClientRect() ?? {};
    const isCovered = document.querySelector('[role="dialog"]')?.contains(document.activeElement);
    return Boolean(isCovered) && top > 0 && bottom < innerHeight;
  };
  await expect.poll(() => device.read(isMessageSeen)).toBe(true);
  expect(device.errors).toEqual([]);
});

journey.each(['dash', 'shaka', 'hls'])('a set of 2021 plays a film with %s', async (engine) => {
  const device = await turnOnOlderDevice('webos', `/player.html?case=film&engine=${engine}`);
  const position = async () => (await device.read(film)).position;
  await expect.poll(position).toBeGreaterThan(0.5);
  expect((await device.read(film)).width).toBeGreaterThan(0);
  expect(device.errors).toEqual([]);
});
