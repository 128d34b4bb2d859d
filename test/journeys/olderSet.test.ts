import { beforeAll, expect, test } from 'vitest';
import { remoteInputs } from '../../config/remoteInputs';
import { hasOlderSet, prepareOlderSet, turnOnOlderSet } from '../olderSet';

// The first time, the browser has to come from the registry.
beforeAll(() => {
  if (hasOlderSet) prepareOlderSet('webos');
}, 300_000);

const placesOfButtons = () =>
  [...document.querySelectorAll('[data-focus-key*="HERO_ACTIONS"]')]
    .map((button) => button.getBoundingClientRect())
    .map(({ left, right }) => ({ left, right }));

const film = () => {
  const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
  return { position: video?.currentTime ?? 0, width: video?.videoWidth ?? 0 };
};

test.skipIf(!hasOlderSet)(
  'a set of 2021 goes from Home to a film and back',
  async () => {
    const set = await turnOnOlderSet('webos');
    await expect.poll(set.focus, { timeout: 20_000 }).toContain('HERO_ACTIONS');
    const [first, second] = await set.read(placesOfButtons);
    expect(second?.left).toBeGreaterThan((first?.right ?? 0) + 10);

    const goDown = async () => {
      if (!(await set.focus())?.includes('-home-new-')) await set.press('ArrowDown');
      return set.focus();
    };
    await expect.poll(goDown, { interval: 250 }).toContain('-home-new-');
    const card = await set.focus();
    await set.press('Enter');
    await expect.poll(async () => (await set.read(film)).position).toBeGreaterThan(1);
    expect((await set.read(film)).width).toBeGreaterThan(0);

    await set.press(remoteInputs.webos?.BACK ?? '');
    await expect.poll(set.focus).toBe(card);

    await set.loseNetwork();
    const isMessageSeen = () => {
      const { top = 0, bottom = 0 } = document.activeElement?.getBoundingClientRect() ?? {};
      const isCovered = document.querySelector('[role="dialog"]')?.contains(document.activeElement);
      return Boolean(isCovered) && top > 0 && bottom < innerHeight;
    };
    await expect.poll(() => set.read(isMessageSeen)).toBe(true);
    expect(set.errors).toEqual([]);
  },
  60_000,
);
