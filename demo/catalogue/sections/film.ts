/*
 * Builds the film page around the plan a film needs. Two lists are derived once, when the module
 * loads: the films without a licence supply the heroes, and those of the cinema plan fill the
 * featured row. The remaining rows take whole genre lists, a tag lookup and the playlists, so the
 * same film can turn up in several rows.
 */
import { comedy } from '../films/comedy';
import { drama } from '../films/drama';
import { films, filmsWithTag, mixGenres } from '../films/films';
import { thrillers } from '../films/thrillers';
import type { Section } from '../model';
import { plans } from '../plans';
import { playlists } from '../playlists';
import { texts, translated } from '../texts';

/**
 * A missing or empty licenceId counts as free. The order of the thrillers is kept, and the heroes
 * are the last two of this list: of five free thrillers, the fourth and fifth.
 */
const freeThrillers = thrillers.filter(({ licenceId }) => !licenceId);
/**
 * Compares with the id of one plan, so films that are free or belong to another plan stay out.
 */
const inCinemaPlan = mixGenres(films.filter(({ licenceId }) => licenceId === plans.cinema.id));

/**
 * With fewer than two free thrillers the page simply has fewer heroes.
 */
export const film = (): Omit<Section, 'name'> => ({
  title: texts.film,
  // Use free films, since "Watch now" should start them for viewers without a plan as well.
  heroes: freeThrillers.slice(-2).map((item) => ({ item, callToAction: texts.watchNow })),
  rows: [
    {
      exid: 'film-drama',
      name: translated(
        'Big feelings',
        'Große Gefühle',
        'Grands sentiments',
        'مشاعر كبيرة',
        '胸がいっぱいになる',
      ),
      type: 'VOD_VIDEO',
      items: drama,
      display: { playlistImageType: 'POSTER' },
    },
    {
      exid: 'film-premium',
      name: translated(
        'Straight from the cinema',
        'Frisch aus dem Kino',
        'Tout juste sortis du cinéma',
        'من السينما مباشرة',
        '映画館から直送',
      ),
      type: 'VOD_VIDEO',
      items: inCinemaPlan,
      display: { rowType: 'FEATURED', description: plans.cinema.description },
    },
    {
      exid: 'film-thrillers',
      name: translated(
        'Hold your breath',
        'Luft anhalten',
        'Retenez votre souffle',
        'احبس أنفاسك',
        '息をのむ',
      ),
      type: 'VOD_VIDEO',
      items: thrillers,
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'film-comedy',
      name: translated(
        'Trouble, but funny',
        'Ärger, aber lustig',
        'Des ennuis, mais drôles',
        'ورطات مضحكة',
        '困った、でも笑える',
      ),
      type: 'VOD_VIDEO',
      items: comedy,
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'film-prizes',
      name: texts.awardWinners,
      type: 'VOD_VIDEO',
      items: filmsWithTag('award-winner'),
    },
    {
      exid: 'film-playlists',
      name: translated(
        'Sorted by mood',
        'Nach Laune sortiert',
        'Classés par humeur',
        'مرتبة حسب المزاج',
        '気分で並べました',
      ),
      type: 'PLAYLISTS',
      items: playlists,
      display: { playlistImageType: 'TITLE' },
    },
  ],
});
