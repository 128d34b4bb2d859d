import { CHILD_AGE_LIMIT, MATURE_AGE, minAgeOf } from '../catalogue/ages';
import type { Item, LiveEvent, Video } from '../catalogue/model';
import { broadcastersByCompetition } from '../catalogue/rights';
import type { ViewerCall } from '../core/routes';
import type { Claims } from '../core/tokens';
import { unlockedPlanIdsOf } from '../people/accountPlans';
import { plansThatOpen } from './licences';

type Caller = Pick<ViewerCall, 'world' | 'viewer'>;

interface Access {
  accessLevel: 'GRANTED' | 'GRANTED_ON_SIGN_IN' | 'DENIED' | 'GEOBLOCKED';
  /** The plans that would unlock a denied title. */
  licenceIds?: number[];
}

export const isChild = ({ pro }: Claims) => pro?.tp === 'c';

/** Children, and households that restrict mature titles, do not get to what is above their age at all. */
export function isHeldBack(item: Item, { viewer }: Caller): boolean {
  if (isChild(viewer)) return minAgeOf(item) >= CHILD_AGE_LIMIT;
  return Boolean(viewer.par) && minAgeOf(item) >= MATURE_AGE;
}

/** Whether a viewer gets to see a title. Nothing that has to be bought is put before a child. */
export const isFor = (call: Caller) => (item: Item) =>
  !isHeldBack(item, call) &&
  !(isChild(call.viewer) && accessOf(item, call).accessLevel === 'DENIED');

/** Who shows an event where this service may not. */
export const broadcastersOf = ({ league = '' }: LiveEvent) =>
  broadcastersByCompetition.get(league) ?? [];

const granted: Access = { accessLevel: 'GRANTED' };

function openWith(licenceId: number | undefined, call: Caller): Access {
  if (licenceId === undefined || unlockedPlanIdsOf(call).has(licenceId)) return granted;
  return { accessLevel: 'DENIED', licenceIds: plansThatOpen(licenceId) };
}

function accessToVideo(video: Video, call: Caller): Access {
  const access = openWith(video.licenceId, call);
  // Nobody knows how old a guest is.
  const isDoubtful = access === granted && call.viewer.gue && minAgeOf(video) >= MATURE_AGE;
  return isDoubtful ? { accessLevel: 'GRANTED_ON_SIGN_IN' } : access;
}

/** Whether a viewer may watch a title. */
export function accessOf(item: Item, call: Caller): Access {
  if (isHeldBack(item, call)) return { accessLevel: 'DENIED', licenceIds: [] };
  switch (item.kind) {
    case 'video':
      return accessToVideo(item, call);
    case 'season':
      return item.episodes[0] ? accessToVideo(item.episodes[0], call) : granted;
    case 'event':
      return broadcastersOf(item).length > 0
        ? { accessLevel: 'GEOBLOCKED' }
        : openWith(item.licenceId, call);
    default:
      return granted;
  }
}
