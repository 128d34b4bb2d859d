import { videoById, videos } from '../catalogue/catalogue';
import type { Video } from '../catalogue/model';
import { HOUR } from '../core/clock';
import type { Claims } from '../core/tokens';
import { keptForViewers, type World } from '../core/world';
import { tasteOf } from './tastes';

interface Asking {
  world: World;
  viewer: Pick<Claims, 'sub' | 'pro'>;
}

interface Progress {
  seconds: number;
  watchedAt: number;
}

/** The profiles of one account watch apart: each keeps a value of its own. */
function keptForProfiles<T>(first: (asking: Asking) => T) {
  const profiles = keptForViewers(() => new Map<string | undefined, T>());
  return (asking: Asking): T => {
    const values = profiles(asking);
    const { pro } = asking.viewer;
    const value = values.get(pro?.id) ?? first(asking);
    values.set(pro?.id, value);
    return value;
  };
}

/** How much of the latest titles was seen; all earlier ones were seen to the end. */
const shares = [0.35, 1, 1, 0.7, 0.12, 0.55];

const watchedBefore = ({ viewer }: Asking) => tasteOf(viewer)?.watched ?? [];

const firstProgress = (asking: Asking) =>
  new Map(
    watchedBefore(asking).map(({ id, minutes }, index): [number, Progress] => [
      id,
      {
        seconds: Math.floor(minutes * 60 * (shares[index] ?? 1)),
        watchedAt: asking.world.clock.now() - (2 + index * 9) * HOUR,
      },
    ]),
  );

const firstFavourites = (asking: Asking) =>
  new Set(
    watchedBefore(asking)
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

export const favouriteVideosOf = (asking: Asking): Video[] =>
  [...favouritesOf(asking)].reverse().map(videoById).filter(isListed);

/** What a viewer watched, latest first. */
export const watchedVideosOf = (asking: Asking): Video[] =>
  [...progressOf(asking)]
    .sort(([, one], [, other]) => other.watchedAt - one.watchedAt)
    .map(([id]) => videoById(id))
    .filter(isListed);

/** What a viewer began and did not see to its end, latest first. */
export const begunVideosOf = (asking: Asking): Video[] =>
  watchedVideosOf(asking).filter(
    ({ id, minutes }) => (progressOf(asking).get(id)?.seconds ?? 0) < minutes * 60,
  );
