import { CHILD_AGE_LIMIT, MATURE_AGE, minAgeOf } from '../catalogue/ages';
import type { Item, LiveEvent, Video } from '../catalogue/model';
import { broadcastersByCompetition } from '../catalogue/rights';
import type { ViewerCall } from '../core/routes';
import type { Claims } from '../core/tokens';
import { unlockedPlanIdsOf } from '../people/accountPlans';
import { plansThatUnlock } from './licences';

type Caller = Pick<ViewerCall, 'world' | 'viewer'>;

interface Access {
  accessLevel: 'GRANTED' | 'GRANTED_ON_SIGN_IN' | 'DENIED' | 'GEOBLOCKED';
  /** Ids of the plans with which the viewer could watch the title. */
  licenceIds?: number[];
}

export const isChild = ({ pro }: Claims) => pro?.tp === 'c';

/**
 * Whether a title's age rating is too high for the viewer: for a child, or for a household with
 * parental control.
 */
export function isTooMature(item: Item, { viewer }: Caller): boolean {
  if (isChild(viewer)) return minAgeOf(item) >= CHILD_AGE_LIMIT;
  return Boolean(viewer.par) && minAgeOf(item) >= MATURE_AGE;
}

/**
 * Returns a function that checks whether the viewer may see a title. Children also don't see titles
 * that have to be bought.
 */
export const isVisibleTo = (call: Caller) => (item: Item) =>
  !isTooMature(item, call) &&
  !(isChild(call.viewer) && accessOf(item, call).accessLevel === 'DENIED');

/** Returns the broadcasters that show an event because this service isn't allowed to. */
export const broadcastersOf = ({ league = '' }: LiveEvent) =>
  broadcastersByCompetition.get(league) ?? [];

const granted: Access = { accessLevel: 'GRANTED' };

function accessWithPlan(licenceId: number | undefined, call: Caller): Access {
  if (licenceId === undefined || unlockedPlanIdsOf(call).has(licenceId)) return granted;
  return { accessLevel: 'DENIED', licenceIds: plansThatUnlock(licenceId) };
}

function accessToVideo(video: Video, call: Caller): Access {
  const access = accessWithPlan(video.licenceId, call);
  // Guests have to sign in to watch mature titles, because their age is unknown.
  const needsSignIn = access === granted && call.viewer.gue && minAgeOf(video) >= MATURE_AGE;
  return needsSignIn ? { accessLevel: 'GRANTED_ON_SIGN_IN' } : access;
}

/** Returns whether the viewer can watch a title. If not, the access level says why. */
export function accessOf(item: Item, call: Caller): Access {
  if (isTooMature(item, call)) return { accessLevel: 'DENIED', licenceIds: [] };
  switch (item.kind) {
    case 'video':
      return accessToVideo(item, call);
    case 'season':
      return item.episodes[0] ? accessToVideo(item.episodes[0], call) : granted;
    case 'event':
      return broadcastersOf(item).length > 0
        ? { accessLevel: 'GEOBLOCKED' }
        : accessWithPlan(item.licenceId, call);
    default:
      return granted;
  }
}
