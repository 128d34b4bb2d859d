import { useEffect } from 'react';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { getState, getStore } from '../../lib/store/core/holder';
import { PATIENCE } from '../../lib/store/core/paging';
import { UpcomingActions } from '../../lib/store/upcoming/actions';
import { UpcomingSelectors } from '../../lib/store/upcoming/selectors';
import { useStore } from '../../lib/store/useStore';
import { onAppStateChange } from '../../platform/appState';

const getEvents = UpcomingSelectors.makeGetEventsState();

/** Asks for the first page, unless what is held is still to come or on its way. */
function refresh() {
  const { contentList, isFetching } = getEvents(getState());
  if (isFetching || Number(contentList[0]?.startDate) > Date.now()) return;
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

  const isMissed = isOpen && isEmpty && error && !isFetching;
  useEffect(() => {
    if (!isMissed) return;
    const timer = setTimeout(refresh, PATIENCE);
    return () => clearTimeout(timer);
  }, [isMissed]);

  // Its place is kept until somebody knows whether there are any.
  const isAwaited = isEmpty && !error && paging?.page === 0;
  return { events, hasSchedule: isAllowed && (!isEmpty || isAwaited) };
}
