import { beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => vi.resetModules());

const full = new Error('The device is full');
const locked = new Error('The client may not read');

const fail = (error: Error) => () => {
  throw error;
};

test('a text that the device cannot store can be read until the client ends', async () => {
  const removeItem = vi.fn();
  vi.stubGlobal('localStorage', { getItem: () => 'old', setItem: fail(full), removeItem });
  const { deviceStore } = await import('./deviceStore');
  await expect(deviceStore.set('authToken', 'new')).rejects.toBe(full);
  expect(await deviceStore.get('authToken')).toBe('new');
  await deviceStore.remove('authToken');
  expect(removeItem).toHaveBeenCalledWith('authToken');
  expect(await deviceStore.get('authToken')).toBe('old');
});

test.each([
  ['without storage', undefined],
  ['whose storage is null', null],
  ['that denies access to its storage', { getItem: fail(locked), setItem() {} }],
])(
  'a device %s keeps texts until the client ends, and its text direction cannot be changed',
  async (_, memory) => {
    vi.stubGlobal('localStorage', memory);
    const { deviceStore } = await import('./deviceStore');
    await deviceStore.set('realm', 'corvane');
    expect(await deviceStore.get('realm')).toBe('corvane');
    await deviceStore.remove('realm');
    expect(await deviceStore.get('realm')).toBeNull();

    const { textDirection } = await import('./textDirection');
    expect([textDirection.isRightToLeft, textDirection.force(true)]).toEqual([false, false]);
  },
);
