import { GolfLeaderboardActions, GolfScorecardActions } from '../lib/store/statistics/golf';
import { type MessageHandler, readMessage } from './messages';

export const GolfMessageStatType = {
  LEADERBOARD_SCORE: 'LEADERBOARD_SCORE',
  LEADERBOARD_PROBABILITY: 'LEADERBOARD_PROBABILITY',
  SCORECARD: 'SCORECARD',
} as const;

interface Statistics {
  statType: keyof typeof GolfMessageStatType;
  /** Ids of the golfer in other services. */
  externalSources?: { id?: string }[];
  leaderboardPlayerScores?: unknown;
  leaderboardPlayerProbabilities?: unknown;
  rounds?: unknown;
}

/** Returns a handler that updates the live statistics of one tournament in the store. */
export function createGolfMessageHandler({
  tournamentExid,
}: {
  tournamentExid: string;
}): MessageHandler {
  return (event, dispatch) => {
    const statistics = readMessage<{ message: Statistics }>(event)?.message;
    if (!statistics) return;
    const { statType, leaderboardPlayerScores, leaderboardPlayerProbabilities } = statistics;
    if (statType === 'LEADERBOARD_SCORE' && leaderboardPlayerScores) {
      dispatch(GolfLeaderboardActions.livePlayerUpdate(leaderboardPlayerScores));
    }
    if (statType === 'LEADERBOARD_PROBABILITY' && leaderboardPlayerProbabilities) {
      dispatch(GolfLeaderboardActions.liveProbabilityUpdate(leaderboardPlayerProbabilities));
    }
    if (statType === 'SCORECARD' && statistics.rounds && statistics.externalSources?.[0]?.id) {
      dispatch(GolfScorecardActions.liveUpdate({ ...statistics, tournamentExid }));
    }
  };
}
