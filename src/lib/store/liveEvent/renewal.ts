import { spread } from '../../../foundation/timing';
import { getStore } from '../core/holder';
import { LIVE_EVENTS_PER_PAGE, LiveEventActions } from './actions';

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
    const loaded = store?.getState().liveEvent?.ids.length ?? 0;
    const pages = Math.ceil(loaded / LIVE_EVENTS_PER_PAGE) || 1;
    store?.dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: pages * LIVE_EVENTS_PER_PAGE }));
  }, delay);
}
