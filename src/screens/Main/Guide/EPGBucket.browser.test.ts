import { expect, test } from 'vitest';
import { runInPage } from '../../../../test/runInPage';
import { openModules, withTelevision } from '../../../../test/television';

withTelevision();

type Guide = typeof import('../../../../test/pages/guide');

async function openGuide(platform?: string) {
  const device = await openModules({ platform, isIsolated: true });
  const { page } = device;
  await page.clock.install({ time: new Date('2026-05-13T10:10:00') });
  await page.goto(new URL('/test/pages/guide.html', page.url()).href);
  await page.waitForSelector('[data-focus-key]:focus');
  const guide = await runInPage<Guide>(page, `import('/test/pages/guide.tsx')`);
  return {
    ...device,
    receiveProgrammes: (hours: number) =>
      guide.evaluate(({ receiveProgrammes }, hours) => void receiveProgrammes(hours), hours),
    /** Returns the times above the programmes. */
    halfHours: () => page.getByText(/^\d+:\d\d [AP]M$/).allTextContents(),
    /** Returns the horizontal position of the line at the present time, for each row. */
    nowLines: () =>
      page.evaluate(() =>
        [...document.querySelectorAll('[data-testid^=Channel]')]
          .map((logo) => logo.previousElementSibling)
          .flatMap((line) => (line ? [Math.round(line.getBoundingClientRect().left)] : [])),
      ),
    /** Returns the start and end time of the focused programme. */
    times: () =>
      page.evaluate(
        () =>
          document.activeElement?.textContent
            ?.replaceAll('\u00a0', ' ')
            .match(/\d+:\d\d [AP]M - \d+:\d\d [AP]M/)?.[0],
      ),
  };
}

test('at ten past ten the guide begins at ten, and the line at the present time follows a corrected clock', async () => {
  const { page, halfHours, nowLines } = await openGuide();
  expect(await halfHours()).toEqual(['10:00 AM', '10:30 AM', '11:00 AM', '11:30 AM']);
  const [start = 0, ...others] = await nowLines();
  expect(others).toEqual([start, start]);
  await page.clock.setSystemTime(new Date('2026-05-13T10:15:00'));
  await page.clock.runFor(1000);
  // The clock has moved from 10:10 to 10:15, so the line at the present time has to move as well.
  await expect.poll(async () => Math.min(...(await nowLines()))).toBeGreaterThan(start);
  const [moved] = await nowLines();
  expect(await nowLines()).toEqual([moved, moved, moved]);
});

test.each([
  ['the present time', 0, ['10:00 AM - 10:15 AM', '10:00 AM - 12:00 PM', '10:00 AM - 10:40 AM']],
  ['a later start', 5, ['11:15 AM - 11:30 AM', '10:00 AM - 12:00 PM', '10:40 AM - 11:20 AM']],
])(
  'the up and down keys stay at %s, however long the programmes are',
  async (_, steps, expected) => {
    const { press, times } = await openGuide();
    await press(...Array(steps).fill('ArrowRight'));
    const passed = [await times()];
    for (const key of ['ArrowDown', 'ArrowDown', 'ArrowUp', 'ArrowUp']) {
      await press(key);
      passed.push(await times());
    }
    expect(passed).toEqual([...expected, ...expected.slice(0, -1).reverse()]);
  },
);

test('the down key renders only the programmes that lose and get the focus', async () => {
  const { context, page, press } = await openGuide();
  const session = await context.newCDPSession(page);
  await session.send('Profiler.enable');
  await session.send('Profiler.startPreciseCoverage', { callCount: true });
  await press('ArrowDown');
  const { result } = await session.send('Profiler.takePreciseCoverage');
  const called = result.flatMap(({ functions }) =>
    functions.flatMap(({ functionName, ranges }) => Array(ranges[0]?.count).fill(functionName)),
  );
  const parts = ['Programme', 'EPGBoundaryLine', 'Logo', 'NowLine', 'EPGTimebar'];
  expect(called.filter((name) => parts.includes(name))).toEqual(['Programme', 'Programme']);
});

test('while the guide stays open, it follows the clock, and the focus stays in its row', async () => {
  const { page, press, halfHours, times } = await openGuide();
  await press('ArrowDown', 'ArrowDown');
  await page.clock.fastForward('21:00');
  await expect.poll(halfHours).toEqual(['10:30 AM', '11:00 AM', '11:30 AM', '12:00 PM']);
  expect(await times()).toBe('10:00 AM - 10:40 AM');
  // Let texts receive the pointer, because `elementFromPoint` finds only such elements.
  await page.addStyleTag({ content: ':not(#none) { pointer-events: auto !important }' });
  /**
   * Finds each text with the times of the next programme. Returns whether its left and right ends are
   * visible, or covered by another element.
   */
  const visibleEnds = () =>
    page.getByText('10:40 AM - 11:20 AM').evaluateAll((texts) =>
      texts.map((text) => {
        const { left, right, top } = text.getBoundingClientRect();
        const isVisible = (x: number) => text.contains(document.elementFromPoint(x, top + 5));
        return [isVisible(left + 1), isVisible(right - 1)];
      }),
    );
  // Expect the times of the next programme twice: visible beside the focused card, and hidden in the
  // card that the focused one covers.
  const [isWhole, isCovered] = [
    [true, true],
    [false, false],
  ];
  await expect.poll(visibleEnds).toEqual([isWhole, isCovered]);
  await page.clock.fastForward('30:00');
  await expect.poll(times).toBe('10:40 AM - 11:20 AM');
});

test('the pointer can focus a covered programme below and beside the one that covers it', async () => {
  const { page, press, times } = await openGuide('webos');
  await press('ArrowDown', 'ArrowDown');
  await page.clock.fastForward('21:00');
  // Wait until the focused programme covers the next one, whose times are then displayed twice.
  await expect.poll(() => page.getByText('10:40 AM - 11:20 AM').count()).toBe(2);
  // Measure the focused element, which is as wide as the remaining ten minutes of its programme. Its
  // card is wider and covers the next programme.
  const { x = 0, y = 0, width = 0 } = (await page.locator(':focus').boundingBox()) ?? {};
  const pointAt = (minutes: number) => page.mouse.move(x + (width * minutes) / 10, y + 20);
  await pointAt(15);
  await expect.poll(times).toBe('10:40 AM - 11:20 AM');
  await pointAt(5);
  await expect.poll(times).toBe('10:00 AM - 10:40 AM');
  await pointAt(40);
  await expect.poll(times).toBe('10:40 AM - 11:20 AM');
});

test('the button at the end of a row opens the next hours, unless programmes are loading', async () => {
  const { press, focus, halfHours, receiveProgrammes } = await openGuide();
  await press('ArrowDown', 'ArrowRight');
  expect(await focus()).toBe('EPG_RIGHT_BOUNDARY_2');
  await press('Enter', 'Enter');
  expect(await halfHours()).toEqual(['12:00 PM', '12:30 PM', '1:00 PM', '1:30 PM']);
  // Move the focus to a placeholder: the programmes of these hours aren't loaded yet. When they arrive,
  // one of them has to replace it and get the focus.
  await press('ArrowLeft');
  await expect.poll(focus).toMatch(/^EPG_CHANNEL_PROGRAMME-1.2-EPG_CHANNEL_NO_MESSAGE/);
  await receiveProgrammes(6);
  await expect.poll(focus).toMatch(/^EPG_CHANNEL_PROGRAMME-1.2-\d/);
  await press('ArrowRight', 'Enter');
  expect(await halfHours()).toEqual(['2:00 PM', '2:30 PM', '3:00 PM', '3:30 PM']);
  expect(await focus()).toBe('EPG_RIGHT_BOUNDARY_2');
});
