/*
 * Builds the start page for children from films, series and channels that other modules define,
 * and returns it without a name, which whoever uses the page has to supply. The function takes no
 * time, so its own lists are the same on each call; what depends on the viewer is passed on as the
 * words 'resume' and 'favourites' instead of a list of items. The heroes begin with the third and
 * fourth children's film because the kids page already uses the first two as its heroes. Where a
 * shared text is spread first and ja_JP follows, that order matters: the later key replaces the
 * shared Japanese.
 */
import { channels } from '../channels';
import { filmsWithTag } from '../films/films';
import { kids } from '../films/kids';
import { nature } from '../films/nature';
import type { Section } from '../model';
import { buttonAndMoss } from '../series/buttonAndMoss';
import { fiveMinuteAtlas } from '../series/fiveMinuteAtlas';
import { episodesOf } from '../series/series';
import { wildHours } from '../series/wildHours';
import { texts, translated, unchanged } from '../texts';
import { bedtimeStories } from './kids';

/**
 * The order here is the order of the cards in the channel row, since the row looks up each name in
 * turn instead of filtering the channel list once. Titles are compared exactly, so a channel that
 * gets a new title silently disappears from the row until its entry here changes too.
 */
const channelNames = ['Tumble', 'Terrain', 'Ladle'];

/**
 * The home page for children's profiles. Its Japanese texts contain no kanji, which small children
 * can't read yet.
 */
export const childrensHome = (): Omit<Section, 'name'> => ({
  title: texts.home,
  heroes: [buttonAndMoss, ...kids.slice(2, 4), ...nature.slice(0, 1)].map((item) => ({
    item,
    callToAction: translated(
      'Off we go!',
      'Los geht’s!',
      'C’est parti !',
      'هيا بنا!',
      'しゅっぱつ！',
    ),
  })),
  rows: [
    {
      exid: 'children-resume',
      name: { ...texts.continueWatching, ja_JP: 'つづきを みる' },
      type: 'VOD_RESUME',
      items: 'resume',
    },
    {
      exid: 'children-films',
      name: { ...texts.bigAdventures, ja_JP: 'だいぼうけん' },
      type: 'VOD_VIDEO',
      items: kids,
      display: { playlistImageType: 'POSTER', hideMetadata: true },
    },
    {
      exid: 'children-button',
      name: unchanged(buttonAndMoss.title),
      type: 'VOD_VIDEO',
      items: episodesOf(buttonAndMoss),
    },
    {
      exid: 'children-animals',
      name: translated(
        'Who lives there?',
        'Wer wohnt denn da?',
        'Qui habite là ?',
        'من يسكن هناك؟',
        'ここに すんでるの だあれ？',
      ),
      type: 'VOD_VIDEO',
      items: [...nature, ...episodesOf(wildHours)],
    },
    {
      exid: 'children-experiments',
      name: translated(
        'How does that work?',
        'Wie geht das?',
        'Comment ça marche ?',
        'كيف يعمل هذا؟',
        'どうなってるの？',
      ),
      type: 'VOD_VIDEO',
      items: filmsWithTag('how-it-works'),
    },
    {
      exid: 'children-channels',
      name: translated(
        'On television now',
        'Jetzt im Fernsehen',
        'En ce moment à la télé',
        'الآن على التلفزيون',
        'いま テレビで',
      ),
      type: 'EPG_NOW_NEXT',
      items: channelNames.flatMap((name) => channels.filter(({ title }) => title === name)),
    },
    {
      exid: 'children-short',
      name: translated(
        'Round the world before tea',
        'Vor dem Essen um die Welt',
        'Le tour du monde avant le goûter',
        'حول العالم قبل العشاء',
        'おやつのまえに せかいいっしゅう',
      ),
      type: 'VOD_VIDEO',
      items: fiveMinuteAtlas.seasons.flatMap(({ episodes }) => episodes.slice(0, 1)),
      display: { videoDurationDisplayMode: 'SHOW' },
    },
    {
      exid: 'children-favourites',
      name: { ...texts.yourFavourites, fr_FR: 'Tes favoris', ja_JP: 'おきにいり' },
      type: 'VOD_FAVOURITES',
      items: 'favourites',
    },
    {
      exid: 'children-bedtime',
      name: { ...texts.nearlyBedtime, ja_JP: 'もうすぐ ねるじかん' },
      type: 'VOD_VIDEO',
      items: bedtimeStories,
    },
  ],
});
