import type { Item } from './catalogue/model';
import type { Call } from './core/routes';
import type { Claims } from './core/tokens';
import { licencesOf } from './viewers';

type Asking = Pick<Call<unknown, Claims>, 'world' | 'viewer'>;

type AccessLevel = 'GRANTED' | 'GRANTED_ON_SIGN_IN' | 'DENIED';

const isMature = (item: Item) => item.kind === 'video' && Number(item.rating) >= 16;

/** Children, and households that restrict mature titles, do not get to see those at all. */
export const isFor =
  ({ par, pro }: Claims) =>
  (item: Item) =>
    !isMature(item) || !(par || pro?.tp === 'c');

/** Whether a viewer may watch a title, and the plans that would unlock it. */
export function accessOf(
  item: Item,
  asking: Asking,
): { accessLevel: AccessLevel; licenceIds?: number[] } {
  if (item.kind === 'season' && item.episodes[0]) return accessOf(item.episodes[0], asking);
  const licenceId = 'licenceId' in item ? item.licenceId : undefined;
  if (licenceId !== undefined && !licencesOf(asking).has(licenceId)) {
    return { accessLevel: 'DENIED', licenceIds: [licenceId] };
  }
  if (!isFor(asking.viewer)(item)) return { accessLevel: 'DENIED', licenceIds: [] };
  // Nobody knows how old a guest is.
  if (asking.viewer.gue && isMature(item)) return { accessLevel: 'GRANTED_ON_SIGN_IN' };
  return { accessLevel: 'GRANTED' };
}
