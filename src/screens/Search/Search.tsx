import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { View } from 'react-native';
import { useLoadError } from '../../components/useLoadError';
import { useRetry } from '../../components/useRetry';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import { setFocus } from '../../focus/registry';
import { useLatest } from '../../focus/useLatest';
import { useTrack } from '../../foundation/analytics/AnalyticsContext';
import { SearchEvents } from '../../foundation/analytics/analyticsEvents';
import { removeProtectedData } from '../../foundation/analytics/removeProtectedData';
import { noop } from '../../foundation/values';
import { PopularSelectors } from '../../lib/store/popular/selectors';
import { useStore } from '../../lib/store/useStore';
import { isPlatformTvos } from '../../platform/detection';
import { NativeSearchField } from './NativeSearchField';
import { SearchInput } from './SearchInput';
import { SearchResults } from './SearchResults';
import { retryPopular, retrySearch, search } from './searchRequests';
import { createTypingDebouncer } from './typing';
import { useShownResults } from './useShownResults';

function useSearch() {
  const results = useShownResults();
  const track = useTrack();
  const latest = useLatest(track);
  const [typing] = useState(() => createTypingDebouncer((text) => search(text, latest.current)));
  useEffect(() => typing.cancel, [typing]);

  const { query, rows } = results;
  const isLoading = results.notice === 'loading';
  const { hasError, hideError } = useLoadError(
    { hasFailed: results.notice === 'failed', isFetching: isLoading },
    // Don't track this automatic retry: the viewer hasn't searched again.
    () => retrySearch(noop),
  );
  // Use a layout effect: for another text, the delays have to begin again before a retry is scheduled.
  // biome-ignore lint/correctness/useExhaustiveDependencies: hide the error when the text changes
  useLayoutEffect(() => hideError(), [query, hideError]);
  // Whether the viewer has just pressed "Try again". The error is then replaced with the loading
  // indicator. During automatic retries, the error stays visible.
  const isRetryPressed = useRef(false);
  useEffect(() => {
    if (isLoading && isRetryPressed.current) hideError();
    isRetryPressed.current = false;
  }, [isLoading, hideError]);
  const notice = hasError ? 'failed' : results.notice;
  const isFetching = notice === 'loading';
  const searchResultsCount = notice ? 0 : rows.length;
  useEffect(() => {
    if (isFetching) return;
    track(SearchEvents.RESULTS, removeProtectedData({ searchTerm: query, searchResultsCount }));
  }, [query, isFetching, searchResultsCount, track]);
  const popular = useStore(PopularSelectors.getVodsState);
  const { error = false, isFetching: isFetchingPopular = false, contentList } = popular;
  const isPopularMissing = error && contentList.length === 0 && !query && !notice;
  // Retry the request for popular titles in the background. Until it succeeds, a row of Home is
  // displayed instead of an error message.
  useRetry({ isMissing: isPopularMissing, isFetching: isFetchingPopular }, retryPopular);

  const retry = () => {
    // Focus the search field, because the button "Try again" disappears. Otherwise a card would get the
    // focus, and a second press would open it.
    setFocus(FocusKeys.SEARCH_INPUT);
    isRetryPressed.current = true;
    hideError();
    retrySearch(track);
  };
  return { results: { ...results, notice }, typing, retry };
}

/** The search field with the results below. */
export function Search() {
  const { results, typing, retry } = useSearch();
  const [field, setField] = useState<View | null>(null);
  const content = (
    // Keep the focus among the rows if the focused row is replaced by new results.
    <FocusContainer focusKey={FocusKeys.SEARCH_CONTENT}>
      <SearchResults {...results} nextFocusUp={field} onRetry={retry} />
    </FocusContainer>
  );
  if (isPlatformTvos) {
    return <NativeSearchField onSearch={typing.handleChange}>{content}</NativeSearchField>;
  }
  return (
    <>
      <SearchInput
        searchTerm={results.query}
        onSearch={typing.handleChange}
        onSubmit={typing.handleSubmit}
        setSearchInputNodeHandle={setField}
      />
      {content}
    </>
  );
}
