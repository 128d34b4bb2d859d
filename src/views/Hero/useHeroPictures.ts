import { useEffect, useEffectEvent, useState } from 'react';
import { noop } from '../../foundation/values';
import { loadPicture, ratioOfLoaded } from '../../platform/loadPicture';
import { PictureRetries } from '../../platform/pictureRetries';

interface HeroPicture {
  /** One that is shown again fades in again. */
  id: number;
  source: string;
  /** Its width for a height of 1. */
  ratio: number;
}

/**
 * The picture to show, once it can be drawn, and before it the one that it takes the place of. Those
 * that the viewer may ask for next are loaded after it. The end of the loading is told also where there
 * is no picture to be had.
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
