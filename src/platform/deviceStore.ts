/**
 * Stores texts on the device. If the device has no storage or the storage is full, a text is only kept
 * until the client is closed.
 */
export interface DeviceStore {
  get(key: string): Promise<string | null>;
  /** Rejects if the storage is full. The device then keeps the old text for its next start. */
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

/**
 * Returns the browser's storage, or undefined if there is none or if the client isn't allowed to use
 * it. Both occur in web views.
 */
function findStorage(): Storage | undefined {
  try {
    localStorage.getItem('');
    return localStorage;
  } catch {
    return undefined;
  }
}

/** Synchronous access to the storage, for the few texts that are needed immediately at start. */
export const deviceStorage = findStorage();

const unsavedTexts = new Map<string, string>();

export const deviceStore: DeviceStore = {
  get: async (key) => unsavedTexts.get(key) ?? deviceStorage?.getItem(key) ?? null,
  async set(key, value) {
    unsavedTexts.set(key, value);
    if (!deviceStorage) return;
    deviceStorage.setItem(key, value);
    unsavedTexts.delete(key);
  },
  async remove(key) {
    unsavedTexts.delete(key);
    deviceStorage?.removeItem(key);
  },
};
