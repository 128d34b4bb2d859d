import type { Item } from '../catalogue/model';
import { HttpError, requireFound } from '../core/http';
import { numberFrom, pageAfter } from '../core/paging';
import type { ViewerCall } from '../core/routes';
import { accessOf, isFor, isHeldBack } from './access';

const positions: Record<string, boolean> = { SHOW: true, true: true, HIDE: false, false: false };

/** Whether the query asks for something to be shown. What it does not mention is shown. */
export function isShown(query: URLSearchParams, name: string): boolean {
  const given = query.get(name) ?? 'SHOW';
  const position = Object.hasOwn(positions, given) ? positions[given] : undefined;
  if (position === undefined) throw new HttpError(400, `"${name}" must be SHOW or HIDE`);
  return position;
}

/** What clients can ask to leave out. */
const switches = {
  displayGeoblocked: 'GEOBLOCKED',
  displayGeoblockedLive: 'GEOBLOCKED',
  displayContentAvailableOnSignIn: 'GRANTED_ON_SIGN_IN',
};

/** The title that an address names, unless it is held back from this viewer. */
export const titleFor = <T extends Item>(item: T | undefined, call: ViewerCall): T =>
  requireFound(item && !isHeldBack(item, call) ? item : undefined, 'title');

/** The titles that the viewer may see and the client wants to show. */
export function shown<T extends Item>(all: readonly T[], call: ViewerCall): T[] {
  const hidden = Object.entries(switches)
    .filter(([name]) => !isShown(call.query, name))
    .map(([, accessLevel]) => accessLevel);
  return all
    .filter(isFor(call))
    .filter((item) => !hidden.includes(accessOf(item, call).accessLevel));
}

export const sizeFrom = (query: URLSearchParams, name: string, usual = 5) =>
  Math.max(numberFrom(query, name, usual), 1);

/** One page of them, after the cursor of the query unless another is given. */
export const shownAfter = <T extends Item>(
  all: readonly T[],
  call: ViewerCall,
  lastSeen = call.query.get('lastSeen'),
) =>
  pageAfter(
    shown(all, call),
    lastSeen,
    sizeFrom(call.query, 'rpp'),
    ({ kind, id }) => `${kind} ${id}`,
  );
