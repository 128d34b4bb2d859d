import {
  BasketballBoxScoreActions,
  BasketballGameInformationActions,
  BasketballMatchUpActions,
  BasketballPlayByPlayActions,
} from '../lib/store/statistics/basketball';
import { type MessageHandler, readMessage } from './messages';

export const BasketballMessageType = {
  GAME_INFORMATION: 'GAME_INFORMATION',
  PLAY_BY_PLAY: 'PLAY_BY_PLAY',
  BOX_SCORE: 'BOX_SCORE',
  MATCH_UP: 'MATCH_UP',
} as const;

interface Statistics {
  version: number;
  statType: keyof typeof BasketballMessageType;
  gameInformation?: unknown;
  playByPlay?: unknown;
  boxScore?: unknown;
  matchUp?: unknown;
}

const VERSION = 1;

/** Returns a handler that updates the live statistics of one game in the store. */
export function createBasketballMessageHandler({ gameId: id }: { gameId: string }): MessageHandler {
  const actions = {
    GAME_INFORMATION: ({ gameInformation }: Statistics) =>
      BasketballGameInformationActions.updateLiveStat(gameInformation),
    PLAY_BY_PLAY: ({ playByPlay: data }: Statistics) =>
      BasketballPlayByPlayActions.updateLiveStat({ id, data }),
    BOX_SCORE: ({ boxScore: data }: Statistics) =>
      BasketballBoxScoreActions.updateLiveStat({ id, data }),
    MATCH_UP: ({ matchUp: data }: Statistics) =>
      BasketballMatchUpActions.updateLiveStat({ id, data }),
  };
  return (event, dispatch) => {
    const statistics = readMessage<{ message: Statistics }>(event)?.message;
    if (statistics?.version !== VERSION || !Object.hasOwn(actions, statistics.statType)) return;
    dispatch(actions[statistics.statType](statistics));
  };
}
