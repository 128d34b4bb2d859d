/*
 * Defines a documentary series with a single season, in which each episode portrays one person.
 * The series and season descriptions exist in five languages, and the titles and descriptions of
 * the episodes in one. createSeries expands the definition once, on import, and the exported value
 * is the complete series with its videos.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * The description speaks of eight people, so it has to change in all five languages if an episode
 * is added or removed. The ids follow from the order: 'The Bell Founder' is 2080101 and 'The Sign
 * Writer' is 2080108. Around the given 33 minutes, the episodes last 31, 34, 32, 35, 33, 31, 34
 * and 32. There are five scenes for eight episodes, so the sixth starts again at 'studio'. The art
 * given here is that of the series itself, and the season and episodes take over only its
 * lettering.
 */
export const handsThatKnow = createSeries({
  id: 208,
  title: 'Hands That Know',
  description: translated(
    'Eight people who do one thing better than any machine, and nobody to hand it on to. Yet.',
    'Acht Menschen, die eine Sache besser können als jede Maschine. Nur lernen will sie niemand. Noch nicht.',
    'Huit personnes qui font une chose mieux que toutes les machines, et personne à qui la transmettre. Pour l’instant.',
    'ثمانية أشخاص يتقن كل منهم شيئًا أكثر من أي آلة، ولا أحد يأخذه عنهم. حتى الآن.',
    'どんな機械よりも、ひとつのことが上手な8人。その技を継ぐ人はいません。いまのところは。',
  ),
  art: { scene: 'studio', light: 'dawn', lettering: 'serif' },
  genres: ['Documentary'],
  rating: '0',
  minutes: 33,
  scenes: ['studio', 'village', 'city', 'sea', 'stage'],
  seasons: [
    {
      description: translated(
        'Each of them has a year to find an apprentice.',
        'Jeder von ihnen hat ein Jahr, um einen Lehrling zu finden.',
        'Chacun a un an pour trouver un apprenti.',
        'أمام كل منهم عام واحد للعثور على تلميذ.',
        '弟子を見つけるために、それぞれに与えられた時間は1年。',
      ),
      year: 2024,
      episodes: {
        'The Bell Founder': 'He tunes eight tons of bronze with a file, and gets one try.',
        'The Net Mender': 'She ties four thousand knots a day and thinks about none of them.',
        'The Wig Maker': 'Six weeks, a hundred thousand hairs, and an opera that opens on Friday.',
        'The Dry-Stone Waller': 'No mortar, no hurry, no second thoughts.',
        'The Globe Painter': 'Borders change. She keeps a very small brush for that.',
        'The Reed Cutter': 'An oboe is only as good as a plant in a ditch in Sorrel Bay.',
        'The Clock Doctor':
          'The town hall has been four minutes late since the war, and half the town likes it.',
        'The Sign Writer': 'One steady line, five metres long, on a ladder, in the wind.',
      },
    },
  ],
});
