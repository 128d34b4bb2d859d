import { weakMapMemoize } from 'reselect';
import { getSourceUriWithDimension } from '../../foundation/theme/imageUrls';
import { Styles } from '../../foundation/theme/metrics';
import type { HeroItem } from '../../lib/store/content/model';

/** The service also sends heroes that are switched off, or that have nothing to show. */
export const shownHeroes = weakMapMemoize((heroes: HeroItem[]) =>
  heroes.filter(({ enabled, background }) => enabled && background?.imageUrl),
);

/** The address of a hero's picture in the size in which it is shown. */
export function heroSource(hero: HeroItem | undefined, width: number, section?: string) {
  const isBesideMenu = section !== undefined && width < Styles.DEVICE_WIDTH;
  const height = isBesideMenu ? 'AUTO' : Styles.DEVICE_HEIGHT;
  return getSourceUriWithDimension(hero?.background?.imageUrl, width, height).uri;
}
