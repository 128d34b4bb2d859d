/*
 * Gives the benchmarks what they need from the demo service: its server, its stream URLs and a
 * signed-in viewer whose favourites are written straight into the demo world.
 */
import { films, series } from '../demo/catalogue/titles';
import type { World } from '../demo/core/world';
import { accountsOf, claimsOf } from '../demo/people/accounts';
import { favouritesOf } from '../demo/people/viewers';

export { startDemo } from '../demo/server';
export { createStreamUrls } from '../test/streams';

/** Returns the tokens of a viewer who has the given number of favourites. */
export function signInWithFavourites(world: World, count: number) {
  const [account] = accountsOf({ world }).values();
  if (!account) throw new Error('The service has no account');
  const viewer = claimsOf(account);
  const episodes = series.flatMap(({ seasons }) => seasons.flatMap(({ episodes }) => episodes));
  const favourites = favouritesOf({ world, viewer });
  favourites.clear();
  // Takes films first, then episodes. A catalogue with fewer than `count` titles gives fewer
  // favourites.
  for (const { id } of [...films, ...episodes].slice(0, count)) favourites.add(id);
  return world.tokens.issue(viewer);
}
