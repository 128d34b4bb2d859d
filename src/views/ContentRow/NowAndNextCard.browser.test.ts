import type { JSHandle, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../../test/television';
import type { ContentItem, EpgProgramme } from '../../lib/store/content/model';

withTelevision();

interface Look {
  isFocused?: boolean;
  isLocked?: boolean;
  isInView?: boolean;
}
type Shown = [content: Partial<ContentItem>, look?: Look];

// As text, since the test runner rewrites imports that it sees.
const drawInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { NowAndNextCard } = await import('/src/views/ContentRow/NowAndNextCard.tsx');
  const { LabelsContext } = await import('/src/localisation/context.tsx');

  const labels = { activeLocale: 'en_US', labels: { now: 'Now', next: 'Next' } };
  const card = ([content, look], key) =>
    React.createElement(NowAndNextCard, { key, content, isFocused: false, isLocked: false, ...look });
  return (cards) =>
    ReactDOM.createRoot(document.body).render(
      React.createElement(LabelsContext, { value: labels }, cards.map(card)),
    );
})()`;

/** What is seen on each card, from the back to the front. */
const read = (page: Page) =>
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

const cases: [seen: string, ...Shown][] = [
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

test('a card shows a channel with what is on and what comes next', async () => {
  const { page } = await openModules({ isItsOwn: true });
  await page.clock.install({ time: timeAt(19) });
  // A picture that does not arrive would be hidden.
  await page.route(/x\d+\//, (route) => route.fulfill({ path: 'src/assets/images/loader.png' }));
  const draw = (await page.evaluateHandle(drawInPage)) as JSHandle<(cards: Shown[]) => void>;
  await draw.evaluate(
    (draw, cards) => draw(cards),
    cases.map(([, ...card]) => card),
  );
  await page.waitForSelector('svg');
  expect(await read(page)).toEqual(cases.map(([seen]) => seen));

  // The clock of a device may be wrong until it has a network.
  await page.clock.setSystemTime(0);
  await expect.poll(() => read(page)).toContain('picture, logo, Now, Quiz, Next 7:45 PM, Film');

  await page.clock.setSystemTime(timeAt(20));
  await expect.poll(() => read(page)).toContain('picture, logo, Now, Late News');
});
