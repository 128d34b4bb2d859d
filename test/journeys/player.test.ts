import { describe, expect, test } from 'vitest';
import { channels } from '../../demo/catalogue/channels';
import { HOUR } from '../../demo/core/clock';
import { channelOf, publish } from '../../demo/families/realtime';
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
import { signIn } from '../signIn';
import { setVisibility, type Television, withTelevision } from '../television';

withTelevision();

/** Selectors and keys that differ between the native player and the web player. */
const playerDetails = {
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
  const { subtitlesOff, fromFirstLanguage } = playerDetails[platform];

  const brokenHls = ({ demo }: Television) => {
    demo.world.faults.add({ path: '/media/hls/*', status: 404 });
    demo.world.faults.add({ path: '/media/hls-spare/*', status: 404 });
  };

  /** Rejects one heartbeat, including its retry with a refreshed token. */
  const rejectHeartbeat = ({ demo }: Television) =>
    demo.world.faults.add({ path: '/beacon', status: 401, times: 2 });

  test.each<[string, string, ((device: Television) => unknown)?]>([
    ['a film', 'new'],
    ['a film with one rejected heartbeat', 'new', rejectHeartbeat],
    ['a live channel', 'live'],
    ['a film whose only working source is DASH', 'new', brokenHls],
  ])('%s plays, and the back key returns to its card', async (_, row, before) => {
    const device = await goTo(row, before);
    const isLive = row === 'live';
    // Move to a channel. Some of the events before the channels need a plan.
    if (isLive) await moveFocusTo(`-${channels[0]?.eventId}-`, 'ArrowRight', device);
    const card = await device.focus();
    // A live channel starts at once. A film has a page with a play button.
    if (isLive) await device.press('Enter');
    else await playTitle(device);
    await waitForPlayback(device);
    const sound = 'document.querySelector("video").webkitAudioDecodedByteCount';
    await expect.poll(() => device.page.evaluate(sound)).toBeGreaterThan(0);
    await device.press('Escape');
    await expect.poll(device.focus).toBe(card);
    expect(await videoOf(device)).toBeUndefined();
  });

  test('a film continues where the viewer left it, even if the service still sends its older state', async () => {
    const device = await goTo('new');
    const olderResponses = [/\/view\?/, /\/vod\/.*includePlaybackDetails/].map((url) =>
      device.page.waitForResponse(url),
    );
    await playTitle(device);
    for (const response of await Promise.all(olderResponses)) {
      const path = new URL(response.url()).pathname;
      const body = await response.json();
      device.demo.world.faults.add({ method: 'GET', path, status: 200, body });
    }
    // Seek while the device is offline. The player must still handle the keys.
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

  test('subtitles stay off in the next film and after a restart', async () => {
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

    // End the film while the menu for subtitles is open. The menu must close.
    await device.page.evaluate(() => {
      const video = document.querySelector('video');
      if (video) video.currentTime = video.duration - 1;
    });
    await expect.poll(device.focus).toMatch(/-vod-play$/);
    expect(await device.page.locator(dialogSelector).count()).toBe(0);
  });

  test('after another application was open, a film continues at the same position and in the same language', async () => {
    const device = await goTo('new');
    await playTitle(device);
    await openLanguages(device);
    await device.press('ArrowDown', 'Enter', 'Escape');
    const position = await device.page.evaluate(() => {
      const video = document.querySelector('video');
      if (!video) return 0;
      video.currentTime = 0.96 * video.duration;
      return video.currentTime;
    });
    await waitForPlayback(device);
    await setVisibility(device, 'hidden');
    await expect.poll(() => videoOf(device)).toBeUndefined();
    await setVisibility(device, 'visible');
    expect(await waitForPlayback(device)).toBeGreaterThanOrEqual(position);
    const isSound = ({ path }: { path: string }) => /(en|de).init/.test(path);
    expect(device.demo.world.log.entries.findLast(isSound)?.path).toContain('/de/');
  });

  test('a panel does not interrupt the video, and the back key returns to its button', async () => {
    const device = await goTo('new');
    await playTitle(device);
    await moveFocusToPlayerButton('PLAYER_CONTROL_ANNOTATION', 'ArrowRight', device);
    await device.press('Enter');
    await device.page.locator('[data-focus-key^=ANNOTATION_CARD]:focus').waitFor();
    const before = await waitForPlayback(device);
    await device.press('ArrowDown', 'Enter');
    // Select the second chapter, which begins minutes later. The list must stay open.
    await expect.poll(() => waitForPlayback(device)).toBeGreaterThan(before + 60);
    expect(await device.focus()).toContain('ANNOTATION_CARD');
    await device.press('Escape');
    expect(await device.focus()).toBe('PLAYER_CONTROL_ANNOTATION');
  });
});

test('invalid real-time messages neither close the player nor prevent valid updates', async () => {
  const device = await turnOnAtRow('live', signIn);
  const { world } = device.demo;
  const [played, other] = channels.map(({ eventId }) => eventId);
  await moveFocusTo(`-${played}-`, 'ArrowRight', device);
  await device.press('Enter');
  await waitForPlayback(device);
  const guide = channelOf('epg_now_playing');
  const isConnected = () =>
    world.log.entries.some(({ path, query }) => path.includes(guide) && Number(query.tt) > 0);
  await expect.poll(isConnected).toBe(true);
  // The client soon reloads the live events. Reject this request: the response would replace the
  // programmes below, which the demo service doesn't know.
  world.faults.add({ path: '/api/v2/event/live', status: 503 });

  const createProgramme = (title: unknown) => ({
    startDate: world.clock.now() - HOUR,
    endDate: world.clock.now() + HOUR,
    programme: { localisedValues: { en_US: title } },
  });
  const publishProgrammes = (...programmes: [eventId: unknown, currentProgramme: unknown][]) => {
    const programmingInfo = programmes.map(([liveEventId, currentProgramme]) => ({
      liveEventId,
      currentProgramme,
    }));
    publish(world, guide, JSON.stringify({ programmingInfo }));
  };
  const invalidProgrammes = [
    createProgramme({ text: 'News' }),
    { ...createProgramme('News'), description: { localisedValues: { en_US: ['News'] } } },
    { ...createProgramme('News'), thumbnailUrl: {}, daiKeyValues: { genre: 7 } },
    'News',
  ];
  for (const [index, programme] of invalidProgrammes.entries()) {
    publishProgrammes([played, programme]);
    // Wait until the client has handled the message. Otherwise, it would only render the next one.
    await device.page.waitForTimeout(500);
    publishProgrammes([other, programme], [played, createProgramme(`Programme ${index}`)]);
    const title = device.page.locator('.player-title', { hasText: `Programme ${index}` });
    await title.waitFor({ state: 'attached' });
  }
  await waitForPlayback(device);
});
