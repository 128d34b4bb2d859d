/*
 * Draws playlist and section cards in a browser page and checks their visible images and texts,
 * the preview video and the length of the description. The page keeps one React root and one
 * drawing function, so a second call of `show` updates the cards in place, as when the focus
 * moves. Requests for pictures and videos are answered with local files.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';
import type { ContentItem } from '../../lib/store/content/model';

withTelevision();

/**
 * The first element names the component to draw. The fields of `look` are passed to it as props,
 * beside `data`.
 */
type Shown = [card: 'PlaylistCard' | 'SectionCard', data: Partial<ContentItem>, look?: object];

/**
 * Runs in the page and returns the drawing function. The index of a card is its key, so a card at
 * the same place keeps its state between two calls. That lets a test take the focus away from a
 * card that is already playing.
 */
const drawInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { flushSync } = (await import('/@id/react-dom')).default;
  const { PlaylistCard } = await import('/src/components/cards/PlaylistCard.tsx');
  const { SectionCard } = await import('/src/components/cards/SectionCard.tsx');
  const { $translation } = await import('/src/localisation/service.ts');
  const { default: labels } = await import('/config/labels.ts');
  await $translation.update(labels);

  const kinds = { PlaylistCard, SectionCard };
  const root = ReactDOM.createRoot(document.body);
  const card = ([kind, data, look], key) => React.createElement(kinds[kind], { key, data, ...look });
  return (cards) => flushSync(() => root.render(cards.map(card)));
})()`;

async function openScreen() {
  const { page } = await openModules();
  // Both routes are set before anything is drawn. All pictures can share one file, because `read`
  // compares only the end of their addresses, but the video has to be a real clip: a test waits
  // until it plays.
  await page.route(/picture\//, (route) => route.fulfill({ path: 'src/assets/images/loader.png' }));
  await page.route(/video$/, (route) =>
    route.fulfill({ path: 'demo/media/clips/coast/216.mp4', contentType: 'video/mp4' }),
  );
  const draw = await runInPage<(cards: Shown[]) => void>(page, drawInPage);
  return { page, show: (...cards: Shown[]) => draw.evaluate((draw, cards) => draw(cards), cards) };
}

/** Returns the visible images and texts of each card, in the order in which they are drawn. */
const read = (page: Page) =>
  page.$$eval('body > div', (cards) =>
    cards.map((card) =>
      [...card.querySelectorAll('img, [dir]:not([dir] [dir])')]
        .filter((element) => element.checkVisibility({ opacityProperty: true }))
        .map((element) =>
          element instanceof HTMLImageElement ? element.src.split('/').at(-1) : element.textContent,
        )
        .join(', '),
    ),
  );

const playlist = {
  title: 'Rain',
  description: 'Warm films',
  vodCount: 2,
  smallCoverUrl: '/picture/small',
  titleUrl: '/picture/title',
};
const withCover = { ...playlist, coverUrl: '/picture/cover' };
const link = { title: 'Films', thumbnailUrl: '/picture/films', videoUrl: '/video' };
const hidden = { isMetadataHidden: true };
const focused = { focused: true };

/**
 * Images appear as the last part of their address, so `/picture/small` reads `small`. A count of 0
 * or no count leaves out the number of videos, and 1 takes the singular. With hidden metadata, a
 * playlist displays its title image, or the small cover if it has none, and a section displays its
 * title only with the focus.
 */
const cases: [seen: string, ...Shown][] = [
  ['small, 2 episodes, Rain, Warm films', 'PlaylistCard', withCover],
  ['small, cover, 2 episodes, Rain, Warm films', 'PlaylistCard', withCover, focused],
  ['small, 1 video, Rain, Warm films', 'PlaylistCard', { ...playlist, vodCount: 1 }, focused],
  ['small, Rain, Warm films', 'PlaylistCard', { ...playlist, vodCount: 0 }],
  ['small, Rain', 'PlaylistCard', { ...playlist, vodCount: undefined, description: '' }],
  ['small, 2 episodes, Rain', 'PlaylistCard', playlist, { isPlaylistLandscape: true }],
  ['title, 2 episodes', 'PlaylistCard', playlist, hidden],
  ['small, 2 episodes', 'PlaylistCard', { ...playlist, titleUrl: undefined }, hidden],
  ['films, Films', 'SectionCard', link],
  ['films, Films, Visit Page', 'SectionCard', link, focused],
  ['films', 'SectionCard', link, hidden],
  ['films, Films, Visit Page', 'SectionCard', link, { ...hidden, ...focused }],
];

// The reading is repeated until it matches, because elements that fade in don't count while they
// are fully transparent.
test('a card displays the images and texts of its playlist or section', async () => {
  const { page, show } = await openScreen();
  await show(...cases.map(([, ...card]) => card));
  await expect.poll(() => read(page)).toEqual(cases.map(([seen]) => seen));
  // Only the focused card loads the cover, an image that replaces the usual one.
  expect(await page.locator('img[src$=cover]').count()).toBe(1);
});

test('the card of a section plays its video while it has the focus', async () => {
  const { page, show } = await openScreen();
  // Both cards have the focus, but the second has an empty video address, so just one video is
  // expected.
  await show(['SectionCard', link, focused], ['SectionCard', { ...link, videoUrl: '' }, focused]);
  // Waiting for the playback to advance also covers the delay before the video is loaded. By then
  // the card should have hidden the controls.
  await page.waitForFunction(() => (document.querySelector('video')?.currentTime ?? 0) > 0.2);
  const videos = () =>
    page.$$eval('video', (videos) =>
      videos.map(({ muted, loop, controls }) => ({ muted, loop, controls })),
    );
  expect(await videos()).toEqual([{ muted: true, loop: true, controls: false }]);
  // The cards are drawn again without the focus. The update is synchronous, so the video has to be
  // gone at once, without any wait.
  await show(['SectionCard', link], ['SectionCard', link]);
  expect(await videos()).toEqual([]);
});

test('the description has four lines, or two if the title needs two lines', async () => {
  const { page, show } = await openScreen();
  // Ten repetitions give 279 characters, enough to exceed both limits, so the number of lines
  // depends on the card and not on the text.
  const description = 'Warm films for wet Sundays. '.repeat(10).trim();
  const title = 'Around the World in an Evening, and Back Again';
  await show(
    ['PlaylistCard', { ...playlist, description }],
    ['PlaylistCard', { ...playlist, description, title }],
  );
  // The visible height divided by the line height gives the number of lines: a height of 80 with
  // lines of 20 would be 4. The result is rounded, as the measured heights needn't be exact
  // multiples.
  const lines = () =>
    page
      .getByText(description)
      .evaluateAll((texts) =>
        texts.map(
          (text) => text.clientHeight / Number.parseFloat(getComputedStyle(text).lineHeight),
        ),
      );
  await expect.poll(async () => (await lines()).map(Math.round)).toEqual([4, 2]);
});
