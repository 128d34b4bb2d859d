/*
 * Checks when `LazyComponent` calls its loader and what is displayed while a load is pending,
 * fails or succeeds. A script in the page renders the components with a loader whose promises stay
 * open until the test settles them, so each state can be examined without racing a real download.
 * The tests drive that script through `openScreen` and compare the number of loads with the text
 * of the page.
 */
import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

/**
 * The controls that the page script returns.
 */
interface Screen {
  /** Renders the component this many times side by side. */
  show(count: number): void;
  /** Renders a component that displays nothing if loading fails. */
  showWithoutMessage(): void;
  /** Completes the pending load. */
  succeed(): void;
  fail(): void;
  /**
   * Counts the calls of the loader so far, including those that have been settled.
   */
  loads(): number;
}

/**
 * This is source text that runs in the page, so it can't use imports or variables of this module.
 * `flushSync` makes each render complete before the call returns. `succeed` and `fail` settle the
 * latest load only.
 */
const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { flushSync } = (await import('/@id/react-dom')).default;
  const { LazyComponent } = await import('/src/components/LazyComponent.tsx');

  const loads = [];
  const load = () => new Promise((resolve, reject) => loads.push({ resolve, reject }));
  const button = (retry) => React.createElement('button', { onClick: retry }, 'Again');
  const Lazy = LazyComponent(load, { renderFailure: button });
  const Quiet = LazyComponent(load);
  const root = ReactDOM.createRoot(document.body);
  return {
    show: (count) =>
      flushSync(() =>
        root.render(
          Array.from({ length: count }, (_, key) => React.createElement(Lazy, { key, text: key })),
        ),
      ),
    showWithoutMessage: () =>
      flushSync(() => root.render(React.createElement(Quiet, { text: 'of the menu' }))),
    succeed: () => loads.at(-1).resolve({ default: ({ text }) => 'Part ' + text + '. ' }),
    fail: () => loads.at(-1).reject(new Error('The network is gone')),
    loads: () => loads.length,
  };
})()`;

async function openScreen() {
  const { page } = await openModules();
  const screen = await runInPage<Screen>(page, screenInPage);
  return {
    page,
    screen,
    loads: () => screen.evaluate((screen) => screen.loads()),
    text: () => page.textContent('body'),
  };
}

test('a component is loaded once, when it is first rendered', async () => {
  const { screen, loads, text } = await openScreen();
  expect(await loads()).toBe(0);
  // The second render adds a component while the first load is pending; both must share that load.
  for (const count of [1, 2]) await screen.evaluate((screen, count) => screen.show(count), count);
  expect(await text()).toBe('');
  await screen.evaluate((screen) => screen.succeed());
  await expect.poll(text).toBe('Part 0. Part 1. ');
  await screen.evaluate((screen) => screen.show(3));
  // No polling is needed here: the code is already loaded, so the third component renders its text
  // at once.
  expect(await text()).toBe('Part 0. Part 1. Part 2. ');
  expect(await loads()).toBe(1);
});

test('after a failure, the next render or a retry loads the component again', async () => {
  const { page, screen, loads, text } = await openScreen();
  await screen.evaluate((screen) => screen.show(1));
  await screen.evaluate((screen) => screen.fail());
  await expect.poll(text).toBe('Again');
  // With `renderFailure` set, a failure alone doesn't start another load.
  expect(await loads()).toBe(1);

  // The same count still renders `Lazy` again, because its props are a new object. It finds the
  // failed attempt and starts the second.
  await screen.evaluate((screen) => screen.show(1));
  expect([await loads(), await text()]).toEqual([2, '']);
  await screen.evaluate((screen) => screen.fail());
  // The click waits until the button appears, so the failure needn't be polled first.
  await page.click('text=Again');
  expect(await loads()).toBe(3);
  await screen.evaluate((screen) => screen.succeed());
  await expect.poll(text).toBe('Part 0. ');
});

test('a component that has no error message is loaded again by itself', async () => {
  const { screen, loads, text } = await openScreen();
  await screen.evaluate((screen) => screen.showWithoutMessage());
  await screen.evaluate((screen) => screen.fail());
  // `Quiet` has no `renderFailure`, so the second load starts after a backoff delay, without a
  // click or a new render from the test.
  await expect.poll(loads).toBe(2);
  await screen.evaluate((screen) => screen.succeed());
  await expect.poll(text).toBe('Part of the menu. ');
});
