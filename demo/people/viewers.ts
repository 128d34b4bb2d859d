import { videoById, videos } from '../catalogue/catalogue';
import type { Video } from '../catalogue/model';
import { HOUR } from '../core/clock';
import type { Claims } from '../core/tokens';
import { memoizePerViewer, type World } from '../core/world';
import { tasteOf } from './tastes';

interface Caller {
  world: World;
  viewer: Pick<Claims, 'sub' | 'pro'>;
}

interface Progress {
  seconds: number;
  watchedAt: number;
}

/** Like `memoizePerViewer`, but with one value for each profile of an account. */
function memoizePerProfile<T>(create: (call: Caller) => T) {
  const valuesOf = memoizePerViewer(() => new Map<string | undefined, T>());
  return (call: Caller): T => {
    const values = valuesOf(call);
    const { pro } = call.viewer;
    const value = values.get(pro?.id) ?? create(call);
    values.set(pro?.id, value);
    return value;
  };
}

/**
 * How much of the latest videos was watched before the service started, as fractions. Earlier videos
 * were watched to the end.
 */
const watchedShares = [0.35, 1, 1, 0.7, 0.12, 0.55];

const watchedBefore = ({ viewer }: Caller) => tasteOf(viewer)?.watched ?? [];

const createProgress = (call: Caller) =>
  new Map(
    watchedBefore(call).map(({ id, minutes }, index): [number, Progress] => [
      id,
      {
        seconds: Math.floor(minutes * 60 * (watchedShares[index] ?? 1)),
        watchedAt: call.world.clock.now() - (2 + index * 9) * HOUR,
      },
    ]),
  );

const createFavourites = (call: Caller) =>
  new Set(
    watchedBefore(call)
      .filter((_, index) => index % 2)
      .map(({ id }) => id)
      .reverse(),
  );

/** Returns the ids of the videos that the profile has added to its favourites. */
export const favouritesOf = memoizePerProfile(createFavourites);
export const favouriteChannelsOf = memoizePerProfile(() => new Set<number>());
export const progressOf = memoizePerProfile(createProgress);

/**
 * Whether a video is part of the catalogue. Other videos can be opened by their id, but they don't
 * appear in any list, not even in the viewer's own lists.
 */
const isListed = (video?: Video): video is Video => video !== undefined && videos.includes(video);

export const favouriteVideosOf = (call: Caller): Video[] =>
  [...favouritesOf(call)].reverse().map(videoById).filter(isListed);

/** Returns the videos that the viewer has started or finished, latest first. */
export const watchedVideosOf = (call: Caller): Video[] =>
  [...progressOf(call)]
    .sort(([, one], [, other]) => other.watchedAt - one.watchedAt)
    .map(([id]) => videoById(id))
    .filter(isListed);

/** Returns the videos that the viewer has started but not finished, latest first. */
export const unfinishedVideosOf = (call: Caller): Video[] =>
  watchedVideosOf(call).filter(
    ({ id, minutes }) => (progressOf(call).get(id)?.seconds ?? 0) < minutes * 60,
  );
