import type { Item } from '../catalogue/model';
import { HttpError, requireFound } from '../core/http';
import { numberFrom, pageAfter } from '../core/paging';
import type { ViewerCall } from '../core/routes';
import { accessOf, isTooMature, isVisibleTo } from './access';

const optionValues: Record<string, boolean> = { SHOW: true, true: true, HIDE: false, false: false };

/**
 * Whether an option of the query, such as `displayGeoblocked`, is turned on. A missing option counts as
 * on.
 */
export function isOptionOn(query: URLSearchParams, name: string): boolean {
  const given = query.get(name) ?? 'SHOW';
  const isOn = Object.hasOwn(optionValues, given) ? optionValues[given] : undefined;
  if (isOn === undefined) throw new HttpError(400, `"${name}" must be SHOW or HIDE`);
  return isOn;
}

/** Options of the query with which clients can hide titles, and the access level of these titles. */
const accessLevelOptions = {
  displayGeoblocked: 'GEOBLOCKED',
  displayGeoblockedLive: 'GEOBLOCKED',
  displayContentAvailableOnSignIn: 'GRANTED_ON_SIGN_IN',
};

/** Returns the title if it exists and isn't too mature for the viewer. Otherwise throws a 404. */
export const requireTitle = <T extends Item>(item: T | undefined, call: ViewerCall): T =>
  requireFound(item && !isTooMature(item, call) ? item : undefined, 'title');

/** Returns the titles that the viewer may see, without those that the query hides. */
export function filterVisible<T extends Item>(all: readonly T[], call: ViewerCall): T[] {
  const hidden = Object.entries(accessLevelOptions)
    .filter(([name]) => !isOptionOn(call.query, name))
    .map(([, accessLevel]) => accessLevel);
  return all
    .filter(isVisibleTo(call))
    .filter((item) => !hidden.includes(accessOf(item, call).accessLevel));
}

export const pageSizeFrom = (query: URLSearchParams, name: string, defaultSize = 5) =>
  Math.max(numberFrom(query, name, defaultSize), 1);

/** Returns one page of the titles that the viewer may see, after the cursor `lastSeen`. */
export const visiblePage = <T extends Item>(
  all: readonly T[],
  call: ViewerCall,
  lastSeen = call.query.get('lastSeen'),
) =>
  pageAfter(
    filterVisible(all, call),
    lastSeen,
    pageSizeFrom(call.query, 'rpp'),
    ({ kind, id }) => `${kind} ${id}`,
  );
