import { expect, test } from 'vitest';
import { withTelevision } from '../../../../test/television';
import { openControls } from '../../../../test/webControls';

withTelevision();

const HOUR = 3_600_000;

test('a programme without video has a countdown before its start, and then all controls', async () => {
  const props = { title: 'Harbour Radio', dateTime: Date.now() + 50 * HOUR };
  const { load, streamUrl, waitForPlayback, press, focus, page } = await openControls([
    ['audioOnly/AudioOnlyOverlay', 'ConnectedAudioOnlyOverlay', props],
  ]);
  const getTexts = (name: string) => page.locator(`.tk-${name}`).allInnerTexts();
  expect(await getTexts('countdown__label')).toEqual(['Days', 'Hours', 'Mins', 'Secs']);
  const [, , , seconds] = await getTexts('countdown__value');
  await expect.poll(async () => (await getTexts('countdown__value'))[3]).not.toBe(seconds);
  expect(await getTexts('thumbnail__time')).toEqual([expect.stringMatching(/^\d+:\d\d [AP]M$/)]);
  const playButton = page.locator('.tk-play-pause-morph');
  expect(await playButton.isVisible()).toBe(false);

  await load(streamUrl('audioOnly'));
  await waitForPlayback();
  expect(await getTexts('countdown')).toEqual([]);
  expect(await getTexts('thumbnail__schedule')).toEqual([]);
  expect(await getTexts('audio-seek__time')).toEqual([expect.stringMatching(/^0:0\d$/), '45:00']);
  expect(await focus()).toBe('PLAYER_TIMELINE');
  await playButton.click();
  await expect.poll(() => playButton.getAttribute('aria-label')).toBe('Play');

  // Load a live stream: the viewer can't seek in it, but can still pause it.
  await load(streamUrl('live'));
  await waitForPlayback();
  expect(await getTexts('live-label')).toEqual(['LIVE']);
  expect(await getTexts('audio-seek__time')).toEqual([]);
  await press('Enter');
  await expect.poll(() => playButton.getAttribute('aria-label')).toBe('Play');
});

test('languages can be chosen with the pointer and with the arrow keys', async () => {
  const { load, streamUrl, player, press, focus, page } = await openControls([
    ['audioOnly/AudioOnlyOverlay', 'ConnectedAudioOnlyOverlay'],
  ]);
  await load(streamUrl('audioOnly'));
  const opener = page.locator('.tk-audio-menu__current-track');
  await expect.poll(focus).toBe('PLAYER_TIMELINE');
  await press('ArrowDown');
  expect(await focus()).toBe('PLAYER_TIMELINE');
  await press('ArrowUp');
  expect(await focus()).toBe('PLAYER_AUDIO_LANGUAGE');
  const isOpen = () => page.locator('.tk-audio-modal__title').isVisible();
  await opener.click();
  await page.getByRole('menuitemradio', { name: 'Deutsch' }).click();
  await expect.poll(() => opener.innerText()).toBe('Deutsch');
  await expect.poll(isOpen).toBe(false);
  expect(await focus()).toBe('PLAYER_AUDIO_LANGUAGE');

  const labels = Array.from({ length: 20 }, (_, index) => `Language ${index}`);
  await player.evaluate((player, labels) => {
    const audioTracks = labels.map((label) => ({ id: label, label, lang: 'en' }));
    player.emit('AUDIO_TRACK_CHANGE', { audioTracks, currentAudioTrack: audioTracks[0] });
  }, labels);
  await press('Enter');
  for (const _ of labels) await press('ArrowRight');
  const last = page.getByRole('menuitemradio').last();
  const seen = await page.locator('.tk-audio-modal__options').boundingBox();
  const endOf = (box: typeof seen) => (box ? Math.round(box.x + box.width) : undefined);
  await expect.poll(async () => endOf(await last.boundingBox())).toBe(endOf(seen));
  await press('Escape');
  await expect.poll(isOpen).toBe(false);
  expect(await focus()).toBe('PLAYER_AUDIO_LANGUAGE');

  await opener.click();
  await expect.poll(isOpen).toBe(true);
  await page.mouse.click(960, 100);
  await expect.poll(isOpen).toBe(false);
});

const arabic = 'البرنامج الصباحي لكل من في البحر ولمن بقي على الشاطئ ';

test.each([
  ['that fits does not move', 'Harbour Radio', 0],
  [
    'that is too long moves to the left',
    'The morning programme for everybody at sea '.repeat(3),
    -1,
  ],
  ['in Arabic moves to the right', arabic.repeat(3), 1],
])('a title %s', async (_, text, side) => {
  const { page } = await openControls([['audioOnly/Marquee', 'Marquee', { text }]]);
  const content = page.locator('.tk-marquee__content');
  const read = () =>
    content.evaluate((element) => ({
      side: Math.sign(Number.parseFloat(element.style.transform.slice('translateX('.length)) || 0),
      animations: element
        .getAnimations()
        .map((animation) => (animation as CSSAnimation).animationName),
    }));
  await expect.poll(async () => (await read()).side).toBe(side);
  const finishTransition = async () => {
    await content.dispatchEvent('transitionend');
    return (await read()).animations;
  };
  await expect.poll(finishTransition).toEqual(side === 0 ? [] : ['tk-marquee']);
});
