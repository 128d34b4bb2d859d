/*
 * Assembles the documentary page from ready-made film lists, one tag lookup and two series. Rows
 * differ in what they hold, and the type has to fit the items: films go with VOD_VIDEO, whole
 * series with SERIES, and the seasons of a single series with SEASONS. The lists are independent,
 * so a film that has the tag for true stories can also appear in one of the film rows above.
 */
import { documentaries } from '../films/documentaries';
import { filmsWithTag } from '../films/films';
import { nature } from '../films/nature';
import type { Section } from '../model';
import { fiveMinuteAtlas } from '../series/fiveMinuteAtlas';
import { series } from '../series/series';
import { wildHours } from '../series/wildHours';
import { texts, translated, unchanged } from '../texts';

/**
 * The series row is chosen by genre, so a new series with the exact genre 'Documentary' appears
 * without a change here.
 */
export const documentary = (): Omit<Section, 'name'> => ({
  title: texts.documentary,
  heroes: [{ item: wildHours, callToAction: texts.startSeries }],
  rows: [
    {
      exid: 'documentary-films',
      name: translated(
        'People who took the time',
        'Menschen, die sich Zeit nahmen',
        'Ils ont pris leur temps',
        'أناس أخذوا وقتهم',
        '時間をかけた人たち',
      ),
      type: 'VOD_VIDEO',
      items: documentaries,
    },
    {
      exid: 'documentary-nature',
      name: translated(
        'Nobody was looking',
        'Keiner hat hingesehen',
        'Personne ne regardait',
        'لم يكن أحد ينظر',
        '誰も見ていなかった',
      ),
      type: 'VOD_VIDEO',
      items: nature,
    },
    {
      exid: 'documentary-series',
      name: translated(
        'In several parts',
        'In mehreren Teilen',
        'En plusieurs parties',
        'في عدة أجزاء',
        '何回かに分けて',
      ),
      type: 'SERIES',
      items: series.filter(({ genres }) => genres.includes('Documentary')),
    },
    {
      exid: 'documentary-atlas',
      name: unchanged(fiveMinuteAtlas.title),
      type: 'SEASONS',
      items: fiveMinuteAtlas.seasons,
    },
    {
      exid: 'documentary-true',
      name: translated(
        'It really happened',
        'Wirklich passiert',
        'C’est vraiment arrivé',
        'حدث بالفعل',
        '本当にあった話',
      ),
      type: 'VOD_VIDEO',
      items: filmsWithTag('true-story'),
    },
  ],
});
