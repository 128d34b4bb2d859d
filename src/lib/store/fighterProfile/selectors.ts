import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';
import { transformFighterStats } from './fighterStats';

const getFighterProfileRaw = ({ fighterProfile }: AppState) => fighterProfile.data;

/** The fighters as they are shown. An answer that is no list tells of nobody. */
const getData = (state: AppState) => {
  const fighters = getFighterProfileRaw(state);
  return {
    ...state.fighterProfile,
    data: Array.isArray(fighters) ? fighters.filter(Boolean).map(transformFighterStats) : null,
  };
};

const selectorFactory = selectorFactoryFor('fighterProfile');

export const FighterProfileSelectors = {
  getFighterProfileRaw,
  getData,
  makeGetFighterProfileRaw: selectorFactory(getFighterProfileRaw),
  makeGetData: selectorFactory(getData),
};
