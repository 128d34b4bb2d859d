/*
 * Tests the menus of the control bar in a real page. The first test is one long scenario, first
 * with the pointer and then with the keys of a remote; each step starts from the focus and the
 * open menu that the previous step left, so the order matters. The second test renders menus with
 * fixed props and compares their lists as text.
 */
import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';

withTelevision();

test('the pointer and the focus open one menu at a time', async () => {
  const { streamUrl, load, page, player, press, focus, waitForPlayback } = await openControls([
    ['components/PlayPause', 'ConnectedPlayPause'],
    ['components/AudioMenu', 'ConnectedAudioMenu'],
    ['components/LevelsMenu', 'ConnectedLevelsMenu'],
  ]);
  // Place the menus next to each other at the bottom, as in the control bar.
  const row = 'display: flex; align-items: flex-end; justify-content: center; padding-bottom: 3em';
  await page.addStyleTag({ content: `.tk-controls { ${row} }` });
  await load(streamUrl('film'));
  await waitForPlayback();
  const audio = page.locator('.tk-menu--audio');
  const levels = page.locator('.tk-menu--levels');
  // Returns one string for each open menu, so the length of the array is the number of open menus.
  const open = () => page.locator('.tk-menu__content:visible').allInnerTexts();
  const focused = () => page.locator(':focus').innerText();

  await audio.hover();
  expect(await open()).toEqual(['English\nDeutsch']);
  await levels.hover();
  expect(await open()).toEqual([
    expect.stringMatching(/^720p \(\d+kbps\)\n432p .*\n216p .*\nAuto$/),
  ]);
  await levels.getByText('432p').click();
  await expect.poll(() => player.evaluate((player) => player.getCurrentLevel().label)).toBe('432p');
  // The click has left the focus in the other menu. Opening this one by pointer must also move the
  // focus here, or two menus would claim to be open.
  await audio.hover();
  await expect.poll(focused).toBe('Audio');
  expect(await open()).toEqual(['English\nDeutsch']);
  await levels.hover();
  await levels.getByText('432p').click();
  await page.mouse.move(0, 0);
  // The menu closes 500 ms after the pointer has left it, so it is still open here, and the next
  // line has to poll.
  expect(await open()).toHaveLength(1);
  await expect.poll(open).toEqual([]);
  expect(await focused()).toBe('Quality');

  // From here on, the focus alone opens the menus: moving left from "Quality" opens the audio menu
  // without a press.
  await press('ArrowLeft');
  expect(await open()).toHaveLength(1);
  await press('ArrowUp', 'ArrowDown', 'Enter');
  const language = () => player.evaluate((player) => player.getCurrentAudioTrack()?.lang);
  await expect.poll(language).toBe('de');
  await press('ArrowDown', 'ArrowUp');
  expect(await focused()).toBe('Deutsch');
  await press('Escape');
  await expect.poll(open).toEqual([]);
  expect(await focused()).toBe('Audio');
  // Enter on the icon moves the focus into the list, to the chosen item and not to the first one.
  await press('Enter');
  expect(await focused()).toBe('Deutsch');
  await press('ArrowDown', 'ArrowLeft');
  expect(await focus()).toBe('PLAYER_CONTROL_PLAY_PAUSE');
  expect(await open()).toEqual([]);
});

test('qualities are listed by variant of the stream, text tracks by kind', async () => {
  // The input is unsorted and has two levels with the same height, so the expected order depends
  // on both sort keys: height first, then bitrate.
  const levels = [
    { height: 720, bitrate: 3_000_000 },
    { height: 1080, bitrate: 5_000_000 },
    { height: 720, bitrate: 2_000_000 },
  ];
  const textTracks = [
    { kind: 'subtitles', lang: 'de', label: 'Deutsch' },
    { kind: 'captions', lang: 'en', label: 'English' },
    { kind: 'metadata', lang: 'en', label: '' },
  ];
  // Three variants exceed the two headings, so the third section is expected to have an empty
  // heading. The audio menu has a single track and isn't rendered, which is why only two lists are
  // expected.
  const { page } = await openControls([
    ['components/AudioMenu', 'AudioMenu', { audioTracks: [{ id: 1, label: 'English' }] }],
    [
      'components/LevelsMenu',
      'LevelsMenu',
      { levels, level: levels[0], levelVariants: 3, levelVariant: 1, showLevelVariants: true },
    ],
    ['components/TextTrackMenu', 'TextTrackMenu', { textTracks }],
  ]);
  const lists = await page.locator('.tk-menu').evaluateAll((menus) =>
    menus.map((menu) =>
      [...menu.querySelectorAll('.tk-menu__section')].map((section) =>
        [...section.children].map((item) => {
          // The check mark is an icon without text, so the chosen item is recognized by its class.
          const isChosen = item.querySelector('.tk-menu__item-is-active');
          return `${item.textContent}${isChosen ? ' ✓' : ''}`;
        }),
      ),
    ),
  );
  const qualities = ['1080p (5000kbps)', '720p (3000kbps)', '720p (2000kbps)'];
  // Only the section of variant 1 has a chosen quality, although all three contain the same
  // bitrate. The metadata track is not listed.
  expect(lists).toEqual([
    [
      ['Primary', ...qualities],
      ['Backup', qualities[0], `${qualities[1]} ✓`, qualities[2]],
      ['', ...qualities],
    ],
    [
      ['captions', 'English'],
      ['subtitles', 'Deutsch', 'Off ✓'],
    ],
  ]);
});
