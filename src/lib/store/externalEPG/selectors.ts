import type { AppState } from '../slices';

const getState = ({ externalEPG }: AppState) => externalEPG;

/**
 * Returns the loaded schedule of a live event that has its own schedule instead of a channel in the
 * guide.
 */
const getData = (state: AppState) => {
  const { ids, data } = getState(state);
  return ids.flatMap((id) => data[id] ?? []);
};

export const ExternalEPGSelectors = { getState, getData };
