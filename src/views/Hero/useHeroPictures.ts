import { useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../../foundation/values';
import { loadPicture, ratioOfLoaded } from '../../platform/loadPicture';
import { PictureRetries } from '../../platform/pictureRetries';

interface HeroPicture {
  /** A picture that is shown again gets a new id, so that it fades in again. */
  id: number;
  source: string;
  /** Its width for a height of 1. */
  ratio: number;
}

/**
 * Loads a picture, then preloads the `next` ones. Returns the picture once it has loaded, after the previous one,
 * over which it fades in. `onLoadEnd` is also called when the picture fails to load.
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
    for (const one of next) loadPicture(one).catch(noop);
  });
  const tellEnd = useEffectEvent(onLoadEnd);
  useEffect(() => {
    let isWanted = true;
    const load = () =>
      loadPicture(source).then(
        (ratio) => {
          if (!isWanted) return;
          retries.stop();
          tellEnd();
          setPictures((held) => {
            const last = held.at(-1);
            if (last?.source === source) return held;
            return [...(last ? [last] : []), { id: (last?.id ?? 0) + 1, source, ratio }];
          });
          loadNext();
        },
        () => {
          if (!isWanted) return;
          if (source) retries.continue();
          tellEnd();
          setPictures([]);
        },
      );
    const retries = new PictureRetries(load);
    load();
    return () => {
      isWanted = false;
      retries.stop();
    };
  }, [source]);
  return pictures;
}
