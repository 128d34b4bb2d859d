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

/** The profiles of one account watch apart: each keeps a value of its own. */
function keptForProfiles<T>(first: (call: Caller) => T) {
  const profiles = memoizePerViewer(() => new Map<string | undefined, T>());
  return (call: Caller): T => {
    const values = profiles(call);
    const { pro } = call.viewer;
    const value = values.get(pro?.id) ?? first(call);
    values.set(pro?.id, value);
    return value;
  };
}

/** How much of the latest titles was seen; all earlier ones were seen to the end. */
const shares = [0.35, 1, 1, 0.7, 0.12, 0.55];

const watchedBefore = ({ viewer }: Caller) => tasteOf(viewer)?.watched ?? [];

const firstProgress = (call: Caller) =>
  new Map(
    watchedBefore(call).map(({ id, minutes }, index): [number, Progress] => [
      id,
      {
        seconds: Math.floor(minutes * 60 * (shares[index] ?? 1)),
        watchedAt: call.world.clock.now() - (2 + index * 9) * HOUR,
      },
    ]),
  );

const firstFavourites = (call: Caller) =>
  new Set(
    watchedBefore(call)
      .filter((_, index) => index % 2)
      .map(({ id }) => id)
      .reverse(),
  );

/** What each viewer did, by the ids of the titles. */
export const favouritesOf = keptForProfiles(firstFavourites);
export const favouriteChannelsOf = keptForProfiles(() => new Set<number>());
export const progressOf = keptForProfiles(firstProgress);

/** Who has tried a title that no list names finds it in none of their own either. */
const isListed = (video?: Video): video is Video => video !== undefined && videos.includes(video);

export const favouriteVideosOf = (call: Caller): Video[] =>
  [...favouritesOf(call)].reverse().map(videoById).filter(isListed);

/** What a viewer watched, latest first. */
export const watchedVideosOf = (call: Caller): Video[] =>
  [...progressOf(call)]
    .sort(([, one], [, other]) => other.watchedAt - one.watchedAt)
    .map(([id]) => videoById(id))
    .filter(isListed);

/** What a viewer began and did not see to its end, latest first. */
export const begunVideosOf = (call: Caller): Video[] =>
  watchedVideosOf(call).filter(
    ({ id, minutes }) => (progressOf(call).get(id)?.seconds ?? 0) < minutes * 60,
  );
