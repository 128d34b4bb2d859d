import { expect, test } from 'vitest';
import { ContentActions } from '../content/actions';
import type { ContentItem } from '../content/model';
import { contentReducer } from '../content/reducer';
import { LiveEventActions } from '../liveEvent/actions';
import { liveEventReducer } from '../liveEvent/reducer';
import { SeasonActions } from '../season/actions';
import { seasonReducer } from '../season/reducer';
import { storeForTest } from '../testing';
import { WatchlistActions } from '../watchlist/actions';
import { watchlistReducer } from '../watchlist/reducer';
import { VideoSelectors } from './selectors';

const video = (id: number, type = 'VOD') => ({ id, type }) as ContentItem;
const paging = { lastSeen: null, moreDataAvailable: false };

const { dispatch, state } = storeForTest({
  reducers: {
    content: contentReducer,
    liveEvent: liveEventReducer,
    season: seasonReducer,
    watchlist: watchlistReducer,
  },
});
const events = [video(90, 'LIVE'), video(91, 'LIVE')];
dispatch(LiveEventActions.fetchSuccess({ events, page: 1, totalPages: 1, totalResults: 2 }));
dispatch(
  ContentActions.fetchContentSuccess({
    section: 'home',
    buckets: [{ exid: 'A', type: 'VOD_VIDEO', contentList: [video(1), video(2)] }],
  }),
);
dispatch(SeasonActions.fetchSuccess({ id: 7, episodes: [video(3), video(4)], paging }));
dispatch(
  WatchlistActions.fetchByIdSuccess({ watchlistExternalId: 8, content: [video(5), video(6)] }),
);

test.each([
  ['a row', 'BUCKET', 'A', [1, 2]],
  ['the live events', 'BUCKET', 'LIVE', [90, 91]],
  ['a season', 'SEASON', '7', [3, 4]],
  ['a watchlist', 'WATCHLIST', '8', [5, 6]],
  ['a playlist that is not stored', 'PLAYLIST', '9', [90, 91]],
  ['an athlete', 'ATHLETE', '1', [90, 91]],
  ['no list', undefined, undefined, []],
])('the related videos of a video from %s', (_, kind, id, expected) => {
  const related = (current?: number) =>
    VideoSelectors.getRelatedVideos(state(), kind, id, current).map((one) => one.id);
  expect(related()).toEqual(expected);
  expect(related(expected[0])).toEqual(expected.slice(1));
});
