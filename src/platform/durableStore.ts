import { type DeviceStore, deviceStore } from './deviceStore';

const TEXTS = 'texts';

const open = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('durableStore');
    request.onupgradeneeded = () => request.result.createObjectStore(TEXTS);
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

/** Runs a request in the database. Resolves with its result when the changes are on the disk. */
async function run<Result>(
  mode: IDBTransactionMode,
  createRequest: (texts: IDBObjectStore) => IDBRequest<Result>,
) {
  const database = await open();
  try {
    return await new Promise<Result>((resolve, reject) => {
      const transaction = database.transaction(TEXTS, mode, { durability: 'strict' });
      const request = createRequest(transaction.objectStore(TEXTS));
      transaction.oncomplete = () => resolve(request.result);
      transaction.onabort = () => reject(transaction.error);
    });
  } finally {
    database.close();
  }
}

const databaseStore: DeviceStore = {
  get: async (key) => (await run('readonly', (texts) => texts.get(key))) ?? null,
  set: async (key, value) => void (await run('readwrite', (texts) => texts.put(value, key))),
  remove: (key) => run('readwrite', (texts) => texts.delete(key)),
};

let store: Promise<DeviceStore> | undefined;

/**
 * Returns the store for this run of the client. Devices whose browser can't open the database use
 * `deviceStore` instead: their viewers must still be able to pay.
 */
function findStore() {
  store ??= open().then(
    (database) => {
      database.close();
      return databaseStore;
    },
    (error) => {
      console.warn("The browser's database can't be opened", error);
      return deviceStore;
    },
  );
  return store;
}

/**
 * Stores texts that must survive a power cut immediately after they were stored. Browsers write
 * `localStorage`, which `deviceStore` uses, to the disk only after up to a minute.
 */
export const durableStore: DeviceStore = {
  get: async (key) => (await findStore()).get(key),
  set: async (key, value) => (await findStore()).set(key, value),
  remove: async (key) => (await findStore()).remove(key),
};
