/*
 * Plays videos in a real browser and reads the captions that the player renders into the page.
 * Most tests pass WebVTT files as data URLs, whose cues last a minute, so that the text stays the
 * same while it is checked. Captions are loaded and rendered asynchronously, so the tests poll for
 * the first text and read directly only what follows from it. The last two tests take their
 * captions from a server and from a live stream instead.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { clips, transcriptOf } from '../../../../../demo/media/clips';
import { withTelevision } from '../../../../../test/television';
import { openWebPlayer } from '../../../../../test/webPlayer';
import type { LoadRequest } from '../types';

withTelevision();

/**
 * No configuration here names a container, so the captions reach this element through the player's
 * default.
 */
const addContainer = (page: Page) =>
  page.evaluate(() => {
    const container = '<div id="tkCustomTextTrackContainer"></div>';
    document.body.insertAdjacentHTML('beforeend', container);
  });

const track = (label: string, lang: string, ...text: string[]) => {
  const lines = ['WEBVTT', '', '00:00.000 --> 01:00.000', ...text];
  const src = `data:text/vtt,${encodeURIComponent(lines.join('\n'))}`;
  return { kind: 'subtitles', label, lang, src };
};
/**
 * The first and the last track share kind, label and language, so a mix-up of the two shows in the
 * text. `&lt;b>` has to appear as plain characters, whereas `<i>` becomes an element.
 */
const textTracks = [
  track('English', 'en', 'Good evening'),
  track('Deutsch', 'de', 'Guten <i>Abend</i>,', '&lt;b>meine Damen'),
  track('English', 'en', '(Bells) Good evening'),
];

test('captions are rendered into the chosen element, and disappear with their track and their video', async () => {
  const { demo, load, page, player } = await openWebPlayer([], {
    useHtmlTextTracks: true,
    defaultInitialTextTrack: [{ lang: 'fr' }, { lang: 'de' }, { lang: 'en' }],
  });
  await addContainer(page);
  await page.evaluate(() => {
    document.body.insertAdjacentHTML('beforeend', '<div id="other"></div>');
  });
  const first = page.locator('#tkCustomTextTrackContainer');
  const other = page.locator('#other');
  await load(`${demo.address}/media/clips/city.mp4`, { textTracks });

  await expect.poll(() => first.innerText()).toBe('Guten Abend,\n<b>meine Damen');
  expect(await first.locator('i').innerText()).toBe('Abend');
  const lines = await page.evaluate(() => {
    const text = document.querySelector('.tk-text-track__text');
    // With cue positions, the font size is a twentieth of the player's height. The quotient is 20
    // if the player is as tall as the window and `fit` keeps scale 1; a single shrinking step to
    // 0.9 would already give about 22.2.
    return text && innerHeight / Number.parseFloat(getComputedStyle(text).fontSize);
  });
  expect(lines).toBeCloseTo(20);
  const modes = () =>
    player.evaluate((player) => {
      const { textTracks } = player.getHandlerElement() as HTMLVideoElement;
      return Array.from(textTracks, ({ mode }) => mode);
    });
  // A hidden track still fires `cuechange`, but the browser doesn't draw it. There is no French
  // track, so the second preference, German, wins.
  expect(await modes()).toEqual(['disabled', 'hidden', 'disabled']);

  await player.evaluate((player) =>
    player.setHtmlTextTrackContainer(document.querySelector('#other') as HTMLElement),
  );
  // No polling is needed: `setContainer` moves the existing layer to the new element at once.
  expect(await first.innerHTML()).toBe('');
  expect(await other.innerText()).toContain('Guten Abend');

  // A selection without a track also overrides the preferences, so German must not come back.
  await player.evaluate((player) => player.setCurrentTextTrack());
  await expect.poll(() => other.innerHTML()).toBe('');
  await player.evaluate((player) => player.setCurrentTextTrack(player.getTextTracks()[0]));
  await expect.poll(() => other.innerText()).toBe('Good evening');
  await player.evaluate((player) => player.setCurrentTextTrack(player.getTextTracks()[2]));
  await expect.poll(() => other.innerText()).toBe('(Bells) Good evening');

  // Load the video again with the same handler: the selected track has to stay.
  await player.evaluate(async (player) => {
    const handler = player.getHandler();
    handler.reset();
    await handler.load(player.getMediaInfo() as LoadRequest);
  });
  // The preferences would lead to the German track, so this text proves that the selection was
  // kept.
  await expect.poll(() => other.innerText()).toBe('(Bells) Good evening');
  await player.evaluate((player) => player.destroy());
  expect(await other.innerHTML()).toBe('');
});

test('captions can choose a text colour, but no other style of the page', async () => {
  const { demo, load, page } = await openWebPlayer([], {
    useHtmlTextTracks: true,
    defaultInitialTextTrack: [{ lang: 'en' }],
  });
  await addContainer(page);
  // The second element asks for class names that the player uses for its own layout. If they were
  // copied, the player's style sheet could apply to a piece of caption text.
  const text = '<c.lime>Lime</c> <i.tk-text-track__layer.tk-text-track__text>Plain</i>';
  await load(`${demo.address}/media/clips/city.mp4`, {
    textTracks: [track('English', 'en', text)],
  });
  const read = () =>
    page.locator('.tk-text-track__text [class]').evaluateAll((elements) =>
      elements.map((element) => {
        const { color, backgroundColor, position } = getComputedStyle(element);
        return [element.textContent, color, backgroundColor, position];
      }),
    );
  await expect.poll(read).toEqual([
    ['Lime', 'rgb(0, 255, 0)', 'rgba(0, 0, 0, 0)', 'static'],
    ['Plain', 'rgb(255, 255, 255)', 'rgba(0, 0, 0, 0)', 'static'],
  ]);
});

test('captions never overlap, whatever positions they specify', async () => {
  const { demo, load, page } = await openWebPlayer([], {
    useHtmlTextTracks: true,
    defaultInitialTextTrack: [{ lang: 'en' }],
  });
  await addContainer(page);
  // Several places compete on purpose: `line:90%` occurs twice, and negative lines count from the
  // bottom, where `line:100%` also points.
  const places = [
    '',
    'line:-1',
    'line:100%',
    'line:90%',
    'line:90%',
    'line:-2',
    'line:0',
    'line:1',
  ];
  // All cues are active at the same time, and each one shows its own setting as text.
  const cues = places.map((place) => `00:00.000 --> 01:00.000 ${place}\n${place || 'none'}`);
  const src = `data:text/vtt,${encodeURIComponent(['WEBVTT', ...cues].join('\n\n'))}`;
  const textTracks = [{ kind: 'subtitles', label: 'English', lang: 'en', src }];
  await load(`${demo.address}/media/clips/city.mp4`, { textTracks });

  const texts = page.locator('.tk-text-track__text');
  await expect.poll(() => texts.allTextContents()).toHaveLength(places.length);
  const boxes = await texts.evaluateAll((all) => all.map((one) => one.getBoundingClientRect()));
  // The renderer sorts the captions by line before it adds them, so page order is top to bottom.
  // Each caption has to start at or below the end of the one before; the first is compared with 0,
  // the top of the window.
  for (const [place, { top }] of boxes.entries()) {
    expect(top).toBeGreaterThanOrEqual(boxes[place - 1]?.bottom ?? 0);
  }
});

test("captions load from another server after a failed request, even if the film's server allows no cross-origin requests", async () => {
  const { streamUrl, demo, load, page, waitForPlayback } = await openWebPlayer([], {
    useHtmlTextTracks: true,
    defaultInitialTextTrack: [{ lang: 'en' }],
  });
  await addContainer(page);
  await page.route('**/city.mp4', async (route) => {
    const response = await route.fetch();
    // Allows only a foreign origin, so the film would fail to load if the video element requested
    // it in cross-origin mode.
    const headers = { ...response.headers(), 'access-control-allow-origin': 'https://other.test' };
    await route.fulfill({ response, headers });
  });
  const fail = (route: Route) => route.fulfill({ status: 500 });
  // Only the first request fails. `fetch` resolves for status 500 too, so the retry depends on the
  // check of `response.ok`.
  await page.route('**/subtitles-en.vtt', fail, { times: 1 });
  const src = streamUrl('film', 'texts', 'subtitles-en.vtt');
  const textTracks = [{ kind: 'subtitles', label: 'English', lang: 'en', src }];
  await load(`${demo.address}/media/clips/city.mp4`, { textTracks });
  await waitForPlayback();
  const container = page.locator('#tkCustomTextTrackContainer');
  await expect.poll(() => container.innerText()).not.toBe('');
});

test('a live stream starts with the preferred captions', async () => {
  const { streamUrl, load, page } = await openWebPlayer(
    [['dash/addDashHandler', 'addDashHandler']],
    {
      useHtmlTextTracks: true,
      defaultInitialTextTrack: [{ lang: 'de' }],
    },
  );
  await addContainer(page);
  await load(streamUrl('live', 'dash'));
  // Keeps the text that ended the polling, because a second read could already find the next
  // caption or none.
  let text = '';
  const read = async () => {
    text = await page.locator('#tkCustomTextTrackContainer').innerText();
    return text;
  };
  await expect.poll(read).not.toBe('');
  // The test doesn't know which part of the stream is playing, so a German line from any clip
  // counts.
  expect(clips.flatMap(transcriptOf).map(({ de }) => de)).toContain(text);
});
