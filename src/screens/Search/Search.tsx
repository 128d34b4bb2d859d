import { useEffect, useRef, useState } from 'react';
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
import { retryPopular, search } from './searchRequests';
import { createTyping } from './typing';
import { useShownResults } from './useShownResults';

function useSearch() {
  const results = useShownResults();
  const track = useTrack();
  const latest = useLatest(track);
  const [typing] = useState(() => createTyping((text) => search(text, latest.current)));
  useEffect(() => typing.stop, [typing]);

  const { query, rows } = results;
  const isLoading = results.notice === 'loading';
  const { hasError, hideError } = useLoadError(
    { hasFailed: results.notice === 'failed', isFetching: isLoading },
    // The viewer hasn't searched again, so that there is nothing to track.
    () => search(query, noop),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: the error belongs to the previous text
  useEffect(() => hideError(), [query, hideError]);
  // The request of a pressed "Try again" begins some time after the press.
  const isPressed = useRef(false);
  useEffect(() => {
    if (isLoading && isPressed.current) hideError();
    isPressed.current = false;
  }, [isLoading, hideError]);
  const notice = hasError ? 'failed' : results.notice;
  const isFetching = notice === 'loading';
  const searchResultsCount = notice ? 0 : rows.length;
  useEffect(() => {
    if (isFetching) return;
    track(SearchEvents.RESULTS, removeProtectedData({ searchTerm: query, searchResultsCount }));
  }, [query, isFetching, searchResultsCount, track]);
  // Without an error, another row stands in for popular ones that failed to load.
  const popular = useStore(PopularSelectors.getVodsState);
  const { error = false, isFetching: isFetchingPopular = false, contentList } = popular;
  const isPopularMissing = error && contentList.length === 0 && !query && !notice;
  useRetry({ isMissing: isPopularMissing, isFetching: isFetchingPopular }, retryPopular);

  const retry = () => {
    // The button goes: another press must not meet the card that would get the focus.
    setFocus(FocusKeys.SEARCH_INPUT);
    isPressed.current = true;
    hideError();
    search(query, track);
  };
  return { results: { ...results, notice }, typing, retry };
}

/** A field, and below it what the text in it finds. */
export function Search() {
  const { results, typing, retry } = useSearch();
  const [field, setField] = useState<View | null>(null);
  const content = (
    // Who is in a row when others take its place stays among them.
    <FocusContainer focusKey={FocusKeys.SEARCH_CONTENT}>
      <SearchResults {...results} nextFocusUp={field} onRetry={retry} />
    </FocusContainer>
  );
  if (isPlatformTvos) {
    return <NativeSearchField onSearch={typing.type}>{content}</NativeSearchField>;
  }
  return (
    <>
      <SearchInput
        searchTerm={results.query}
        onSearch={typing.type}
        onSubmit={typing.finish}
        setSearchInputNodeHandle={setField}
      />
      {content}
    </>
  );
}
