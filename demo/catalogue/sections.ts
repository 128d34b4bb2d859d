import type { Section } from './model';
import { films } from './titles';

export const sections: Section[] = [
  {
    name: 'home',
    title: 'Home',
    heroes: films.slice(0, 1).map((item) => ({ item, callToAction: 'Watch now' })),
    rows: [{ exid: 'new-films', name: 'New films', type: 'VOD_VIDEO', items: films }],
  },
];
