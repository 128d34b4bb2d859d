import { weakMapMemoize } from 'reselect';
import { getSourceUriWithDimension } from '../../foundation/theme/imageUrls';
import { Styles } from '../../foundation/theme/metrics';
import type { HeroItem } from '../../lib/store/content/model';

/** Removes heroes that are disabled or have no image. */
export const filterVisibleHeroes = weakMapMemoize((heroes: HeroItem[]) =>
  heroes.filter(({ enabled, background }) => enabled && background?.imageUrl),
);

/** Returns the URL of a hero's image, in the size in which it is displayed. */
export function getHeroImageUrl(hero: HeroItem | undefined, width: number, section?: string) {
  const isBesideMenu = section !== undefined && width < Styles.DEVICE_WIDTH;
  const height = isBesideMenu ? 'AUTO' : Styles.DEVICE_HEIGHT;
  return getSourceUriWithDimension(hero?.background?.imageUrl, width, height).uri;
}
