import type { LicenceEntry } from '../../lib/store/licence/model';
import { $authentication } from '../../session/authentication';
import { canManagePurchases } from './licenceRules';

interface Plans {
  /** Those that the viewer can choose from. */
  shown: LicenceEntry[];
  /** What a purchase of them would have to do with. */
  concerned: LicenceEntry[];
  isLoading: boolean;
  hasFailed: boolean;
}

/** Why there is nothing to choose, if that is so. Children choose nothing, whichever way they came. */
export function planObstacle({ shown, concerned, isLoading, hasFailed }: Plans) {
  if ($authentication.isKidsProfile) return 'child';
  if (shown.length > 0) return canManagePurchases(concerned) ? undefined : 'boughtElsewhere';
  if (isLoading) return 'loading';
  return hasFailed ? 'failed' : 'none';
}

export type PlanObstacle = Exclude<ReturnType<typeof planObstacle>, 'loading' | undefined>;
