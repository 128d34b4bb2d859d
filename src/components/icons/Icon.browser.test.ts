/*
 * Renders icons in a browser page and checks when their artwork loads, how much space they take,
 * which ones are mirrored and what the badges display. Each test opens its own screen through
 * `openScreen`, which runs a script in the page and hands back a `show` function. Every call of
 * `show` replaces the icons of the previous call.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';
import { holdRequests } from '../../../test/waiting';
import { IconName } from './iconNames';

withTelevision();

interface Shown {
  name: string;
  text?: string;
  width?: number;
  height?: number;
}

interface Screen {
  /** Renders the icons. Their drawings may still be loading when this function returns. */
  show(icons: Shown[]): void;
}

const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { flushSync } = (await import('/@id/react-dom')).default;
  const { Icon } = await import('/src/components/icons/Icon.tsx');
  const { $translation } = await import('/src/localisation/service.ts');
  const { default: labels } = await import('/config/labels.ts');
  await $translation.update(labels);

  const root = ReactDOM.createRoot(document.body);
  return {
    show: (icons) =>
      flushSync(() =>
        root.render(
          icons.map((icon, index) =>
            React.createElement(Icon, { key: index, testID: icon.name, ...icon }),
          ),
        ),
      ),
  };
})()`;

async function openScreen(direction = 'ltr') {
  const { page } = await openModules();
  await page.evaluate((kept) => localStorage.setItem('textDirection', kept), direction);
  const loaded: string[] = [];
  // Listen before the script runs, so that artwork requested by merely importing the icons would
  // be recorded too. A URL with `artwork/Lock.tsx` is recorded as `Lock`.
  page.on('request', (request) => {
    const unit = /artwork\/(\w+)/.exec(request.url());
    if (unit?.[1]) loaded.push(unit[1]);
  });
  const screen = await runInPage<Screen>(page, screenInPage);
  const show = (...icons: Shown[]) => screen.evaluate((screen, icons) => screen.show(icons), icons);
  return { page, loaded, show };
}

test('an icon is loaded when it is first rendered, and appears at once afterwards', async () => {
  const { page, loaded, show } = await openScreen();
  expect(loaded).toEqual([]);
  await show({ name: IconName.LOCK });
  await page.waitForSelector('svg');
  // Remove the icon, so that the next call has to mount it afresh.
  await show();
  await show({ name: IconName.LOCKED }, { name: IconName.LOCK });
  // Count without waiting: the drawing must already be there. Both names share the artwork `Lock`,
  // so a single request serves them.
  expect(await page.locator('svg').count()).toBe(2);
  expect(loaded).toEqual(['Lock']);
});

test('an icon that is still loading takes the same space as afterwards', async () => {
  const { page, show } = await openScreen();
  // Hold the request before rendering, or the drawing could arrive before the first measurement.
  const load = await holdRequests(page, /artwork\/Restart/);
  await show({ name: IconName.RESTART, width: 30, height: 20 });
  const box = page.getByTestId(IconName.RESTART);
  const before = await box.boundingBox();
  expect(before).toMatchObject({ height: 20 });
  load();
  await page.waitForSelector('svg');
  expect(await box.boundingBox()).toEqual(before);
});

test.each([
  ['ltr', []],
  ['rtl', ['LeftArrow', 'Logout', 'RightArrow']],
])(
  'in a layout with the direction %s, these icons are mirrored: %j',
  async (direction, mirrored) => {
    const { page, show } = await openScreen(direction);
    await show(...Object.values(IconName).map((name) => ({ name })));
    // `m11` is the horizontal scale: a rotation by 180 degrees around the y axis makes it -1, and
    // an icon without a transform has 1.
    const turned = await page.$$eval('[data-testid]', (icons) =>
      icons
        .filter((icon) => new DOMMatrix(getComputedStyle(icon).transform).m11 < 0)
        .map((icon) => icon.getAttribute('data-testid')),
    );
    expect(turned.sort()).toEqual(mirrored);
  },
);

test.each([
  ['the live badge keeps its own text', { name: 'Live', text: '4K' }, 'LIVE', 'rgb(255, 13, 14)'],
  [
    'another badge displays the given text',
    { name: 'Text', text: '4K' },
    '4K',
    'rgba(0, 0, 0, 0.5)',
  ],
])('%s', async (_, badge, text, color) => {
  const { page, show } = await openScreen();
  await show(badge);
  const box = page.locator('body > *');
  expect(await box.textContent()).toBe(text);
  expect(await box.evaluate((box) => getComputedStyle(box).backgroundColor)).toBe(color);
});

test('an unknown icon or an empty badge takes no space, and other icons are still displayed', async () => {
  const { page, show } = await openScreen();
  await show(
    { name: 'Hoverboard' },
    { name: 'Text' },
    { name: 'Text', text: '' },
    { name: 'Play' },
  );
  // Once `Play` is drawn, a single child of the body proves that the other three rendered no
  // element.
  await page.waitForSelector('svg');
  expect(await page.locator('body > *').count()).toBe(1);
});
