import type { LicenceEntry } from '../../lib/store/licence/model';
import { $authentication } from '../../session/authentication';

interface Plans {
  /** Those that the viewer can choose from. */
  shown: LicenceEntry[];
  isLoading: boolean;
  hasFailed: boolean;
}

/** Why there is nothing to choose, if that is so. Children choose nothing, whichever way they came. */
export function planObstacle({ shown, isLoading, hasFailed }: Plans) {
  if ($authentication.isKidsProfile) return 'child';
  if (shown.length > 0) return undefined;
  if (isLoading) return 'loading';
  return hasFailed ? 'failed' : 'none';
}

export type PlanObstacle =
  Exclude<ReturnType<typeof planObstacle>, 'loading' | undefined> | 'boughtElsewhere';
