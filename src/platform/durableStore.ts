import { deviceStorage } from './deviceStore';

const TEXTS = 'texts';

/**
 * Time after which the client no longer waits for the database, in milliseconds: damaged databases may
 * never answer.
 */
const TIMEOUT_MS = 5000;

const open = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('durableStore');
    request.onupgradeneeded = () => request.result.createObjectStore(TEXTS);
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

/**
 * Replaces a text in the database with the result of `change`. Nothing else can change the text in
 * between, not even another tab. Resolves when the new text is on the disk.
 */
async function changeInDatabase(key: string, change: (text: string | undefined) => string) {
  const database = await open();
  try {
    await new Promise<void>((resolve, reject) => {
      const transaction = database.transaction(TEXTS, 'readwrite', { durability: 'strict' });
      const texts = transaction.objectStore(TEXTS);
      const request = texts.get(key);
      // Write the text even if it's unchanged: a database that accepts no changes is then noticed when a
      // text is read, and a later payment doesn't have to wait for the timeout.
      request.onsuccess = () => texts.put(change(request.result), key);
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error);
    });
  } finally {
    database.close();
  }
}

/** Whether the database hasn't answered in time. The client doesn't wait for it again until it answers. */
let isStuck = false;

/** Resolves when a request to the database has ended, but at the latest after the timeout. */
const waitForDatabase = (request: Promise<void>) =>
  new Promise<void>((resolve) => {
    function giveUp() {
      isStuck = true;
      console.warn("The browser's database doesn't answer");
      resolve();
    }
    const timer = setTimeout(giveUp, isStuck ? 0 : TIMEOUT_MS);
    request
      .catch((error) => console.warn("The browser's database can't be used", error))
      .then(() => {
        clearTimeout(timer);
        isStuck = false;
        resolve();
      });
  });

/*
 * Each text has a copy in the database, one in `localStorage` and one in memory, so that a device with a
 * damaged database or a full storage still knows it. A copy begins with the number of its changes, such
 * as "3 text": the one with the most changes is the current one.
 */
const copiesInMemory = new Map<string, string>();

const countChanges = (copy: string) => Number.parseInt(copy, 10) || 0;
const getText = (copy: string) => (copy ? copy.replace(/^\d+ /, '') : null);

/** Returns the current copy, or an empty string if the text doesn't exist. */
const findCurrentCopy = (key: string, copyInDatabase = '') =>
  [copyInDatabase, deviceStorage?.getItem(key) ?? '', copiesInMemory.get(key) ?? ''].reduce(
    (current, copy) => (copy && countChanges(copy) >= countChanges(current) ? copy : current),
  );

function saveOutsideDatabase(key: string, copy: string) {
  copiesInMemory.set(key, copy);
  try {
    deviceStorage?.setItem(key, copy);
  } catch (error) {
    console.warn('A text is only kept until the client is closed', error);
  }
}

/** Replaces a text with the result of `change`, if there is one, and brings all copies up to date. */
async function update(key: string, change?: (text: string | null) => string) {
  let isChanged = !change;
  function updateCopy(copyInDatabase?: string) {
    let copy = findCurrentCopy(key, copyInDatabase);
    // Change the text only once: the database may still answer after the timeout, and then only gets
    // the current copy.
    if (change && !isChanged) copy = `${countChanges(copy) + 1} ${change(getText(copy))}`;
    isChanged = true;
    if (copy) saveOutsideDatabase(key, copy);
    return copy;
  }
  await waitForDatabase(changeInDatabase(key, updateCopy));
  if (!isChanged) updateCopy();
}

/**
 * Stores texts that must survive a power cut immediately after they were stored. Browsers write
 * `localStorage` to the disk only after up to a minute, so the texts are also in a database. If the
 * database doesn't work, the texts may be lost in a power cut, and if the storage is full as well, when
 * the client is closed: viewers of these devices must still be able to pay.
 */
export const durableStore = {
  async get(key: string): Promise<string | null> {
    await update(key);
    return getText(findCurrentCopy(key));
  },
  /**
   * Replaces a text with the result of `change`, which is called with the current one. Nothing else can
   * change the text in between. Never rejects.
   */
  change: (key: string, change: (text: string | null) => string): Promise<void> =>
    update(key, change),
};
