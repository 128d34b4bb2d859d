import { describe, expect, test } from 'vitest';
import { channels } from '../../demo/catalogue/channels';
import {
  dialogSelector,
  heartbeatsOf,
  moveFocusTo,
  moveFocusToPlayerButton,
  moveFocusToRow,
  playTitle,
  turnOnAtRow,
  videoOf,
  waitForPlayback,
} from '../playing';
import { setVisibility, type Television, withTelevision } from '../television';

withTelevision();

/** Where the players of both kinds of sets differ. */
const sets = {
  androidtv: {
    subtitlesOff: '[data-focus-key=SUBTITLE_TRACK_SELECTION-NONE][aria-checked=true]',
    fromFirstLanguage: 'ArrowRight',
  },
  webos: {
    subtitlesOff: '[data-focus-key=OVERLAY_LANGUAGES-subtitle-Off]:has(svg)',
    fromFirstLanguage: 'ArrowLeft',
  },
} as const;

async function openLanguages(set: Television) {
  await set.press('ArrowDown', 'ArrowDown', 'ArrowLeft', 'ArrowLeft', 'Enter');
  await expect.poll(set.focus).toMatch(/TRACK_SELECTION|OVERLAY_LANGUAGES/);
}

describe.each(['androidtv', 'webos'] as const)('on %s', (platform) => {
  const goTo = (row: string, before?: (set: Television) => unknown) =>
    turnOnAtRow(row, before, platform);
  const { subtitlesOff, fromFirstLanguage } = sets[platform];

  const brokenHls = ({ demo }: Television) => {
    demo.world.faults.add({ path: '/media/hls/*', status: 404 });
    demo.world.faults.add({ path: '/media/hls-spare/*', status: 404 });
  };

  /** Rejects a heartbeat, and its repetition with a renewed session. */
  const rejectHeartbeat = ({ demo }: Television) =>
    demo.world.faults.add({ path: '/beacon', status: 401, times: 2 });

  test.each<[string, string, ((set: Television) => unknown)?]>([
    ['a film', 'new'],
    ['a film with one rejected heartbeat', 'new', rejectHeartbeat],
    ['a live channel', 'live'],
    ['a film whose only working source is DASH', 'new', brokenHls],
  ])('%s plays, and back leads to its card', async (_, row, before) => {
    const set = await goTo(row, before);
    const isLive = row === 'live';
    // Matches come before the channels, and some need a plan.
    if (isLive) await moveFocusTo(`-${channels[0]?.eventId}-`, 'ArrowRight', set);
    const card = await set.focus();
    // A channel is on air and needs no page.
    if (isLive) await set.press('Enter');
    else await playTitle(set);
    await waitForPlayback(set);
    const sound = 'document.querySelector("video").webkitAudioDecodedByteCount';
    await expect.poll(() => set.page.evaluate(sound)).toBeGreaterThan(0);
    await set.press('Escape');
    await expect.poll(set.focus).toBe(card);
    expect(await videoOf(set)).toBeUndefined();
  });

  test('a film goes on where the viewer left it', async () => {
    const set = await goTo('new');
    await playTitle(set);
    // The keys stay with the film.
    await set.context.setOffline(true);
    for (let tens = 0; tens < 12; tens++) await set.press('ArrowRight');
    await set.context.setOffline(false);
    await expect.poll(() => waitForPlayback(set)).toBeGreaterThan(120);
    await set.press('Escape');
    const last = () => heartbeatsOf(set).at(-1);
    await expect.poll(last).toMatchObject({ action: 2, nature: 'last' });

    const { video, progress } = last() ?? {};
    expect(progress).toBeGreaterThanOrEqual(120);
    expect(await playTitle(set)).toBeGreaterThanOrEqual(Number(progress));
    expect(last()).toEqual({
      video,
      cid: expect.any(String),
      startedAt: expect.any(Number),
      action: 2,
      progress,
    });
  });

  test('subtitles that were switched off stay so in the next film and after the next start', async () => {
    const set = await goTo('new');
    const isOff = () => set.page.locator(subtitlesOff).isVisible();
    const watchAndOpen = () => playTitle(set).then(() => openLanguages(set));
    await watchAndOpen();
    expect(await isOff()).toBe(false);
    await set.press(fromFirstLanguage, 'ArrowUp', 'Enter');
    await expect.poll(isOff).toBe(true);

    await set.press('Escape', 'Escape', 'ArrowRight');
    await watchAndOpen();
    await expect.poll(isOff).toBe(true);

    await set.page.reload();
    await moveFocusToRow('new', set);
    await watchAndOpen();
    await expect.poll(isOff).toBe(true);

    // The choice goes with its film.
    await set.page.evaluate(() => {
      const video = document.querySelector('video');
      if (video) video.currentTime = video.duration - 1;
    });
    await expect.poll(set.focus).toMatch(/-vod-play$/);
    expect(await set.page.locator(dialogSelector).count()).toBe(0);
  });

  test('a film that was hidden goes on at its place and in its language once it is seen, however near the end', async () => {
    const set = await goTo('new');
    await playTitle(set);
    await openLanguages(set);
    await set.press('ArrowDown', 'Enter', 'Escape');
    const place = await set.page.evaluate(() => {
      const video = document.querySelector('video');
      if (!video) return 0;
      video.currentTime = 0.96 * video.duration;
      return video.currentTime;
    });
    await waitForPlayback(set);
    await setVisibility(set, 'hidden');
    await expect.poll(() => videoOf(set)).toBeUndefined();
    await setVisibility(set, 'visible');
    expect(await waitForPlayback(set)).toBeGreaterThanOrEqual(place);
    const isSound = ({ path }: { path: string }) => /(en|de).init/.test(path);
    expect(set.demo.world.log.entries.findLast(isSound)?.path).toContain('/de/');
  });

  test('a panel beside the video leaves it playing, and back leads to the button that opened it', async () => {
    const set = await goTo('new');
    await playTitle(set);
    await moveFocusToPlayerButton('PLAYER_CONTROL_ANNOTATION', 'ArrowRight', set);
    await set.press('Enter');
    await set.page.locator('[data-focus-key^=ANNOTATION_CARD]:focus').waitFor();
    const before = await waitForPlayback(set);
    await set.press('ArrowDown', 'Enter');
    // The second chapter begins minutes later, and the list stays for another.
    await expect.poll(() => waitForPlayback(set)).toBeGreaterThan(before + 60);
    expect(await set.focus()).toContain('ANNOTATION_CARD');
    await set.press('Escape');
    expect(await set.focus()).toBe('PLAYER_CONTROL_ANNOTATION');
  });
});
