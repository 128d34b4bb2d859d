import type { Item } from '../catalogue/model';
import { found, Refusal } from '../core/answer';
import { numberFrom, pageAfter } from '../core/paging';
import type { Asking } from '../core/routes';
import { accessOf, isFor, isHeldBack } from './access';

const positions: Record<string, boolean> = { SHOW: true, true: true, HIDE: false, false: false };

/** Whether the query asks for something to be shown. What it does not mention is shown. */
export function isShown(query: URLSearchParams, name: string): boolean {
  const given = query.get(name) ?? 'SHOW';
  const position = Object.hasOwn(positions, given) ? positions[given] : undefined;
  if (position === undefined) throw new Refusal(400, `"${name}" must be SHOW or HIDE`);
  return position;
}

/** What clients can ask to leave out. */
const switches = {
  displayGeoblocked: 'GEOBLOCKED',
  displayGeoblockedLive: 'GEOBLOCKED',
  displayContentAvailableOnSignIn: 'GRANTED_ON_SIGN_IN',
};

/** The title that an address names, unless it is held back from this viewer. */
export const titleFor = <T extends Item>(item: T | undefined, asking: Asking): T =>
  found(item && !isHeldBack(item, asking) ? item : undefined, 'title');

/** The titles that the viewer may see and the client wants to show. */
export function shown<T extends Item>(all: readonly T[], asking: Asking): T[] {
  const hidden = Object.entries(switches)
    .filter(([name]) => !isShown(asking.query, name))
    .map(([, accessLevel]) => accessLevel);
  return all
    .filter(isFor(asking))
    .filter((item) => !hidden.includes(accessOf(item, asking).accessLevel));
}

export const sizeFrom = (query: URLSearchParams, name: string, usual = 5) =>
  Math.max(numberFrom(query, name, usual), 1);

/** One page of them, after the cursor of the query unless another is given. */
export const shownAfter = <T extends Item>(
  all: readonly T[],
  asking: Asking,
  lastSeen = asking.query.get('lastSeen'),
) =>
  pageAfter(
    shown(all, asking),
    lastSeen,
    sizeFrom(asking.query, 'rpp'),
    ({ kind, id }) => `${kind} ${id}`,
  );
