/*
 * Reduces the store's Home heroes to one picture address and starts loading it from an effect,
 * without rendering anything.
 */
import { useEffect } from 'react';
import { noop } from '../../foundation/values';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { ContentSection } from '../../lib/store/content/vocabulary';
import { useStore } from '../../lib/store/useStore';
import { loadPicture } from '../../platform/loadPicture';
import { heroSource, shownHeroes } from './heroSource';
import { widthBesideMenu } from './useVisibleContainerWidth';

/** Loads the picture that Home begins with, so that it is there when Home opens. */
export function useFirstPicture() {
  const source = useStore((state) => {
    const [hero] = shownHeroes(ContentSelectors.getHeroes(state, ContentSection.HOME) ?? []);
    return heroSource(hero, widthBesideMenu, ContentSection.HOME);
  });
  // Strings are compared by value, so a store update that yields the same address starts no second
  // load. A failed load is ignored here.
  useEffect(() => {
    if (source) loadPicture(source).catch(noop);
  }, [source]);
}
