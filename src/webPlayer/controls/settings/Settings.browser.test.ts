/*
 * Drives the settings menu in a browser page, with the remote's keys as well as with the pointer.
 * `openSettings` renders the settings button in a control bar, beside the other controls that a
 * test needs, and returns helpers that read the rows, the selected choice and the focus. The first
 * two tests emit player events themselves to get exact tracks and levels, while the last two load
 * a stream and wait for playback.
 */
import { expect, test } from 'vitest';
import { mockClipboard } from '../../../../test/clipboard';
import type { Part } from '../../../../test/pages/webControls';
import { withTelevision } from '../../../../test/television';
import { captions, openControls } from '../../../../test/webControls';
import type { PlayerEvents } from '../../engine/core/events';

withTelevision();

/**
 * Contains a speed in each form, plain and labelled. The rate 1 appears as 'Normal', which the
 * remote test expects to have the focus first.
 */
const settings = { playbackSpeeds: [0.5, { label: 'Normal', value: 1 }, 2] };

async function openSettings(others: Part[] = [], config = {}) {
  const bar: Part = [
    'components/ControlBar',
    'ControlBar',
    { ready: true },
    [['settings/Settings', 'Settings', settings]],
  ];
  const device = await openControls([...others, bar], [], config);
  const { page } = device;
  const panel = page.locator('.tk-settings-menu--open');
  return {
    ...device,
    panel,
    cog: page.locator('.tk-menu__icon'),
    // Polls, because the menu renders some time after an event or a click. Hidden rows are left
    // out, since the first list stays in the document while a setting is open. The order of the
    // rows counts too.
    expectRows: (...rows: string[]) =>
      expect
        .poll(() => panel.locator('.tk-settings-menu__item:visible').allInnerTexts())
        .toEqual(rows),
    // Reads the rows once, without waiting. A test that has to wait for a change polls this
    // function.
    chosen: () => panel.locator('[aria-checked="true"]').allInnerTexts(),
    focused: () => page.evaluate(() => document.activeElement?.textContent),
  };
}

test('the menu contains the settings that the video and the playing device support', async () => {
  const { player, cog, expectRows, panel } = await openSettings();
  // Emits the event inside the page, where the player lives. The cast satisfies the compiler for
  // any event type and has no effect on what is sent.
  const emit = (...event: [type: keyof PlayerEvents, payload: object]) =>
    player.evaluate((player, event) => player.emit(...(event as unknown as ['READY'])), event);
  // The height 360 gives a level of 360000 bit/s, 720 pixels wide, with the label '360p'. The
  // height 0 stands for the automatic level.
  const levels = [360, 720, 0].map((height) => ({
    bitrate: height * 1000,
    height,
    id: height,
    label: height ? `${height}p` : 'Auto',
    width: height * 2,
  }));
  const track = { id: 1, kind: 'subtitles', label: 'English', lang: 'en' };

  await cog.click();
  await expectRows('Playback speed');
  // Leaves 720p and Auto. Quality needs more than two levels, so it stays hidden, just as Audio
  // does with the single track of the next event.
  await emit('LEVEL_CHANGE', { levels: levels.slice(1) });
  await emit('AUDIO_TRACK_CHANGE', { audioTracks: [track] });
  await emit('TEXT_TRACK_CHANGE', { textTracks: [{ ...track, label: '' }] });
  await expectRows('Playback speed');
  // Now there are three levels and, in the next event, two audio tracks, which is just enough for
  // both settings to appear.
  await emit('LEVEL_CHANGE', { levels, currentLevel: levels[2] });
  await emit('AUDIO_TRACK_CHANGE', { audioTracks: [track, { ...track, id: 2 }] });
  await emit('TEXT_TRACK_CHANGE', { textTracks: [track] });
  const all = ['Playback speed', 'Audio', 'Subtitles/CC', 'Quality'];
  await expectRows(...all);

  // Start casting while the list of qualities is open: a receiver doesn't support this setting, so the
  // list has to close.
  await panel.getByText('Quality').click();
  await expectRows('360p', '720p', 'Auto');
  // Casting removes the speeds and the qualities. The menu must return to its first list, because
  // the open setting is no longer among the options.
  await emit('CAST_STATE_CHANGE', { castState: 'CONNECTED' });
  await expectRows('Audio', 'Subtitles/CC');
  // The speeds have to come back as well, although the context dropped its stored array during
  // casting.
  await emit('CAST_STATE_CHANGE', { castState: 'NOT_CONNECTED' });
  await expectRows(...all);
});

test('a list that is higher than the screen opens at the selected choice', async () => {
  const { cog, page, panel, player } = await openSettings();
  await player.evaluate((player) => {
    // The heights run from 1 to 40, so index 30 is the level with the label '31p'.
    const levels = Array.from({ length: 40 }, (_, id) => {
      const height = 1 + id;
      return { id, height, width: height, bitrate: height, label: `${height}p` };
    });
    player.emit('LEVEL_CHANGE', {
      levels,
      currentLevel: levels[30],
    } as PlayerEvents['LEVEL_CHANGE']);
  });
  await cog.click();
  await panel.getByText('Quality').click();
  // Returns the text of the row that is really visible at the position of the focused one. Having
  // the focus isn't enough: a row outside the visible part of the panel would yield another
  // element, or none.
  const isSeen = () =>
    page.evaluate(async () => {
      // Wait for two frames, because the panel is measured again after it was rendered.
      for (const _ of 'twice') await new Promise(requestAnimationFrame);
      const { x, y, height } = document.activeElement?.getBoundingClientRect() ?? new DOMRect();
      // The point lies 9 pixels inside the left edge of the row, at half of its height.
      const row = document.elementFromPoint(x + 9, y + height / 2);
      return row?.closest('button')?.textContent;
    });
  expect(await isSeen()).toBe('31p');
});

test('the caption settings can be changed with the remote', async () => {
  const { load, streamUrl, waitForPlayback, press, focused, chosen, player, page } =
    await openSettings([['captions/TextTrack', 'ConnectedTextTrack']], {
      useHtmlTextTracks: true,
      defaultInitialTextTrack: [{ lang: 'en' }],
    });
  await load(streamUrl('film'), { textTracks: [captions] });
  await waitForPlayback();

  // Opens the menu from the settings button, and then the first setting with the right key. The
  // focus must land on the current speed, not on the first row.
  await press('ArrowDown', 'Enter', 'ArrowRight');
  expect(await focused()).toBe('Normal');
  await press('ArrowDown', 'Enter');
  expect(await player.evaluate((player) => player.getPlaybackRate())).toBe(2);
  // Choosing a speed closes its list, and the focus returns to the entry that opened it.
  expect(await focused()).toBe('Playback speed');

  // The two steps down pass Audio and reach Subtitles/CC.
  await press('ArrowDown', 'ArrowDown', 'Enter');
  expect(await focused()).toBe('English');
  // Goes up past Off to the heading, and from there to the right to the button that opens the
  // caption settings.
  await press('ArrowUp', 'ArrowUp', 'ArrowRight', 'Enter');
  expect(await focused()).toBe('Font family');
  await press('ArrowDown', 'ArrowRight', ...Array(6).fill('ArrowDown'), 'Enter');
  // A list of caption choices stays open after a choice, so the mark can be read right away.
  expect(await chosen()).toEqual(['RED']);
  // The left key goes back one list, as Escape does below.
  await press('ArrowLeft');
  expect(await focused()).toBe('Font color');
  await press(...Array(7).fill('ArrowDown'), 'Enter');
  expect(await focused()).toBe('100%');
  await press('ArrowUp', 'ArrowUp', 'Enter');
  const color = () =>
    page.locator('.tk-text-track__text').evaluate((text) => getComputedStyle(text).color);
  // The red that was chosen before must survive the change of opacity: only the alpha value goes
  // from 1 to 0.5.
  expect(await color()).toBe('rgba(255, 0, 0, 0.5)');

  // Each Escape leaves one level: the opacity list, the caption settings, the tracks and finally
  // the menu itself, which gives the focus back to the settings button.
  for (const place of ['Font opacity', 'Options', 'Subtitles/CC', 'Settings']) {
    await press('Escape');
    expect(await focused()).toBe(place);
  }
});

test('the pointer opens the lists, and a click outside closes them', async () => {
  const device = await openSettings([
    ['components/PlayPause', 'ConnectedPlayPause'],
    ['contextMenu/ContextMenu', 'ConnectedContextMenu'],
  ]);
  const { streamUrl, chosen, cog, focus, load, page, panel, waitForPlayback, expectRows } = device;
  await mockClipboard(page);
  await load(streamUrl('film'));
  await waitForPlayback();
  // This stream is loaded without text tracks, so Subtitles/CC is missing here.
  const main = ['Playback speed', 'Audio', 'Quality'];
  const press = (name: string) => panel.getByRole('menuitem', { name }).click();

  await cog.click();
  await press('Quality');
  await panel.getByText('720p').click();
  // Choosing a quality has closed the list, so it is opened again to see the mark.
  await press('Quality');
  await expect.poll(chosen).toEqual(['720p']);
  await press('Simplified');
  await expectRows('Auto', 'Data saver', 'Higher picture quality');
  await panel.getByText('Data saver').click();
  // Choosing a bandwidth usage leads back to the qualities, where the automatic level is now
  // selected in place of 720p.
  await expectRows('216p', '432p', '720p', 'Auto');
  await expect.poll(chosen).toEqual(['Auto']);
  // On a screen this low, the panel must start at the top edge and not extend beyond it.
  await page.setViewportSize({ width: 480, height: 200 });
  await expect.poll(async () => (await panel.boundingBox())?.y).toBe(0);
  await page.setViewportSize({ width: 1920, height: 1080 });
  await panel.locator('.icon--chevron-left').click();
  await expectRows(...main);

  // Closes the menu while a setting is open. The next opening must show the first list and not
  // Audio.
  await press('Audio');
  await cog.click();
  await panel.waitFor({ state: 'hidden' });
  await cog.click();
  await expectRows(...main);
  // This click hits no control, so the focus has to go to the settings button.
  await page.mouse.click(100, 500);
  await panel.waitFor({ state: 'hidden' });
  await expect.poll(focus).toBe('PLAYER_CONTROL_SETTINGS');

  await cog.click();
  // This click hits another control, which must keep the focus when the menu closes.
  await page.locator('.tk-play-pause').click();
  await panel.waitFor({ state: 'hidden' });
  expect(await focus()).toBe('PLAYER_CONTROL_PLAY_PAUSE');

  // Open the settings and the context menu at the same time. When both are closed, the settings button
  // must have the focus.
  const rightClick = () => page.mouse.click(100, 500, { button: 'right' });
  // The two rounds open the menus in opposite order: the context menu first here, the settings
  // first below.
  await rightClick();
  await cog.click();
  await device.press('Escape');
  await expect.poll(focus).toBe('PLAYER_CONTROL_SETTINGS');
  await cog.click();
  await rightClick();
  await page.getByText('Copy stream URL').click();
  await page.locator('.tk-context-menu--in').waitFor({ state: 'detached' });
  await expect.poll(focus).toBe('PLAYER_CONTROL_SETTINGS');
});
