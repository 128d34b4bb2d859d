import { videoById, videos } from '../catalogue/catalogue';
import type { Video } from '../catalogue/model';
import { films, series } from '../catalogue/titles';
import { HOUR } from '../core/clock';
import type { Claims } from '../core/tokens';
import { keptForViewers, type World } from '../core/world';

interface Asking {
  world: World;
  viewer: Pick<Claims, 'sub' | 'pro'>;
}

interface Progress {
  seconds: number;
  watchedAt: number;
}

/** The profiles of one account watch apart: each keeps a value of its own. */
function keptForProfiles<T>(first: (now: number) => T) {
  const profiles = keptForViewers(() => new Map<string | undefined, T>());
  return ({ world, viewer }: Asking): T => {
    const values = profiles({ world, viewer });
    const value = values.get(viewer.pro?.id) ?? first(world.clock.now());
    values.set(viewer.pro?.id, value);
    return value;
  };
}

const every = (step: number, from: number) =>
  films.filter(({ licenceId }, index) => index % step === from && !licenceId);

/** How much of its latest titles a new viewer has seen; all earlier ones were seen to the end. */
const shares = [0.35, 1, 1, 0.7, 0.12, 0.55];

/** A new viewer finds titles begun, watched and marked, so that no list of the service is empty. */
function firstProgress(now: number): Map<number, Progress> {
  const episodes = series.at(-1)?.seasons[0]?.episodes.slice(0, 3) ?? [];
  return new Map(
    [...episodes.reverse(), ...every(4, 3)].map(({ id, minutes }, index) => [
      id,
      {
        seconds: Math.floor(minutes * 60 * (shares[index] ?? 1)),
        watchedAt: now - (2 + index * 9) * HOUR,
      },
    ]),
  );
}

/** What each viewer did, by the ids of the titles. */
export const favouritesOf = keptForProfiles(() => new Set(every(9, 5).map(({ id }) => id)));
export const favouriteChannelsOf = keptForProfiles(() => new Set<number>());
export const progressOf = keptForProfiles(firstProgress);

/** Whoever is new to the household has watched and marked nothing. */
export function beginUnseen({ world, viewer }: Asking, profileId: string) {
  const asking: Asking = { world, viewer: { ...viewer, pro: { id: profileId, tp: 'a' } } };
  favouritesOf(asking).clear();
  progressOf(asking).clear();
}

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
