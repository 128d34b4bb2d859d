import { kids } from '../catalogue/films/kids';
import { nature } from '../catalogue/films/nature';
import type { Video } from '../catalogue/model';
import { buttonAndMoss } from '../catalogue/series/buttonAndMoss';
import { films, series } from '../catalogue/titles';
import type { Claims } from '../core/tokens';
import { createHouseholds, type Household } from './households';

const isFree = ({ licenceId }: Video) => !licenceId;

const tastes = {
  ADULT: {
    films: films.filter(isFree),
    series: series.filter(({ seasons }) => seasons[0]?.episodes.every(isFree)),
  },
  CHILD: { films: [...kids, ...nature], series: [buttonAndMoss] },
};

/**
 * Returns the films that a profile of the demo accounts likes, and the videos that it watched before
 * the service started, latest first. Returns undefined for guests, new accounts and new profiles.
 */
export function tasteOf({ sub, pro }: Pick<Claims, 'sub' | 'pro'>) {
  const households: Household[] = Object.values(createHouseholds());
  const { profiles = [], isNew } = households.find(({ id }) => id === sub) ?? {};
  const profileIndex = profiles.findIndex(({ profileId, category }) =>
    pro ? profileId === pro.id : category === 'MAIN',
  );
  const profile = profiles[profileIndex];
  if (!profile || isNew) return undefined;
  const taste = tastes[profile.type];
  const episodes = taste.series[profileIndex]?.seasons[0]?.episodes.slice(0, 3) ?? [];
  const watchedFilms = taste.films.filter((_, index) => index % 4 === profileIndex);
  return { films: taste.films, watched: [...episodes.reverse(), ...watchedFilms] };
}
