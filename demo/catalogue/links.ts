import type { SectionLink } from './model';
import { texts, unchanged } from './texts';

const written: Omit<SectionLink, 'kind' | 'title'>[] = [
  {
    id: 801,
    section: 'film',
    description: unchanged('Something for tonight, and for the night after.'),
    art: { scene: 'stage', light: 'night', lettering: 'serif' },
  },
  {
    id: 802,
    section: 'sport',
    description: unchanged('On now, up next, and what they said afterwards.'),
    art: { scene: 'arena', light: 'day', lettering: 'condensed' },
  },
  {
    id: 803,
    section: 'documentary',
    description: unchanged('People who took the time.'),
    art: { scene: 'sea', light: 'dawn', lettering: 'sans' },
  },
  {
    id: 804,
    section: 'kids',
    description: unchanged('Dragons, hedgehogs and one very small robot.'),
    art: { scene: 'space', light: 'neon', lettering: 'script' },
  },
  {
    id: 805,
    section: 'food',
    description: unchanged('Sharp knives and friendly arguments.'),
    art: { scene: 'kitchen', light: 'dusk', lettering: 'serif' },
  },
  {
    id: 806,
    section: 'music',
    description: unchanged('Turn it up, or sit very still.'),
    art: { scene: 'city', light: 'neon', lettering: 'condensed' },
  },
  {
    id: 807,
    section: 'guide',
    description: unchanged('Fourteen channels, yesterday to next week.'),
    art: { scene: 'studio', light: 'day', lettering: 'sans' },
  },
  {
    id: 808,
    section: 'premieres',
    description: unchanged('New every first Friday of the month.'),
    art: { scene: 'stage', light: 'neon', lettering: 'script' },
  },
];

/** Cards that lead to a page of their own. */
export const links = written.map(
  (link): SectionLink => ({ ...link, kind: 'link', title: texts[link.section].en_US }),
);
