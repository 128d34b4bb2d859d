import { beforeEach, expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';

beforeEach(() => vi.resetModules());

const VIDEO_LINK = 'velmora://video/VOD/1';
const SIGNED_IN = { authToken: 'a', refreshToken: 'r' };
const SIGNED_OUT = { authToken: null, refreshToken: null };

interface Situation {
  launch?: string;
  platform?: string;
  getTokens?: () => Promise<typeof SIGNED_IN | typeof SIGNED_OUT>;
  /** Guests see no more than the welcome page. */
  isClosed?: boolean;
  /** The route that is open already. */
  shown?: string;
}

/** A client that is about to look at its links. */
async function client(situation: Situation = {}) {
  const { launch, platform, getTokens = async () => SIGNED_IN, isClosed, shown } = situation;
  const showAbove = vi.fn();
  let open = (_link: string) => {};
  vi.doMock('../../config/build', () => environmentOf(platform ? { PLATFORM: platform } : {}));
  vi.doMock('../navigation/navigator', () => ({
    showAbove,
    isOpen: (name: string) => name === shown,
  }));
  vi.doMock('../platform/links', () => ({
    launchLink: () => launch ?? null,
    onLinkOpened: (listener: typeof open) => {
      open = listener;
    },
  }));
  const { createAppStore } = await import('../lib/store/store');
  const { $realm } = await import('../foundation/realm/service');
  $realm.data.settings.fullGuestAccess = isClosed ? 'DISALLOWED' : 'ALLOWED';
  const { DeepLinkService } = await import('./deepLink');
  const dispatch = vi.spyOn(createAppStore(), 'dispatch');
  const links = new DeepLinkService({ getTokens });
  const takeFirstRoute = vi.fn();
  links.addEventListener('defaultRoute', takeFirstRoute);
  return { links, showAbove, dispatch, takeFirstRoute, open: (link: string) => open(link) };
}

const login = ['Authentication', { screen: 'Login', params: { showPinLogin: true } }];
const video = (url: string, id: number, type: string, actionParam?: string, below = 'Main') => ({
  type: '[DEEP_LINK] HANDLE_VOD',
  payload: { id, type, url, actionParam, below },
});

test.each([
  ['velmora://video/VOD_VIDEO/123?action=play', 123, 'VOD', 'play'],
  ['velmora://video/LIVE_EVENT/77', 77, 'LIVE', undefined],
  ['velmora://video/VOD_PLAYLIST/9/more?action=display', 9, 'VOD_PLAYLIST', 'display'],
  ['velmora://https://video/VOD/5', 5, 'VOD', undefined],
  ['velmora://video/VOD/5?from=https://news.test/today', 5, 'VOD', 'https://news.test/today'],
  ['velmora://video/VOD/first', Number.NaN, 'VOD', undefined],
])('%s opens the video', async (link, id, type, actionParam) => {
  const { links, dispatch, showAbove } = await client();
  await links.handleDeepLink(link);
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(video(link, id, type, actionParam));
  expect(showAbove).not.toHaveBeenCalled();
});

test.each([
  ['a video link without a session', 'velmora://video/VOD_VIDEO/123', SIGNED_OUT, false, 'Main'],
  ['a video link for the guest of a closed realm', VIDEO_LINK, SIGNED_IN, true, 'Guest'],
  ['a link to another place', 'velmora://section/news', SIGNED_IN, false, 'Main'],
  ['a link of the web', 'https://www.corvane.example/video/VOD/1', SIGNED_IN, false, 'Main'],
])('%s opens the sign-in', async (_, link, tokens, isClosed, below) => {
  const { links, dispatch, showAbove } = await client({ getTokens: async () => tokens, isClosed });
  await links.handleDeepLink(link);
  expect(showAbove).toHaveBeenCalledExactlyOnceWith(below, ...login);
  expect(dispatch).not.toHaveBeenCalled();
});

test.each([
  ['at the start', undefined, 'Profile'],
  ['while the question is open', 'Profile', 'Profile'],
  ['while somebody watches', 'Main', 'Main'],
])('a link %s does not lead past the question who is watching', async (_, shown, below) => {
  const { links, dispatch } = await client({ shown });
  const { $authentication } = await import('../session/authentication');
  vi.spyOn($authentication, 'firstStack', 'get').mockReturnValue('Profile');
  vi.spyOn($authentication, 'profileState', 'get').mockReturnValue({ id: 'p1', tp: 'a' });
  await links.handleDeepLink(VIDEO_LINK);
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(video(VIDEO_LINK, 1, 'VOD', undefined, below));
});

test('a build that takes links of the web leaves their host aside', async () => {
  vi.doMock('../foundation/flags', () => ({ FLAGS: { universalLinks: true } }));
  const { links, dispatch } = await client();
  const link = 'https://www.corvane.example/video/VOD/1';
  await links.handleDeepLink(link);
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(video(link, 1, 'VOD'));
  vi.doUnmock('../foundation/flags');
});

const failingStorage = async () => {
  throw new Error('The storage is gone');
};

test.each<[string, Situation, { routes: number; videos: number }]>([
  ['without a link', {}, { routes: 1, videos: 0 }],
  ['with a link', { launch: VIDEO_LINK }, { routes: 0, videos: 1 }],
  [
    'in a browser, whatever its address',
    { launch: VIDEO_LINK, platform: 'tizen' },
    { routes: 1, videos: 0 },
  ],
  ['with a link that names no video', { launch: 'velmora://video' }, { routes: 1, videos: 0 }],
  [
    'with a link but no storage',
    { launch: VIDEO_LINK, getTokens: failingStorage },
    { routes: 1, videos: 0 },
  ],
])('the client starts %s', async (_, situation, { routes, videos }) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { links, dispatch, takeFirstRoute } = await client(situation);
  await Promise.all([links.setup(), links.setup()]);
  expect(takeFirstRoute).toHaveBeenCalledTimes(routes);
  expect(dispatch).toHaveBeenCalledTimes(videos);
});

test('a link that is opened later leads there, and one that leads nowhere changes nothing', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { links, dispatch, showAbove, takeFirstRoute, open } = await client();
  await links.setup();
  open('velmora://video');
  await vi.waitFor(() => expect(warn).toHaveBeenCalledOnce());
  expect([dispatch, showAbove].map((spy) => spy.mock.calls.length)).toEqual([0, 0]);
  open(VIDEO_LINK);
  await vi.waitFor(() => expect(dispatch).toHaveBeenCalledOnce());
  expect(takeFirstRoute).toHaveBeenCalledOnce();
});

test('listeners are told in their order, each as often as it was added', async () => {
  const { links, takeFirstRoute } = await client();
  const told: string[] = [];
  const once = () => {
    told.push('once');
    links.removeEventListener('defaultRoute', once);
  };
  const twice = () => told.push('twice');
  for (const listener of [once, twice, twice]) links.addEventListener('defaultRoute', listener);
  links.emitEvent('defaultRoute');
  links.removeEventListener('defaultRoute', twice);
  links.emitEvent('defaultRoute');
  expect(told).toEqual(['once', 'twice', 'twice', 'twice']);

  links.removeEventListener('defaultRoute', twice);
  links.removeEventListener('defaultRoute', takeFirstRoute);
  links.removeEventListener('defaultRoute', takeFirstRoute);
  expect(links.listeners.size).toBe(0);
});
