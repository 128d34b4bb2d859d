import { beforeEach, expect, test, vi } from 'vitest';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import type { RealmSettingsDocument } from '../../config/realmSettings';

beforeEach(() => {
  vi.resetModules();
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

/** A token with these claims, or none. */
const tokenOf = (claims?: object) =>
  claims && `e30.${btoa(JSON.stringify({ aud: 'ktx.corvane', sub: 'viewer', ...claims }))}.e30`;

interface Situation {
  claims?: object;
  realm?: Partial<RealmSettingsDocument>;
  link?: string;
}

/** A client whose preparation has ended; what comes then takes its time. */
async function client({ claims, realm, link }: Situation = {}) {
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
    prepare: async (controller: { follow(): void }) => controller.follow(),
    beginSession: async () => {},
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

const GUESTS_STAY_OUT = { fullGuestAccess: 'DISALLOWED' } as const;
const PROFILES = { profileConfiguration: { status: 'ALL' } } as const;
const NEWER = { appSettings: { ANDROID_TV: { supportedVersion: '2.7.1' } } };

test.each<[string, Situation, { session: string; route: string; delay: number }]>([
  ['nobody', {}, { session: 'LOGGED_OUT', route: 'Main', delay: 0 }],
  [
    'nobody, kept out',
    { realm: GUESTS_STAY_OUT },
    { session: 'LOGGED_OUT', route: 'Guest', delay: 0 },
  ],
  ['nobody, too old', { realm: NEWER }, { session: 'LOGGED_OUT', route: 'Main', delay: 0 }],
  ['a guest', { claims: { gue: true } }, { session: 'GUEST', route: 'Main', delay: 1000 }],
  [
    'a guest, kept out',
    { claims: { gue: true }, realm: GUESTS_STAY_OUT },
    { session: 'GUEST', route: 'Guest', delay: 1000 },
  ],
  ['a viewer', { claims: {} }, { session: 'LOGGED_IN', route: 'Main', delay: 1000 }],
  [
    'a viewer with profiles',
    { claims: {}, realm: PROFILES },
    { session: 'LOGGED_IN', route: 'Profile', delay: 1000 },
  ],
])('the first route of %s', async (_, situation, { session, route, delay }) => {
  const set = await client(situation);
  await set.start();
  expect(set.session()).toBe(session);
  if (delay) {
    await vi.advanceTimersByTimeAsync(delay - 1);
    expect(set.navigate).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
  }
  expect(set.navigate).toHaveBeenCalledExactlyOnceWith(route);
});

test('a session that cannot be read keeps nobody on the splash', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const set = await client({ claims: {} });
  const { $storage } = await import('../foundation/storage');
  vi.spyOn($storage, 'getTokens').mockRejectedValue(new Error('The storage is gone'));
  await set.start();
  await vi.advanceTimersByTimeAsync(1000);
  expect(set.navigate).toHaveBeenCalledExactlyOnceWith('Main');
});

const LINK = 'velmora://video/VOD/1';

test.each([
  ['', undefined],
  [' whatever link started it', LINK],
])('a client that is too old goes to the store%s, and stays there', async (_, link) => {
  const set = await client({ claims: {}, realm: NEWER, link });
  await set.start();
  await vi.advanceTimersByTimeAsync(5000);
  expect(set.navigate).toHaveBeenCalledExactlyOnceWith('Upgrade');
});

test.each<[string, Situation['realm'], string[][]]>([
  ['stays', {}, []],
  ['makes way for the store when the client is too old', NEWER, [['Upgrade']]],
])('the screen that a session’s end led to during the start %s', async (_, realm, routes) => {
  const set = await client({ claims: {}, realm });
  set.scene.name = 'Main';
  await set.start();
  await vi.advanceTimersByTimeAsync(5000);
  expect(set.navigate.mock.calls).toEqual(routes);
});

test('the first route is given up when a session’s end leads elsewhere at the last moment', async () => {
  const set = await client({ claims: {}, realm: PROFILES });
  await set.start();
  set.scene.name = 'Main';
  await vi.advanceTimersByTimeAsync(5000);
  expect(set.navigate).not.toHaveBeenCalled();
});

test.each<[string, Situation]>([
  ['a viewer', { claims: {} }],
  ['who came by a link', { claims: {}, link: LINK }],
  ['nobody', {}],
])(
  'settings that change reach %s; a newer version leaves a session only the store',
  async (_, situation) => {
    const set = await client(situation);
    await set.start();
    await set.changeRealm({ hasLive: false });
    expect(set.controller.read().realmData.settings.hasLive).toBe(false);

    await set.changeRealm({ hasLive: false, ...NEWER });
    await vi.advanceTimersByTimeAsync(2000);
    expect(set.resetTo.mock.calls).toEqual(situation.claims ? [['Upgrade']] : []);
  },
);

test('who comes back finds new settings, and screens are told to renew their sections', async () => {
  const set = await client({ claims: {} });
  await set.start();
  await vi.advanceTimersByTimeAsync(1000);
  set.dispatch.mockClear();

  set.controller.onAppState('background', 'active');
  set.controller.onAppState('inactive', 'background');
  expect(set.$realm.fetch).not.toHaveBeenCalled();
  set.controller.onAppState('active', 'background');
  expect(set.$realm.fetch).toHaveBeenCalledOnce();
  expect(set.dispatch.mock.calls).toMatchObject([
    [{ type: '[AppLocus] SET', payload: { status: 'background' } }],
    [{ type: '[Content] OUTDATE_SECTIONS' }],
    [{ type: '[AppLocus] SET', payload: { status: 'active' } }],
  ]);

  set.scene.name = 'Subscriptions';
  set.dispatch.mockClear();
  set.controller.onAppState('active', 'background');
  expect(set.dispatch.mock.calls).toEqual([[{ type: '[Content] OUTDATE_SECTIONS' }]]);
});

test('a client that closes goes nowhere any more', async () => {
  const set = await client({ claims: {} });
  await set.start();
  set.controller.stop();
  await vi.advanceTimersByTimeAsync(5000);
  expect(set.navigate).not.toHaveBeenCalled();
});
