import type { Section } from './model';
import { browse } from './sections/browse';
import { childrensHome } from './sections/childrensHome';
import { documentary } from './sections/documentary';
import { film } from './sections/film';
import { food } from './sections/food';
import { guide } from './sections/guide';
import { home } from './sections/home';
import { kids } from './sections/kids';
import { music } from './sections/music';
import { news } from './sections/news';
import { schedule } from './sections/schedule';
import { series } from './sections/series';
import { sport } from './sections/sport';
import { wall } from './sections/wall';

/**
 * Creates the page as it is at the time `now`. `zone` is the time zone in which the days of the
 * schedule begin.
 */
type CreateSection = (now: number, zone: string) => Omit<Section, 'name'>;

const sections: Record<string, CreateSection> = {
  home,
  browse,
  schedule,
  film,
  series,
  sport,
  documentary,
  kids,
  food,
  music,
  news,
  guide,
  wall,
};

/** @internal Exported for tests that check all pages. */
export const sectionNames = Object.keys(sections);

/** The pages for children's profiles, which have their own home page. */
const forChildren: typeof sections = { ...sections, home: childrensHome };

/** Returns the page with this name as it is at the time `now`, or undefined if there is none. */
export function sectionAt(
  name: string,
  now: number,
  { zone = 'UTC', isForChild = false } = {},
): Section | undefined {
  const pages = isForChild ? forChildren : sections;
  const createSection = Object.hasOwn(pages, name) ? pages[name] : undefined;
  return createSection && { name, ...createSection(now, zone) };
}
