import { useEffect, useEffectEvent, useState } from 'react';
import type { Id } from '../../../lib/store/content/model';
import type { Failure } from '../../../lib/store/core/failures';
import { getStore } from '../../../lib/store/core/holder';
import type { AppState } from '../../../lib/store/slices';
import { useStore } from '../../../lib/store/useStore';
import { WATCHLIST_OWNERSHIP, WatchlistActions } from '../../../lib/store/watchlist/actions';
import { fetchMoreWatchlists } from '../../../lib/store/watchlist/paging';
import { WatchlistSelectors } from '../../../lib/store/watchlist/selectors';
import { ERROR_TITLE_LABELS, WATCHLIST_LABELS } from '../../../localisation/labelKeys';

/** The title that the viewer adds to a watchlist. */
export interface WatchlistContent {
  contentId?: Id;
  contentType?: string;
}

interface Step {
  /**
   * Label key of the message that is displayed while there is no watchlist to select. If it is missing,
   * a loader is displayed.
   */
  label?: string;
  /** Whether the viewer has selected a watchlist. */
  isChosen?: boolean;
}

const steps = {
  fetching: {},
  fetched: { label: ERROR_TITLE_LABELS.NO_CONTENT_AVAILABLE },
  fetchFailed: { label: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE },
  adding: { isChosen: true },
  added: { isChosen: true, label: WATCHLIST_LABELS.ADDED },
  alreadyAdded: { isChosen: true, label: WATCHLIST_LABELS.ALREADY_THERE },
  notEditable: { isChosen: true, label: WATCHLIST_LABELS.NOT_EDITABLE },
  rejected: { isChosen: true, label: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE },
} satisfies Record<string, Step>;

/** Time for which the dialog displays a message before it closes, in milliseconds. */
const MESSAGE_DURATION_MS = 2000;

function getResult({ ownership }: Choice, failure?: Failure): keyof typeof steps {
  if (!failure) return 'added';
  if (failure.status === 409) return 'alreadyAdded';
  const isNotEditable = failure.status === 403 && ownership === WATCHLIST_OWNERSHIP.SHARED;
  return isNotEditable ? 'notEditable' : 'rejected';
}

export type Choice = ReturnType<typeof getChoices>[number];

function getChoices(state: AppState) {
  const { ids, data } = WatchlistSelectors.getNormalizedState(state);
  return ids.map((id) => {
    const { name, ownership } = data[id] ?? {};
    return { id, title: name ?? '', ownership };
  });
}

/**
 * Loads the viewer's watchlists, and adds a title to the selected one. Closes the dialog some seconds
 * after a message, such as the result, is displayed.
 */
export function useWatchlists(
  { contentId, contentType = '' }: WatchlistContent,
  close: () => void,
) {
  const watchlists = useStore(getChoices);
  const [step, setStep] = useState<keyof typeof steps>('fetching');
  const { label, isChosen = false }: Step = steps[step];

  useEffect(() => {
    const callback = (isDone: boolean) =>
      // Keep the current step if the viewer has already selected a cached watchlist.
      setStep((now) => (now !== 'fetching' ? now : isDone ? 'fetched' : 'fetchFailed'));
    getStore()?.dispatch(WatchlistActions.fetchRequest({ callback }));
  }, []);

  const hasResult = isChosen && label !== undefined;
  const choices = isChosen ? [] : watchlists;
  const isFinished = choices.length === 0 && label !== undefined;
  const closeNow = useEffectEvent(close);
  useEffect(() => {
    if (!isFinished) return;
    const timer = setTimeout(() => closeNow(), MESSAGE_DURATION_MS);
    return () => clearTimeout(timer);
  }, [isFinished]);

  return {
    watchlists: choices,
    canFetchNext: useStore((state) => WatchlistSelectors.getPagingInfo(state)?.moreDataAvailable),
    fetchNext: fetchMoreWatchlists,
    label,
    hasResult,
    isAdded: step === 'added',
    add(watchlist: Choice) {
      setStep('adding');
      getStore()?.dispatch(
        WatchlistActions.addContentRequest({
          watchlistExternalId: watchlist.id,
          content: [{ contentType, id: String(contentId) }],
          callback(failure) {
            setStep(getResult(watchlist, failure));
            // Load the watchlists again, because the image of the changed watchlist may be different
            // now.
            if (!failure) getStore()?.dispatch(WatchlistActions.fetchRequest());
          },
        }),
      );
    },
  };
}
