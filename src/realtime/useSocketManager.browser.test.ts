import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { openModules, withTelevision } from '../../test/television';
import { waitForRender } from '../../test/waiting';

withTelevision();

interface Screen {
  show(channelTypes: number[]): void;
  signInWithCode(): void;
}

const screenInPage = `(async () => {
  const { default: React } = await import('/@id/react');
  const { default: ReactDOM } = await import('/@id/react-dom/client');
  const { createAppStore } = await import('/src/lib/store/store.ts');
  const { useSocketManager } = await import('/src/realtime/useSocketManager.ts');
  const { WebSocketManager } = await import('/src/realtime/WebSocketManager.ts');
  const { dispatch } = createAppStore();
  const root = ReactDOM.createRoot(document.body);
  function Listening({ channelTypes }) {
    useSocketManager(channelTypes, { subscribeKey: 'events' });
    return null;
  }
  return {
    show: (channelTypes) => root.render(React.createElement(Listening, { channelTypes })),
    signInWithCode: () =>
      WebSocketManager.setup({ pubnubConfig: { subscribeKey: 'codes' }, dispatch }),
  };
})()`;

/** Opens a screen that subscribes to real-time messages, and records the channels that it requests. */
async function openScreen() {
  const { page } = await openModules();
  const requested: string[] = [];
  await page.route('**/realtime/v2/subscribe/**', async (route) => {
    const { pathname, searchParams } = new URL(route.request().url());
    requested.push(decodeURIComponent(pathname).split('/').slice(4, 6).join(': '));
    // Answer only the first request, which returns the start time. Later requests stay open until there
    // is a message.
    if (!searchParams.has('tt')) await route.fulfill({ json: { t: { t: '1', r: 1 }, m: [] } });
  });
  const screen = await runInPage<Screen>(page, screenInPage);
  return { page, requested, screen };
}

const live = 'events: ktx.corvane_prod_events_live,ktx.corvane_prod_events_not_live';
const guide = 'events: ktx.corvane_prod_epg_now_playing';

test('a screen subscribes once to its channels, however often it renders', async () => {
  const { page, requested, screen } = await openScreen();
  await screen.evaluate((screen) => screen.signInWithCode());
  for (let render = 0; render < 3; render++) {
    await screen.evaluate((screen) => screen.show([0]));
    await waitForRender(page);
  }
  await expect.poll(() => requested).toEqual([live, live]);

  await screen.evaluate((screen) => screen.show([1]));
  await expect.poll(() => requested.slice(2)).toContain(guide);
  expect(requested.slice(2)).not.toContain(live);
});

test('a client in the background disconnects, and reconnects in the foreground', async () => {
  const { page, requested, screen } = await openScreen();
  const setVisibility = (state: string) =>
    page.evaluate((state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  await screen.evaluate((screen) => screen.show([0]));
  await expect.poll(() => requested).toEqual([live, live]);

  const connectionClosed = page.waitForEvent('requestfailed');
  await setVisibility('hidden');
  await connectionClosed;
  await setVisibility('visible');
  await expect.poll(() => requested).toEqual([live, live, live]);
});

test('a device that is online again reconnects after a random delay', async () => {
  const { page, requested, screen } = await openScreen();
  await screen.evaluate((screen) => screen.show([0]));
  await expect.poll(() => requested).toEqual([live, live]);

  const connectionClosed = page.waitForEvent('requestfailed');
  await page.evaluate(() => dispatchEvent(new Event('offline')));
  await connectionClosed;
  const start = performance.now();
  await page.evaluate(() => {
    Math.random = () => 0.2;
    dispatchEvent(new Event('online'));
  });
  await expect.poll(() => requested).toEqual([live, live, live]);
  expect(performance.now() - start).toBeGreaterThan(900);
});

test('a screen without channels requests nothing', async () => {
  const { page, requested, screen } = await openScreen();
  await screen.evaluate((screen) => screen.show([]));
  await waitForRender(page);
  await screen.evaluate((screen) => screen.show([1]));
  await expect.poll(() => requested).toEqual([guide, guide]);
});
