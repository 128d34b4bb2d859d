import { spread } from '../../../foundation/timing';
import { getStore } from '../core/holder';
import { LiveEventActions } from './actions';

const PAGE_SIZE = 10;

/** Maximum random delay of a renewal and minimum time between two of them, in milliseconds. */
const RENEWAL_SPREAD_MS = 5000;

let timer: ReturnType<typeof setTimeout> | undefined;
let lastRenewal = -Infinity;

/**
 * Requests the live events again, as many pages as are loaded. All devices of a tenant receive the same
 * messages, and several of them in a row, so the request is sent after a random delay, once for all of them.
 */
export function renewLiveEvents() {
  if (timer) return;
  const earliest = lastRenewal + RENEWAL_SPREAD_MS - performance.now();
  const delay = Math.max(spread(RENEWAL_SPREAD_MS), earliest);
  timer = setTimeout(() => {
    timer = undefined;
    lastRenewal = performance.now();
    const store = getStore();
    const pages = Math.ceil((store?.getState().liveEvent?.ids.length ?? 0) / PAGE_SIZE) || 1;
    store?.dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: pages * PAGE_SIZE }));
  }, delay);
}
