import { useEffect, useRef, useSyncExternalStore } from 'react';
import { everySecond } from '../../components/everySecond';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { getState, getStore } from '../../lib/store/core/holder';
import { RETRY_DELAY_MS } from '../../lib/store/core/paging';
import { UpcomingActions } from '../../lib/store/upcoming/actions';
import { UpcomingSelectors } from '../../lib/store/upcoming/selectors';
import { useStore } from '../../lib/store/useStore';
import { onAppStateChange } from '../../platform/appState';

const MINUTE_MS = 60_000;
const MAX_DELAY_MS = 5 * MINUTE_MS;

const getEvents = UpcomingSelectors.makeGetEventsState();

const hasBegun = () => Number(getEvents(getState()).contentList[0]?.startDate) <= Date.now();

/**
 * Loads the first page of upcoming events if the store contains none, or if the first event has begun.
 */
function refresh() {
  const { contentList, isFetching } = getEvents(getState());
  if (isFetching || (contentList.length > 0 && !hasBegun())) return;
  getStore()?.dispatch(UpcomingActions.fetchRequest({ displayGeoblockedLive: true }));
}

/**
 * Returns the upcoming events for guests. Loads them when the screen opens if the store has none, and
 * reloads them after the first event has begun.
 */
export function useUpcomingEvents() {
  const isAllowed = Boolean(useRealmSettings().settings.allowGuestSchedule);
  const isOpen = useIsScreenFocused() && isAllowed;
  const events = useStore(getEvents);
  const { contentList, error, isFetching, paging } = events;
  const isEmpty = contentList.length === 0;

  useEffect(() => {
    if (!isOpen) return;
    refresh();
    // Refresh the events after a standby, which may have lasted for days.
    return onAppStateChange((state) => {
      if (state === 'active') refresh();
    });
  }, [isOpen]);

  const isOutdated = useSyncExternalStore(everySecond, hasBegun);
  const needsRefresh = isEmpty ? error : isOutdated;
  const shouldScheduleRefresh = isOpen && needsRefresh && !isFetching;
  const attempts = useRef(0);
  useEffect(() => {
    if (!needsRefresh) attempts.current = 0;
    if (!shouldScheduleRefresh) return;
    // If the list is empty, retry soon. Otherwise, the first event has begun, and the reload removes it
    // from the list: wait a minute, so that guests see that the event is live.
    const delay = (isEmpty ? RETRY_DELAY_MS : MINUTE_MS) * 2 ** attempts.current++;
    const timer = setTimeout(refresh, Math.min(delay, MAX_DELAY_MS));
    return () => clearTimeout(timer);
  }, [needsRefresh, shouldScheduleRefresh, isEmpty]);

  // Whether no request has succeeded yet. Until then, reserve space for the events, even if several
  // requests fail.
  const isFirstPageMissing = paging?.page === 0;
  return { events, hasSchedule: isAllowed && (!isEmpty || isFirstPageMissing) };
}
