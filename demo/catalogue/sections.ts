import type { Section } from './model';
import { films } from './titles';

/** A page by its name. `zone` is the time zone in which the days of a schedule begin. */
type SectionMaker = (now: number, zone: string) => Omit<Section, 'name'>;

const sections: Record<string, SectionMaker> = {
  home: () => ({
    title: 'Home',
    heroes: films.slice(0, 1).map((item) => ({ item, callToAction: 'Watch now' })),
    rows: [{ exid: 'new-films', name: 'New films', type: 'VOD_VIDEO', items: films }],
  }),
};

export const sectionNames = Object.keys(sections);

/** The page as it stands now: its live heroes and its days follow from the time. */
export function sectionAt(name: string, now: number, zone = 'UTC'): Section | undefined {
  const make = Object.hasOwn(sections, name) ? sections[name] : undefined;
  return make && { name, ...make(now, zone) };
}
