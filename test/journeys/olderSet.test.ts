import { beforeAll, expect, test } from 'vitest';
import { televisions } from '../../config/televisions';
import { hasOlderSet, prepareOlderSet, turnOnOlderSet } from '../olderSet';

// The first time, the browser has to come from the registry.
beforeAll(() => {
  if (hasOlderSet) prepareOlderSet();
}, 300_000);

const placesOfButtons = () =>
  [...document.querySelectorAll('[data-focus-key*="HERO_ACTIONS"]')]
    .map((button) => button.getBoundingClientRect())
    .map(({ left, right }) => ({ left, right }));

const film = () => {
  const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
  return { position: video?.currentTime ?? 0, width: video?.videoWidth ?? 0 };
};

const journey = test.skipIf(!hasOlderSet);

journey('a set of 2021 goes from Home to a film and back', async () => {
  const set = await turnOnOlderSet('webos');
  await expect.poll(set.focus).toContain('HERO_ACTIONS');
  const [first, second] = await set.read(placesOfButtons);
  expect(second?.left).toBeGreaterThan((first?.right ?? 0) + 10);

  /** Presses a key until the focus is there. */
  async function goTo(place: string, key: string) {
    const step = async () => {
      if (!(await set.focus())?.includes(place)) await set.press(key);
      return (await set.focus()) ?? '';
    };
    await expect.poll(step, { interval: 250 }).toContain(place);
  }
  await goTo('-home-new-', 'ArrowDown');
  const card = await set.focus();
  await set.press('Enter');
  // Its page comes first.
  await expect.poll(set.focus).toMatch(/-play$/);
  await set.press('Enter');
  await expect.poll(async () => (await set.read(film)).position).toBeGreaterThan(1);
  expect((await set.read(film)).width).toBeGreaterThan(0);

  await set.press(televisions.webos.remoteKeys.BACK);
  await expect.poll(set.focus).toBe(card);

  // A page without a hero begins in its first row, and not in the menu.
  await goTo('SIDE_NAV_BAR', 'ArrowLeft');
  await goTo('GUIDE', 'ArrowDown');
  await set.press('Enter');
  await expect.poll(set.focus).toContain('EPG_CHANNEL_PROGRAMME');

  await goTo('SIDE_NAV_BAR', 'ArrowLeft');
  await goTo('ACCOUNT', 'ArrowDown');
  await set.press('Enter');
  await expect.poll(set.focus).not.toContain('SIDE_NAV_BAR');
  await goTo('LANGUAGE_TOGGLE', 'ArrowUp');

  await set.loseNetwork();
  const isMessageSeen = () => {
    const { top = 0, bottom = 0 } = document.activeElement?.getBoundingClientRect() ?? {};
    const isCovered = document.querySelector('[role="dialog"]')?.contains(document.activeElement);
    return Boolean(isCovered) && top > 0 && bottom < innerHeight;
  };
  await expect.poll(() => set.read(isMessageSeen)).toBe(true);
  expect(set.errors).toEqual([]);
});

journey.each(['dash', 'shaka', 'hls'])('a set of 2021 plays a film with %s', async (engine) => {
  const set = await turnOnOlderSet('webos', `/player.html?case=film&engine=${engine}`);
  const position = async () => (await set.read(film)).position;
  await expect.poll(position).toBeGreaterThan(0.5);
  expect((await set.read(film)).width).toBeGreaterThan(0);
  expect(set.errors).toEqual([]);
});
