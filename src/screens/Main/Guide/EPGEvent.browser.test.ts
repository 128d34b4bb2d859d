import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../test/television';
import type { EpgProgramme } from '../../../lib/store/content/model';

withTelevision();

/** A programme whose start and end are given in minutes after the start of the displayed period. */
type TestProgramme = Partial<EpgProgramme> & { from: number; to: number; isFocused?: boolean };

interface Screen {
  show(programme: TestProgramme): void;
  /** Returns the texts of the card, whether it has a play icon, and whether it is bright. */
  read(): string;
  /** Returns by how many pixels the content extends beyond the programme's cell in the guide. */
  overflow(): { width: number; height: number };
}

const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { flushSync } = (await import('/@id/react-dom')).default;
  const { EPGEvent } = await import('/src/screens/Main/Guide/EPGEvent.tsx');
  const { $translation } = await import('/src/localisation/service.ts');
  const { default: labels } = await import('/config/labels.ts');
  await $translation.update(labels);

  document.body.innerHTML = '<div></div>';
  const root = ReactDOM.createRoot(document.body.firstChild);
  const start = +new Date(2026, 10, 28, 10);
  const at = (minutes) => start + minutes * 60000;
  const visibleTimeRange = [0, 120].map((minutes) => new Date(at(minutes)).toISOString());
  return {
    show: ({ from, to, live, ...programme }) => flushSync(() => root.render(
      React.createElement(EPGEvent, {
        id: 1, episode: 'Match', description: 'The final', ...programme,
        startDate: at(from), endDate: at(to), isLiveContent: live, visibleTimeRange,
      }),
    )),
    read: () => {
      const card = document.querySelector('[data-testid=programme-item-1]');
      const texts = [...card.querySelectorAll('[dir=auto]')].map((text) => text.textContent?.replaceAll('\u00a0', ' '));
      const isBright = getComputedStyle(card.firstChild).backgroundColor.endsWith('0.3)');
      const icon = card.querySelector('svg') && 'play icon';
      return [...texts, icon, isBright && 'bright'].filter(Boolean).join(', ');
    },
    overflow: () => {
      const place = document.querySelector('[data-testid=programme-item-1]');
      const ends = [...place.querySelectorAll('*')].map((part) => part.getBoundingClientRect());
      const { right, bottom } = place.getBoundingClientRect();
      return {
        width: Math.max(0, ...ends.map((end) => Math.floor(end.right - right))),
        height: Math.max(0, ...ends.map((end) => Math.floor(end.bottom - bottom))),
      };
    },
  };
})()`;

async function openScreen(size = { width: 1920, height: 1080 }) {
  const { page } = await openModules({ isIsolated: true });
  await page.setViewportSize(size);
  await page.clock.install({ time: new Date(2026, 10, 28, 10, 30) });
  const screen = await runInPage<Screen>(page, screenInPage);
  return {
    show: (programme: TestProgramme) =>
      screen.evaluate((screen, programme) => screen.show(programme), programme),
    read: () => screen.evaluate((screen) => screen.read()),
    overflow: () => screen.evaluate((screen) => screen.overflow()),
    /** Moves the clock forward as after a standby: timers don't run for the time in between. */
    moveClock: async (minutes: number) => {
      const now = await page.evaluate(() => Date.now());
      await page.clock.setSystemTime(now + minutes * 60_000);
      await page.clock.runFor(1000);
    },
  };
}

const cases: [expected: string, TestProgramme][] = [
  ['Match, 9:30 AM - 11:00 AM, play icon, bright', { from: -30, to: 60 }],
  ['Match, 9:00 AM - 11:00 AM, play icon, bright', { from: -25 * 60, to: 60 }],
  ['Match, 8:00 AM - 10:25 AM, play icon', { from: -120, to: 25, live: true }],
  ['Match, 11:00 AM - 11:30 AM', { from: 60, to: 90 }],
  ['Match, 11:00 AM - 11:30 AM, The final', { from: 60, to: 90, live: true, isFocused: true }],
  ['', { from: 60, to: 65 }],
  ['Match, 11:00 AM - 11:05 AM, The final', { from: 60, to: 65, isFocused: true }],
  ['Offline', { from: -30, to: 60, episode: '' }],
];
test('a card displays the title and the times of a programme, and whether it can be played', async () => {
  const { show, read } = await openScreen();
  for (const [expected, programme] of cases) {
    await show(programme);
    await expect.poll(read).toBe(expected);
  }
});

test('on a small screen, the texts of half an hour fit, and the card covers no neighbour', async () => {
  const { show, overflow } = await openScreen({ width: 960, height: 540 });
  const episode = 'A title that is longer than two lines of such a card can ever be';
  await show({ from: 29, to: 59, episode, description: episode, isFocused: true });
  expect(await overflow()).toEqual({ width: 0, height: 0 });
});

test('a card follows the clock from before the start until after the end', async () => {
  const { show, read, moveClock } = await openScreen();
  await show({ from: 35, to: 80, live: true });
  expect(await read()).toBe('Match, 10:35 AM - 11:20 AM, Live');
  await moveClock(5);
  await expect.poll(read).toBe('Match, 10:35 AM - 11:20 AM, Live, play icon, bright');
  await moveClock(46);
  await expect.poll(read).toBe('Match, 10:35 AM - 11:20 AM, play icon');
});
