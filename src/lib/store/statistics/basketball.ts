import { creators } from '../core/actions';
import { fetchById, fetchNextById } from './byId';

/** New statistics of a game, from a real-time message. */
interface GameUpdate {
  id: string;
  data: unknown;
}

const information = creators('BasketballGameInformation');
export const BasketballGameInformationActions = {
  fetchGameInfoRequest: information<unknown>('FETCH_REQUEST'),
  fetchGameInfoSuccess: information<unknown>('FETCH_SUCCESS'),
  updateLiveStat: information<unknown>('UPDATE_LIVE_STAT'),
};

const playByPlay = creators('BasketballPlayByPlay');
export const BasketballPlayByPlayActions = {
  ...fetchById(playByPlay),
  ...fetchNextById(playByPlay),
  updateLiveStat: playByPlay<GameUpdate>('UPDATE_LIVE_STAT'),
};

const boxScore = creators('BasketballBoxScore');
export const BasketballBoxScoreActions = {
  ...fetchById(boxScore),
  updateLiveStat: boxScore<GameUpdate>('UPDATE_LIVE_STAT'),
};

const matchUp = creators('BasketballMatchUp');
export const BasketballMatchUpActions = {
  ...fetchById(matchUp),
  updateLiveStat: matchUp<GameUpdate>('UPDATE_LIVE_STAT'),
};
