/*
 * Creates the browse page, which offers the catalogue by category: one playlist at the top, then
 * rows of links, videos, series and playlists. The rows take the shared lists as they are, without
 * sorting or copying, so their order is that of the lists. Those film lists also feed the channel
 * line-ups. The page comes without its name, which sectionAt adds from the key under which the
 * function is registered.
 */
import { comedy } from '../films/comedy';
import { documentaries } from '../films/documentaries';
import { drama } from '../films/drama';
import { food } from '../films/food';
import { kids } from '../films/kids';
import { music } from '../films/music';
import { nature } from '../films/nature';
import { sport } from '../films/sport';
import { thrillers } from '../films/thrillers';
import { genres } from '../genres';
import { links } from '../links';
import type { Section } from '../model';
import { playlists } from '../playlists';
import { series } from '../series/series';
import { texts, translated } from '../texts';

/**
 * Takes neither the time nor the zone that sectionAt passes, because nothing on the page depends
 * on them; children's profiles get the same page too. Using slice instead of an index gives an
 * empty list of heroes when there are no playlists, rather than a hero without an item. The row of
 * links leaves out the link to this page itself. Each exid must stay unique within the page. Texts
 * of translated are in the order English, German, French, Arabic, Japanese.
 */
export const browse = (): Omit<Section, 'name'> => ({
  title: texts.browse,
  heroes: playlists.slice(0, 1).map((item) => ({
    item,
    callToAction: translated(
      'Open the playlist',
      'Playlist öffnen',
      'Ouvrir la playlist',
      'افتح قائمة التشغيل',
      'プレイリストを開く',
    ),
  })),
  rows: [
    {
      exid: 'browse-pages',
      name: translated(
        'Go straight to',
        'Direkt zu',
        'Accès direct',
        'انتقل مباشرة إلى',
        'すぐに行けるページ',
      ),
      type: 'SECTION_LINK',
      items: links.filter(({ section }) => section !== 'browse'),
    },
    {
      exid: 'browse-drama',
      name: translated('Drama', 'Drama', 'Drames', 'دراما', 'ドラマ'),
      type: 'VOD_VIDEO',
      items: drama,
      display: { playlistImageType: 'POSTER' },
    },
    { exid: 'browse-series', name: texts.series, type: 'SERIES', items: series },
    {
      exid: 'browse-thrillers',
      name: translated('Thrillers', 'Thriller', 'Thrillers', 'إثارة', 'スリラー'),
      type: 'VOD_VIDEO',
      items: thrillers,
    },
    {
      exid: 'browse-comedy',
      name: translated('Comedy', 'Komödien', 'Comédies', 'كوميديا', 'コメディ'),
      type: 'VOD_VIDEO',
      items: comedy,
    },
    {
      exid: 'browse-documentaries',
      name: texts.documentary,
      type: 'VOD_VIDEO',
      items: documentaries,
    },
    {
      exid: 'browse-nature',
      name: genres.Nature,
      type: 'VOD_VIDEO',
      items: nature,
    },
    { exid: 'browse-food', name: texts.food, type: 'VOD_VIDEO', items: food },
    { exid: 'browse-music', name: texts.music, type: 'VOD_VIDEO', items: music },
    {
      exid: 'browse-kids',
      name: texts.kids,
      type: 'VOD_VIDEO',
      items: kids,
      display: { playlistImageType: 'POSTER' },
    },
    {
      exid: 'browse-sport',
      name: translated(
        'Sport stories',
        'Sportgeschichten',
        'Histoires de sport',
        'قصص رياضية',
        'スポーツの物語',
      ),
      type: 'VOD_VIDEO',
      items: sport,
    },
    {
      exid: 'browse-playlists',
      name: translated('Playlists', 'Playlists', 'Playlists', 'قوائم التشغيل', 'プレイリスト'),
      type: 'PLAYLISTS',
      items: playlists,
    },
  ],
});
