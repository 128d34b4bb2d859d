import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { openModules, withTelevision } from '../../../test/television';
import type { ContentItem, EpgProgramme } from '../../lib/store/content/model';

withTelevision();

interface CardProps {
  isFocused?: boolean;
  isLocked?: boolean;
  isInView?: boolean;
}
type Card = [content: Partial<ContentItem>, props?: CardProps];

const createRendererInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { NowAndNextCard } = await import('/src/views/ContentRow/NowAndNextCard.tsx');
  const { LabelsContext } = await import('/src/localisation/context.tsx');

  const labels = { activeLocale: 'en_US', labels: { now: 'Now', next: 'Next' } };
  const card = ([content, props], key) =>
    React.createElement(NowAndNextCard, { key, content, isFocused: false, isLocked: false, ...props });
  return (cards) =>
    ReactDOM.createRoot(document.body).render(
      React.createElement(LabelsContext, { value: labels }, cards.map(card)),
    );
})()`;

/** Returns what is visible on each card, starting with the element at the back. */
const readCards = (page: Page) =>
  page.$$eval('body > div', (cards) =>
    cards.map((card) =>
      [...card.querySelectorAll('img, svg, [dir]:not([dir] [dir])')]
        .filter((element) => element.checkVisibility({ opacityProperty: true }))
        .map((element) => {
          if (element instanceof HTMLImageElement) return element.src.split('/').at(-1);
          return element instanceof SVGElement ? 'lock' : element.textContent;
        })
        .filter(Boolean)
        .join(', '),
    ),
  );

const timeAt = (hour: number) => +new Date(2026, 10, 28, hour, 45);

const programme = (name: string, hour: number, more?: Partial<EpgProgramme>): EpgProgramme => ({
  id: name,
  startDate: timeAt(hour),
  endDate: timeAt(hour + 1),
  programme: name,
  thumbnailUrl: '/original/picture',
  ...more,
});
const logoUrl = '/original/logo';
const film = programme('Film', 19);
const plain = programme('Film', 19, { thumbnailUrl: undefined });
const news = programme('News', 20, { episode: 'Late News' });
const channel = { logoUrl, programmes: [programme('Quiz', 18), film, news] };

const cases: [seen: string, ...Card][] = [
  ['picture, logo, Now, Film, Next 8:45 PM, Late News', channel],
  ['picture, Now, Film, Next 8:45 PM, Late News', channel, { isFocused: true }],
  ['picture, lock, Now, Film, Next 8:45 PM, Late News', channel, { isLocked: true }],
  [
    'picture, lock, Now, Film, Next 8:45 PM, Late News',
    channel,
    { isLocked: true, isFocused: true },
  ],
  ['logo, Now, Film, Next 8:45 PM, Late News', channel, { isInView: false }],
  ['logo, Now, Film', { logoUrl, programmes: [plain] }, { isFocused: true }],
  ['logo, Now', { logoUrl }],
];

test('a card displays a channel with its current and next programme', async () => {
  const { page } = await openModules({ isIsolated: true });
  await page.clock.install({ time: timeAt(19) });
  // Answer requests for images, because a card hides images that can't be loaded.
  await page.route(/x\d+\//, (route) => route.fulfill({ path: 'src/assets/images/loader.png' }));
  const render = await runInPage<(cards: Card[]) => void>(page, createRendererInPage);
  await render.evaluate(
    (render, cards) => render(cards),
    cases.map(([, ...card]) => card),
  );
  await page.waitForSelector('svg');
  expect(await readCards(page)).toEqual(cases.map(([seen]) => seen));

  // Set the clock to 1970, like the clock of a device that hasn't been online yet. The card must
  // display the first programme.
  await page.clock.setSystemTime(0);
  await expect
    .poll(() => readCards(page))
    .toContain('picture, logo, Now, Quiz, Next 7:45 PM, Film');

  await page.clock.setSystemTime(timeAt(20));
  await expect.poll(() => readCards(page)).toContain('picture, logo, Now, Late News');
});
