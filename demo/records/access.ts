import type { Item, LiveEvent, Video } from '../catalogue/model';
import { shownElsewhere } from '../catalogue/rights';
import type { Asking } from '../core/routes';
import type { Claims } from '../core/tokens';
import { licencesOf } from '../people/viewers';

type Reader = Pick<Asking, 'world' | 'viewer'>;

interface Access {
  accessLevel: 'GRANTED' | 'GRANTED_ON_SIGN_IN' | 'DENIED' | 'GEOBLOCKED';
  /** The plans that would unlock a denied title. */
  licenceIds?: number[];
}

const isMature = ({ rating }: Video) => Number(rating) >= 16;

function videosIn(item: Item): Video[] {
  if (item.kind === 'video') return [item];
  if (item.kind === 'playlist') return item.videos;
  if (item.kind === 'season') return item.episodes;
  return item.kind === 'series' ? item.seasons.flatMap(videosIn) : [];
}

/** Children, and households that restrict mature titles, do not get to see those at all. */
export const isFor =
  ({ par, pro }: Claims) =>
  (item: Item) =>
    !(par || pro?.tp === 'c') || !videosIn(item).some(isMature);

/** Who shows an event where this service may not. */
export const broadcastersOf = ({ league = '' }: LiveEvent) => shownElsewhere.get(league) ?? [];

const granted: Access = { accessLevel: 'GRANTED' };

const openWith = (licenceId: number | undefined, asking: Reader): Access =>
  licenceId === undefined || licencesOf(asking).has(licenceId)
    ? granted
    : { accessLevel: 'DENIED', licenceIds: [licenceId] };

function accessToVideo(video: Video, asking: Reader): Access {
  if (!isFor(asking.viewer)(video)) return { accessLevel: 'DENIED', licenceIds: [] };
  const access = openWith(video.licenceId, asking);
  // Nobody knows how old a guest is.
  const isDoubtful = access === granted && asking.viewer.gue && isMature(video);
  return isDoubtful ? { accessLevel: 'GRANTED_ON_SIGN_IN' } : access;
}

/** Whether a viewer may watch a title. */
export function accessOf(item: Item, asking: Reader): Access {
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
