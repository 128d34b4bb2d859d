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

async function openLanguages(device: Television) {
  await moveFocusToPlayerButton('PLAYER_CONTROL_LANGUAGE', 'ArrowLeft', device);
  await device.press('Enter');
  await expect.poll(device.focus).toMatch(/TRACK_SELECTION|OVERLAY_LANGUAGES/);
}

describe.each(['androidtv', 'webos'] as const)('on %s', (platform) => {
  const goTo = (row: string, before?: (device: Television) => unknown) =>
    turnOnAtRow(row, before, platform);
  const { subtitlesOff, fromFirstLanguage } = sets[platform];

  const brokenHls = ({ demo }: Television) => {
    demo.world.faults.add({ path: '/media/hls/*', status: 404 });
    demo.world.faults.add({ path: '/media/hls-spare/*', status: 404 });
  };

  /** Rejects a heartbeat, and its repetition with a renewed session. */
  const rejectHeartbeat = ({ demo }: Television) =>
    demo.world.faults.add({ path: '/beacon', status: 401, times: 2 });

  test.each<[string, string, ((device: Television) => unknown)?]>([
    ['a film', 'new'],
    ['a film with one rejected heartbeat', 'new', rejectHeartbeat],
    ['a live channel', 'live'],
    ['a film whose only working source is DASH', 'new', brokenHls],
  ])('%s plays, and back leads to its card', async (_, row, before) => {
    const device = await goTo(row, before);
    const isLive = row === 'live';
    // Matches come before the channels, and some need a plan.
    if (isLive) await moveFocusTo(`-${channels[0]?.eventId}-`, 'ArrowRight', device);
    const card = await device.focus();
    // A channel is on air and needs no page.
    if (isLive) await device.press('Enter');
    else await playTitle(device);
    await waitForPlayback(device);
    const sound = 'document.querySelector("video").webkitAudioDecodedByteCount';
    await expect.poll(() => device.page.evaluate(sound)).toBeGreaterThan(0);
    await device.press('Escape');
    await expect.poll(device.focus).toBe(card);
    expect(await videoOf(device)).toBeUndefined();
  });

  test('a film goes on where the viewer left it', async () => {
    const device = await goTo('new');
    await playTitle(device);
    // The keys stay with the film.
    await device.context.setOffline(true);
    for (let tens = 0; tens < 12; tens++) await device.press('ArrowRight');
    await device.context.setOffline(false);
    await expect.poll(() => waitForPlayback(device)).toBeGreaterThan(120);
    await device.press('Escape');
    const last = () => heartbeatsOf(device).at(-1);
    await expect.poll(last).toMatchObject({ action: 2, nature: 'last' });

    const { video, progress } = last() ?? {};
    expect(progress).toBeGreaterThanOrEqual(120);
    expect(await playTitle(device)).toBeGreaterThanOrEqual(Number(progress));
    expect(last()).toEqual({
      video,
      cid: expect.any(String),
      startedAt: expect.any(Number),
      action: 2,
      progress,
    });
  });

  test('subtitles that were switched off stay so in the next film and after the next start', async () => {
    const device = await goTo('new');
    const isOff = () => device.page.locator(subtitlesOff).isVisible();
    const watchAndOpen = () => playTitle(device).then(() => openLanguages(device));
    await watchAndOpen();
    expect(await isOff()).toBe(false);
    await device.press(fromFirstLanguage, 'ArrowUp', 'Enter');
    await expect.poll(isOff).toBe(true);

    await device.press('Escape', 'Escape', 'ArrowRight');
    await watchAndOpen();
    await expect.poll(isOff).toBe(true);

    await device.page.reload();
    await moveFocusToRow('new', device);
    await watchAndOpen();
    await expect.poll(isOff).toBe(true);

    // The choice goes with its film.
    await device.page.evaluate(() => {
      const video = document.querySelector('video');
      if (video) video.currentTime = video.duration - 1;
    });
    await expect.poll(device.focus).toMatch(/-vod-play$/);
    expect(await device.page.locator(dialogSelector).count()).toBe(0);
  });

  test('a film that was hidden goes on at its place and in its language once it is seen, however near the end', async () => {
    const device = await goTo('new');
    await playTitle(device);
    await openLanguages(device);
    await device.press('ArrowDown', 'Enter', 'Escape');
    const place = await device.page.evaluate(() => {
      const video = document.querySelector('video');
      if (!video) return 0;
      video.currentTime = 0.96 * video.duration;
      return video.currentTime;
    });
    await waitForPlayback(device);
    await setVisibility(device, 'hidden');
    await expect.poll(() => videoOf(device)).toBeUndefined();
    await setVisibility(device, 'visible');
    expect(await waitForPlayback(device)).toBeGreaterThanOrEqual(place);
    const isSound = ({ path }: { path: string }) => /(en|de).init/.test(path);
    expect(device.demo.world.log.entries.findLast(isSound)?.path).toContain('/de/');
  });

  test('a panel beside the video leaves it playing, and back leads to the button that opened it', async () => {
    const device = await goTo('new');
    await playTitle(device);
    await moveFocusToPlayerButton('PLAYER_CONTROL_ANNOTATION', 'ArrowRight', device);
    await device.press('Enter');
    await device.page.locator('[data-focus-key^=ANNOTATION_CARD]:focus').waitFor();
    const before = await waitForPlayback(device);
    await device.press('ArrowDown', 'Enter');
    // The second chapter begins minutes later, and the list stays for another.
    await expect.poll(() => waitForPlayback(device)).toBeGreaterThan(before + 60);
    expect(await device.focus()).toContain('ANNOTATION_CARD');
    await device.press('Escape');
    expect(await device.focus()).toBe('PLAYER_CONTROL_ANNOTATION');
  });
});
