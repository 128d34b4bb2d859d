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

/** What the viewer puts in a watchlist. */
export interface WatchlistContent {
  contentId?: Id;
  contentType?: string;
}

interface Step {
  /** What the viewer reads when there is no list to choose. */
  label?: string;
  /** A list was chosen. */
  isChosen?: boolean;
}

const steps = {
  fetching: {},
  fetched: { label: ERROR_TITLE_LABELS.NO_CONTENT_AVAILABLE },
  unreachable: { label: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE },
  adding: { isChosen: true },
  added: { isChosen: true, label: WATCHLIST_LABELS.ADDED },
  held: { isChosen: true, label: WATCHLIST_LABELS.ALREADY_THERE },
  foreign: { isChosen: true, label: WATCHLIST_LABELS.NOT_EDITABLE },
  refused: { isChosen: true, label: ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE },
} satisfies Record<string, Step>;

/** How long the viewer can read how it went. */
const READING_TIME = 2000;

function endOf({ ownership }: Choice, failure?: Failure): keyof typeof steps {
  if (!failure) return 'added';
  if (failure.status === 409) return 'held';
  const isForeign = failure.status === 403 && ownership === WATCHLIST_OWNERSHIP.SHARED;
  return isForeign ? 'foreign' : 'refused';
}

export type Choice = ReturnType<typeof getChoices>[number];

function getChoices(state: AppState) {
  const { ids, data } = WatchlistSelectors.getNormalizedState(state);
  return ids.map((id) => {
    const { name, ownership } = data[id] ?? {};
    return { id, title: name ?? '', ownership };
  });
}

/** The way of a title into one of the viewer's lists. Once nothing is left to do, the dialog closes soon. */
export function useWatchlists(
  { contentId, contentType = '' }: WatchlistContent,
  close: () => void,
) {
  const watchlists = useStore(getChoices);
  const [step, setStep] = useState<keyof typeof steps>('fetching');
  const { label, isChosen = false }: Step = steps[step];

  useEffect(() => {
    const callback = (isDone: boolean) =>
      // The lists of the last time are there at once, and the viewer may have chosen by now.
      setStep((now) => (now !== 'fetching' ? now : isDone ? 'fetched' : 'unreachable'));
    getStore()?.dispatch(WatchlistActions.fetchRequest({ callback }));
  }, []);

  const isOver = isChosen && label !== undefined;
  const choices = isChosen ? [] : watchlists;
  const hasNothingToDo = choices.length === 0 && label !== undefined;
  const leave = useEffectEvent(close);
  useEffect(() => {
    if (!hasNothingToDo) return;
    const timer = setTimeout(() => leave(), READING_TIME);
    return () => clearTimeout(timer);
  }, [hasNothingToDo]);

  return {
    watchlists: choices,
    canFetchNext: useStore((state) => WatchlistSelectors.getPagingInfo(state)?.moreDataAvailable),
    fetchNext: fetchMoreWatchlists,
    label,
    isOver,
    isAdded: step === 'added',
    add(watchlist: Choice) {
      setStep('adding');
      getStore()?.dispatch(
        WatchlistActions.addContentRequest({
          watchlistExternalId: watchlist.id,
          content: [{ contentType, id: String(contentId) }],
          callback(failure) {
            setStep(endOf(watchlist, failure));
            // The picture of the list may be another one now.
            if (!failure) getStore()?.dispatch(WatchlistActions.fetchRequest());
          },
        }),
      );
    },
  };
}
