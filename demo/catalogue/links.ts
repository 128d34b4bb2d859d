import type { SectionLink } from './model';

/** Cards that lead to a page of their own. */
export const links: SectionLink[] = [
  {
    kind: 'link',
    id: 801,
    section: 'film',
    title: 'Films',
    description: 'Something for tonight, and for the night after.',
    art: { scene: 'stage', light: 'night', lettering: 'serif' },
  },
  {
    kind: 'link',
    id: 802,
    section: 'sport',
    title: 'Sport',
    description: 'On now, up next, and what they said afterwards.',
    art: { scene: 'arena', light: 'day', lettering: 'condensed' },
  },
  {
    kind: 'link',
    id: 803,
    section: 'documentary',
    title: 'Documentaries',
    description: 'People who took the time.',
    art: { scene: 'sea', light: 'dawn', lettering: 'sans' },
  },
  {
    kind: 'link',
    id: 804,
    section: 'kids',
    title: 'Kids',
    description: 'Dragons, hedgehogs and one very small robot.',
    art: { scene: 'space', light: 'neon', lettering: 'script' },
  },
  {
    kind: 'link',
    id: 805,
    section: 'food',
    title: 'Food',
    description: 'Sharp knives and friendly arguments.',
    art: { scene: 'kitchen', light: 'dusk', lettering: 'serif' },
  },
  {
    kind: 'link',
    id: 806,
    section: 'music',
    title: 'Music',
    description: 'Turn it up, or sit very still.',
    art: { scene: 'city', light: 'neon', lettering: 'condensed' },
  },
  {
    kind: 'link',
    id: 807,
    section: 'guide',
    title: 'TV guide',
    description: 'Fourteen channels, yesterday to next week.',
    art: { scene: 'studio', light: 'day', lettering: 'sans' },
  },
  {
    kind: 'link',
    id: 808,
    section: 'premieres',
    title: 'Premieres',
    description: 'New every first Friday of the month.',
    art: { scene: 'stage', light: 'neon', lettering: 'script' },
  },
];
