/*
 * Feeds single messages to the basketball and golf handlers and compares what they dispatch with
 * one expected action, or with none. Each row of the table names a case, one of the two shared
 * handlers, the message and the action. The handlers get their game or tournament id on creation,
 * and it turns up again in some of the expected payloads.
 */
import { expect, test, vi } from 'vitest';
import { WebSocketHandlers } from './WebSocketHandlers';

const basketball = WebSocketHandlers.createBasketballMessageHandler({ gameId: 'g1' });
const golf = WebSocketHandlers.createGolfMessageHandler({ tournamentExid: 't1' });

const card = { statType: 'SCORECARD', rounds: [1], externalSources: [{ id: 'p1' }] };

// The type "toString" is a name that every object literal inherits, so a plain property lookup by
// type would find a function for it.
test.each([
  [
    'a basketball game',
    basketball,
    { version: 1, statType: 'GAME_INFORMATION', gameInformation: { quarter: 2 } },
    { type: '[BasketballGameInformation] UPDATE_LIVE_STAT', payload: { quarter: 2 } },
  ],
  [
    'the score of a basketball game',
    basketball,
    { version: 1, statType: 'BOX_SCORE', boxScore: [3, 5] },
    { type: '[BasketballBoxScore] UPDATE_LIVE_STAT', payload: { id: 'g1', data: [3, 5] } },
  ],
  [
    'an unknown version',
    basketball,
    { version: 2, statType: 'BOX_SCORE', boxScore: [] },
    undefined,
  ],
  ['an unknown type', basketball, { version: 1, statType: 'toString' }, undefined],
  [
    'a golf leaderboard',
    golf,
    { statType: 'LEADERBOARD_SCORE', leaderboardPlayerScores: [-4] },
    { type: '[Golf Leaderboard] LIVE_PLAYER_UPDATE', payload: [-4] },
  ],
  [
    'a scorecard',
    golf,
    card,
    { type: '[Golf Scorecard] LIVE_UPDATE', payload: { ...card, tournamentExid: 't1' } },
  ],
  ['a scorecard without a player', golf, { ...card, externalSources: [] }, undefined],
  ['a leaderboard without players', golf, { statType: 'LEADERBOARD_SCORE' }, undefined],
  ['an empty message', golf, undefined, undefined],
])('live statistics: %s', (_, handler, message, action) => {
  const dispatch = vi.fn();
  // For the empty message, this yields the text "{}", because JSON.stringify omits undefined
  // properties.
  handler({ channel: 'statistics', message: JSON.stringify({ message }) }, dispatch);
  expect(dispatch.mock.calls).toEqual(action ? [[action]] : []);
});
