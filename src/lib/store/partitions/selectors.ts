import { AuthenticationSelectors } from '../authentication/selectors';
import type { AppState } from '../slices';

const getState = ({ partitions }: AppState) => partitions;
const getPartitions = (state: AppState) => getState(state).data;
const getPartition = (state: AppState, name: string) =>
  getPartitions(state).find((type) => type.name === name);

/**
 * Returns the options that the viewer has selected in all partitions, such as favourite teams. The
 * session token contains them.
 */
const getUserPartitions = (state: AppState) =>
  AuthenticationSelectors.getSessionUser(state)?.rpd?.clb;
/**
 * Returns the option that the viewer has selected in the partitions. Undefined if none or several are
 * selected.
 */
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
