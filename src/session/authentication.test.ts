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

const createToken = (claims: TokenClaims) =>
  `e30.${btoa(JSON.stringify({ aud: 'ktx.corvane', ...claims }))}.e30`;
const createTokenPair = (claims: TokenClaims) => ({
  authorisationToken: createToken(claims),
  refreshToken: createToken(claims),
});

interface Situation {
  /** The claims of the session that is stored on the device. */
  storedClaims?: TokenClaims;
  realm?: Partial<RealmSettingsDocument>;
  /** The service's response to every request. Undefined if the service doesn't respond. */
  answer?: object;
}

/** Starts a client with this stored session, and a service that always returns the same answer. */
async function startClient({ storedClaims, realm, answer }: Situation) {
  const { $storage, StorageKeys } = await import('../foundation/storage');
  const keys = [StorageKeys.AUTH_TOKEN, StorageKeys.REFRESH_TOKEN];
  for (const key of keys)
    await (storedClaims ? $storage.set(key, createToken(storedClaims)) : $storage.remove(key));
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
    /** Presses the alert's button. Returns whether this navigates back. */
    navigatesBack() {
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
  ['after another viewer', { sub: 'ada' }, {}, { agreed: 'false', route: 'Main' }],
  ['as the same viewer again', { sub: 'robin' }, {}, { agreed: 'true', route: 'Main' }],
  ['in a realm with profiles', undefined, PROFILES, { agreed: 'false', route: 'Profile' }],
])('signing in %s', async (_, storedClaims, realm, expected) => {
  const client = await startClient({ storedClaims, realm, answer: createTokenPair(robin) });
  const dispatch = vi.spyOn(client.store, 'dispatch');
  const { $authentication } = client;
  $authentication.typedAddress = 'r@x.test';
  const answer = await $authentication.authenticate({ id: 'r@x.test', secret: 'hush' }, 'id');

  expect(answer).toEqual({ id: 'robin' });
  const expectedSession = { isLoggedIn: true, isKidsProfile: true, typedAddress: '' };
  expect($authentication).toMatchObject(expectedSession);
  expect({ agreed: await client.agreed(), route: client.route() }).toEqual(expected);
  const requested = dispatch.mock.calls.map(([{ type }]) => type);
  expect(requested.filter((type) => type === '[Content] FETCH_REQUEST')).toHaveLength(1);
  expect(requested).toContain('[Profile] FETCH_REQUEST');
});

test('signing in succeeds even if the device can store nothing', async () => {
  const client = await startClient({ answer: createTokenPair(robin) });
  const { deviceStore } = await import('../platform/deviceStore');
  vi.spyOn(deviceStore, 'set').mockRejectedValue(new Error('The set is full'));
  const { $authentication, route } = client;
  expect(await $authentication.authenticate({ id: 'r' }, 'id')).toEqual({ id: 'robin' });
  expect(route()).toBe('Main');
});

test.each([
  ['an answer with only one token', { authorisationToken: 'a' }, true, 'sorrySomethingWentWrong'],
  ['no answer', undefined, true, 'sorrySomethingWentWrong'],
  ['no network', undefined, false, 'unfortunatelyYouAreOffline'],
])('%s leaves the session and the screen unchanged', async (_, answer, isConnected, alert) => {
  const client = await startClient({ storedClaims: { sub: 'ada' }, answer });
  client.connectivity.isConnected.mockReturnValue(isConnected);
  const before = await client.token();
  const { $authentication } = client;
  const result = await $authentication.authenticate({ id: 'r', secret: 's' }, 'id');
  expect([result, client.alert()]).toEqual([{ problem: alert }, alert]);
  expect(await $authentication.loginWithAnchor('anchor', '1234')).toBe(alert);
  expect(await client.token()).toBe(before);
  expect($authentication.isLoggedIn).toBe(true);
  expect(client.route()).toBeUndefined();
});

test.each([
  ['no guests', {}, { state: 'LOGGED_OUT', route: 'Guest' }],
  [
    'guests who only see the schedule',
    { allowGuestSchedule: true },
    { state: 'GUEST', route: 'Guest' },
  ],
  ['guests who see everything', { fullGuestAccess: 'ALLOWED' }, { state: 'GUEST', route: 'Main' }],
] as const)('signing out of a realm with %s', async (_, settings, expected) => {
  const realm = { ...CLOSED, ...settings } as const;
  const client = await startClient({
    storedClaims: robin,
    realm,
    answer: createTokenPair({ sub: 'g', gue: true }),
  });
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

const guest = { sub: 'g', gue: true };

test.each<[string, object | undefined, (string | undefined)[]]>([
  ['with its token', createTokenPair(guest), [`Bearer ${createToken(guest)}`]],
  ['without a token if it fails', undefined, [undefined]],
])(
  'after a sign-out, the first screen appears at once, and requests wait for the session of the guest: %s',
  async (_, answer, expected) => {
    const client = await startClient({
      storedClaims: robin,
      realm: { fullGuestAccess: 'ALLOWED' },
    });
    const { $authentication, post, route } = client;
    const { $http } = await import('../foundation/http/client');
    const sent: (string | undefined)[] = [];
    vi.stubGlobal('fetch', async (path: string, { headers }: RequestInit) => {
      if (path.endsWith('/content'))
        sent.push(new Headers(headers).get('Authorization') ?? undefined);
      return Response.json({});
    });
    onTestFinished(() => void vi.unstubAllGlobals());
    let answerCheckIn = (_: never) => {};
    post.mockReturnValueOnce(
      new Promise((resolve) => {
        answerCheckIn = resolve;
      }),
    );
    const signedOut = $authentication.logout();
    await vi.waitFor(() => expect(route()).toBe('Main'));
    const content = $http.get('/content');
    await $http.get('/label', { worksWithoutSession: true });
    expect(sent).toEqual([]);
    answerCheckIn((answer && { parsedData: answer }) as never);
    await Promise.all([signedOut, content]);
    expect(sent).toEqual(expected);
  },
);

test('signing in with a code applies the rights of a child at once, and keeps the agreement to cookies', async () => {
  const { $authentication, agreed, route } = await startClient({
    storedClaims: { sub: 'ada' },
    answer: createTokenPair(robin),
  });
  await $authentication.loginWithAnchor('anchor', '1234');
  expect($authentication).toMatchObject({ isLoggedIn: true, isKidsProfile: true });
  expect([route(), await agreed()]).toEqual(['Main', 'true']);
});

test("another profile gets its own titles and watchlists, and keeps the account's PIN", async () => {
  const adult = { sub: 'robin', pro: { id: 'p2', tp: 'a' } } as const;
  const { $authentication, store, refreshToken } = await startClient({ storedClaims: adult });
  const { ContentActions } = await import('../lib/store/content/actions');
  const { UserProfileActions } = await import('../lib/store/userProfile/actions');
  const { WatchlistActions } = await import('../lib/store/watchlist/actions');
  await $authentication.switchProfile(createToken(adult));
  store.dispatch(WatchlistActions.fetchByIdSuccess({ watchlistExternalId: 1, name: 'Gangsters' }));
  store.dispatch(ContentActions.fetchContentRequest({ section: 'thrillers' }));
  store.dispatch(UserProfileActions.setPinSuccess({ pin: '4711' }));

  await $authentication.switchProfile(createToken(robin));
  expect($authentication.isKidsProfile).toBe(true);
  expect(await refreshToken()).toBe(createToken(adult));
  expect(store.getState().content?.sections).not.toHaveProperty('thrillers');
  expect(JSON.stringify(store.getState())).not.toContain('Gangsters');
  expect(store.getState().userProfile.pin).toBe('4711');
});

/** Holds the response to the next request until the returned functions are called. */
function holdResponse({ post }: Awaited<ReturnType<typeof startClient>>) {
  let answer = (_: object) => {};
  let fail = (_: object) => {};
  const response = new Promise<never>((resolve, reject) => {
    answer = (parsedData) => resolve({ parsedData } as never);
    fail = reject;
  });
  post.mockReturnValueOnce(response);
  return { answer, fail };
}

test("a guest's session that arrives after a viewer has signed in is ignored", async () => {
  const client = await startClient({ answer: createTokenPair(robin) });
  const { $authentication } = client;
  const { answer } = holdResponse(client);
  const checkIn = $authentication.guest();
  await $authentication.authenticate({ id: 'r@x.test' }, 'id');
  answer(createTokenPair({ sub: 'g', gue: true }));
  await checkIn;
  expect($authentication.isLoggedIn).toBe(true);
  expect(await client.token()).toBe(createToken(robin));
});

test('the session of a guest is not requested again after a viewer has signed in', async () => {
  const client = await startClient({ answer: createTokenPair(robin) });
  const { $authentication, post } = client;
  const { fail } = holdResponse(client);
  const checkIn = $authentication.guest();
  await $authentication.authenticate({ id: 'r@x.test' }, 'id');
  post.mockResolvedValue({ parsedData: createTokenPair({ sub: 'g', gue: true }) } as never);
  fail({ response: { status: 503 } });
  await checkIn;
  expect($authentication.isLoggedIn).toBe(true);
});

test('a code that is accepted after another viewer has signed in is ignored', async () => {
  const client = await startClient({ answer: createTokenPair(robin) });
  const { $authentication, token } = client;
  const { answer } = holdResponse(client);
  const signIn = $authentication.loginWithAnchor('anchor', '1234');
  await $authentication.authenticate({ id: 'r@x.test' }, 'id');
  answer(createTokenPair({ sub: 'nadia' }));
  await signIn;
  expect(await token()).toBe(createToken(robin));
});

test.each([
  ['a viewer in a realm with guests', robin, {}, { state: 'GUEST', route: 'Main', alert: true }],
  [
    'a viewer in a realm without guests',
    robin,
    CLOSED,
    { state: 'LOGGED_OUT', route: 'Guest', alert: true },
  ],
  ['a guest', { sub: 'g', gue: true }, {}, { state: 'GUEST', route: undefined, alert: false }],
] as const)('the service ends the session of %s', async (_, storedClaims, realm, expected) => {
  const client = await startClient({
    storedClaims,
    realm,
    answer: createTokenPair({ sub: 'new', gue: true }),
  });
  const { $tokens } = await import('../foundation/tokens');
  await $tokens.handleRejection(createToken(storedClaims));
  await vi.waitFor(() => expect(client.route()).toBe(expected.route));
  expect(client.$authentication.sessionState).toBe(expected.state);
  expect(client.alert()).toBe(expected.alert ? 'refreshTokenExpiredMessage' : undefined);
});

test("a guest stays a guest if the token of a new or renewed session can't be read", async () => {
  const answer = { authorisationToken: 'unreadable', refreshToken: 'next' };
  const { $authentication, token } = await startClient({ answer });
  const { $tokens } = await import('../foundation/tokens');
  await $authentication.guest();
  expect([$authentication.sessionState, await token()]).toEqual(['GUEST', 'unreadable']);
  await $tokens.renew(answer);
  expect($authentication.sessionState).toBe('GUEST');
});

const adult = { id: 'p2', tp: 'a' } as const;

test.each([
  ['a child', 'the same profile', robin.pro, robin.pro, { route: undefined, pin: '4711' }],
  ['a child', 'the profile of an adult', robin.pro, adult, { route: 'Profile', pin: undefined }],
  ['a child', 'no profile', robin.pro, undefined, { route: 'Profile', pin: undefined }],
  ['an adult', 'no profile', adult, undefined, { route: undefined, pin: '4711' }],
] as const)(
  'a token refresh for the profile of %s returns a token for %s',
  async (_, __, watching, pro, expected) => {
    const { store, route } = await startClient({
      storedClaims: { ...robin, pro: watching },
      realm: PROFILES,
    });
    const { $tokens } = await import('../foundation/tokens');
    const { UserProfileActions } = await import('../lib/store/userProfile/actions');
    store.dispatch(UserProfileActions.setPinSuccess({ pin: '4711' }));
    // Expect `renew` to return false if the viewer has to choose a profile again. Pending requests of
    // the previous profile then fail.
    expect(await $tokens.renew(createTokenPair({ ...robin, pro }))).toBe(!expected.route);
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
    const { $authentication } = await startClient({ storedClaims: robin, realm: PROFILES });
    expect($authentication.firstStack).toBe(stack);
  },
);

test('the claims of a renewed token are stored in the Redux store', async () => {
  const watching = { ...robin, pro: adult };
  const { store } = await startClient({ storedClaims: watching });
  const { $tokens } = await import('../foundation/tokens');
  const asChild = { ...watching, pro: { ...adult, tp: 'c' } } as const;
  await $tokens.renew(createTokenPair(asChild));
  expect(store.getState().authentication.session?.user).toMatchObject(asChild);
});

test('nothing is loaded for the next profile while an overlay delays the change of screens', async () => {
  const { store, navigator } = await startClient({ storedClaims: robin, realm: PROFILES });
  const { $tokens } = await import('../foundation/tokens');
  let show = () => {};
  navigator.resetTo.mockReturnValue(
    new Promise((resolve) => {
      show = resolve;
    }),
  );
  const dispatch = vi.spyOn(store, 'dispatch');
  await $tokens.renew(createTokenPair({ ...robin, pro: adult }));
  await new Promise((resolve) => setTimeout(resolve, 50));
  const requested = () => dispatch.mock.calls.map(([{ type }]) => type);
  expect(requested()).toEqual(['[Session] ACCOUNT_CHANGED']);
  show();
  await vi.waitFor(() => expect(requested()).toContain('[Content] FETCH_REQUEST'));
  expect(navigator.resetTo).toHaveBeenCalledExactlyOnceWith('Profile');
});

test("signing in succeeds even if the first content can't be loaded", async () => {
  vi.doMock('../lib/store/initialisation', () => ({
    async dispatchInitialisationActions({ announceSession }: { announceSession(): void }) {
      announceSession();
      throw new Error('The network has gone');
    },
  }));
  onTestFinished(() => void vi.doUnmock('../lib/store/initialisation'));
  const { $authentication, alert, route } = await startClient({ answer: createTokenPair(robin) });
  const outcome = await $authentication.authenticate({ id: 'r@x.test', secret: 'hush' }, 'id');
  expect([outcome, alert(), route()]).toEqual([{ id: 'robin' }, undefined, 'Main']);
});

test('the form for a new password is left only after the service has sent the e-mail', async () => {
  const answered = await startClient({ answer: {} });
  expect(await answered.$authentication.resetPwd({ id: 'r@x.test' })).toBe(true);
  expect([answered.alert(), answered.navigatesBack()]).toEqual(['resetPasswordInstructions', true]);
  answered.post.mockResolvedValue(undefined);
  expect(await answered.$authentication.resetPwd({ id: 'r@x.test' })).toBe(false);
  expect([answered.alert(), answered.navigatesBack()]).toEqual(['sorrySomethingWentWrong', false]);
});

test("the service's reason for rejecting a code isn't displayed", async () => {
  const { $authentication, post } = await startClient({});
  post.mockRejectedValue({ response: { status: 404 }, messages: ['altAuthIncorrectPin'] });
  expect(await $authentication.loginWithAnchor('anchor', '1234')).toBe('loginError');
});

test('an answer that arrives after the viewer has left the form is ignored', async () => {
  const client = await startClient({
    storedClaims: { sub: 'ada' },
    answer: createTokenPair(robin),
  });
  const { $authentication, post } = client;
  const before = await client.token();
  const left = AbortSignal.abort();
  for (const answer of [createTokenPair(robin), undefined]) {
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
])(
  'with the providers %o, a code is the only way to sign in: %s',
  async (authenticationProviders, only) => {
    const { $authentication } = await startClient({ realm: { authenticationProviders } });
    expect($authentication.isPinLoginOnly()).toBe(only);
  },
);

test.each([
  ['a guest', { gue: true }, 'GUEST', false],
  ['a viewer', { par: true }, 'LOGGED_IN', true],
  ['nobody', undefined, 'LOGGED_OUT', false],
])('the client starts with the stored session of %s', async (_, storedClaims, state, par) => {
  const { $authentication } = await startClient({ storedClaims });
  expect($authentication.sessionState).toBe(state);
  expect(await $authentication.hasParentalControls()).toBe(par);
});
