/*
 * Tests `Countdown` in a real page whose clock stands still unless a test moves it. `open` pauses
 * the clock first and then evaluates `screenInPage`, which notes the current time as the origin
 * for all start dates. The tests draw a countdown, advance the clock, and compare the visible
 * text, the number of calls of `onCountdownEnd` or the positions of the digits.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

interface Screen {
  /** Renders a countdown that ends this many milliseconds after the start of the test. */
  show(start: number | null, look?: object): void;
  hide(): void;
  read(): string;
  /** Returns how many countdowns have ended since the previous call. */
  ended(): number;
  /** Returns the horizontal position of each digit. */
  places(): number[];
}

/**
 * `now` is read once, so a start passed to `show` counts from the beginning of the test and not
 * from the call. `flushSync` finishes the drawing before `show` returns, which lets a test read
 * the text at once. `read` takes just the outermost texts, as nested ones would appear twice, and
 * `ended` sets its counter back to zero.
 */
const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { flushSync } = (await import('/@id/react-dom')).default;
  const { Countdown } = await import('/src/components/Countdown.tsx');
  const { $translation } = await import('/src/localisation/service.ts');
  const { default: labels } = await import('/config/labels.ts');
  await $translation.update(labels);
  // Load a font of the client whose digits have different widths.
  await import('/src/platform/root.ts');
  await document.fonts.load('1em LibreFranklin-SemiBold');

  const now = Date.now();
  const root = ReactDOM.createRoot(document.body);
  const draw = (content) => flushSync(() => root.render(content));
  let ends = 0;
  return {
    show: (start, look) => draw(React.createElement(Countdown, {
      startDate: start === null ? null : now + start,
      onCountdownEnd: () => { ends += 1; },
      ...look,
    })),
    hide: () => draw(null),
    read: () => [...document.querySelectorAll('[dir=auto]:not([dir] [dir])')]
      .map((text) => text.textContent).join(' '),
    ended: () => { const count = ends; ends = 0; return count; },
    places: () => [...document.querySelectorAll('[data-testid] [dir=auto] *')]
      .map((figure) => figure.getBoundingClientRect().x),
  };
})()`;

async function open() {
  const { page } = await openModules({ isIsolated: true });
  await page.clock.install({ time: 0 });
  // Must come before `screenInPage` is evaluated. If time went on by itself, the exact seconds in
  // the expected texts would depend on the speed of the test.
  await page.clock.pauseAt(1000);
  const screen = await runInPage<Screen>(page, screenInPage);
  return {
    page,
    // `evaluate` hands over a single argument, so both values travel in one array.
    show: (start: number | null, look?: object) =>
      screen.evaluate((screen, [start, look]) => screen.show(start, look), [start, look] as const),
    hide: () => screen.evaluate((screen) => screen.hide()),
    read: () => screen.evaluate((screen) => screen.read()),
    ended: () => screen.evaluate((screen) => screen.ended()),
    places: () => screen.evaluate((screen) => screen.places()),
  };
}

const SECOND = 1000;
const HOUR = 3600 * SECOND;
const DAY = 24 * HOUR;

const short = {
  customLabels: { days: 'd', hours: 'h', minutes: 'm', seconds: 's' },
  shouldExcludeSuffix: true,
  showHeading: false,
};
/**
 * 245 seconds are 4 minutes and 5 seconds.
 */
const farAhead = 2 * DAY + 3 * HOUR + 245 * SECOND;

/**
 * Units after the first one are displayed even if they are zero, as in '1 DAY 01 HOUR 00 MINUTES
 * 00 SECONDS'. Days have no leading zero, unlike the other units. A date in the past stays at '00
 * SECONDS', and without a date even the heading is missing.
 */
const cases: [start: number | null, look: object, seen: string][] = [
  [farAhead, {}, 'EVENT STARTS IN 2 DAYS 03 HOURS 04 MINUTES 05 SECONDS'],
  [farAhead, short, '2 d 03 h 04 m 05 s'],
  [DAY + HOUR, { showHeading: false }, '1 DAY 01 HOUR 00 MINUTES 00 SECONDS'],
  [59 * SECOND, { showHeading: false }, '59 SECONDS'],
  [-HOUR, { showHeading: false }, '00 SECONDS'],
  [null, {}, ''],
];
test("a countdown begins with the first unit that isn't zero", async () => {
  const { show, read } = await open();
  for (const [start, look, seen] of cases) {
    await show(start, look);
    expect(await read()).toBe(seen);
  }
});

test('a countdown follows changes of the clock, and ends once for each date unless it is unmounted', async () => {
  const { page, show, hide, read, ended } = await open();
  await show(3 * HOUR, short);
  await page.clock.runFor(SECOND);
  await expect.poll(read).toBe('02 h 59 m 59 s');
  // A fast-forward fires each due timer at most once, as after a device has slept. A countdown
  // that subtracted one second per tick would be wrong here.
  await page.clock.fastForward(2 * HOUR);
  await expect.poll(read).toBe('59 m 59 s');
  await page.clock.fastForward(HOUR);
  // The end passed a second before this, so the additional ten seconds show that it isn't reported
  // again.
  await page.clock.runFor(10 * SECOND);
  expect([await read(), await ended()]).toEqual(['00 s', 1]);

  // 3 hours and 11 seconds have passed since `now`, so 59 minutes and 49 seconds are left.
  await show(4 * HOUR, short);
  expect(await read()).toMatch(/^59 m/);
  await page.clock.runFor(HOUR);
  expect(await ended()).toBe(1);

  await show(5 * HOUR, short);
  // The countdown is removed before its end, and the two hours that follow would reveal a timer
  // that is still running.
  await hide();
  await page.clock.runFor(2 * HOUR);
  expect(await ended()).toBe(0);
});

test("the texts of a countdown don't move when the seconds change", async () => {
  const { page, show, read, places } = await open();
  // One second later, '02 SECONDS' becomes '01 SECOND': both a digit and the length of the label
  // change, while the number of digits stays the same. In a font with digits of different widths,
  // the positions would shift if each digit took just its own width.
  await show(62 * SECOND);
  const before = await places();
  await page.clock.runFor(SECOND);
  await expect.poll(read).toContain('01 SECOND');
  expect(await places()).toEqual(before);
});
