import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import type { RealmSettingsDocument } from '../../config/realmSettings';
import type { TokenClaims } from '../foundation/storage';

vi.mock('../navigation/navigator');
vi.mock('../alerts/showAlert');
vi.mock('../platform/connectivity');

beforeEach(() => {
  vi.resetModules();
  vi.clearAllMocks();
  for (const kind of ['warn', 'debug'] as const) {
    vi.spyOn(console, kind).mockImplementation(() => {});
  }
});

const tokenOf = (claims: TokenClaims) =>
  `e30.${btoa(JSON.stringify({ aud: 'ktx.corvane', ...claims }))}.e30`;
const pairFor = (claims: TokenClaims) => ({
  authorisationToken: tokenOf(claims),
  refreshToken: tokenOf(claims),
});

interface Situation {
  /** Whose session is kept on the set. */
  kept?: TokenClaims;
  realm?: Partial<RealmSettingsDocument>;
  /** What the service says; nothing when it does not answer. */
  answer?: object;
}

/** A client with a session of its own, and a streaming service that always says the same. */
async function session({ kept, realm, answer }: Situation) {
  const { $storage, StorageKeys } = await import('../foundation/storage');
  const keys = [StorageKeys.AUTH_TOKEN, StorageKeys.REFRESH_TOKEN];
  for (const key of keys) await (kept ? $storage.set(key, tokenOf(kept)) : $storage.remove(key));
  await $storage.set(StorageKeys.REALM, 'ktx.corvane');
  await $storage.set('cookiePolicyAgreed', 'true');
  const { $realm } = await import('../foundation/realm/service');
  await $realm.processRawData({
    ...structuredClone(builtInRealmSettings),
    hasLive: false,
    ...realm,
  });
  const { createClientStore } = await import('../../test/clientStore');
  const store = createClientStore();
  const { CurrentRouteActions } = await import('../lib/store/currentRoute');
  store.dispatch(CurrentRouteActions.setCurrentRoute({ name: 'Main' }));
  const { $http } = await import('../foundation/http/client');
  const post = vi.spyOn($http, 'post');
  post.mockImplementation(async () => answer && ({ parsedData: answer } as never));
  const { $authentication } = await import('./authentication');
  await $authentication.initState();

  const connectivity = vi.mocked(await import('../platform/connectivity'));
  connectivity.isConnected.mockReturnValue(true);
  const navigator = vi.mocked(await import('../navigation/navigator'));
  const { showAlert } = vi.mocked(await import('../alerts/showAlert'));
  return {
    $authentication,
    store,
    post,
    connectivity,
    navigator,
    route: () => navigator.resetTo.mock.lastCall?.[0],
    alert: () => showAlert.mock.lastCall?.[0].subtitle,
    /** Whether the alert's button leads back from the screen below. */
    leadsBack() {
      navigator.goBack.mockClear();
      showAlert.mock.lastCall?.[0].buttons[0]?.onPress?.();
      return navigator.goBack.mock.calls.length > 0;
    },
    agreed: () => $storage.get('cookiePolicyAgreed'),
    token: () => $storage.get(StorageKeys.AUTH_TOKEN),
    refreshToken: () => $storage.get(StorageKeys.REFRESH_TOKEN),
  };
}

const PROFILES = { profileConfiguration: { status: 'ALL' } } as const;
const CLOSED = { allowGuestSchedule: false, fullGuestAccess: 'DISALLOWED' } as const;
const robin = { sub: 'robin', pro: { id: 'p1', tp: 'c' } } as const;

test.each([
  ['another viewer', { sub: 'ada' }, {}, { agreed: 'false', route: 'Main' }],
  ['the same viewer again', { sub: 'robin' }, {}, { agreed: 'true', route: 'Main' }],
  ['a realm with profiles', undefined, PROFILES, { agreed: 'false', route: 'Profile' }],
])('signing in: %s', async (_, kept, realm, expected) => {
  const client = await session({ kept, realm, answer: pairFor(robin) });
  const dispatch = vi.spyOn(client.store, 'dispatch');
  const { $authentication } = client;
  $authentication.typedAddress = 'r@x.test';
  const answer = await $authentication.authenticate({ id: 'r@x.test', secret: 'hush' }, 'id');

  expect(answer).toEqual({ id: 'robin' });
  const expectedSession = { isLoggedIn: true, isKidsProfile: true, typedAddress: '' };
  expect($authentication).toMatchObject(expectedSession);
  expect({ agreed: await client.agreed(), route: client.route() }).toEqual(expected);
  const asked = dispatch.mock.calls.map(([{ type }]) => type);
  expect(asked.filter((type) => type === '[Content] FETCH_REQUEST')).toHaveLength(1);
  expect(asked).toContain('[Profile] FETCH_REQUEST');
});

test('whoever signs in on a set that has no room for anything is in all the same', async () => {
  const client = await session({ answer: pairFor(robin) });
  const { deviceStore } = await import('../platform/deviceStore');
  vi.spyOn(deviceStore, 'set').mockRejectedValue(new Error('The set is full'));
  const { $authentication, route } = client;
  expect(await $authentication.authenticate({ id: 'r' }, 'id')).toEqual({ id: 'robin' });
  expect(route()).toBe('Main');
});

test.each([
  ['half a session', { authorisationToken: 'a' }, true, 'sorrySomethingWentWrong'],
  ['no answer', undefined, true, 'sorrySomethingWentWrong'],
  ['no network', undefined, false, 'unfortunatelyYouAreOffline'],
])('%s leaves everything as it was', async (_, answer, isConnected, alert) => {
  const client = await session({ kept: { sub: 'ada' }, answer });
  client.connectivity.isConnected.mockReturnValue(isConnected);
  const before = await client.token();
  const { $authentication } = client;
  const told = await $authentication.authenticate({ id: 'r', secret: 's' }, 'id');
  expect([told, client.alert()]).toEqual([{ problem: alert }, alert]);
  expect(await $authentication.loginWithAnchor('anchor', '1234')).toBe(alert);
  expect(await client.token()).toBe(before);
  expect($authentication.isLoggedIn).toBe(true);
  expect(client.route()).toBeUndefined();
});

test.each([
  ['nobody in', {}, { state: 'LOGGED_OUT', route: 'Guest' }],
  ['guests see the schedule', { allowGuestSchedule: true }, { state: 'GUEST', route: 'Guest' }],
  ['guests see all', { fullGuestAccess: 'ALLOWED' }, { state: 'GUEST', route: 'Main' }],
] as const)('signing out of a realm that lets %s', async (_, settings, expected) => {
  const realm = { ...CLOSED, ...settings } as const;
  const client = await session({ kept: robin, realm, answer: pairFor({ sub: 'g', gue: true }) });
  const { $authentication, store } = client;
  const { UserProfileActions } = await import('../lib/store/userProfile/actions');
  store.dispatch(UserProfileActions.setPinSuccess({ pin: '4711' }));

  const dispatch = vi.spyOn(store, 'dispatch');
  await $authentication.logout();
  expect({ state: $authentication.sessionState, route: client.route() }).toEqual(expected);
  const asksForHome = dispatch.mock.calls.some(([{ type }]) => type === '[Content] FETCH_REQUEST');
  expect(asksForHome).toBe(expected.route === 'Main');
  expect($authentication.profileState).toBeUndefined();
  expect(JSON.stringify(store.getState())).not.toContain('4711');
  expect(Boolean(await client.token())).toBe(expected.state === 'GUEST');
});

test('whoever redeems a code as a child is one at once', async () => {
  const { $authentication, route } = await session({
    kept: { sub: 'ada' },
    answer: pairFor(robin),
  });
  await $authentication.loginWithAnchor('anchor', '1234');
  expect($authentication).toMatchObject({ isLoggedIn: true, isKidsProfile: true });
  expect(route()).toBe('Main');
});

test('another profile sees its own titles, and the account stays', async () => {
  const adult = { sub: 'robin', pro: { id: 'p2', tp: 'a' } } as const;
  const { $authentication, store, refreshToken } = await session({ kept: adult });
  const { ContentActions } = await import('../lib/store/content/actions');
  const { UserProfileActions } = await import('../lib/store/userProfile/actions');
  await $authentication.goOnWith(tokenOf(adult));
  store.dispatch(ContentActions.fetchContentRequest({ section: 'thrillers' }));
  store.dispatch(UserProfileActions.setPinSuccess({ pin: '4711' }));

  await $authentication.goOnWith(tokenOf(robin));
  expect($authentication.isKidsProfile).toBe(true);
  expect(await refreshToken()).toBe(tokenOf(adult));
  expect(store.getState().content?.sections).not.toHaveProperty('thrillers');
  expect(store.getState().userProfile.pin).toBe('4711');
});

test.each([
  ['a viewer, where guests see all', robin, {}, { state: 'GUEST', route: 'Main', alert: true }],
  [
    'a viewer, where nobody else gets in',
    robin,
    CLOSED,
    { state: 'LOGGED_OUT', route: 'Guest', alert: true },
  ],
  ['a guest', { sub: 'g', gue: true }, {}, { state: 'GUEST', route: undefined, alert: false }],
] as const)('the service ends the session of %s', async (_, kept, realm, expected) => {
  const client = await session({ kept, realm, answer: pairFor({ sub: 'new', gue: true }) });
  const { $tokens } = await import('../foundation/tokens');
  await $tokens.refuse(tokenOf(kept));
  await vi.waitFor(() => expect(client.route()).toBe(expected.route));
  expect(client.$authentication.sessionState).toBe(expected.state);
  expect(client.alert()).toBe(expected.alert ? 'refreshTokenExpiredMessage' : undefined);
});

const adult = { id: 'p2', tp: 'a' } as const;

test.each([
  ['a child', 'the same', robin.pro, robin.pro, { route: undefined, pin: '4711' }],
  ['a child', 'an adult', robin.pro, adult, { route: 'Profile', pin: undefined }],
  ['a child', 'nobody', robin.pro, undefined, { route: 'Profile', pin: undefined }],
  ['an adult', 'nobody', adult, undefined, { route: undefined, pin: '4711' }],
] as const)(
  'the session of %s is renewed as that of %s',
  async (_, __, watching, pro, expected) => {
    const { store, route } = await session({ kept: { ...robin, pro: watching }, realm: PROFILES });
    const { $tokens } = await import('../foundation/tokens');
    const { UserProfileActions } = await import('../lib/store/userProfile/actions');
    store.dispatch(UserProfileActions.setPinSuccess({ pin: '4711' }));
    // Whoever asked for the viewer before is only answered for the same one.
    expect(await $tokens.renew(pairFor({ ...robin, pro }))).toBe(!expected.route);
    expect({ route: route(), pin: store.getState().userProfile.pin }).toEqual(expected);
  },
);

test.each([
  ['Home', 'Main'],
  ['SelectProfile', 'Profile'],
])(
  'a client that restarted itself on the screen %s begins with the stack %s',
  async (screen, stack) => {
    const state = { restart: { screen, viewer: 'robin/p1' } };
    vi.stubGlobal('history', { state, replaceState: vi.fn() });
    onTestFinished(() => void vi.unstubAllGlobals());
    const { $authentication } = await session({ kept: robin, realm: PROFILES });
    expect($authentication.firstStack).toBe(stack);
  },
);

test('what a renewed token says holds for all who ask', async () => {
  const watching = { ...robin, pro: adult };
  const { store } = await session({ kept: watching });
  const { $tokens } = await import('../foundation/tokens');
  const asChild = { ...watching, pro: { ...adult, tp: 'c' } } as const;
  await $tokens.renew(pairFor(asChild));
  expect(store.getState().authentication.session?.user).toMatchObject(asChild);
});

test('nothing is loaded for the next viewer while a panel keeps the screens of the one before', async () => {
  const { store, navigator } = await session({ kept: robin, realm: PROFILES });
  const { $tokens } = await import('../foundation/tokens');
  let show = () => {};
  navigator.resetTo.mockReturnValue(
    new Promise((resolve) => {
      show = resolve;
    }),
  );
  const dispatch = vi.spyOn(store, 'dispatch');
  await $tokens.renew(pairFor({ ...robin, pro: adult }));
  await new Promise((resolve) => setTimeout(resolve, 50));
  const asked = () => dispatch.mock.calls.map(([{ type }]) => type);
  expect(asked()).toEqual(['[Session] ACCOUNT_CHANGED']);
  show();
  await vi.waitFor(() => expect(asked()).toContain('[Content] FETCH_REQUEST'));
  expect(navigator.resetTo).toHaveBeenCalledExactlyOnceWith('Profile');
});

test('whoever is in stays in when what comes first cannot be loaded', async () => {
  vi.doMock('../lib/store/initialisation', () => ({
    async dispatchInitialisationActions({ announceSession }: { announceSession(): void }) {
      announceSession();
      throw new Error('The network has gone');
    },
  }));
  onTestFinished(() => void vi.doUnmock('../lib/store/initialisation'));
  const { $authentication, alert, route } = await session({ answer: pairFor(robin) });
  const outcome = await $authentication.authenticate({ id: 'r@x.test', secret: 'hush' }, 'id');
  expect([outcome, alert(), route()]).toEqual([{ id: 'robin' }, undefined, 'Main']);
});

test('an e-mail with a new password is promised only when it is on its way', async () => {
  const answered = await session({ answer: {} });
  expect(await answered.$authentication.resetPwd({ id: 'r@x.test' })).toBe(true);
  expect([answered.alert(), answered.leadsBack()]).toEqual(['resetPasswordInstructions', true]);
  answered.post.mockResolvedValue(undefined);
  expect(await answered.$authentication.resetPwd({ id: 'r@x.test' })).toBe(false);
  expect([answered.alert(), answered.leadsBack()]).toEqual(['sorrySomethingWentWrong', false]);
});

test('a refused code is not explained as on the telephone where it is entered', async () => {
  const { $authentication, post } = await session({});
  post.mockRejectedValue({ response: { status: 404 }, messages: ['altAuthIncorrectPin'] });
  expect(await $authentication.loginWithAnchor('anchor', '1234')).toBe('loginError');
});

test('whoever has left the form is neither signed in nor called back to it', async () => {
  const client = await session({ kept: { sub: 'ada' }, answer: pairFor(robin) });
  const { $authentication, post } = client;
  const before = await client.token();
  const left = AbortSignal.abort();
  for (const answer of [pairFor(robin), undefined]) {
    post.mockResolvedValue(answer && ({ parsedData: answer } as never));
    expect(await $authentication.authenticate({ id: 'r' }, 'id', left)).toEqual({});
    await $authentication.resetPwd({ id: 'r' }, left);
  }
  expect(await client.token()).toBe(before);
  expect([client.route(), client.alert()]).toEqual([undefined, undefined]);
});

test.each([
  [[{ name: 'ID', order: 1 }], false],
  [[{ name: 'ADOBE', order: 1 }], true],
  [undefined, true],
])('with the providers %o a code is the only way in: %s', async (authenticationProviders, only) => {
  const { $authentication } = await session({ realm: { authenticationProviders } });
  expect($authentication.isPinLoginOnly()).toBe(only);
});

test.each([
  ['a guest', { gue: true }, 'GUEST', false],
  ['a viewer', { par: true }, 'LOGGED_IN', true],
  ['nobody', undefined, 'LOGGED_OUT', false],
])(
  'the kept session of %s is taken up, whatever else its token says',
  async (_, kept, state, par) => {
    const { $authentication } = await session({ kept });
    expect($authentication.sessionState).toBe(state);
    expect(await $authentication.hasParentalControls()).toBe(par);
  },
);
