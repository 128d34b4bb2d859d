import { useEffect, useEffectEvent, useState } from 'react';
import { showFailure } from '../../../alerts/showFailure';
import { Loader } from '../../../components/Loader';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import type { Id } from '../../../lib/store/content/model';
import { SeriesApi } from '../../../lib/store/series/workflows';
import { goBack } from '../../../navigation/navigator';
import { ComposedCollectionPage } from '../../../views/ComposedPage/ComposedCollectionPage';

/** The page on which a series begins. Where it is not to be had, the viewer is back at the card. */
export function FirstSeason({ seriesId }: { seriesId: Id }) {
  const [first, setFirst] = useState<{ id?: Id }>();
  const isInFront = useIsScreenFocused();
  const leave = useEffectEvent(() => {
    // Below an alert, the page says by itself that there is nothing.
    if (!isInFront) return setFirst({});
    goBack();
    showFailure();
  });
  useEffect(() => {
    let isWaiting = true;
    SeriesApi.getById(seriesId).then(
      (series) => isWaiting && setFirst({ id: series?.seasons?.[0]?.id }),
      (error) => {
        console.warn('Failed to look up a series', error);
        if (isWaiting) leave();
      },
    );
    return () => {
      isWaiting = false;
    };
  }, [seriesId]);
  return first ? <ComposedCollectionPage id={first.id} /> : <Loader />;
}
