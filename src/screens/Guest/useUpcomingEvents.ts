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

const MINUTE = 60_000;
const LONGEST_PAUSE = 5 * MINUTE;

const getEvents = UpcomingSelectors.makeGetEventsState();

const hasBegun = () => Number(getEvents(getState()).contentList[0]?.startDate) <= Date.now();

/** Asks for the first page, unless what is held is still to come or on its way. */
function refresh() {
  const { contentList, isFetching } = getEvents(getState());
  if (isFetching || (contentList.length > 0 && !hasBegun())) return;
  getStore()?.dispatch(UpcomingActions.fetchRequest({ displayGeoblockedLive: true }));
}

/** The events that a guest may know of, asked for whenever the page is entered. */
export function useUpcomingEvents() {
  const isAllowed = Boolean(useRealmSettings().settings.allowGuestSchedule);
  const isOpen = useIsScreenFocused() && isAllowed;
  const events = useStore(getEvents);
  const { contentList, error, isFetching, paging } = events;
  const isEmpty = contentList.length === 0;

  useEffect(() => {
    if (!isOpen) return;
    refresh();
    // The set may have slept for days.
    return onAppStateChange((state) => {
      if (state === 'active') refresh();
    });
  }, [isOpen]);

  const isOutdated = useSyncExternalStore(everySecond, hasBegun);
  const isWanting = isEmpty ? error : isOutdated;
  const isDue = isOpen && isWanting && !isFetching;
  const tries = useRef(0);
  useEffect(() => {
    if (!isWanting) tries.current = 0;
    if (!isDue) return;
    // An event that has just begun may be seen to do so.
    const pause = (isEmpty ? RETRY_DELAY_MS : MINUTE) * 2 ** tries.current++;
    const timer = setTimeout(refresh, Math.min(pause, LONGEST_PAUSE));
    return () => clearTimeout(timer);
  }, [isWanting, isDue, isEmpty]);

  // Its place is kept until somebody knows whether there are any, however often that is asked.
  const isAwaited = paging?.page === 0;
  return { events, hasSchedule: isAllowed && (!isEmpty || isAwaited) };
}
