/*
 * Tests the live programme card and the live channel card in a real page, by comparing what a
 * viewer can see with one line of text. `open` prepares the page, replaces its images and clock,
 * and then evaluates `screenInPage`, whose result stays in the page as the `Screen` object. The
 * tests reach that object through the wrappers that `open` returns: they show a card with some
 * props, move the clock and read the text again. Callbacks of the cards are written to the page's
 * records, which the tests take at the end.
 */
import type { ComponentProps } from 'react';
import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { withTelevision } from '../../test/television';
import { openTestPage } from '../../test/testPage';
import type { LiveEPGCard } from './LiveEPGCard';
import type { LiveEPGProgramme } from './LiveEPGProgramme';

withTelevision();

/**
 * All props are optional here because `screenInPage` supplies defaults. The props of a test are
 * spread after them and win.
 */
type Programme = Partial<ComponentProps<typeof LiveEPGProgramme>>;
type Card = Partial<ComponentProps<typeof LiveEPGCard>>;

interface Screen {
  showProgramme(props: Programme): void;
  showCard(props: Card): void;
  /** Returns the visible images, icons and texts, and how much of the progress bar is filled. */
  read(): string;
}

/**
 * This code is a string that runs in the page, so the compiler doesn't check it against `Screen`;
 * change both together. `read` lists elements in document order and skips those that are hidden,
 * fully transparent or empty. An element with a `data-testid` is taken for the progress bar, whose
 * share is the width of its first child relative to its own. `tell` appends the arguments of a
 * callback to its name, so a plain 'live' also proves that there were none.
 */
const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { dayjs } = await import('/src/localisation/dayjs.ts');
  const { LiveEPGCard } = await import('/src/cardkit/LiveEPGCard.tsx');
  const { LiveEPGProgramme } = await import('/src/cardkit/LiveEPGProgramme.tsx');
  const { render, records } = await import('/test/pages/focus.tsx');

  const tell = (name) => (...given) => void records.push([name, ...given].join(' '));
  const lock = () => React.createElement('svg', { width: 9, height: 9 });
  const shareOf = (track) => Math.round((100 * track.firstChild.clientWidth) / track.clientWidth);
  return {
    showProgramme: (props) => render(React.createElement(LiveEPGProgramme, {
      dateFormatter: dayjs, cardWidth: 800, smallMode: false,
      onPrimaryBtnClick: tell('live'), onSecondaryBtnClick: tell('beginning'), ...props,
    })),
    showCard: (props) => render(React.createElement(LiveEPGCard, {
      dateFormatter: dayjs, thumbnailWidth: 400, getCardLock: lock,
      onFocus: tell('focused'), onPress: tell('pressed'), ...props,
    })),
    read: () => [...document.querySelectorAll('#root :is(img, svg, [data-testid=live-progress], [dir=auto])')]
      .filter((element) => element.checkVisibility({ opacityProperty: true, visibilityProperty: true }))
      .map((element) => {
        if (element.dataset.testid) return shareOf(element) + '%';
        if (element.tagName === 'IMG') return element.src.split('/').at(-1);
        return element.tagName === 'svg' ? 'icon' : element.textContent;
      })
      .filter(Boolean)
      .join(', '),
  };
})()`;

const start = +new Date(2026, 10, 28, 20);
const MINUTE = 60_000;

async function open() {
  const device = await openTestPage({ isIsolated: true });
  const { page } = device;
  // Answers requests for resized images with a local file. The URL of the image element stays the
  // same, so `read` can still tell 'still' from 'logo' by its last segment.
  await page.route(/AUTOx|\d+x\d+\//, (route) =>
    route.fulfill({ path: 'src/assets/images/loader.png' }),
  );
  // The clock is replaced before the cards are loaded, so their timers use it too. It starts 30
  // minutes into a programme of 120 minutes, hence the 25% in the expected texts.
  await page.clock.install({ time: start + 30 * MINUTE });
  const screen = await runInPage<Screen>(page, screenInPage);
  return {
    ...device,
    // The callback runs in the page and can't see variables of the test, so the props are handed
    // over as an argument.
    showProgramme: (props: Programme) =>
      screen.evaluate((screen, props) => screen.showProgramme(props), props),
    showCard: (props: Card) => screen.evaluate((screen, props) => screen.showCard(props), props),
    read: () => screen.evaluate((screen) => screen.read()),
  };
}

const match = {
  startDate: start,
  endDate: start + 120 * MINUTE,
  duration: 120 * MINUTE,
  programme: 'Match',
  thumbnailUrl: '/original/still',
};
const named = { ...match, episode: 'The final', description: 'At last' };
const logoUrl = '/original/logo';
const buttons = 'PLAY FROM LIVE, PLAY FROM BEGINNING';

/**
 * Each row changes what the previous one displayed on the same page. With a name and an episode,
 * the title 'Match' isn't shown; an empty `secondaryBtnLabel` removes the second button; and
 * without a programme there are no times and the bar is at 0%.
 */
const programmes: [seen: string, Programme][] = [
  [`logo, Match, 8:00 PM, 10:00 PM, 25%, ${buttons}`, { programme: match, logoUrl }],
  [
    'One, The final, 8:00 PM, 10:00 PM, 25%, Live, At last, PLAY FROM LIVE',
    { programme: named, name: 'One', liveLabel: 'Live', secondaryBtnLabel: '' },
  ],
  [
    `still, logo, 20:00, 22:00, 25%, Match, ${buttons}`,
    { programme: match, logoUrl, dateFormat: 'HH:mm', showImage: true },
  ],
  [`One, 0%, ${buttons}`, { name: 'One' }],
];

test('a programme card displays the current programme, and has buttons to play it live and from the beginning', async () => {
  const { showProgramme, read, press, takeRecords } = await open();
  for (const [seen, props] of programmes) {
    await showProgramme(props);
    await expect.poll(read).toBe(seen);
  }
  // The last row has both buttons. The first Enter goes to the live button without any movement
  // before it, and ArrowRight leads to the other one.
  await press('Enter', 'ArrowRight', 'Enter');
  expect(await takeRecords()).toEqual(['live', 'beginning']);
});

test('the progress bar follows changes of the clock, and stays empty without a duration', async () => {
  const { page, showCard, read } = await open();
  const bar = async () => (await read()).match(/\d+%/)?.[0];
  await showCard({ programme: match });
  expect(await bar()).toBe('25%');
  // 30 + 12 minutes of 120 are 35%.
  await page.clock.runFor(12 * MINUTE);
  await expect.poll(bar).toBe('35%');
  // Setting the time doesn't fire timers, so the card learns of the jump when the next second
  // runs. The extra second vanishes in the rounding, as 1% of the bar is 72 seconds.
  await page.clock.setSystemTime(start + 60 * MINUTE);
  await page.clock.runFor(1000);
  await expect.poll(bar).toBe('50%');
  // The clock is now far past the end of the programme, and the share is limited to 100%. The
  // start in the next step lies in the future, where the negative share becomes 0%.
  await page.clock.fastForward(300 * MINUTE);
  await expect.poll(bar).toBe('100%');
  await showCard({ programme: { ...match, startDate: start + 999 * MINUTE } });
  expect(await bar()).toBe('0%');
  // With a known duration, this programme would be at 100% by now, so 0% shows that the missing
  // duration decides.
  for (const duration of [0, undefined]) {
    await showCard({ programme: { ...match, duration } });
    expect(await bar()).toBe('0%');
  }
});

const detailed = { programme: named, name: 'One', logoUrl, showDesc: true };
/**
 * The focus hides the logo if there is a thumbnail, but not if the logo is the only image. The
 * detailed card has no logo in either place, although it gets a `logoUrl`.
 */
const cards: [seen: string, Card][] = [
  ['still, logo, 25%, ON NOW, Match', { programme: match, logoUrl }],
  ['still, 25%, ON NOW, Match', { programme: match, logoUrl, isFocused: true }],
  ['still, logo, icon, 25%, ON NOW, Match', { programme: match, logoUrl, accessLevel: 'DENIED' }],
  [
    'logo, 25%, ON NOW, Match',
    { programme: { ...match, thumbnailUrl: undefined }, logoUrl, isFocused: true },
  ],
  ['0%, ON NOW', {}],
  ['still, 8:00 PM, 25%, 10:00 PM, One, The final, icon, Show Description', detailed],
];

test('a channel card displays the current programme, and a detailed one can also display its description', async () => {
  const { page, showCard, read, takeRecords } = await open();
  for (const [seen, props] of cards) {
    await showCard(props);
    // Fires pending timers and animation frames before the card is read. A second is too short to
    // change the rounded 25%.
    await page.clock.runFor(1000);
    await expect.poll(read).toBe(seen);
  }
  // Two of the rows set `isFocused`, with an unfocused card between them, and each reports the
  // focus once.
  expect(await takeRecords()).toEqual(['focused', 'focused']);
  // From here on, time passes only through `runFor`, so the intervals between the clicks are exact
  // however slow the test is.
  await page.clock.pauseAt(start + 60 * MINUTE);
  // Matches part of the text, so the same locator finds the button as 'Show Description' and as
  // 'Hide Description'.
  const toggle = page.getByText('Description');
  // Two clicks within 200 ms must toggle the description only once.
  for (const wait of [100, 200]) {
    // The clicks come at 0 and 100 ms. If both counted, the description would be hidden again
    // after the loop.
    await toggle.click();
    await page.clock.runFor(wait);
  }
  await expect.poll(read).toMatch(/Hide Description, At last$/);
  await toggle.click();
  await page.clock.runFor(200);
  await expect.poll(read).toMatch(/Show Description$/);
});
