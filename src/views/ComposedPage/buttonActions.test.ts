import { expect, test, vi } from 'vitest';
import { $realm } from '../../foundation/realm/service';
import { ContentMap } from '../../lib/store/content/ContentMap';
import type { AccessTypes } from '../../lib/store/content/vocabulary';
import { rememberWatchedFilm } from '../../lib/store/content/watchedFilms';
import { type AppStore, setStore } from '../../lib/store/core/holder';
import { navigate, navigateToLogin } from '../../navigation/navigator';
import type { SessionState } from '../../session/authentication';
import { mockSession } from '../../session/testing';
import { buttonActions } from './buttonActions';
import { ComposedPageType } from './ComposedPageContext';

vi.mock('../../navigation/navigator');

const { VOD, SEASON } = ComposedPageType;

test.each<[string, ComposedPageType, object, SessionState, boolean]>([
  ['play', VOD, {}, 'GUEST', true],
  ['play', SEASON, { videoId: 5 }, 'GUEST', true],
  ['play', SEASON, {}, 'GUEST', false],
  ['purchase', VOD, {}, 'GUEST', true],
  ['purchase', VOD, {}, 'LOGGED_OUT', true],
  ['purchase', VOD, { licenceIds: null }, 'LOGGED_IN', false],
  ['purchase', VOD, { licenceIds: [3] }, 'LOGGED_IN', true],
  ['watchlist', SEASON, { id: 5 }, 'LOGGED_IN', true],
  ['watchlist', SEASON, { id: 5 }, 'GUEST', false],
  ['constructor', VOD, {}, 'LOGGED_IN', false],
])('the button "%s" on the page of a %s with %j is displayed for %s: %s', (...given) => {
  const [action, type, data, session, isThere] = given;
  mockSession(session);
  $realm.dataRaw.watchlistsEnabled = true;
  const isAvailable = buttonActions.get(action)?.isAvailable({ id: 7, type }, data) ?? false;
  expect(isAvailable).toBe(isThere);
});

test.each([
  [
    'the film that they include',
    { type: VOD },
    expect.objectContaining({ id: 7, type: 'VOD', licenceIds: [3] }),
  ],
  [
    'the event that they include',
    { type: VOD, videoType: 'LIVE' as const },
    expect.objectContaining({ id: 7, type: 'LIVE', licenceIds: [3] }),
  ],
  ['the season that they include', { type: SEASON }, { licenceIds: [3], seasonId: 7 }],
])('the plans are opened with %s, and only for viewers who are signed in', (_, page, params) => {
  vi.clearAllMocks();
  const press = () =>
    buttonActions.get('purchase')?.press({ id: 7, ...page }, { licenceIds: [3] }, vi.fn());
  mockSession('GUEST');
  press();
  expect(navigateToLogin).toHaveBeenCalledOnce();
  expect(navigate).not.toHaveBeenCalled();
  mockSession('LOGGED_IN');
  press();
  expect(navigate).toHaveBeenCalledWith('LicenceSelection', params);
});

test('the button for the plans plays a film that was unlocked since its page was loaded, but not for guests', () => {
  vi.clearAllMocks();
  const createFilm = (id: number, accessLevel: AccessTypes) =>
    ({ id, type: 'VOD', accessLevel }) as const;
  const contents = new ContentMap().with({
    'VOD.7': createFilm(7, 'GRANTED'),
    'VOD.8': createFilm(8, 'DENIED'),
  });
  const store = { getState: () => ({ content: { contents } }), dispatch: vi.fn() };
  setStore(store as unknown as AppStore);
  const handleVideoResume = vi.fn();
  const press = (id: number) => {
    const page = { id, type: VOD, handleVideoResume };
    buttonActions.get('purchase')?.press(page, { licenceIds: [3] }, vi.fn());
  };
  mockSession('GUEST');
  press(7);
  expect(handleVideoResume).not.toHaveBeenCalled();
  expect(navigateToLogin).toHaveBeenCalledOnce();
  mockSession('LOGGED_IN');
  for (const id of [7, 8]) press(id);
  expect(handleVideoResume).toHaveBeenCalledOnce();
  expect(navigate).toHaveBeenCalledOnce();
});

test('the play button of a film resumes it if the viewer has just watched it and the page contains no position', () => {
  const createPage = (progress?: number) => ({
    elements: [{ $type: 'hero', attributes: { actions: [{ data: { progress } }], image: null } }],
  });
  const data = { vod: { 7: createPage(), 8: createPage(), 9: createPage(60) } };
  setStore({ getState: () => ({ view: { data } }) } as unknown as AppStore);
  rememberWatchedFilm(7, 0, 900);
  rememberWatchedFilm(9, 60, 900);
  const play = (id: number, progress?: number) => {
    const [handleVideoResume, handleVideoRestart] = [vi.fn(), vi.fn()];
    const page = { id, type: VOD, handleVideoResume, handleVideoRestart };
    buttonActions.get('play')?.press(page, { progress }, vi.fn());
    return handleVideoResume.mock.calls.length > 0 ? 'resumed' : 'restarted';
  };
  expect([play(7), play(7, 0), play(8), play(9, 0), play(9, 60)]).toEqual([
    'resumed',
    'resumed',
    'restarted',
    'restarted',
    'resumed',
  ]);
});
