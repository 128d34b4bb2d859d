import { useEffect } from 'react';
import { noop } from '../../foundation/values';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { ContentSection } from '../../lib/store/content/vocabulary';
import { useStore } from '../../lib/store/useStore';
import { loadPicture } from '../../platform/loadPicture';
import { filterVisibleHeroes, getHeroImageUrl } from './heroImages';
import { WIDTH_BESIDE_MENU } from './useVisibleContainerWidth';

/** Loads the image of the first hero on Home, so that it is visible as soon as Home opens. */
export function usePreloadedHeroImage() {
  const url = useStore((state) => {
    const [hero] = filterVisibleHeroes(
      ContentSelectors.getHeroes(state, ContentSection.HOME) ?? [],
    );
    return getHeroImageUrl(hero, WIDTH_BESIDE_MENU, ContentSection.HOME);
  });
  useEffect(() => {
    if (url) loadPicture(url).catch(noop);
  }, [url]);
}
