/*
 * Defines a sports documentary with one season and exports the series that createSeries makes of
 * it. The season has no name here and so becomes "Season 1", with its counterparts in the other
 * languages. The rating, genres and year are given once and copied to each of the videos.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * The light 'storm' belongs to the image of the series only. The season's image and the first
 * episode both use turn 0, which gives 'arena' by 'day'. The last episode has turn 7: scene 7 % 4
 * = 3, 'studio', and light (7 + 1) % 6 = 2, 'storm'. The episodes get the ids 2110101 to 2110108
 * in the order written, which is also the order of the story, and last 44, 47, 45, 48, 46, 44, 47
 * and 45 minutes.
 */
export const lastOnTheTable = createSeries({
  id: 211,
  title: 'Last on the Table',
  description: translated(
    'Dunmarrow Wanderers have nine points, a leaking roof and cameras in the changing room. Eight games are left.',
    'Die Dunmarrow Wanderers haben neun Punkte, ein undichtes Dach und Kameras in der Kabine. Acht Spiele bleiben.',
    'Les Dunmarrow Wanderers ont neuf points, un toit qui fuit et des caméras au vestiaire. Il reste huit matchs.',
    'لدى دنمارو واندررز تسع نقاط وسقف يسرّب الماء وكاميرات في غرفة الملابس. وبقيت ثماني مباريات.',
    'ダンマロー・ワンダラーズにあるのは、勝ち点9と雨もりする屋根、そしてロッカールームのカメラ。残りは8試合。',
  ),
  art: { scene: 'arena', light: 'storm', lettering: 'condensed' },
  genres: ['Sport', 'Documentary'],
  rating: '12',
  minutes: 46,
  scenes: ['arena', 'road', 'village', 'studio'],
  seasons: [
    {
      description: translated(
        'One spring, one trapdoor, and a manager who also drives the bus.',
        'Ein Frühling, eine Falltür in die untere Liga und ein Trainer, der auch den Bus fährt.',
        'Un printemps, une trappe vers la relégation et un entraîneur qui conduit aussi le bus.',
        'ربيع واحد وهبوط يلوح في الأفق ومدرب يقود الحافلة أيضًا.',
        'ひとつの春、足もとには降格の落とし穴、そしてバスの運転もする監督。',
      ),
      year: 2025,
      episodes: {
        'Nine Points': 'The new striker arrives with one boot.',
        'The Bus': 'Six hours to Ostervik, and the heating has two settings: off and sauna.',
        'Clean Sheet': 'A teenager goes in goal and does his homework at half-time.',
        'The Roof': 'It is raining on the physio.',
        'Derby Week':
          'Half the town is not speaking to the other half, and neither is the kit man.',
        'Injury Time': 'The captain has a secret, a scan and a decision.',
        Permutations: 'If they win, and two others draw, and a third loses by four, there is hope.',
        'The Last Saturday': 'Ninety minutes, and one radio for the whole stand.',
      },
    },
  ],
});
