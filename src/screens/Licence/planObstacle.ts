import type { LicenceEntry } from '../../lib/store/licence/model';
import { $authentication } from '../../session/authentication';

/** The reason why the viewer can't choose a plan. */
export type PlanObstacle =
  | 'child'
  | 'loading'
  | 'failed'
  | 'none'
  | 'boughtElsewhere'
  /** No plan unlocks the title that the viewer wants to watch. */
  | 'unavailable';

interface Plans {
  /** The plans to display if the profile is allowed to choose one. */
  shown: LicenceEntry[];
  isLoading: boolean;
  hasFailed: boolean;
}

/**
 * Returns why the viewer can't choose a plan, or undefined if they can. In a child's profile, the
 * viewer can't choose any plan.
 */
export function getPlanObstacle({ shown, isLoading, hasFailed }: Plans): PlanObstacle | undefined {
  if ($authentication.isKidsProfile) return 'child';
  if (shown.length > 0) return undefined;
  if (isLoading) return 'loading';
  return hasFailed ? 'failed' : 'none';
}
