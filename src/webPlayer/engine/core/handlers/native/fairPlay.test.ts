/*
 * Runs the FairPlay key exchange against a mock of Safari's API, since the tests run outside
 * Safari. `fetchKey` resolves once the session has its listeners; the licence itself is requested
 * only when a test dispatches the key message. The tests therefore await `fetchKey` first, and
 * then poll for the outcome.
 */
import { expect, test, vi } from 'vitest';
import { fetchKey, type NeedKeyEvent } from './fairPlay';

const utf16 = (text: string) => new Uint8Array(Buffer.from(text, 'utf16le'));

/**
 * Mocks the DRM API of Safari. Returns the event of a video element that needs a decryption key, and
 * the mocked key session.
 */
function mockNeedKey() {
  // A real `EventTarget` lets the tests dispatch session events to the listeners that `fetchKey`
  // adds.
  const session = Object.assign(new EventTarget(), { update: vi.fn() });
  const createSession = vi.fn((_contentType: string, _initData: Uint8Array) => session);
  vi.stubGlobal(
    'WebKitMediaKeys',
    class {
      createSession = createSession;
    },
  );
  const target = {
    webkitKeys: undefined as object | undefined,
    // Store the keys as Safari's element does: `fetchKey` reads `webkitKeys` again after setting
    // them, and fails if it is still missing.
    webkitSetMediaKeys(keys: object) {
      target.webkitKeys = keys;
    },
  };
  const event = { target, initData: utf16('\u0014\u0000skd://film-1') };
  return { session, createSession, event: event as unknown as NeedKeyEvent };
}

const message = Object.assign(new Event('webkitkeymessage'), { message: utf16('challenge') });

test('an element that needs a key gets the licence for it', async () => {
  const { session, createSession, event } = mockNeedKey();
  const getLicense = vi.fn(async () => utf16('licence'));
  const onFailure = vi.fn();
  await fetchKey({ getCertificate: async () => utf16('ab'), getLicense }, event, onFailure);

  const [, request = new Uint8Array()] = createSession.mock.calls[0] ?? [];
  const id = utf16('film-1');
  // Lengths count bytes, not characters, and are little-endian: `film-1` has 6 characters and so
  // 12 bytes, giving 12, 0, 0, 0. The certificate `ab` takes 4 bytes.
  const expected = [...event.initData, id.length, 0, 0, 0, ...id, 4, 0, 0, 0, ...utf16('ab')];
  expect([...request]).toEqual(expected);

  session.dispatchEvent(message);
  // The licence arrives through a promise, so `update` is called only after `dispatchEvent` has
  // returned.
  await vi.waitFor(() => expect(session.update).toHaveBeenCalledWith(utf16('licence')));
  expect(getLicense).toHaveBeenCalledWith({
    target: { contentId: 'film-1' },
    message: utf16('challenge'),
  });
  expect(onFailure).not.toHaveBeenCalled();
});

test('a rejected licence request is reported', async () => {
  const { session, event } = mockNeedKey();
  const rejection = new Error('403');
  const onFailure = vi.fn();
  const getLicense = () => Promise.reject(rejection);
  await fetchKey({ getCertificate: async () => utf16(''), getLicense }, event, onFailure);
  session.dispatchEvent(message);
  // `fetchKey` has already resolved by now, so the rejection can reach the caller only through the
  // callback.
  await vi.waitFor(() => expect(onFailure).toHaveBeenCalledWith(rejection));
});
