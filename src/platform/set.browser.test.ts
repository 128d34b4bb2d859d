import { expect, test } from 'vitest';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

test('the text direction that was forced holds after a restart, and only then', async () => {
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

test('the launch link survives a restart until somebody takes it, and comes once', async () => {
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

test('a link that is opened while the client runs reaches it', async () => {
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

test('the client hears when the set loses its connection and gets it back', async () => {
  const { context, page, load } = await openModules();
  const connectivity = await load<typeof import('./connectivity')>('platform/connectivity');
  const heard = await connectivity.evaluateHandle(({ onConnectivityChange }) => {
    const heard: boolean[] = [];
    onConnectivityChange((isConnected) => heard.push(isConnected));
    return heard;
  });
  await context.setOffline(true);
  await context.setOffline(false);
  await page.waitForFunction((heard) => heard.length === 2, heard);
  expect(await heard.jsonValue()).toEqual([false, true]);
});

test('the screen is kept on while somebody wants it and the client can be seen', async () => {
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
  const wish = () => keepAwake.evaluateHandle(({ keepAwake }) => keepAwake());
  const hide = (state: string) =>
    page.evaluate((state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, state);
  const count = () => page.evaluate(() => locks.size);

  const [first, second] = [await wish(), await wish()];
  expect(await count()).toBe(1);
  await first.evaluate((end) => [end(), end()]);
  expect(await count()).toBe(1);
  await hide('hidden');
  expect(await count()).toBe(0);
  await hide('visible');
  expect(await count()).toBe(1);
  await second.evaluate((end) => end());
  expect(await count()).toBe(0);
});
declare const locks: Set<object>;
