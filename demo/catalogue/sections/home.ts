import { HOUR } from '../../core/clock';
import { channels } from '../channels';
import { liveEventsAt } from '../events';
import { comedy } from '../films/comedy';
import { drama } from '../films/drama';
import { films, mixed, tagged } from '../films/films';
import { kids } from '../films/kids';
import { links } from '../links';
import type { Hero, Section } from '../model';
import { playlists } from '../playlists';
import { buttonAndMoss } from '../series/buttonAndMoss';
import { fiveMinuteAtlas } from '../series/fiveMinuteAtlas';
import { series } from '../series/series';
import { theCorranFiles } from '../series/theCorranFiles';
import { unchanged } from '../texts';

/** The latest big event on air: there is always one. */
const onAir = (now: number): Hero[] =>
  liveEventsAt(now)
    .filter(({ channelId, isRepeat, start, end }) => !channelId && !isRepeat && end - start > HOUR)
    .slice(-1)
    .map((item) => ({
      item,
      callToAction: unchanged('Watch live'),
      more: { text: unchanged('All sport'), section: 'sport' },
    }));

const latestYear = Math.max(...films.map(({ year }) => year));

export const home = (now: number): Omit<Section, 'name'> => ({
  title: unchanged('Home'),
  heroes: [
    ...drama.slice(0, 1).map((item) => ({
      item,
      callToAction: unchanged('Watch now'),
      more: { text: unchanged('All films'), section: 'film' },
    })),
    { item: theCorranFiles, callToAction: unchanged('Start the series') },
    ...onAir(now),
    {
      item: buttonAndMoss,
      callToAction: unchanged('Watch together'),
      more: { text: unchanged('More for kids'), section: 'kids' },
    },
  ],
  rows: [
    {
      exid: 'home-resume',
      name: unchanged('Continue watching'),
      type: 'VOD_RESUME',
      items: 'resume',
    },
    { exid: 'home-live', name: unchanged('Live now'), type: 'LIVE', items: 'live' },
    {
      exid: 'home-new',
      name: unchanged('New films'),
      type: 'VOD_VIDEO',
      items: mixed(films.filter(({ year, minutes }) => year === latestYear && minutes > 45)),
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'home-series',
      name: unchanged('Series to get lost in'),
      type: 'SERIES',
      items: series,
    },
    { exid: 'home-explore', name: unchanged('Explore'), type: 'SECTION_LINK', items: links },
    {
      exid: 'home-channels',
      name: unchanged('On now and next'),
      type: 'EPG_NOW_NEXT',
      items: channels,
    },
    {
      exid: 'home-playlists',
      name: unchanged('For the mood you are in'),
      type: 'PLAYLISTS',
      items: playlists,
      display: { playlistImageType: 'TITLE' },
    },
    {
      exid: 'home-prizes',
      name: unchanged('Award winners'),
      type: 'VOD_VIDEO',
      items: tagged('award-winner'),
      display: { playlistImageType: 'POSTER' },
    },
    {
      exid: 'home-favourites',
      name: unchanged('Your favourites'),
      type: 'VOD_FAVOURITES',
      items: 'favourites',
    },
    { exid: 'home-upcoming', name: unchanged('Coming up'), type: 'UPCOMING', items: 'upcoming' },
    {
      exid: 'home-recommended',
      name: unchanged('Our pick of the month'),
      type: 'VOD_RECOMMENDATIONS',
      items: tagged('slow-burn'),
      display: {
        rowType: 'FEATURED',
        description: unchanged(
          'Stories that take their time and do not let go. Turn off the big light.',
        ),
      },
    },
    {
      exid: 'home-seasons',
      name: unchanged('New seasons'),
      type: 'SEASONS',
      items: series
        .filter(({ seasons }) => seasons.length < 10)
        .flatMap(({ seasons }) => seasons.slice(-1)),
    },
    {
      exid: 'home-comedy',
      name: unchanged('Laugh first, ask later'),
      type: 'VOD_VIDEO',
      items: comedy,
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'home-short',
      name: unchanged('Five minutes to spare'),
      type: 'VOD_VIDEO',
      items: fiveMinuteAtlas.seasons.flatMap(({ episodes }) => episodes.slice(0, 1)),
      display: {
        rowType: 'INLINE',
        description: unchanged('One small place at a time.'),
        videoDurationDisplayMode: 'SHOW',
      },
    },
    {
      exid: 'home-kids',
      name: unchanged('For the smallest viewers'),
      type: 'VOD_VIDEO',
      items: kids,
      display: { playlistImageType: 'POSTER', hideMetadata: true },
    },
    {
      exid: 'home-night',
      name: unchanged('After dark'),
      type: 'VOD_PLAYLIST',
      items: tagged('after-dark'),
    },
  ],
});
