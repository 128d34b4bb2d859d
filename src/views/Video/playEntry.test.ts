/*
 * Checks where a selected title or the button of a hero leads, depending on its type, its lock,
 * the tenant's settings and the sign-in. `client` loads a fresh copy of the module and replaces
 * navigation and dispatch with functions that add to one shared list, `done`. The tests compare
 * this list or its last entry, so they cover the order of actions and screens as well as the
 * parameters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { ContentItem, CtaLink } from '../../lib/store/content/model';
import type { PlayVideoRequest } from './playEntry';

vi.mock('../../navigation/navigator');

// `playEntry` reads ENHANCED_METADATA_VIEWS while it is imported. Without a reset, later tests
// would still get the module with the setting of the first one.
beforeEach(() => vi.resetModules());

/**
 * Imports `playEntry` with these settings. `done` lists the screens that it opens and the actions that
 * it dispatches.
 */
async function client(enhancedViews = 'DISABLED', isLoggedIn = true) {
  // The setting has to be in place before `playEntry` is imported below. The import at the top of
  // the file is type-only, so it doesn't load the module early.
  const { $realm } = await import('../../foundation/realm/service');
  Object.assign($realm.dataRaw.settings, { ENHANCED_METADATA_VIEWS: enhancedViews });
  const { $authentication } = await import('../../session/authentication');
  vi.spyOn($authentication, 'isLoggedIn', 'get').mockReturnValue(isLoggedIn);
  const { createClientStore } = await import('../../../test/clientStore');
  const navigator = vi.mocked(await import('../../navigation/navigator'));
  const done: unknown[][] = [];
  // The action is recorded but not passed on, so it doesn't change the state of the store.
  vi.spyOn(createClientStore(), 'dispatch').mockImplementation((action) => {
    const { type, payload } = action as { type: string; payload?: unknown };
    done.push([type, payload]);
    return action;
  });
  navigator.navigate.mockImplementation((...to) => void done.push(to));
  navigator.navigateToLogin.mockImplementation(() => void done.push(['sign in']));
  return { done, ...(await import('./playEntry')) };
}

type Content = PlayVideoRequest['content'];
/**
 * The type that the player receives, then the flags that must be true: 'with details' for
 * `showVideoOverlay` and 'resumed' for `shouldResumeIfPossible`. A flag that isn't listed must be
 * false.
 */
type Opened = [type: string, ...how: ('with details' | 'resumed')[]];

test.each<[string, Omit<Content, 'id'>, Opened]>([
  ['a film', { type: 'VOD', state: 'vod' }, ['VOD', 'with details']],
  ['an episode', { type: 'VOD', seasonId: 3 }, ['VOD', 'resumed']],
  ['a video of a playlist', { type: 'VOD', playlistId: 3 }, ['VOD', 'resumed']],
  ['a playlist', { type: 'VOD_PLAYLIST' }, ['VOD', 'resumed']],
  ['a season', { type: 'VOD_SEASON' }, ['VOD_SEASON', 'resumed']],
  ['a channel', { type: 'LIVE' }, ['LIVE']],
  [
    'a channel that is not on air yet',
    { type: 'LIVE', state: 'live_upcoming' },
    ['LIVE', 'with details'],
  ],
  ['a night of fights', { type: 'LIVE', subEvents: [{}] }, ['LIVE', 'with details']],
  ['an event on air', { type: 'LIVE_EVENT', state: 'live_started' }, ['LIVE']],
  [
    'an upcoming event',
    { type: 'LIVE_EVENT', state: 'live_upcoming' },
    ['LIVE_EVENT', 'with details'],
  ],
])('%s opens the player', async (_, content, [type, ...how]) => {
  const { done, playVideoHandler } = await client();
  playVideoHandler({ content: { ...content, id: 7 }, section: 'home' });
  expect(done).toEqual([
    ['[AppLocus] SET', { status: 'active' }],
    ['[VideoPlayerStatus] SET', { isInBackground: false }],
    [
      'VideoPlayer',
      expect.objectContaining({
        id: 7,
        type,
        section: 'home',
        sessionId: expect.any(Number),
        showVideoOverlay: how.includes('with details'),
        shouldResumeIfPossible: how.includes('resumed'),
      }),
    ],
  ]);
});

test.each([
  ['DISABLED', true, false, 'LicenceSelection'],
  ['DISABLED', false, false, 'sign in'],
  ['ENABLED', true, false, 'VideoPlayer'],
  ['ENABLED', false, false, 'VideoPlayer'],
  ['ENABLED', true, true, 'LicenceSelection'],
  ['ENABLED', false, true, 'sign in'],
])(
  'with title pages %s, signed in: %s, on a page of the service: %s, a locked title opens %s',
  async (enhancedViews, isLoggedIn, isComposedBucketVod, route) => {
    const { done, playVideoHandler } = await client(enhancedViews, isLoggedIn);
    // The title is a channel without sub-events, so only the lock can set `showVideoOverlay`. A
    // film outside a list would set it anyway. The list of plans isn't empty, because an empty one
    // opens the player in any case.
    const content = { id: 7, type: 'LIVE', state: 'locked', licenceIds: [12] };
    playVideoHandler({ content, isComposedBucketVod });
    // The actions are dispatched first, so the screen is the last entry.
    const [name, params] = done.at(-1) ?? [];
    expect(name).toBe(route);
    if (route === 'LicenceSelection') expect(params).toMatchObject({ id: 7, licenceIds: [12] });
    // Expect the page that explains why the title is locked. The video must not start.
    if (route === 'VideoPlayer') expect(params).toMatchObject({ showVideoOverlay: true });
  },
);

test.each([true, false])(
  'the player opens for a locked title that no plan includes, signed in: %s',
  async (isLoggedIn) => {
    const { done, playVideoHandler } = await client('DISABLED', isLoggedIn);
    // The setting and `isComposedBucketVod` both rule out the title page, so only the empty list
    // leads to the player. A missing list wouldn't, because `undefined === 0` is false.
    const content = { id: 7, type: 'VOD', state: 'locked', licenceIds: [] };
    playVideoHandler({ content, isComposedBucketVod: true });
    expect(done.at(-1)?.[0]).toBe('VideoPlayer');
  },
);

const event = (type: ContentItem['type'], more: Partial<ContentItem> = {}): CtaLink => ({
  event: { id: 7, type, ...more },
});
const toSection = ['Main', { screen: 'CustomSection', params: { section: 'film' } }];

test.each<[string, CtaLink, unknown[]]>([
  ['a season', event('VOD_SEASON'), [['Season', { id: 7, type: 'VOD_SEASON' }]]],
  ['a playlist', event('PLAYLIST'), [['Playlist', { id: 7, type: 'PLAYLIST' }]]],
  [
    'a section, whose content is loaded',
    { type: 'SectionNameLink', name: 'film' },
    [['[Content] FETCH_REQUEST', expect.objectContaining({ section: 'film' })], toSection],
  ],
  ['a website', { type: 'ExternalLink', url: 'https://corvane.example' }, []],
])('the button of a hero leads to %s', async (_, link, expected) => {
  const { done, heroPressHandler } = await client();
  heroPressHandler({ link, section: 'home' });
  expect(done).toEqual(expected);
});

test('the button of a hero opens a locked title as its card does', async () => {
  const { done, heroPressHandler } = await client();
  // `openEvent` passes no `licenceIds`. A missing list doesn't count as an empty one, so the plans
  // open and not the player.
  heroPressHandler({ link: event('VOD', { accessLevel: 'DENIED' }), section: 'home' });
  const place = { adConfig: { iuLevelFour: 'home' }, section: 'home' };
  expect(done.at(-1)).toEqual(['LicenceSelection', expect.objectContaining({ id: 7, ...place })]);
});
