/*
 * Builds the series page by applying small tests to the list of all series, and works out the
 * latest seasons, which the home page shows as well. The imported list is renamed because this
 * module exports a function called series itself. The rows are not exclusive: a short drama
 * appears among the secrets, among the short series and in the complete list at the end.
 */
import type { Section, Series } from '../model';
import { firstEpisodes } from '../playlists';
import { emergencyContact } from '../series/emergencyContact';
import { houseOfOrlow } from '../series/houseOfOrlow';
import { plotTwelve } from '../series/plotTwelve';
import { series as all, episodesOf } from '../series/series';
import { theNightDesk } from '../series/theNightDesk';
import { texts, translated } from '../texts';

/**
 * Takes the wanted genres first and returns a test that filter can call for each series. One genre
 * in common is enough: ['Kids', 'Animation'] fails for 'Drama' and 'Thriller', while ['Drama',
 * 'Comedy'] passes.
 */
const hasGenre =
  (...wanted: string[]) =>
  ({ genres }: Series) =>
    genres.some((genre) => wanted.includes(genre));

/**
 * A single long episode rules out the whole series: 39 minutes pass, 40 do not. Since every is
 * true for an empty list, a series without seasons or episodes counts as short.
 */
const isShort = ({ seasons }: Series) =>
  seasons.every(({ episodes }) => episodes.every(({ minutes }) => minutes < 40));

/**
 * The latest season of each series. "Five Minute Atlas" is left out: its seasons are collections of
 * short films.
 */
export const newSeasons = all
  .filter(({ seasons }) => seasons.length < 10)
  .flatMap(({ seasons }) => seasons.slice(-1));

/**
 * The weekend row lists the episodes of one series, so its type is VOD_VIDEO, and its description
 * comes from that series.
 */
export const series = (): Omit<Section, 'name'> => ({
  title: texts.series,
  heroes: [houseOfOrlow, plotTwelve, theNightDesk].map((item) => ({
    item,
    callToAction: texts.startSeries,
  })),
  rows: [
    {
      exid: 'series-secrets',
      name: translated(
        'Everybody has a secret',
        'Jeder hat ein Geheimnis',
        'Chacun son secret',
        'لكل إنسان سر',
        '誰にでも秘密がある',
      ),
      type: 'SERIES',
      items: all.filter(hasGenre('Drama', 'Thriller')),
    },
    { exid: 'series-seasons', name: texts.newSeasons, type: 'SEASONS', items: newSeasons },
    {
      exid: 'series-short',
      name: translated(
        'One more will not hurt',
        'Eine geht noch',
        'Allez, encore un',
        'حلقة أخرى لن تضر',
        'あと1話だけ',
      ),
      type: 'SERIES',
      items: all.filter(isShort),
    },
    {
      exid: 'series-weekend',
      name: translated(
        'Start on Friday, done by Sunday',
        'Freitag anfangen, Sonntag fertig',
        'Du vendredi soir au dimanche',
        'من الجمعة إلى الأحد',
        '金曜に始めて、日曜に見終わる',
      ),
      type: 'VOD_VIDEO',
      items: episodesOf(emergencyContact),
      display: { rowType: 'FEATURED', description: emergencyContact.description },
    },
    {
      exid: 'series-real',
      name: translated(
        'Real life, in episodes',
        'Das echte Leben, in Folgen',
        'La vraie vie, en épisodes',
        'الحياة كما هي، على حلقات',
        '現実は連続ドラマ',
      ),
      type: 'SERIES',
      items: all.filter(hasGenre('Documentary', 'Travel')),
    },
    {
      exid: 'series-first',
      name: translated(
        'Only the first episode',
        'Nur die erste Folge',
        'Juste le premier épisode',
        'الحلقة الأولى فقط',
        '第1話だけのつもり',
      ),
      type: 'VOD_VIDEO',
      items: firstEpisodes,
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'series-all',
      name: translated(
        'All series',
        'Alle Serien',
        'Toutes les séries',
        'كل المسلسلات',
        'シリーズ一覧',
      ),
      type: 'SERIES',
      items: all,
    },
  ],
});
