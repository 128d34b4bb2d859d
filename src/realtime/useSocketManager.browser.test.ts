import type { JSHandle } from 'playwright-core';
import { expect, test } from 'vitest';
import { drawn } from '../../test/rest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

interface Screen {
  show(channelTypes: number[]): void;
  signInWithCode(): void;
}

// As text, since the test runner rewrites imports that it sees.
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

/** A screen that listens, and how often it asks the service for which channels. */
async function openScreen() {
  const { page } = await openModules();
  const asked: string[] = [];
  await page.route('**/realtime/v2/subscribe/**', async (route) => {
    const { pathname, searchParams } = new URL(route.request().url());
    asked.push(decodeURIComponent(pathname).split('/').slice(4, 6).join(': '));
    // The first answer says since when to listen; the next one would be a message.
    if (!searchParams.has('tt')) await route.fulfill({ json: { t: { t: '1', r: 1 }, m: [] } });
  });
  const screen = (await page.evaluateHandle(screenInPage)) as JSHandle<Screen>;
  return { page, asked, screen };
}

const live = 'events: ktx.corvane_prod_events_live,ktx.corvane_prod_events_not_live';
const guide = 'events: ktx.corvane_prod_epg_now_playing';

test('a screen hears its channels, however often it is drawn and whoever came before', async () => {
  const { page, asked, screen } = await openScreen();
  await screen.evaluate((screen) => screen.signInWithCode());
  for (let drawing = 0; drawing < 3; drawing++) {
    await screen.evaluate((screen) => screen.show([0]));
    await drawn(page);
  }
  await expect.poll(() => asked).toEqual([live, live]);

  await screen.evaluate((screen) => screen.show([1]));
  await expect.poll(() => asked.slice(2)).toContain(guide);
  expect(asked.slice(2)).not.toContain(live);
});

test('a client behind another one listens no more, and goes on when it comes back', async () => {
  const { page, asked, screen } = await openScreen();
  const turn = (state: string) =>
    page.evaluate((state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  await screen.evaluate((screen) => screen.show([0]));
  await expect.poll(() => asked).toEqual([live, live]);

  const hungUp = page.waitForEvent('requestfailed');
  await turn('hidden');
  await hungUp;
  await turn('visible');
  await expect.poll(() => asked).toEqual([live, live, live]);
});

test('a device that is online again reconnects after a random delay', async () => {
  const { page, asked, screen } = await openScreen();
  await screen.evaluate((screen) => screen.show([0]));
  await expect.poll(() => asked).toEqual([live, live]);

  const hungUp = page.waitForEvent('requestfailed');
  await page.evaluate(() => dispatchEvent(new Event('offline')));
  await hungUp;
  const start = performance.now();
  await page.evaluate(() => {
    Math.random = () => 0.2;
    dispatchEvent(new Event('online'));
  });
  await expect.poll(() => asked).toEqual([live, live, live]);
  expect(performance.now() - start).toBeGreaterThan(900);
});

test('a screen without channels asks for nothing', async () => {
  const { page, asked, screen } = await openScreen();
  await screen.evaluate((screen) => screen.show([]));
  await drawn(page);
  await screen.evaluate((screen) => screen.show([1]));
  await expect.poll(() => asked).toEqual([guide, guide]);
});
