/*
 * Builds the music page from one list of films, which a single test divides into two rows. The
 * channel row looks for the exact title 'Encore' and is empty if no channel has it.
 */
import { channels } from '../channels';
import { music as films } from '../films/music';
import type { Section } from '../model';
import { texts, translated } from '../texts';

/**
 * Both film rows use this test, one of them negated, so each film lands in exactly one: genres
 * ['Concert', 'Drama'] put it with the concerts, ['Drama'] with the stories.
 */
const isConcert = ({ genres }: { genres: string[] }) => genres.includes('Concert');

/**
 * The hero is the first film, whatever its genre, and it is repeated in its row below.
 */
export const music = (): Omit<Section, 'name'> => ({
  title: texts.music,
  heroes: films.slice(0, 1).map((item) => ({
    item,
    callToAction: translated(
      'Play it loud',
      'Laut aufdrehen',
      'Monter le son',
      'ارفع الصوت',
      '大音量で見る',
    ),
  })),
  rows: [
    {
      exid: 'music-concerts',
      name: translated('Front row', 'Erste Reihe', 'Au premier rang', 'في الصف الأول', '最前列'),
      type: 'VOD_VIDEO',
      items: films.filter(isConcert),
      display: {
        rowType: 'FEATURED',
        description: translated(
          'The whole concert, with the encore and the argument about the encore.',
          'Das ganze Konzert, mit der Zugabe und dem Streit um die Zugabe.',
          'Tout le concert, avec le rappel et la dispute au sujet du rappel.',
          'الحفل كاملًا، مع الأغنية الإضافية والجدال حولها.',
          'コンサートをまるごと。アンコールも、アンコールをめぐる口論も。',
        ),
      },
    },
    {
      exid: 'music-stories',
      name: translated(
        'Behind the sound',
        'Hinter dem Klang',
        'Derrière le son',
        'ما وراء النغم',
        '音の裏側',
      ),
      type: 'VOD_VIDEO',
      items: films.filter((film) => !isConcert(film)),
    },
    {
      exid: 'music-channel',
      name: translated(
        'Always on',
        'Immer auf Sendung',
        'Toujours à l’antenne',
        'على الهواء دائمًا',
        'いつでも放送中',
      ),
      type: 'EPG_NOW_NEXT',
      items: channels.filter(({ title }) => title === 'Encore'),
    },
  ],
});
