/*
 * Builds a one-season series as a finished value when the module loads. The texts that differ by
 * language go through translated, while the episode titles and descriptions are written in English
 * only. createSeries turns this compact form into seasons and videos, and derives their ids, art
 * and lengths from positions.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * The order of the episodes is data. Season 1 gets the id 212 * 100 + 1 = 21201 and its episodes
 * run from 2120101 to 2120108, so moving or inserting a title gives new ids to those after it. The
 * lengths vary around 36 by position: 34, 37, 35, 38, 36, 34, 37, 35. The fifth episode returns to
 * the scene 'city', but with the light 'neon' instead of 'day'. Without a licenceId here, the
 * videos don't get that property at all.
 */
export const emergencyContact = createSeries({
  id: 212,
  title: 'Emergency Contact',
  description: translated(
    'Ines wakes up in hospital with no memory of the past year. The man at her bedside says that he only came to fix the boiler.',
    'Ines wacht im Krankenhaus auf und weiß nichts vom letzten Jahr. Der Mann an ihrem Bett sagt, er wollte nur die Heizung reparieren.',
    'Ines se réveille à l’hôpital sans aucun souvenir de l’année passée. L’homme à son chevet dit qu’il venait juste réparer la chaudière.',
    'تستيقظ إينيس في المستشفى بلا أي ذكرى عن العام الماضي. والرجل الجالس قرب سريرها يقول إنه جاء لإصلاح السخان فقط.',
    '病院で目覚めたイネスには、この1年の記憶がありません。枕元の男は、ボイラーを直しに来ただけだと言います。',
  ),
  art: { scene: 'city', light: 'dawn', lettering: 'sans' },
  genres: ['Romance', 'Drama'],
  rating: '12',
  minutes: 36,
  scenes: ['city', 'kitchen', 'road', 'studio'],
  seasons: [
    {
      description: translated(
        'Twelve lost months, put back together one receipt at a time.',
        'Zwölf verlorene Monate, Kassenzettel für Kassenzettel wieder zusammengesetzt.',
        'Douze mois perdus, reconstitués un ticket de caisse après l’autre.',
        'اثنا عشر شهرًا ضائعًا، تُجمع من جديد إيصالًا بعد إيصال.',
        '失われた12か月を、レシート1枚ずつからつなぎ合わせます。',
      ),
      year: 2024,
      episodes: {
        'Next of Kin': 'The form asks for a name. She had written his.',
        'Forty-One Missed Calls': 'All of them are from her, to a number that no longer exists.',
        'The Receipt': 'Two tickets to the opera, and she hates the opera.',
        Neighbours: 'The woman upstairs remembers everything and charges for it.',
        'A Very Nice Coat': 'It fits perfectly, and it is not hers.',
        'The Boiler': 'It was never broken.',
        'What Ines Knew': 'A video message from last spring begins with the word “don’t”.',
        Contact: 'She fills in the form again.',
      },
    },
  ],
});
