import type { AppState } from '../slices';

const getState = ({ externalEPG }: AppState) => externalEPG;

/**
 * Returns the loaded entries from the schedule of a live event that isn't on a channel of the guide.
 */
const getData = (state: AppState) => {
  const { ids, data } = getState(state);
  return ids.flatMap((id) => data[id] ?? []);
};

export const ExternalEPGSelectors = { getState, getData };
