import { expect, test } from 'vitest';
import { runInPage } from '../../../test/runInPage';
import { withTelevision } from '../../../test/television';
import { openTestPage } from '../../../test/testPage';

withTelevision();

type Page = typeof import('../../../test/pages/aroundPlayer');

/**
 * Opens a page with two buttons, the first one with a countdown. The page's clock is stopped: call
 * `after` to move it forward.
 */
async function open({ direction = 'ltr' } = {}) {
  const device = await openTestPage({ direction, isIsolated: true });
  const { page, takeRecords } = device;
  const testPage = await runInPage<Page>(page, `import('/test/pages/aroundPlayer.tsx')`);
  await page.clock.install({ time: 0 });
  await page.clock.pauseAt(1000);
  const render = () =>
    testPage.evaluate(({ render, countdownButton, records }) => {
      const record = (word: string) => () => void records.push(word);
      render(
        countdownButton({
          focusKey: 'ONE',
          forceFocus: true,
          countdownEnabled: true,
          onCountdownComplete: record('over'),
          onPress: record('pressed'),
        }),
        countdownButton({ focusKey: 'TWO' }),
      );
    });
  await render();
  return {
    ...device,
    render,
    setAppLocus: (status: Parameters<Page['setAppLocus']>[0]) =>
      testPage.evaluate(({ setAppLocus }, status) => void setAppLocus(status), status),
    /**
     * Moves the clock forward. Returns what has happened since the previous call of `after`: "pressed"
     * for a press on the first button, "over" for the end of its countdown.
     */
    async after(milliseconds: number) {
      await page.clock.runFor(milliseconds);
      return takeRecords();
    },
    /** Returns how much of the button is filled, from 0 to 1, or null while there is no countdown. */
    barOf: (focusKey: string) =>
      page.evaluate((key) => {
        const track = document.querySelector(`[data-focus-key=${key}] [data-testid=countdown]`);
        const [bar] = track?.children ?? [];
        return track && bar && bar.clientWidth / track.clientWidth;
      }, focusKey),
  };
}

test('the countdown takes four seconds and ends once, however often the button is rendered', async () => {
  const { after, render } = await open();
  expect(await after(2000)).toEqual([]);
  await render();
  expect(await after(1900)).toEqual([]);
  expect(await after(200)).toEqual(['over']);
  await render();
  expect(await after(9000)).toEqual([]);
});

test.each<[string, (device: Awaited<ReturnType<typeof open>>, isBack: boolean) => unknown]>([
  ['the focus leaves', ({ press }, isBack) => press(isBack ? 'ArrowUp' : 'ArrowDown')],
  [
    'another application covers the client',
    ({ setAppLocus }, isBack) => setAppLocus(isBack ? 'active' : 'background'),
  ],
])('the countdown stops when %s, and starts from the beginning afterwards', async (_, go) => {
  const device = await open();
  await device.after(3000);
  await go(device, false);
  expect(await device.barOf('ONE')).toBeNull();
  expect(await device.after(9000)).toEqual([]);
  await go(device, true);
  expect(await device.after(3900)).toEqual([]);
  expect(await device.after(200)).toEqual(['over']);
});

test('a press stops the countdown', async () => {
  const { press, after } = await open();
  await after(1000);
  await press('Enter');
  expect(await after(9000)).toEqual(['pressed']);
});

test.each([
  ['ltr', 'grows from zero', 0],
  ['rtl', 'shrinks from its full width', 1],
])('in a %s layout the bar %s', async (direction, _, covered) => {
  const { after, barOf } = await open({ direction });
  await after(100);
  expect(await barOf('ONE')).toBeCloseTo(covered, 1);
  await after(3800);
  expect(await barOf('ONE')).toBeCloseTo(1 - covered, 1);
});
