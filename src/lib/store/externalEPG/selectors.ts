import type { AppState } from '../slices';

const getState = ({ externalEPG }: AppState) => externalEPG;

/** Returns the entries of the external schedule that are loaded so far. */
const getData = (state: AppState) => {
  const { ids, data } = getState(state);
  return ids.flatMap((id) => data[id] ?? []);
};

export const ExternalEPGSelectors = { getState, getData };
