/*
 * Checks which links open a video, which lead to the sign-in screen, and which leave the client at
 * its default first screen. Each test builds a new client through `createClient`, which registers
 * its mocks first and only then imports the modules that read them. The tests observe two outputs:
 * actions dispatched to the store, and calls of `showAbove`. Tests of the start also count the
 * default event, which is emitted when no link could be opened.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';

// The platform, the restart note and the session live in modules. Without the reset, a client
// would inherit them from the previous test, and mocks registered later would not reach modules
// that are already loaded.
beforeEach(() => vi.resetModules());

const VIDEO_LINK = 'velmora://video/VOD/1';
const SIGNED_IN = { authToken: 'a', refreshToken: 'r' };
const SIGNED_OUT = { authToken: null, refreshToken: null };

interface Situation {
  launch?: string;
  platform?: string;
  getTokens?: () => Promise<typeof SIGNED_IN | typeof SIGNED_OUT>;
  /** Whether guests can only open the welcome screen. */
  isClosed?: boolean;
}

/** Creates a client that hasn't opened any links yet. */
async function createClient(situation: Situation = {}) {
  const { launch, platform, getTokens = async () => SIGNED_IN, isClosed } = situation;
  const showAbove = vi.fn();
  // Replaced as soon as `setup` registers its listener. The returned `open` therefore looks the
  // variable up at each call; returning the variable itself would hand out this empty function.
  let open = (_link: string) => {};
  vi.doMock('../../config/build', () => environmentOf(platform ? { PLATFORM: platform } : {}));
  vi.doMock('../navigation/navigator', () => ({
    showAbove,
    // With no screen open, whether a profile has to be chosen depends on `firstStack` alone.
    isOpen: () => false,
    getActiveSceneId: () => undefined,
    getActiveSceneName: () => undefined,
    navigate: () => {},
  }));
  vi.doMock('../platform/links', () => ({
    launchLink: () => launch ?? null,
    onLinkOpened: (listener: typeof open) => {
      open = listener;
    },
  }));
  const { createClientStore } = await import('../../test/clientStore');
  const { $realm } = await import('../foundation/realm/service');
  $realm.data.settings.fullGuestAccess = isClosed ? 'DISALLOWED' : 'ALLOWED';
  const { DeepLinkService } = await import('./deepLink');
  const dispatch = vi.spyOn(createClientStore(), 'dispatch');
  const links = new DeepLinkService({ getTokens });
  const takeFirstRoute = vi.fn();
  links.addEventListener('defaultRoute', takeFirstRoute);
  return { links, showAbove, dispatch, takeFirstRoute, open: (link: string) => open(link) };
}

const login = ['Authentication', { screen: 'Login', params: { showPinLogin: true } }];
/**
 * The action that `goToVideo` dispatches. Its callback is a new closure for each link, so only its
 * type can be compared.
 */
const video = (url: string, id: number, type: string, actionParam?: string, below = 'Main') => ({
  type: '[DEEP_LINK] HANDLE_VOD',
  payload: { id, type, url, actionParam, below, callback: expect.any(Function) },
});

test.each([
  ['velmora://video/VOD_VIDEO/123?action=play', 123, 'VOD', 'play'],
  ['velmora://video/LIVE_EVENT/77', 77, 'LIVE', undefined],
  ['velmora://video/VOD_PLAYLIST/9/more?action=display', 9, 'VOD_PLAYLIST', 'display'],
  ['velmora://https://video/VOD/5', 5, 'VOD', undefined],
  ['velmora://video/VOD/5?from=https://news.test/today', 5, 'VOD', 'https://news.test/today'],
  ['velmora://video/VOD/first', Number.NaN, 'VOD', undefined],
])('%s opens the video', async (link, id, type, actionParam) => {
  const { links, dispatch, showAbove } = await createClient();
  await links.handleDeepLink(link);
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(video(link, id, type, actionParam));
  expect(showAbove).not.toHaveBeenCalled();
});

// In the last row only the scheme is removed, because web links aren't enabled here. The host then
// takes the place of the route, which is not "video".
test.each([
  ['a video link without a session', 'velmora://video/VOD_VIDEO/123', SIGNED_OUT, false, 'Main'],
  ['a video link for a guest, if guests are not allowed', VIDEO_LINK, SIGNED_IN, true, 'Guest'],
  ['a link to something other than a video', 'velmora://section/news', SIGNED_IN, false, 'Main'],
  ['a web link', 'https://www.corvane.example/video/VOD/1', SIGNED_IN, false, 'Main'],
])('%s opens the sign-in screen', async (_, link, tokens, isClosed, below) => {
  const { links, dispatch, showAbove } = await createClient({
    getTokens: async () => tokens,
    isClosed,
  });
  await links.handleDeepLink(link);
  expect(showAbove).toHaveBeenCalledExactlyOnceWith(below, ...login);
  expect(dispatch).not.toHaveBeenCalled();
});

/**
 * Only the middle part of the token carries the claims that differ between the rows.
 */
const tokenOf = (claims: object) => `e30.${btoa(JSON.stringify(claims))}.e30`;
const adult = { id: 'p1', tp: 'a' };
const child = { id: 'p2', tp: 'c' };
const open = { pinProtection: 'UNPROTECTED' } as const;

// The columns are the profile in the token, the stored last viewer as account and profile id, the
// service's answer about the profile, and whether the link opens at once. An undefined answer
// makes the request fail. An empty answer says nothing about a PIN, so the outcome rests on the
// mocked `switchProfile`, which accepts p1 and rejects p3.
test.each([
  ['for the child who watched last', child, 'ada/p2', undefined, true],
  ['for the adult who watched last and needs no PIN', adult, 'ada/p1', open, true],
  ['on a device that has stored no viewer yet', adult, undefined, open, true],
  ['after an adult with a PIN', adult, 'ada/p1', { pinProtection: 'PROTECTED' } as const, false],
  ['after an adult who may have a PIN', adult, 'ada/p1', undefined, false],
  ['for an adult whose profile the service opens without a PIN', adult, 'ada/p1', {}, true],
  [
    'for an adult whose profile the service keeps closed',
    { ...adult, id: 'p3' },
    'ada/p3',
    {},
    false,
  ],
  ['after a child whose session came back as the adult’s', adult, 'ada/p2', open, false],
  ['after a sign-in', adult, 'nobody', open, false],
  ['before anybody has chosen a profile', undefined, undefined, open, false],
])(
  'if a profile has to be chosen, a link %s opens at once or after the choice',
  async (_, pro, last, answer, isOpened) => {
    const { $storage, StorageKeys } = await import('../foundation/storage');
    // The token and the last viewer must be stored before `initState` and `setup` run below, as
    // the session is restored from them.
    await $storage.set(StorageKeys.AUTH_TOKEN, tokenOf({ sub: 'ada', pro }));
    await (last ? $storage.set('lastViewer', last) : $storage.remove('lastViewer'));
    vi.spyOn(console, 'warn').mockReturnValue();
    const { links, dispatch, takeFirstRoute } = await createClient({ launch: VIDEO_LINK });
    const { $realm } = await import('../foundation/realm/service');
    $realm.dataRaw.profileConfiguration = { status: 'ALL' };
    const { UserProfileApi } = await import('../lib/store/userProfile/api');
    const getProfileList = vi.spyOn(UserProfileApi, 'getProfileList');
    if (answer) getProfileList.mockResolvedValue(answer);
    else getProfileList.mockRejectedValue(new Error('The network has gone'));
    vi.spyOn(UserProfileApi, 'switchProfile').mockImplementation(async ({ id }) => {
      if (id !== adult.id) throw new Error('The PIN is missing');
      return {};
    });
    const { $authentication } = await import('../session/authentication');
    await $authentication.initState();
    await links.setup();

    // Other actions may be dispatched while the session is restored, so only those that open a
    // video are compared.
    const opened = dispatch.mock.calls.filter(([{ type }]) => type === '[DEEP_LINK] HANDLE_VOD');
    const expected = video(VIDEO_LINK, 1, 'VOD', undefined, 'Profile');
    expect(opened).toEqual(isOpened ? [[expected]] : []);
    // A link that has to wait makes `handleDeepLink` return false, and `setup` then emits the
    // default event. Exactly one of the two outcomes is therefore expected.
    expect(takeFirstRoute).toHaveBeenCalledTimes(isOpened ? 0 : 1);
  },
);

test('a build that opens web links ignores their host', async () => {
  vi.doMock('../foundation/flags', () => ({ FLAGS: { universalLinks: true } }));
  const { links, dispatch } = await createClient();
  const link = 'https://www.corvane.example/video/VOD/1';
  await links.handleDeepLink(link);
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(video(link, 1, 'VOD'));
  // Resetting the modules doesn't remove registered mocks, so the flag would otherwise stay on for
  // the tests that follow.
  vi.doUnmock('../foundation/flags');
});

const failingStorage = async () => {
  throw new Error('The storage is gone');
};

// Each start ends in either the first screen or a video, never both. A link without a type and id,
// and a storage that fails, both raise an error inside `handleDeepLink`, which turns it into
// false, so the client still gets a first screen.
test.each<[string, Situation, { routes: number; videos: number }]>([
  ['without a link', {}, { routes: 1, videos: 0 }],
  ['with a link', { launch: VIDEO_LINK }, { routes: 0, videos: 1 }],
  [
    'in a browser, where the link in the address is ignored',
    { launch: VIDEO_LINK, platform: 'tizen' },
    { routes: 1, videos: 0 },
  ],
  ['with a link that contains no video', { launch: 'velmora://video' }, { routes: 1, videos: 0 }],
  [
    'with a link but no storage',
    { launch: VIDEO_LINK, getTokens: failingStorage },
    { routes: 1, videos: 0 },
  ],
])('the client starts %s', async (_, situation, { routes, videos }) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { links, dispatch, takeFirstRoute } = await createClient(situation);
  // The second call has to return the promise of the first. If it started again, the counts below
  // would double.
  await Promise.all([links.setup(), links.setup()]);
  expect(takeFirstRoute).toHaveBeenCalledTimes(routes);
  expect(dispatch).toHaveBeenCalledTimes(videos);
});

test('links can be opened later as well, and invalid links change nothing', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { links, dispatch, showAbove, takeFirstRoute, open } = await createClient();
  await links.setup();
  open('velmora://video');
  // `open` returns nothing to wait for, so the warning marks the end of the attempt. The start
  // without a link doesn't warn, which is why one call is enough to identify it.
  await vi.waitFor(() => expect(warn).toHaveBeenCalledOnce());
  expect([dispatch, showAbove].map((spy) => spy.mock.calls.length)).toEqual([0, 0]);
  open(VIDEO_LINK);
  await vi.waitFor(() => expect(dispatch).toHaveBeenCalledOnce());
  // The one call comes from `setup`. An invalid link that arrives later must not send the viewer
  // back to the first screen.
  expect(takeFirstRoute).toHaveBeenCalledOnce();
});

test('listeners are called in their order, each as often as it was added', async () => {
  const { links, takeFirstRoute } = await createClient();
  const calls: string[] = [];
  const once = () => {
    calls.push('once');
    links.removeEventListener('defaultRoute', once);
  };
  const twice = () => calls.push('twice');
  // The first event calls `once`, `twice`, `twice`. `once` removes itself during that event, which
  // must not make the loop skip its neighbour. Removing `twice` drops a single entry, so the
  // second event calls it one more time: four calls in all.
  for (const listener of [once, twice, twice]) links.addEventListener('defaultRoute', listener);
  links.emitEvent('defaultRoute');
  links.removeEventListener('defaultRoute', twice);
  links.emitEvent('defaultRoute');
  expect(calls).toEqual(['once', 'twice', 'twice', 'twice']);

  links.removeEventListener('defaultRoute', twice);
  links.removeEventListener('defaultRoute', takeFirstRoute);
  // This listener is already gone. Removing it again must neither fail nor bring back an empty
  // list, since the event's entry is deleted with its last listener.
  links.removeEventListener('defaultRoute', takeFirstRoute);
  expect(links.listeners.size).toBe(0);
});
