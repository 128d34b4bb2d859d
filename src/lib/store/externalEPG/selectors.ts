import type { AppState } from '../slices';

const getState = ({ externalEPG }: AppState) => externalEPG;

/** Returns the entries of the external schedule in their order. */
const getData = (state: AppState) => {
  const { ids, data } = getState(state);
  return ids.flatMap((id) => data[id] ?? []);
};

export const ExternalEPGSelectors = { getState, getData };
