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

/** `zone` is the time zone in which the days of a schedule begin. */
type SectionMaker = (now: number, zone: string) => Omit<Section, 'name'>;

const sections: Record<string, SectionMaker> = {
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

/** @internal For the tests, which look through all of them. */
export const sectionNames = Object.keys(sections);

/** What a child gets in place of a page of the same name. */
const forChildren: typeof sections = { ...sections, home: childrensHome };

/** The page as it stands now: its live heroes and its days follow from the time. */
export function sectionAt(
  name: string,
  now: number,
  { zone = 'UTC', isForChild = false } = {},
): Section | undefined {
  const pages = isForChild ? forChildren : sections;
  const make = Object.hasOwn(pages, name) ? pages[name] : undefined;
  return make && { name, ...make(now, zone) };
}
