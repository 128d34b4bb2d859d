/**
 * Texts that outlive a run. A key that was never set reads as null; a write that does not fit into
 * the device's memory fails.
 */
export interface DeviceStore {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

export const deviceStore: DeviceStore = {
  get: async (key) => localStorage.getItem(key),
  set: async (key, value) => localStorage.setItem(key, value),
  remove: async (key) => localStorage.removeItem(key),
};

/** A set without a memory of its own, or one that forbids it to the client. */
export function hasDeviceStore(): boolean {
  try {
    return globalThis.localStorage !== undefined;
  } catch {
    return false;
  }
}
