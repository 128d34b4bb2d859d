import type { LicenceEntry } from '../../lib/store/licence/model';
import { $authentication } from '../../session/authentication';

/** Why there is nothing to choose. */
export type PlanObstacle =
  | 'child'
  | 'loading'
  | 'failed'
  | 'none'
  | 'boughtElsewhere'
  /** There are plans, but none for this title. */
  | 'unavailable';

interface Plans {
  /** Those that the viewer can choose from. */
  shown: LicenceEntry[];
  isLoading: boolean;
  hasFailed: boolean;
}

/** Children choose nothing, whichever way they came. */
export function planObstacle({ shown, isLoading, hasFailed }: Plans): PlanObstacle | undefined {
  if ($authentication.isKidsProfile) return 'child';
  if (shown.length > 0) return undefined;
  if (isLoading) return 'loading';
  return hasFailed ? 'failed' : 'none';
}
