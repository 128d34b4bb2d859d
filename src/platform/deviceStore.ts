/**
 * Texts that outlive a run. A key that was never set reads as null. A write that does not fit into the
 * device's memory fails, but the text holds for the run: without it nobody gets anywhere. On a device
 * without a memory all texts do.
 */
export interface DeviceStore {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

/** Some web views have no memory, or none that the client may read. */
function findMemory(): Storage | undefined {
  try {
    localStorage.getItem('');
    return localStorage;
  } catch {
    return undefined;
  }
}

/** For the few things that must be known before anything asynchronous ends. */
export const deviceMemory = findMemory();

const held = new Map<string, string>();

export const deviceStore: DeviceStore = {
  get: async (key) => held.get(key) ?? deviceMemory?.getItem(key) ?? null,
  async set(key, value) {
    held.set(key, value);
    if (!deviceMemory) return;
    deviceMemory.setItem(key, value);
    held.delete(key);
  },
  async remove(key) {
    held.delete(key);
    deviceMemory?.removeItem(key);
  },
};
