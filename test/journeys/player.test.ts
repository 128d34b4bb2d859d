import { expect, test } from 'vitest';
import { type Television, turnOn, withTelevision } from '../television';

withTelevision();

/** The video with sound: previews among the cards are silent. */
const videoOf = ({ page }: Television) =>
  page.evaluate(() => {
    const video = [...document.querySelectorAll('video')].find(({ muted }) => !muted);
    return video && { position: video.currentTime, isPaused: video.paused };
  });

/** Waits until the picture moves and says where it is. */
async function seePlaying(set: Television) {
  const moved = async () => {
    const { position = 0 } = (await videoOf(set)) ?? {};
    await set.page.waitForTimeout(200);
    const now = await videoOf(set);
    return now !== undefined && !now.isPaused && now.position > position && position > 0;
  };
  await expect.poll(moved, { timeout: 15_000 }).toBe(true);
  return (await videoOf(set))?.position ?? 0;
}

/** Home with the focus on the first card of a row. */
async function goToRow(row: string, before?: (set: Television) => unknown) {
  const set = await turnOn({ before });
  await set.page.waitForSelector('[data-focus-key]:focus');
  const goDown = async () => {
    const focus = await set.focus();
    if (!focus?.includes(`-home-${row}-`)) await set.press('ArrowDown');
    return set.focus();
  };
  await expect.poll(goDown, { timeout: 15_000, interval: 200 }).toContain(`-home-${row}-`);
  return set;
}

const brokenHls = ({ demo }: Television) => {
  demo.world.faults.add({ path: '/media/hls/*', status: 404 });
  demo.world.faults.add({ path: '/media/hls-spare/*', status: 404 });
};

test.each<[string, string, ((set: Television) => unknown)?]>([
  ['a film', 'new'],
  ['a live channel', 'live'],
  ['a film whose only working source is DASH', 'new', brokenHls],
])('a press on a card plays %s, and back leads to the same card', async (_, row, before) => {
  const set = await goToRow(row, before);
  const card = await set.focus();
  await set.press('Enter');
  await seePlaying(set);
  await set.press('Escape');
  await expect.poll(set.focus).toBe(card);
  expect(await videoOf(set)).toBeUndefined();
});
