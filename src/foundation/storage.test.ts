/*
 * Checks how stored tokens are read, dropped and replaced. The first tests use a storage in memory
 * and tokens made by `tokenWith`. The later ones stub `localStorage` and import the modules anew,
 * because `$storage` is chosen when its module is evaluated. A recurring rule is that a session
 * that the client can't use must be gone from the storage too, not just from the result.
 */
import { expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';
import { MemoryStorageProvider } from './storage';

/**
 * The signature is a plain word, because `jwtDecode` reads the claims without verifying it.
 */
const tokenWith = (claims: object) =>
  `e30.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.signature`;

const ours = tokenWith({ aud: 'ktx.corvane' });
const none = { authToken: null, refreshToken: null };

// `undefined` as the expected pair means that the stored tokens come back unchanged.
test.each([
  ['a pair of this realm', { refresh: ours }, { authToken: 'session', refreshToken: ours }],
  ['a pair of several realms', { refresh: tokenWith({ aud: ['a', 'ktx.corvane'] }) }, undefined],
  ['a pair of another realm', { refresh: tokenWith({ aud: 'ktx.other' }) }, none],
  ['a refresh token that names no realm', { refresh: tokenWith({}) }, none],
  ['a refresh token that cannot be read', { refresh: 'no token' }, none],
  ['an auth token, but no refresh token', {}, none],
])('getTokens with %s', async (_, stored, tokens) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const storage = MemoryStorageProvider();
  const entries: Record<string, string> = { realm: 'ktx.corvane', authToken: 'session', ...stored };
  for (const [key, value] of Object.entries(entries)) await storage.set(key, value);

  const expected = tokens ?? { authToken: 'session', refreshToken: entries.refresh };
  expect(await storage.getTokens()).toEqual(expected);
  // Looks into the storage itself, because a rejected pair must also be removed there. A missing
  // key gives undefined, hence `?? null`.
  expect((await storage.get('authToken')) ?? null).toBe(expected.authToken);
});

test('reading the tokens of an empty storage does not remove those that a sign-in stores meanwhile', async () => {
  const storage = MemoryStorageProvider();
  // Not awaited: the three reads begin while the storage is empty, and the new tokens are stored
  // before the result is used. Removing tokens at that point would delete the new session.
  const tokens = storage.getTokens();
  await storage.set('authToken', 'session');
  await storage.set('refresh', ours);
  expect(await tokens).toEqual(none);
  expect(await storage.get('refresh')).toBe(ours);
});

test('the claims of the session are empty without a session', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const storage = MemoryStorageProvider();
  expect(await storage.getDecodedToken()).toEqual({});
  expect(warn).toHaveBeenCalledOnce();
  await storage.set('authToken', tokenWith({ sub: 'viewer', gue: true }));
  expect(await storage.getDecodedToken()).toEqual({ sub: 'viewer', gue: true });
});

test.each([
  ['androidtv', 'authToken'],
  ['tizen', 'velmora-tv_ktx.corvane_authToken'],
])('on %s, the auth token is stored as "%s"', async (PLATFORM, key) => {
  const setItem = vi.fn();
  vi.stubGlobal('localStorage', { setItem, getItem: () => null });
  vi.resetModules();
  vi.doMock('../../config/build', () => environmentOf({ PLATFORM }));
  const { $storage } = await import('./storage');
  await $storage.set('authToken', 'session');
  expect(setItem).toHaveBeenCalledWith(key, 'session');
});

test.each([
  ['never fits', 0, undefined],
  ['only fits in place of the old one', 1, 'next'],
])(
  'after a restart, the previous viewer is not back if the new session %s',
  async (_, size, kept) => {
    const stored = new Map([['authToken', 'previous']]);
    vi.spyOn(console, 'warn').mockReturnValue();
    vi.stubGlobal('localStorage', {
      getItem: (key: string) => stored.get(key) ?? null,
      removeItem: (key: string) => void stored.delete(key),
      setItem(key: string, text: string) {
        // Replacing a key counts as well. With size 1, the first attempt fails, the old token is
        // removed and the second attempt fits. With size 0, both attempts fail and nothing is
        // left.
        if (stored.size >= size) throw new Error('The device is full');
        stored.set(key, text);
      },
    });
    vi.resetModules();
    vi.doUnmock('../../config/build');
    const { $tokens } = await import('./tokens');
    await $tokens.begin({ authorisationToken: 'next' });
    // Holds for both rows: the new session is in use even if it could not be stored.
    expect(await $tokens.getAuthToken()).toBe('next');
    expect(stored.get('authToken')).toBe(kept);
  },
);
