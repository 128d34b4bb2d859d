import { kids } from '../catalogue/films/kids';
import { nature } from '../catalogue/films/nature';
import type { Video } from '../catalogue/model';
import { buttonAndMoss } from '../catalogue/series/buttonAndMoss';
import { films, series } from '../catalogue/titles';
import type { Claims } from '../core/tokens';
import { firstHouseholds, type Household } from './households';

const isFree = ({ licenceId }: Video) => !licenceId;

const tastes = {
  ADULT: {
    films: films.filter(isFree),
    series: series.filter(({ seasons }) => seasons[0]?.episodes.every(isFree)),
  },
  CHILD: { films: [...kids, ...nature], series: [buttonAndMoss] },
};

/**
 * What somebody likes and has watched, latest first, before the service started. Only the people of its
 * first households have: guests, new accounts and new profiles begin with nothing.
 */
export function tasteOf({ sub, pro }: Pick<Claims, 'sub' | 'pro'>) {
  const households: Household[] = Object.values(firstHouseholds());
  const { profiles = [], isNew } = households.find(({ id }) => id === sub) ?? {};
  const place = profiles.findIndex(({ profileId, category }) =>
    pro ? profileId === pro.id : category === 'MAIN',
  );
  const profile = profiles[place];
  if (!profile || isNew) return undefined;
  const taste = tastes[profile.type];
  const episodes = taste.series[place]?.seasons[0]?.episodes.slice(0, 3) ?? [];
  const some = taste.films.filter((_, index) => index % 4 === place);
  return { films: taste.films, watched: [...episodes.reverse(), ...some] };
}
