import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

test('a forced text direction applies after the next restart', async () => {
  const { page, load } = await openModules();
  const read = async () => {
    const direction = await load<typeof import('./textDirection')>('platform/textDirection');
    return direction.evaluate(({ textDirection }) => {
      const { isRightToLeft } = textDirection;
      textDirection.force(true);
      return [isRightToLeft, textDirection.isRightToLeft];
    });
  };
  expect(await read()).toEqual([false, false]);
  await page.reload();
  expect(await read()).toEqual([true, true]);
});

test('the launch link survives restarts until it is read, and is not opened again', async () => {
  const { page, load } = await openModules();
  const link = 'velmora://video/VOD/1001?t=5&x=ä';
  await page.goto(`${page.url()}?link=${encodeURIComponent(link)}`);
  await page.reload();
  const read = async () =>
    (await load<typeof import('./links')>('platform/links')).evaluate(({ launchLink }) => [
      launchLink(),
      launchLink(),
    ]);
  expect(await read()).toEqual([link, link]);
  await page.reload();
  expect(await read()).toEqual([null, null]);
});

test('listeners are called with a link that is opened while the client runs', async () => {
  const { page, load } = await openModules();
  const links = await load<typeof import('./links')>('platform/links');
  const opened = links.evaluate(
    ({ onLinkOpened }) => new Promise<string>((resolve) => onLinkOpened(resolve)),
  );
  await page.evaluate(() => {
    location.hash = `link=${encodeURIComponent('velmora://section/news')}`;
  });
  expect(await opened).toBe('velmora://section/news');
});

test('listeners are called when the device goes offline and when it is online again', async () => {
  const { context, page, load } = await openModules();
  const connectivity = await load<typeof import('./connectivity')>('platform/connectivity');
  const states = await connectivity.evaluateHandle(({ onConnectivityChange }) => {
    const states: boolean[] = [];
    onConnectivityChange((isConnected) => states.push(isConnected));
    return states;
  });
  await context.setOffline(true);
  await context.setOffline(false);
  await page.waitForFunction((states) => states.length === 2, states);
  expect(await states.jsonValue()).toEqual([false, true]);
});

test('the screen stays on while a caller requests it and the client is visible', async () => {
  const { page, load } = await openModules();
  await page.evaluate(() => {
    const locks = new Set<object>();
    Object.assign(globalThis, { locks });
    navigator.wakeLock.request = async () => {
      const lock = { release: async () => locks.delete(lock) };
      locks.add(lock);
      return lock as unknown as WakeLockSentinel;
    };
  });
  const keepAwake = await load<typeof import('./keepAwake')>('platform/keepAwake');
  const request = () => keepAwake.evaluateHandle(({ keepAwake }) => keepAwake());
  const hide = (state: string) =>
    page.evaluate((state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  const count = () => page.evaluate(() => locks.size);

  const [first, second] = [await request(), await request()];
  expect(await count()).toBe(1);
  await first.evaluate((release) => [release(), release()]);
  expect(await count()).toBe(1);
  await hide('hidden');
  expect(await count()).toBe(0);
  await hide('visible');
  expect(await count()).toBe(1);
  await second.evaluate((release) => release());
  expect(await count()).toBe(0);
});
declare const locks: Set<object>;
