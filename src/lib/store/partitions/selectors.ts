import { AuthenticationSelectors } from '../authentication/selectors';
import type { AppState } from '../slices';

const getState = ({ partitions }: AppState) => partitions;
const getPartitions = (state: AppState) => getState(state).data;
const getPartition = (state: AppState, name: string) =>
  getPartitions(state).find((type) => type.name === name);

/** The values that the viewer has chosen of all partitions, as the session says. */
const getUserPartitions = (state: AppState) =>
  AuthenticationSelectors.getSessionUser(state)?.rpd?.clb;
/** The chosen value, where it is the only one. */
function getPartitionKey(state: AppState) {
  const [only, ...others] = getUserPartitions(state) ?? [];
  return others.length ? undefined : only;
}

export const PartitionsSelectors = {
  getState,
  getPartitions,
  getPartition,
  getUserPartitions,
  getPartitionKey,
};
