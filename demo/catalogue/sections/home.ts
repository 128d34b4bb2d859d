/*
 * Puts together the general home page, the one that draws on nearly all parts of the catalogue.
 * The current time is passed in and is needed for the live hero alone; the live, upcoming, resume
 * and favourites rows carry a keyword instead of items, so their content is not decided here. For
 * the live hero, events are filtered first and the last one left is taken, which is the latest
 * start only as long as liveEventsAt returns events in order of their start. An event of exactly
 * one hour is too short, because the comparison is strict.
 */
import { HOUR } from '../../core/clock';
import { channels } from '../channels';
import { liveEventsAt } from '../events';
import { comedy } from '../films/comedy';
import { drama } from '../films/drama';
import { films, filmsWithTag, mixGenres } from '../films/films';
import { kids } from '../films/kids';
import { links } from '../links';
import type { Hero, Section } from '../model';
import { playlists } from '../playlists';
import { buttonAndMoss } from '../series/buttonAndMoss';
import { fiveMinuteAtlas } from '../series/fiveMinuteAtlas';
import { series } from '../series/series';
import { theCorranFiles } from '../series/theCorranFiles';
import { texts, translated } from '../texts';
import { newSeasons } from './series';
import { withHeroTexts } from './sport';

/** Returns a hero for the live event that started last. Short matches and repeats are ignored. */
const createLiveHeroes = (now: number): Hero[] =>
  liveEventsAt(now)
    .filter(({ channelId, isRepeat, start, end }) => !channelId && !isRepeat && end - start > HOUR)
    .slice(-1)
    .map((item) => ({
      item: withHeroTexts(item),
      callToAction: texts.watchLive,
      more: {
        text: translated('All sport', 'Mehr Sport', 'Tout le sport', 'كل الرياضة', 'スポーツ一覧'),
        section: 'sport',
      },
    }));

/**
 * The newest year found among the films, not the current calendar year, so the row of new films
 * doesn't run empty merely because a new year begins. With films from 2023, 2025 and 2024 the
 * result is 2025; a film from 2025 then needs more than 45 minutes to be listed, so one of 46
 * minutes is in and one of 45 is out. The value is computed once on load and needs at least one
 * film: Math.max without arguments returns -Infinity.
 */
const latestYear = Math.max(...films.map(({ year }) => year));

/**
 * The page has two fixed heroes and up to two more. The first drama and the live event are spread
 * from lists of at most one item, so when there is none the hero is left out and no empty slot
 * remains. While no suitable event is running, the series is therefore followed directly by the
 * one for children. The row of short films takes the first episode of each atlas season, and a
 * season without episodes adds nothing. The rows of new seasons and the live hero's texts reuse
 * what the series and sport pages export, so changes there show up here as well.
 */
export const home = (now: number): Omit<Section, 'name'> => ({
  title: texts.home,
  heroes: [
    ...drama.slice(0, 1).map((item) => ({
      item,
      callToAction: texts.watchNow,
      more: {
        text: translated('All films', 'Alle Filme', 'Tous les films', 'كل الأفلام', '映画一覧'),
        section: 'film',
      },
    })),
    { item: theCorranFiles, callToAction: texts.startSeries },
    ...createLiveHeroes(now),
    {
      item: buttonAndMoss,
      callToAction: translated(
        'Watch together',
        'Mitgucken',
        'Voir ensemble',
        'شاهدوا معًا',
        '一緒に見る',
      ),
      more: {
        text: translated('More for kids', 'Für Kinder', 'Jeunesse', 'المزيد للأطفال', 'キッズ一覧'),
        section: 'kids',
      },
    },
  ],
  rows: [
    {
      exid: 'home-resume',
      name: texts.continueWatching,
      type: 'VOD_RESUME',
      items: 'resume',
    },
    { exid: 'home-live', name: texts.liveNow, type: 'LIVE', items: 'live' },
    {
      exid: 'home-new',
      name: translated('New films', 'Neue Filme', 'Nouveaux films', 'أفلام جديدة', '新着映画'),
      type: 'VOD_VIDEO',
      items: mixGenres(films.filter(({ year, minutes }) => year === latestYear && minutes > 45)),
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'home-series',
      name: translated(
        'Series to get lost in',
        'Serien zum Versinken',
        'Des séries où se perdre',
        'مسلسلات تأخذك بعيدًا',
        '時間を忘れるシリーズ',
      ),
      type: 'SERIES',
      items: series,
    },
    {
      exid: 'home-explore',
      name: translated('Explore', 'Weiterstöbern', 'Explorer', 'استكشف', 'もっと探す'),
      type: 'SECTION_LINK',
      items: links,
    },
    {
      exid: 'home-channels',
      name: translated(
        'On now and next',
        'Jetzt und gleich',
        'Maintenant et ensuite',
        'الآن وبعد قليل',
        '放送中とこのあと',
      ),
      type: 'EPG_NOW_NEXT',
      items: channels,
    },
    {
      exid: 'home-playlists',
      name: translated(
        'For the mood you are in',
        'Je nach Laune',
        'Selon votre humeur',
        'حسب مزاجك',
        '今の気分で選ぶ',
      ),
      type: 'PLAYLISTS',
      items: playlists,
      display: { playlistImageType: 'TITLE' },
    },
    {
      exid: 'home-prizes',
      name: texts.awardWinners,
      type: 'VOD_VIDEO',
      items: filmsWithTag('award-winner'),
      display: { playlistImageType: 'POSTER' },
    },
    {
      exid: 'home-favourites',
      name: texts.yourFavourites,
      type: 'VOD_FAVOURITES',
      items: 'favourites',
    },
    {
      exid: 'home-upcoming',
      name: translated('Coming up', 'Demnächst', 'À venir', 'قريبًا', 'このあとの予定'),
      type: 'UPCOMING',
      items: 'upcoming',
    },
    {
      exid: 'home-recommended',
      name: translated(
        'Our pick of the month',
        'Unser Tipp des Monats',
        'Notre choix du mois',
        'اختيارنا لهذا الشهر',
        '今月のおすすめ',
      ),
      type: 'VOD_RECOMMENDATIONS',
      items: filmsWithTag('slow-burn'),
      display: {
        rowType: 'FEATURED',
        description: translated(
          'Stories that take their time and do not let go. Turn off the big light.',
          'Geschichten, die sich Zeit lassen und dich nicht loslassen. Licht aus!',
          'Des histoires qui prennent leur temps et ne vous lâchent plus. Éteignez la lumière.',
          'قصص تأخذ وقتها ولا تتركك. أطفئ الأنوار.',
          'じっくり進んで、離してくれない物語。部屋の明かりは消してどうぞ。',
        ),
      },
    },
    {
      exid: 'home-seasons',
      name: texts.newSeasons,
      type: 'SEASONS',
      items: newSeasons,
    },
    {
      exid: 'home-comedy',
      name: translated(
        'Laugh first, ask later',
        'Erst lachen, dann fragen',
        'Rire d’abord, réfléchir après',
        'اضحك أولًا واسأل لاحقًا',
        'まず笑って、話はそれから',
      ),
      type: 'VOD_VIDEO',
      items: comedy,
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'home-short',
      name: translated(
        'Five minutes to spare',
        'Fünf Minuten Zeit',
        'Cinq minutes devant soi',
        'لديك خمس دقائق',
        'ちょっと5分だけ',
      ),
      type: 'VOD_VIDEO',
      items: fiveMinuteAtlas.seasons.flatMap(({ episodes }) => episodes.slice(0, 1)),
      display: {
        rowType: 'INLINE',
        description: translated(
          'One small place at a time.',
          'Ein kleiner Ort nach dem anderen.',
          'Un petit lieu à la fois.',
          'مكان صغير في كل مرة.',
          '小さな場所を、ひとつずつ。',
        ),
        videoDurationDisplayMode: 'SHOW',
      },
    },
    {
      exid: 'home-kids',
      name: translated(
        'For the smallest viewers',
        'Für die Kleinsten',
        'Pour les tout-petits',
        'لأصغر المشاهدين',
        '小さなお子さまに',
      ),
      type: 'VOD_VIDEO',
      items: kids,
      display: { playlistImageType: 'POSTER', hideMetadata: true },
    },
    {
      exid: 'home-night',
      name: translated(
        'After dark',
        'Wenn es dunkel wird',
        'À la nuit tombée',
        'بعد حلول الظلام',
        '日が暮れたら',
      ),
      type: 'VOD_PLAYLIST',
      items: filmsWithTag('after-dark'),
    },
  ],
});
