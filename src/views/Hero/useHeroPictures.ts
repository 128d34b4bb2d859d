import { useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../../foundation/values';
import { loadPicture, ratioOfLoaded } from '../../platform/loadPicture';
import { PictureRetries } from '../../platform/pictureRetries';

interface HeroPicture {
  /**
   * Unique number. If the same image is displayed again later, it gets a new number, so that it fades
   * in again.
   */
  id: number;
  source: string;
  /** Width divided by height. */
  ratio: number;
}

/**
 * Loads a picture, and returns the pictures to render, from back to front. The new picture fades in
 * above the previous one.
 */
export function useHeroPictures(
  source: string,
  next: string[],
  onLoadEnd: () => void = noop,
): HeroPicture[] {
  const [pictures, setPictures] = useState<HeroPicture[]>(() => {
    const ratio = ratioOfLoaded(source);
    return ratio ? [{ id: 0, source, ratio }] : [];
  });
  const loadNext = useEffectEvent(() => {
    for (const nextSource of next) loadPicture(nextSource).catch(noop);
  });
  const notifyLoadEnd = useEffectEvent(onLoadEnd);
  useEffect(() => {
    let isCurrent = true;
    const load = () =>
      loadPicture(source).then(
        (ratio) => {
          if (!isCurrent) return;
          retries.stop();
          notifyLoadEnd();
          setPictures((previous) => {
            const lastPicture = previous.at(-1);
            if (lastPicture?.source === source) return previous;
            return [
              ...(lastPicture ? [lastPicture] : []),
              { id: (lastPicture?.id ?? 0) + 1, source, ratio },
            ];
          });
          loadNext();
        },
        () => {
          if (!isCurrent) return;
          if (source) retries.continue();
          notifyLoadEnd();
          setPictures([]);
        },
      );
    const retries = new PictureRetries(load);
    load();
    return () => {
      isCurrent = false;
      retries.stop();
    };
  }, [source]);
  return pictures;
}
