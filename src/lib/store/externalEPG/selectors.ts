import type { AppState } from '../slices';

const getState = ({ externalEPG }: AppState) => externalEPG;

/** In the order of the table. */
const getData = (state: AppState) => {
  const { ids, data } = getState(state);
  return ids.flatMap((id) => data[id] ?? []);
};

export const ExternalEPGSelectors = { getState, getData };
