import { expect, test } from 'vitest';
import type { SessionState } from '../../session/authentication';
import { pretendSession } from '../../session/testing';
import { buttonActions } from './buttonActions';
import { ComposedPageType } from './ComposedPageContext';

const { VOD, SEASON } = ComposedPageType;

test.each<[string, ComposedPageType, object, SessionState, boolean]>([
  ['play', VOD, {}, 'GUEST', true],
  ['play', SEASON, { videoId: 5 }, 'GUEST', true],
  ['play', SEASON, {}, 'GUEST', false],
  ['purchase', VOD, {}, 'GUEST', true],
  ['purchase', VOD, {}, 'LOGGED_OUT', true],
  ['purchase', VOD, {}, 'LOGGED_IN', false],
  ['watchlist', VOD, {}, 'LOGGED_IN', false],
  ['constructor', VOD, {}, 'LOGGED_IN', false],
])('a button to %s on the page of a %s with %j is there for %s: %s', (...given) => {
  const [action, type, data, session, isThere] = given;
  pretendSession(session);
  const isPossible = buttonActions.get(action)?.isPossible({ id: 7, type }, data) ?? false;
  expect(isPossible).toBe(isThere);
});
