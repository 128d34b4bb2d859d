import { beforeEach, expect, test, vi } from 'vitest';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import type { RealmSettingsDocument } from '../../config/realmSettings';

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

/**
 * Creates an auth token with these claims. Returns undefined without claims, for a client without a
 * session.
 */
const tokenOf = (claims?: object) =>
  claims && `e30.${btoa(JSON.stringify({ aud: 'ktx.corvane', sub: 'viewer', ...claims }))}.e30`;

interface Situation {
  claims?: object;
  realm?: Partial<RealmSettingsDocument>;
  link?: string;
}

/**
 * Creates a client without the real `prepare()`. The returned `start` waits until the client can open
 * its first screen.
 */
async function createClient({ claims, realm, link }: Situation = {}) {
  const navigate = vi.fn();
  const resetTo = vi.fn();
  const scene = { name: 'Splash', params: {} };
  vi.doMock('../navigation/navigator', () => ({
    navigate: (name: string) => {
      scene.name = name;
      navigate(name);
    },
    resetTo,
    isOpen: (name: string) => name === scene.name,
    getActiveRoute: () => scene,
    getActiveSceneName: () => scene.name,
  }));
  vi.doMock('../platform/links', () => ({ launchLink: () => link ?? null, onLinkOpened: vi.fn() }));
  vi.doMock('./preparation', () => ({
    prepare: async (controller: { addListeners(): void }) => controller.addListeners(),
    startSession: async () => {},
  }));

  const { $storage, StorageKeys } = await import('../foundation/storage');
  const token = tokenOf(claims);
  if (token) {
    await $storage.set(StorageKeys.AUTH_TOKEN, token);
    await $storage.set(StorageKeys.REFRESH_TOKEN, token);
    await $storage.set(StorageKeys.REALM, 'ktx.corvane');
  }
  const { $realm } = await import('../foundation/realm/service');
  const settingsOf = (changes: typeof realm) => ({
    ...structuredClone(builtInRealmSettings),
    ...changes,
  });
  await $realm.processRawData(settingsOf(realm));
  vi.spyOn($realm, 'fetch').mockResolvedValue($realm.data);

  const { createClientStore } = await import('../../test/clientStore');
  const store = createClientStore();
  const dispatch = vi.spyOn(store, 'dispatch');
  const { AppController } = await import('./AppController');
  const controller = new AppController();
  const { $authentication } = await import('../session/authentication');
  return {
    controller,
    scene,
    navigate,
    resetTo,
    dispatch,
    store,
    $realm,
    session: () => $authentication.sessionState,
    changeRealm: (changes: typeof realm) => $realm.processRawData(settingsOf(changes)),
    async start() {
      controller.start();
      await vi.advanceTimersByTimeAsync(2000);
    },
  };
}

const NO_GUEST_ACCESS = { fullGuestAccess: 'DISALLOWED' } as const;
const PROFILES = { profileConfiguration: { status: 'ALL' } } as const;
const NEWER_VERSION_REQUIRED = { appSettings: { ANDROID_TV: { supportedVersion: '2.7.1' } } };

test.each<[string, Situation, { session: string; route: string; delay: number }]>([
  ['a viewer without a session', {}, { session: 'LOGGED_OUT', route: 'Main', delay: 0 }],
  [
    'a viewer without a session, if guests are not allowed',
    { realm: NO_GUEST_ACCESS },
    { session: 'LOGGED_OUT', route: 'Guest', delay: 0 },
  ],
  [
    'a viewer without a session, if the client is outdated',
    { realm: NEWER_VERSION_REQUIRED },
    { session: 'LOGGED_OUT', route: 'Main', delay: 0 },
  ],
  ['a guest', { claims: { gue: true } }, { session: 'GUEST', route: 'Main', delay: 1000 }],
  [
    'a guest, if guests are not allowed',
    { claims: { gue: true }, realm: NO_GUEST_ACCESS },
    { session: 'GUEST', route: 'Guest', delay: 1000 },
  ],
  ['a viewer', { claims: {} }, { session: 'LOGGED_IN', route: 'Main', delay: 1000 }],
  [
    'a viewer with profiles',
    { claims: {}, realm: PROFILES },
    { session: 'LOGGED_IN', route: 'Profile', delay: 1000 },
  ],
])('the first screen of %s', async (_, situation, { session, route, delay }) => {
  const client = await createClient(situation);
  await client.start();
  expect(client.session()).toBe(session);
  if (delay) {
    await vi.advanceTimersByTimeAsync(delay - 1);
    expect(client.navigate).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
  }
  expect(client.navigate).toHaveBeenCalledExactlyOnceWith(route);
});

test('the first screen opens even if the session cannot be read', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const client = await createClient({ claims: {} });
  const { $storage } = await import('../foundation/storage');
  vi.spyOn($storage, 'getTokens').mockRejectedValue(new Error('The storage is gone'));
  await client.start();
  await vi.advanceTimersByTimeAsync(1000);
  expect(client.navigate).toHaveBeenCalledExactlyOnceWith('Main');
});

const LINK = 'velmora://video/VOD/1';

test.each([
  ['', undefined],
  [', even if a link has started it,', LINK],
])('an outdated client%s only opens the upgrade screen', async (_, link) => {
  const client = await createClient({ claims: {}, realm: NEWER_VERSION_REQUIRED, link });
  await client.start();
  await vi.advanceTimersByTimeAsync(5000);
  expect(client.navigate).toHaveBeenCalledExactlyOnceWith('Upgrade');
});

test.each<[string, Situation['realm'], string[][]]>([
  ['stays open', {}, []],
  [
    'is replaced by the upgrade screen if the client is outdated',
    NEWER_VERSION_REQUIRED,
    [['Upgrade']],
  ],
])(
  'a screen that opens during the start because the session has ended %s',
  async (_, realm, routes) => {
    const client = await createClient({ claims: {}, realm });
    client.scene.name = 'Main';
    await client.start();
    await vi.advanceTimersByTimeAsync(5000);
    expect(client.navigate.mock.calls).toEqual(routes);
  },
);

test('the first screen does not open if the end of the session has opened another one', async () => {
  const client = await createClient({ claims: {}, realm: PROFILES });
  await client.start();
  client.scene.name = 'Main';
  await vi.advanceTimersByTimeAsync(5000);
  expect(client.navigate).not.toHaveBeenCalled();
});

test.each<[string, Situation]>([
  ['a viewer', { claims: {} }],
  ['a viewer who has opened a link', { claims: {}, link: LINK }],
  ['a viewer without a session', {}],
])(
  'new settings apply for %s, and can require an upgrade if there is a session',
  async (_, situation) => {
    const client = await createClient(situation);
    await client.start();
    await client.changeRealm({ hasLive: false });
    expect(client.controller.read().realmData.settings.hasLive).toBe(false);

    await client.changeRealm({ hasLive: false, ...NEWER_VERSION_REQUIRED });
    await vi.advanceTimersByTimeAsync(2000);
    expect(client.resetTo.mock.calls).toEqual(situation.claims ? [['Upgrade']] : []);
  },
);

test('when the client returns to the foreground, settings are reloaded and sections are outdated', async () => {
  const client = await createClient({ claims: {} });
  await client.start();
  await vi.advanceTimersByTimeAsync(1000);
  client.dispatch.mockClear();

  client.controller.onAppState('background', 'active');
  client.controller.onAppState('inactive', 'background');
  expect(client.$realm.fetch).not.toHaveBeenCalled();
  client.controller.onAppState('active', 'background');
  expect(client.$realm.fetch).toHaveBeenCalledOnce();
  expect(client.dispatch.mock.calls).toMatchObject([
    [{ type: '[AppLocus] SET', payload: { status: 'background' } }],
    [{ type: '[Content] OUTDATE_SECTIONS' }],
    [{ type: '[AppLocus] SET', payload: { status: 'active' } }],
  ]);

  client.scene.name = 'Subscriptions';
  client.dispatch.mockClear();
  client.controller.onAppState('active', 'background');
  expect(client.dispatch.mock.calls).toEqual([[{ type: '[Content] OUTDATE_SECTIONS' }]]);
});

test('a stopped client does not open the first screen', async () => {
  const client = await createClient({ claims: {} });
  await client.start();
  client.controller.stop();
  await vi.advanceTimersByTimeAsync(5000);
  expect(client.navigate).not.toHaveBeenCalled();
});
