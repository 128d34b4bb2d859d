import { AuthenticationSelectors } from '../authentication/selectors';
import type { AppState } from '../slices';

const getState = ({ partitions }: AppState) => partitions;
const getPartitions = (state: AppState) => getState(state).data;
const getPartition = (state: AppState, name: string) =>
  getPartitions(state).find((type) => type.name === name);

/** Returns the values that the viewer has selected in all partitions, from the session token. */
const getUserPartitions = (state: AppState) =>
  AuthenticationSelectors.getSessionUser(state)?.rpd?.clb;
/** Returns the selected value, or undefined if the viewer has selected several values or none. */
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
