import { creators } from '../core/actions';
import { fetchById, fetchNextById } from './byId';

const scorecard = creators('Golf Scorecard');
export const GolfScorecardActions = {
  empty: scorecard('EMPTY'),
  fetch: scorecard<unknown>('FETCH_REQUEST'),
  fetchSuccess: scorecard<unknown>('FETCH_SUCCESS'),
  fetchFailure: scorecard('FETCH_FAILURE'),
  liveUpdate: scorecard<{ tournamentExid: string }>('LIVE_UPDATE'),
  setSelectedPlayerExid: scorecard<string>('SET_SELECTED_PLAYER_EXID'),
};

const leaderboard = creators('Golf Leaderboard');
export const GolfLeaderboardActions = {
  emptyLeaderboardPlayers: leaderboard('EMPTY_LEADERBOARD_PLAYERS'),
  fetch: leaderboard<unknown>('FETCH_REQUEST'),
  fetchSuccess: leaderboard<unknown>('FETCH_SUCCESS'),
  fetchFailure: leaderboard('FETCH_FAILURE'),
  fetchNext: leaderboard<unknown>('FETCH_NEXT_REQUEST'),
  fetchNextSuccess: leaderboard<unknown>('FETCH_NEXT_SUCCESS'),
  fetchNextFailure: leaderboard('FETCH_NEXT_FAILURE'),
  ...fetchById(leaderboard),
  ...fetchNextById(leaderboard),
  livePlayerUpdate: leaderboard<unknown>('LIVE_PLAYER_UPDATE'),
  liveProbabilityUpdate: leaderboard<unknown>('LIVE_PROBABILITY_UPDATE'),
};
