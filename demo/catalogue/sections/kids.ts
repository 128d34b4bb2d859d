/*
 * Builds the kids page and the list of bedtime stories, which the children's home page shows too.
 */
import { filmsWithTag } from '../films/films';
import { kids as films } from '../films/kids';
import type { Section } from '../model';
import { buttonAndMoss } from '../series/buttonAndMoss';
import { texts, unchanged } from '../texts';

/**
 * Takes the last two episodes of each season, not of the whole series, so reordering a season's
 * episodes changes this list.
 */
export const bedtimeStories = [
  ...filmsWithTag('bedtime'),
  ...buttonAndMoss.seasons.flatMap(({ episodes }) => episodes.slice(-2)),
];

/**
 * Season rows take their number into both exid and name, for example "kids-button-2" and "Button
 * and Moss 2".
 */
export const kids = (): Omit<Section, 'name'> => ({
  title: texts.kids,
  heroes: films.slice(0, 2).map((item) => ({ item, callToAction: texts.watchNow })),
  rows: [
    {
      exid: 'kids-films',
      name: texts.bigAdventures,
      type: 'VOD_VIDEO',
      items: films,
      display: { playlistImageType: 'POSTER', hideMetadata: true },
    },
    ...buttonAndMoss.seasons.map(({ number, episodes }) => ({
      exid: `kids-button-${number}`,
      name: unchanged(`${buttonAndMoss.title} ${number}`),
      type: 'VOD_VIDEO' as const,
      items: episodes,
    })),
    {
      exid: 'kids-bedtime',
      name: texts.nearlyBedtime,
      type: 'VOD_VIDEO',
      items: bedtimeStories,
    },
  ],
});
