import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { showFailure } from '../../../alerts/showFailure';
import { Loader } from '../../../components/Loader';
import { useRetry } from '../../../components/useRetry';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import type { Id } from '../../../lib/store/content/model';
import { failureOf, isNotFound } from '../../../lib/store/core/failures';
import { SeriesApi } from '../../../lib/store/series/workflows';
import { goBack } from '../../../navigation/navigator';
import { ComposedCollectionPage } from '../../../views/ComposedPage/ComposedCollectionPage';
import { MissingPage } from '../../../views/ComposedPage/MissingPage';

/**
 * The page of the first season of a series. If the series doesn't exist, the viewer returns to the
 * previous screen and sees a message.
 */
export function FirstSeason({ seriesId }: { seriesId: Id }) {
  const [firstSeason, setFirstSeason] = useState<{ id?: Id }>();
  const [isFetching, setFetching] = useState(true);
  const isCurrentScreen = useIsScreenFocused();
  const handleMissingSeries = useEffectEvent(() => {
    // If another screen covers this one, such as an alert, display an error on this page instead.
    // Navigating back would close the other screen.
    if (!isCurrentScreen) return setFirstSeason({});
    goBack();
    showFailure();
  });
  const attempts = useRef(0);
  function load() {
    const attempt = ++attempts.current;
    setFetching(true);
    SeriesApi.getById(seriesId).then(
      (series) => setFirstSeason({ id: series?.seasons?.[0]?.id }),
      (error) => {
        console.warn('Failed to look up a series', error);
        if (attempt !== attempts.current) return;
        if (isNotFound(failureOf(error))) handleMissingSeries();
        else setFetching(false);
      },
    );
  }
  const loadFirst = useEffectEvent(load);
  useEffect(() => {
    loadFirst();
    return () => {
      attempts.current = 0;
    };
  }, []);
  const [isErrorDue, restartDelay] = useRetry({ isMissing: !firstSeason, isFetching }, load);
  if (firstSeason) return <ComposedCollectionPage id={firstSeason.id} />;
  if (!isErrorDue) return <Loader />;
  return (
    <MissingPage
      onRetry={() => {
        restartDelay();
        load();
      }}
    />
  );
}
