/*
 * Renders pages described by plain element objects in a browser and checks what the viewer would
 * see: image addresses, texts, bar lengths, focus and scroll position. Each test builds a
 * description with the small helpers, hands it to `open`, then reads the DOM or drives the page
 * with key presses. `open` answers image requests itself before it renders, so the image tests can
 * decide which sizes exist.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';
import type { PageElement } from './PageManager';

withTelevision();

/**
 * Only the types come from this import. The module itself is loaded inside the browser, by the
 * path in `open`.
 */
type Page = typeof import('../../test/pages/describedPage');

async function open(elements: PageElement[], direction?: string) {
  const device = await openTestPage({ direction });
  // Simulate an image service that can't resize the image "rare".
  await device.page.route('**/art/**', (route) =>
    /\dx\d+\/rare$/.test(route.request().url())
      ? route.fulfill({ status: 404 })
      : route.fulfill({ path: 'src/assets/images/loader.png' }),
  );
  // `evaluate` runs its callback in the browser and serialises `elements` on the way, so a
  // description can only hold plain data, not functions or components.
  const described = await runInPage<Page>(device.page, `import('/test/pages/describedPage.tsx')`);
  await described.evaluate(
    ({ render, describedPage }, page) => render(describedPage(page)),
    elements,
  );
  await device.page.waitForSelector('main');
  return device;
}

const element = ($type: string, attributes: object = {}): PageElement => ({ $type, attributes });
/**
 * Takes `unknown` so that tests can also pass values that aren't valid texts.
 */
const text = (text: unknown) => element('textblock', { text });
const button = (data: number) =>
  element('button', { text: `Play ${data}`, action: { type: 'play', data } });

test('a hero displays its image twice: beside the texts, and blurred in the background', async () => {
  const image = element('image', { source: '/art/original/film' });
  const { page } = await open([element('hero', { image })]);
  const pictures = () =>
    page.$$eval('main img', (pictures) =>
      (pictures as HTMLImageElement[]).map(({ src, style }) => [
        new URL(src).pathname,
        style.filter,
        style.objectFit,
      ]),
    );
  // The images are listed in document order, so the blurred background comes before the sharp
  // picture. In both addresses, a size takes the place of `original`.
  await expect.poll(pictures).toEqual([
    ['/art/480x270/film', 'blur(30px)', 'cover'],
    ['/art/910x512/film', '', 'contain'],
  ]);
});

test("if the service can't resize an image, the original is displayed", async () => {
  const { page } = await open([element('image', { source: '/art/original/rare' })]);
  // An image that failed to load has a `naturalWidth` of 0, so finding the element isn't enough.
  const isShown = (picture: Element) =>
    (picture as HTMLImageElement).naturalWidth > 0 && picture.checkVisibility();
  await page.locator('main img[src="/art/original/rare"]').waitFor();
  await expect.poll(() => page.locator('main img').evaluate(isShown)).toBe(true);
});

test("invalid elements don't affect the rest of the page", async () => {
  // React would throw on `{}` as a child and display the array as "ab", so these values must be
  // filtered out before rendering.
  const odd = [{}, ['a', 'b'], null, true];
  const { page } = await open([
    element('broken'),
    element('hero', {
      header: element('broken'),
      image: 'no picture',
      actions: 'no list',
      content: [
        element('broken'),
        'x',
        text('<b>Salt</b> Year'),
        ...odd.map(text),
        element('tagList', { tags: [2024, text(2025)] }),
        element('progressBar', { progress: 'much' }),
        element('liveIndicator', { duration: {} }),
        element('image', { source: {} }),
        element('buttonList', { buttons: { 0: 'x' } }),
        element('series', { seasons: { items: [null, { id: 1, title: 'Season 1' }] } }),
      ],
    }),
  ]);
  // Markup is displayed literally. The number 2024 is missing because it isn't an element, unlike
  // `text(2025)`, and the `null` season is skipped.
  expect(await page.textContent('main')).toBe('<b>Salt</b> Year2025Season 1');
});

test('a single element is displayed like a list with one element', async () => {
  const tags = element('tagList', { tags: text('Drama') });
  const { page, focus } = await open([element('hero', { content: tags, actions: button(1) })]);
  // The key of a single action has no index, unlike `element[0]-actions[1]` for the second action
  // of a list.
  await expect.poll(focus).toBe('element[0]-actions');
  expect(await page.textContent('main')).toBe('Play 1Drama');
});

// The columns are the name, the attributes, the filled share and the text. 1800 of 3600 seconds
// fill 0.5 and leave 30 minutes. The share stays between 0.02 and 1, so a film just begun still
// shows a bar.
test.each([
  ['of a film just begun', { progress: 0, duration: 5400 }, 0.02, '1h 30m remaining'],
  ['of a half-watched film', { progress: 1800, duration: 3600 }, 0.5, '30m remaining'],
  ['of a film watched beyond its end', { progress: 5400, duration: 3600 }, 1, '0m remaining'],
  ['without a duration', { progress: 60 }, 0.02, ''],
])('a progress bar %s fills in reading direction', async (_, attributes, share, words) => {
  for (const direction of ['ltr', 'rtl']) {
    const { page } = await open([element('progressBar', attributes)], direction);
    // The filled part is the only `div` without children, and its parent is the track.
    const filled = await page.$eval('main div:empty', (bar) => {
      const track = bar.parentElement?.getBoundingClientRect() ?? new DOMRect();
      const { left, right } = bar.getBoundingClientRect();
      const isMirrored = document.documentElement.dir === 'rtl';
      // Measures from the edge where reading starts to the far end of the bar: from the left in
      // `ltr`, from the right in `rtl`.
      const length = isMirrored ? track.right - left : right - track.left;
      return Math.min(length / track.width, 1);
    });
    expect(filled).toBeCloseTo(share, 2);
    expect(await page.textContent('main')).toBe(words);
  }
});

test('moving the focus renders only the two buttons that lose and get it', async () => {
  const actions = [button(1), button(2), button(3)];
  const page = [element('hero', { actions, content: [element('recorder')] })];
  const { press, focus, takeRecords } = await open(page);
  expect(await takeRecords()).toEqual(['rendered']);
  await press('ArrowRight', 'Enter');
  expect(await focus()).toBe('element[0]-actions[1]');
  // If moving the focus had rendered the hero's content again, the recorder would have added
  // another `rendered` before `plays 2`.
  expect(await takeRecords()).toEqual(['plays 2']);
});

test("long texts in a hero don't push the rows below it off the screen", async () => {
  const long = 'A long story, told at length. '.repeat(40);
  const { page } = await open([
    element('hero', {
      header: element('header', { text: long }),
      actions: [1, 2, 3, 4, 5].map(button),
      content: [
        element('tagList', { tags: ['Drama', 'Concert', 'Documentary'].map(text) }),
        element('progressBar', { progress: 1, duration: 2 }),
        text(long),
      ],
    }),
    text('Episodes'),
  ]);
  const below = await page.getByText('Episodes').boundingBox();
  // The limit is 810 pixels. If the text isn't displayed, `y` is undefined and the check fails
  // too.
  expect(below?.y).toBeLessThan(0.75 * 1080);
});

test('a list of seasons has arrows if it is wider than the screen, and scrolls to the selected season', async () => {
  const seasons = (count: number) =>
    element('series', {
      seasons: { items: Array.from({ length: count }, (_, id) => ({ id, title: `Season ${id}` })) },
    });
  const { page, press } = await open([seasons(3), seasons(40)]);
  // Both arrows belong to the list of 40 seasons; the list of 3 has none.
  await expect.poll(() => page.locator('main svg').count()).toBe(2);

  // `exact` keeps "Season 2" from matching "Season 20", and `last` prefers the second list,
  // because both lists contain the first seasons.
  const middle = async (name: string) => {
    const box = await page.getByText(name, { exact: true }).last().boundingBox();
    return box && box.x + box.width / 2;
  };
  // Moves to the second list, then 20 steps from season 0 to season 20. The bounds below allow 100
  // pixels on either side of 960, the middle of a screen 1920 pixels wide.
  await press('ArrowDown', ...Array(20).fill('ArrowRight'), 'Enter');
  await expect.poll(() => middle('Season 20')).toBeGreaterThan(860);
  expect(await middle('Season 20')).toBeLessThan(1060);
});
