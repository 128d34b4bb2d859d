import { expect, test } from 'vitest';
import { runInPage } from '../../test/runInPage';
import { openModules, withTelevision } from '../../test/television';

withTelevision();

type Store = typeof import('./durableStore');

// These functions run in the page. They damage the browser's database.
const holdDatabase = () => {
  indexedDB.open = () => ({}) as IDBOpenDBRequest;
};
function holdConfirmations() {
  IDBObjectStore.prototype.put = function () {
    this.transaction.oncomplete = null;
    return {} as IDBRequest<IDBValidKey>;
  };
}
function rejectChanges() {
  IDBObjectStore.prototype.put = function () {
    this.transaction.abort();
    return {} as IDBRequest<IDBValidKey>;
  };
}
/** Blocks the database for 7 seconds, which is longer than the client waits for it. */
function delayAnswers() {
  const end = performance.now() + 7000;
  indexedDB.open('durableStore').onsuccess = ({ target }) => {
    const database = (target as IDBOpenDBRequest).result;
    const texts = database.transaction('texts', 'readwrite').objectStore('texts');
    const keepBusy = () => {
      if (performance.now() < end) texts.get('').onsuccess = keepBusy;
    };
    keepBusy();
  };
}

const cutPower = () => localStorage.clear();

test.each([
  ['the power fails before the browser has written localStorage', () => {}, cutPower],
  ['the database is full', rejectChanges, () => {}],
  ['the database never answers', holdDatabase, () => {}],
  ['the database never confirms a change', holdConfirmations, () => {}],
  ['the database answers late, and then the power fails', delayAnswers, cutPower],
])('a text survives a restart if %s', async (_, damage, endClient) => {
  const { page, load } = await openModules({ isIsolated: true });
  const append = async (word: string) =>
    (await load<Store>('platform/durableStore')).evaluate(async ({ durableStore }, word) => {
      await durableStore.change('key', (text) => `${text ?? ''}${word}`);
      return durableStore.get('key');
    }, word);
  await append('a');
  await page.evaluate(damage);
  expect(await append('b')).toBe('ab');
  // The client waits for the database only once.
  const start = performance.now();
  expect(await append('c')).toBe('abc');
  expect(performance.now() - start).toBeLessThan(4000);
  if (damage === delayAnswers) await page.waitForTimeout(3000);
  await page.evaluate(endClient);
  await page.reload();
  expect(await append('d')).toBe('abcd');
});

test('two tabs can change a text at the same time', async () => {
  const { context, page } = await openModules({ isIsolated: true });
  const other = await context.newPage();
  await other.goto(page.url());
  const stores = await Promise.all(
    [page, other].map((tab) => runInPage<Store>(tab, `import('/src/platform/durableStore.ts')`)),
  );
  const appendOften = ({ durableStore }: Store) =>
    Promise.all(
      Array.from({ length: 50 }, () => durableStore.change('key', (text) => `${text ?? ''}a`)),
    );
  await Promise.all(stores.map((store) => store.evaluate(appendOften)));
  const text = await stores[0]?.evaluate(({ durableStore }) => durableStore.get('key'));
  expect(text).toHaveLength(100);
});
