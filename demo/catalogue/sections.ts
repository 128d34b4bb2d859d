import { channels } from './channels';
import type { Section } from './model';
import { browse } from './sections/browse';
import { documentary } from './sections/documentary';
import { film } from './sections/film';
import { food } from './sections/food';
import { home } from './sections/home';
import { kids } from './sections/kids';
import { music } from './sections/music';
import { news } from './sections/news';
import { schedule } from './sections/schedule';
import { sport } from './sections/sport';
import { wall } from './sections/wall';
import { unchanged } from './texts';

/** `zone` is the time zone in which the days of a schedule begin. */
type SectionMaker = (now: number, zone: string) => Omit<Section, 'name'>;

const guide: SectionMaker = () => ({
  title: unchanged('TV guide'),
  heroes: [],
  rows: [{ exid: 'guide-channels', name: unchanged('All channels'), type: 'EPG', items: channels }],
});

/** Nothing is announced between two premieres; the page stands empty until the next one. */
const premieres: SectionMaker = () => ({ title: unchanged('Premieres'), heroes: [], rows: [] });

const sections: Record<string, SectionMaker> = {
  home,
  browse,
  schedule,
  film,
  sport,
  documentary,
  kids,
  food,
  music,
  news,
  guide,
  premieres,
  wall,
};

/** @internal For the tests, which look through all of them. */
export const sectionNames = Object.keys(sections);

/** The page as it stands now: its live heroes and its days follow from the time. */
export function sectionAt(name: string, now: number, zone = 'UTC'): Section | undefined {
  const make = Object.hasOwn(sections, name) ? sections[name] : undefined;
  return make && { name, ...make(now, zone) };
}
