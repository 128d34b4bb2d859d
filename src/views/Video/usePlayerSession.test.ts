import { expect, test } from 'vitest';
import { AccountActions } from '../../lib/store/account/actions';
import { accountReducer } from '../../lib/store/account/reducer';
import type { ContentItem } from '../../lib/store/content/model';
import { contentReducer } from '../../lib/store/content/reducer';
import { storeForTest } from '../../lib/store/testing';
import { UpNextActions } from '../../lib/store/upNext/actions';
import { upNextReducer } from '../../lib/store/upNext/reducer';
import { VideoActions } from '../../lib/store/video/actions';
import { videoReducer } from '../../lib/store/video/reducer';
import { makeGetPlayerSession } from './usePlayerSession';

test.each([
  ['a guest', { gue: true }, false, true],
  ['an account without profiles', {}, false, true],
  ['a profile with autoplay', { pro: {} }, true, true],
  ['a profile without autoplay', { pro: {} }, false, false],
])('for %s, the next video starts automatically: %o', (_, user, autoAdvance, expected) => {
  const { dispatch, state } = storeForTest({
    reducers: { account: accountReducer, authentication: () => ({ session: { user } }) },
  });
  dispatch(AccountActions.fetchUserPreferencesSuccess({ autoAdvance }));
  const session = makeGetPlayerSession()(state(), { sessionId: 1, id: 1, type: 'VOD' });
  expect(session.hasAutoplay).toBe(expected);
});

test('the next videos are those that the viewer may watch', () => {
  const { dispatch, state } = storeForTest({
    reducers: {
      account: accountReducer,
      content: contentReducer,
      upNext: upNextReducer,
      video: videoReducer,
    },
  });
  const video = (id: number, accessLevel?: ContentItem['accessLevel']): ContentItem => ({
    ...{ id, type: 'VOD', accessLevel },
  });
  const followingVods = [
    video(2, 'DENIED'),
    video(3, 'GEOBLOCKED'),
    video(4, 'GRANTED_ON_SIGN_IN'),
    video(5, 'GRANTED'),
    video(6),
  ];
  const visit = { sessionId: 1, id: 1, type: 'VOD' };
  dispatch(VideoActions.createVideoSessionRequest({ ...visit, videoId: 1, videoType: 'VOD' }));
  dispatch(UpNextActions.fetchSuccess({ sessionId: 1, followingVods }));
  const { followingVideos } = makeGetPlayerSession()(state(), visit);
  expect(followingVideos.map(({ id }) => id)).toEqual([5, 6]);
});
