/*
 * Renders real `VideoCard` components in a browser page and checks what a viewer would see: texts,
 * icons, images, frame and position. A script that runs inside the page draws the cards and reads
 * them back as short texts, while the tests hold the data and the expected results. Each test
 * opens its own screen, and a second call of `show` updates the cards that are already there.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';
import type { ContentItem } from '../../lib/store/content/model';
import { AccessTypes, EContentType } from '../../lib/store/content/vocabulary';

withTelevision();

type Look = Record<string, boolean>;
/**
 * The parts of a card are a tuple, so that a row of a table can hold the expected text first and
 * pass the rest to `show` unchanged.
 */
type Shown = [item: Partial<ContentItem>, look?: Look];

interface Screen {
  show(cards: Shown[]): void;
  /**
   * Returns one text for each card: its labels, "a lock" for a lock icon, and the watched percentage.
   */
  read(): string[];
}

/**
 * This code is a string because it runs in the page, where it imports the modules by their URLs on
 * the development server. The labels have to be loaded before the first card is drawn, or the
 * texts would lack them. `flushSync` makes React update the document before `show` returns. `read`
 * looks only at SVG icons and at `div` elements without children; a width in percent identifies
 * the progress bar, and empty texts are dropped.
 */
const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { flushSync } = (await import('/@id/react-dom')).default;
  const { VideoCard } = await import('/src/components/cards/VideoCard.tsx');
  const { getBaseVideoCardProps } = await import('/src/foundation/theme/cardLooks.ts');
  const { transformBucketToVideoInfo } = await import('/src/lib/store/content/cardViews.ts');
  const { $translation } = await import('/src/localisation/service.ts');
  const { default: labels } = await import('/config/labels.ts');
  await $translation.update(labels);

  document.body.innerHTML = '<div style="display: flex"></div>';
  const row = document.body.firstChild;
  const root = ReactDOM.createRoot(row);
  const card = ([item, look], index) =>
    React.createElement('div', { key: index }, React.createElement(VideoCard, {
      ...getBaseVideoCardProps(look?.isPoster),
      ...look,
      data: transformBucketToVideoInfo({ id: index, ...item }),
    }));
  const wordOf = (element) =>
    element.tagName === 'svg' ? 'a lock' : element.style.width.endsWith('%') ? element.style.width : element.textContent;
  return {
    show: (cards) => flushSync(() => root.render(cards.map(card))),
    read: () =>
      [...row.children].map((card) =>
        [...card.querySelectorAll('div:not(:has(*)), svg')].map(wordOf).filter(Boolean).join(', '),
      ),
  };
})()`;

/**
 * The screen object stays in the page and is reached through a handle, so the cards are sent there
 * as plain data and the texts come back the same way.
 */
async function openScreen() {
  const { page } = await openModules();
  const screen = await runInPage<Screen>(page, screenInPage);
  const show = (...cards: Shown[]) => screen.evaluate((screen, cards) => screen.show(cards), cards);
  return { page, show, read: () => screen.evaluate((screen) => screen.read()) };
}

const { VOD, LIVE_EVENT, VOD_SEASON, VOD_SERIES, SECTION_LINK, EPG } = EContentType;
const { DENIED, GEOBLOCKED } = AccessTypes;
const film = { type: VOD, title: 'Film', duration: 100 };
/**
 * Months count from 0, so 10 is November, and the card is expected to display 11/28/2026.
 */
const match = { type: LIVE_EVENT, title: 'Match', startDate: +new Date(2026, 10, 28, 20, 45) };
/**
 * The second entry has no name, so it must not leave a gap in the text. The third one isn't part
 * of the expected text of a card.
 */
const localBroadcasters = [{ name: 'One' }, {}, { name: 'Three' }];

/**
 * The expected text follows the order of the elements in the document, not their position on the
 * screen. A duration of 100 seconds reads 01:40, and a progress of 25 out of 100 gives a bar of
 * 25%. Heights of 2160 and 2159 test both sides of the limit for the 4K badge. The locked film has
 * a progress too, but must not display a bar. An empty text means that the card displays none of
 * these facts.
 */
const cases: [seen: string, ...Shown][] = [
  ['01:40, Film', film],
  ['01:40, Film, 25%', { ...film, watchProgress: 25 }],
  ['Film', film, { isDurationEnabled: false }],
  ['01:40', film, { isMetadataHidden: true }],
  [
    'S2:E7',
    { ...film, title: '', episodeInformation: { seasonNumber: 2, episodeNumber: 7 } },
    { showEpisodeNumber: true },
  ],
  ['01:40, 4K, Film', { ...film, maxHeight: 2160 }],
  ['01:40, Film', { ...film, maxHeight: 2159 }],
  ['01:40, a lock, Film', { ...film, watchProgress: 25, accessLevel: DENIED }],
  ['01:40, Film', { ...film, accessLevel: DENIED }, { isPlaylist: true }],
  ['LIVE, Match', { ...match, live: true, duration: 100 }],
  ['8:45 PM 11/28/2026, Match', match],
  ['Match', { ...match, startDate: undefined }],
  [
    'Available on, One, Match',
    { ...match, live: false, startDate: undefined, accessLevel: GEOBLOCKED, localBroadcasters },
  ],
  [
    '01:40, This event is not available in your region, Film',
    { ...film, accessLevel: GEOBLOCKED, localBroadcasters },
  ],
  ['1 Episode, Season', { type: VOD_SEASON, title: 'Season', episodeCount: 1 }],
  ['0 Episodes, Season', { type: VOD_SEASON, title: 'Season' }],
  ['', { type: VOD_SERIES, title: 'Series' }],
  ['Section', { type: SECTION_LINK, title: 'Section', maxHeight: 2160, accessLevel: DENIED }],
  ['', { type: EPG, title: 'Channel' }],
  ['01:40', film, { isPoster: true }],
  ['01:40, Film', film, { isPoster: true, focused: true }],
];

// All cards are drawn in one row and compared at once. `read` looks only once and doesn't retry,
// so the test first waits until an icon is in the page.
test('a card displays the facts about its title', async () => {
  const { page, show, read } = await openScreen();
  await show(...cases.map(([, ...card]) => card));
  await page.waitForSelector('svg');
  expect(await read()).toEqual(cases.map(([seen]) => seen));
});

// The rows cover the order in which a card picks its image. A poster prefers `posterUrl`, but an
// empty one falls back to the thumbnail; the cover comes last, unless the card has the focus.
// Without an image, the placeholder remains. In the last row, the part `original` of the address
// is replaced by the size of the card.
test.each<[top: string, ...Shown]>([
  ['/wide', { thumbnailUrl: '/wide', posterUrl: '/high', coverUrl: '/cover' }],
  ['/cover', { thumbnailUrl: '/wide', coverUrl: '/cover' }, { focused: true }],
  ['/high', { thumbnailUrl: '/wide', posterUrl: '/high' }, { isPoster: true }],
  ['/wide', { thumbnailUrl: '/wide', posterUrl: '' }, { isPoster: true }],
  ['/cover', { coverUrl: '/cover' }],
  ['/src/assets/images/card-dummy.png', {}],
  ['/376x210/wide', { thumbnailUrl: '/original/wide' }],
])('the topmost image is %s for %j with the props %j', async (top, item, look) => {
  // The route has to be in place before the card is drawn. It answers each of these addresses with
  // the same picture, as only the address matters here.
  const { page, show } = await openScreen();
  await page.route(/wide|high|cover/, (route) =>
    route.fulfill({ path: 'src/assets/images/loader.png' }),
  );
  await show([{ ...film, ...item }, look]);
  const pictures = () =>
    page.$$eval('img', (images) =>
      images
        .filter((image) => image.checkVisibility({ opacityProperty: true }))
        // If the image has no source, read the URL of the placeholder from its style.
        .map(({ src, style }) => src || style.content.slice('url("'.length, -2))
        .map((address) => new URL(address, document.baseURI).pathname),
    );
  // The last visible image in the document is taken as the topmost one. The check is repeated,
  // because images that are still loading or fully transparent don't count yet.
  await expect.poll(async () => (await pictures()).at(-1)).toBe(top);
});

test('broadcasters are displayed with their logos, or all by name if one logo fails to load', async () => {
  const { page, show, read } = await openScreen();
  const blocked = (...logos: string[]) => ({
    ...match,
    startDate: undefined,
    accessLevel: GEOBLOCKED,
    localBroadcasters: [...logos.map((logo) => ({ name: logo, logo })), { name: 'Three' }],
  });
  const logo = '/src/assets/images/loader.png';
  // All logos of the first card load, while the second card has one that doesn't.
  await show([blocked(logo)], [blocked(logo, '/none')]);
  // This name is displayed as text only after its logo has failed, so its appearance shows that
  // the second card has switched to names.
  await page.waitForSelector('text=/none');
  expect(await read()).toEqual([
    'Available on, Three, Match',
    `Available on, ${logo}, /none, Match`,
  ]);
  // The first card keeps its logo: a failure in one card must not affect another one.
  expect(await page.getByRole('img', { name: logo }).count()).toBe(1);
});

test("the focused card is larger and has a frame, and the other cards don't move", async () => {
  const { page, show } = await openScreen();
  // Measures the outer elements that make up the row. The selector for the frames goes one level
  // deeper, to the element that is enlarged.
  const places = () =>
    page.$$eval('body > div > div', (cards) => cards.map((card) => card.getBoundingClientRect().x));
  await show([film], [film], [film]);
  const before = await places();
  await show([film], [film, { focused: true }], [film]);
  expect(await places()).toEqual(before);
  const frames = await page.$$eval('body > div > div > div', (cards) =>
    cards.map((card) => {
      // The field `a` of the matrix is the horizontal scale. A transform of `none` gives the
      // identity matrix, so cards without the focus yield 1.
      const { transform, outlineStyle } = getComputedStyle(card);
      return [new DOMMatrix(transform).a, outlineStyle];
    }),
  );
  expect(frames).toEqual([
    [1, 'none'],
    [1.05, 'solid'],
    [1, 'none'],
  ]);
});
