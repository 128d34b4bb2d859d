import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { useRealmSettings } from '../../foundation/realm/RealmContext';
import { useAppStateListener } from '../../foundation/useAppStateListener';
import { getState, getStore } from '../../lib/store/core/holder';
import { PATIENCE } from '../../lib/store/core/paging';
import { UpcomingActions } from '../../lib/store/upcoming/actions';
import { UpcomingSelectors } from '../../lib/store/upcoming/selectors';
import { useStore } from '../../lib/store/useStore';

/**
 * The events that a guest may know of. They are asked for whenever the page is entered without any
 * that are still to come, and until there is an answer.
 */
export function useUpcomingEvents() {
  const isAllowed = Boolean(useRealmSettings().settings.allowGuestSchedule);
  const isInFront = useIsScreenFocused();
  const [getEvents] = useState(UpcomingSelectors.makeGetEventsState);
  const events = useStore(getEvents);
  const { contentList, error, isFetching, paging } = events;

  const refresh = useEffectEvent(() => {
    const { contentList: [next] = [], isFetching } = getEvents(getState());
    const isStillToCome = Number(next?.startDate) > Date.now();
    if (!isAllowed || !isInFront || isFetching || isStillToCome) return;
    getStore()?.dispatch(UpcomingActions.fetchRequest({ displayGeoblockedLive: true }));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them lets the page ask
  useEffect(() => refresh(), [isAllowed, isInFront]);
  useAppStateListener(useCallback((state) => state === 'active' && refresh(), []));

  const isEmpty = contentList.length === 0;
  const isMissed = isEmpty && error && !isFetching;
  useEffect(() => {
    if (!isMissed) return;
    const timer = setInterval(() => refresh(), PATIENCE);
    return () => clearInterval(timer);
  }, [isMissed]);

  return {
    events,
    /** Also while nobody knows yet whether there are any. */
    hasSchedule: isAllowed && (!isEmpty || (!error && !paging?.page)),
  };
}
