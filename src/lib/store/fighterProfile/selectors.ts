import { selectorFactoryFor } from '../core/selectors';
import type { AppState } from '../slices';
import { transformFighterStats } from './fighterStats';

const getFighterProfileRaw = ({ fighterProfile }: AppState) => fighterProfile.data;

/**
 * Returns the state of this slice with formatted fighters in `data`. If the service hasn't returned a
 * list, `data` is null.
 */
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
