import { ageOf, GROWING_UP, MATURE } from '../catalogue/ages';
import type { Item, LiveEvent, Video } from '../catalogue/model';
import { shownElsewhere } from '../catalogue/rights';
import type { Asking } from '../core/routes';
import type { Claims } from '../core/tokens';
import { licencesOf } from '../people/heldPlans';
import { plansThatOpen } from './licences';

type Reader = Pick<Asking, 'world' | 'viewer'>;

interface Access {
  accessLevel: 'GRANTED' | 'GRANTED_ON_SIGN_IN' | 'DENIED' | 'GEOBLOCKED';
  /** The plans that would unlock a denied title. */
  licenceIds?: number[];
}

export const isChild = ({ pro }: Claims) => pro?.tp === 'c';

/** Children, and households that restrict mature titles, do not get to what is above their age at all. */
export function isHeldBack(item: Item, { viewer }: Reader): boolean {
  if (isChild(viewer)) return ageOf(item) >= GROWING_UP;
  return Boolean(viewer.par) && ageOf(item) >= MATURE;
}

/** Whether a viewer gets to see a title. Nothing that has to be bought is put before a child. */
export const isFor = (asking: Reader) => (item: Item) =>
  !isHeldBack(item, asking) &&
  !(isChild(asking.viewer) && accessOf(item, asking).accessLevel === 'DENIED');

/** Who shows an event where this service may not. */
export const broadcastersOf = ({ league = '' }: LiveEvent) => shownElsewhere.get(league) ?? [];

const granted: Access = { accessLevel: 'GRANTED' };

function openWith(licenceId: number | undefined, asking: Reader): Access {
  if (licenceId === undefined || licencesOf(asking).has(licenceId)) return granted;
  return { accessLevel: 'DENIED', licenceIds: plansThatOpen(licenceId) };
}

function accessToVideo(video: Video, asking: Reader): Access {
  const access = openWith(video.licenceId, asking);
  // Nobody knows how old a guest is.
  const isDoubtful = access === granted && asking.viewer.gue && ageOf(video) >= MATURE;
  return isDoubtful ? { accessLevel: 'GRANTED_ON_SIGN_IN' } : access;
}

/** Whether a viewer may watch a title. */
export function accessOf(item: Item, asking: Reader): Access {
  if (isHeldBack(item, asking)) return { accessLevel: 'DENIED', licenceIds: [] };
  switch (item.kind) {
    case 'video':
      return accessToVideo(item, asking);
    case 'season':
      return item.episodes[0] ? accessToVideo(item.episodes[0], asking) : granted;
    case 'event':
      return broadcastersOf(item).length > 0
        ? { accessLevel: 'GEOBLOCKED' }
        : openWith(item.licenceId, asking);
    default:
      return granted;
  }
}
