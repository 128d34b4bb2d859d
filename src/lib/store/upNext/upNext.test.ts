import { expect, test } from 'vitest';
import type { ContentItem } from '../content/model';
import { contentReducer } from '../content/reducer';
import { serviceForTest, storeForTest } from '../testing';
import { UpNextActions } from './actions';
import { upNextReducer } from './reducer';
import { UpNextSelectors } from './selectors';
import { getUpNext } from './workflows';

const slices = { reducers: { content: contentReducer, upNext: upNextReducer } };
const video = (id: number) => ({ id, type: 'VOD' }) as ContentItem;
const list = { watchlistId: 'w', watchlistOwnerId: 'me' };

test.each([
  ['its playlist', { playlistId: 12, ...list }, 'v4/playlist/12/adjacentTo/34?size=5'],
  ['a watchlist', list, 'v3/user/watchlist/me/w/adjacentTo/34?size=5'],
  ['the endpoint for single videos', { watchlistId: 'w', size: 2 }, 'v4/vod/34/adjacent?size=2'],
])('the videos before and after a video are requested from %s', async (_, place, address) => {
  const { requestLog } = await serviceForTest();
  await getUpNext({ videoId: 34, ...place }).catch(() => {});
  expect(requestLog()).toEqual([`GET /api/${address}`]);
});

test('the current video is listed between the previous and next ones after it is loaded', () => {
  const { dispatch, state } = storeForTest(slices);
  const order = () => UpNextSelectors.getUpNextDataFormatted(state(), 1).map(({ id }) => id);
  expect(UpNextSelectors.getUpNextData(state(), 1)).toMatchObject({ isFetching: true });
  dispatch(UpNextActions.fetchRequest({ sessionId: 1, videoId: 5 }));
  dispatch(UpNextActions.fetchSuccess({ sessionId: 1, followingVods: [video(6)] }));
  expect(order()).toEqual([]);
  dispatch(UpNextActions.fetchSuccess({ sessionId: 2, precedingVods: [video(5)] }));
  expect(order()).toEqual([5, 6]);

  dispatch(UpNextActions.fetchFailure({ sessionId: 1 }));
  expect(order()).toEqual([5, 6]);
  expect(UpNextSelectors.getUpNextData(state(), 1).error).toBe(true);
  dispatch(UpNextActions.fetchRequest({ sessionId: 1, videoId: 5 }));
  expect(UpNextSelectors.getUpNextData(state(), 1).error).toBe(false);
});
