import { randomDelay } from '../../../foundation/timing';
import { getStore } from '../core/holder';
import { LIVE_EVENTS_PER_PAGE, LiveEventActions } from './actions';

/**
 * Maximum random delay before the live events are requested again, in milliseconds. This is also the
 * minimum time between two such requests.
 */
const RENEWAL_SPREAD_MS = 5000;

let timer: ReturnType<typeof setTimeout> | undefined;
let lastRenewal = -Infinity;

/**
 * Requests all loaded live events again after a random delay. All devices of a tenant receive the same
 * real-time messages, so the delay spreads their requests. Calls during the delay are ignored.
 */
export function renewLiveEvents() {
  if (timer) return;
  const earliest = lastRenewal + RENEWAL_SPREAD_MS - performance.now();
  const delay = Math.max(randomDelay(RENEWAL_SPREAD_MS), earliest);
  timer = setTimeout(() => {
    timer = undefined;
    lastRenewal = performance.now();
    const store = getStore();
    const loaded = store?.getState().liveEvent?.ids.length ?? 0;
    const pages = Math.ceil(loaded / LIVE_EVENTS_PER_PAGE) || 1;
    store?.dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: pages * LIVE_EVENTS_PER_PAGE }));
  }, delay);
}
