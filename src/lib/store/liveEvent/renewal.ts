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
    const store = getStore();
    const { ids = [], isFetching = false } = store?.getState().liveEvent ?? {};
    // Wait until the pending request has ended, because a newer request would replace its response. If
    // the service were slow, the list would then never be updated.
    if (isFetching) return renewLiveEvents();
    lastRenewal = performance.now();
    const pages = Math.ceil(ids.length / LIVE_EVENTS_PER_PAGE) || 1;
    store?.dispatch(LiveEventActions.fetchRequest({ p: 1, rpp: pages * LIVE_EVENTS_PER_PAGE }));
  }, delay);
}
