import type { Video } from './model';
import { translated } from './texts';

/**
 * Videos that test the players: an encrypted one, and one without a picture. Clients can only open them
 * by id, because no row, list or search contains them.
 */
export const unlisted: Video[] = [
  {
    kind: 'video',
    id: 2001,
    title: 'The Sealed Room',
    description: translated(
      'Four locks, four keys, and a film that only opens for those who have them.',
      'Vier Schlösser, vier Schlüssel und ein Film, der sich nur für die öffnet, die sie haben.',
      'Quatre serrures, quatre clés et un film qui ne s’ouvre qu’à ceux qui les ont.',
      'أربعة أقفال وأربعة مفاتيح وفيلم لا يُفتح إلا لمن يملكها.',
      '錠が4つ、鍵が4つ。持っている人だけに開く映画です。',
    ),
    art: { scene: 'city', light: 'night', lettering: 'condensed' },
    genres: ['Thriller'],
    minutes: 94,
    year: 2025,
    rating: '0',
    delivery: 'encrypted',
  },
  {
    kind: 'video',
    id: 2002,
    title: 'Harbour Radio',
    description: translated(
      'The morning programme for everybody at sea. There is nothing to look at.',
      'Das Morgenprogramm für alle auf See. Zu sehen gibt es nichts.',
      'L’émission du matin pour tous ceux qui sont en mer. Il n’y a rien à voir.',
      'برنامج الصباح لكل من في البحر. ولا شيء فيه يُشاهد.',
      '海の上のみなさんへ、朝の番組。見るものは何もありません。',
    ),
    art: { scene: 'sea', light: 'dawn', lettering: 'sans' },
    genres: ['Radio'],
    minutes: 45,
    year: 2025,
    rating: '0',
    delivery: 'sound',
  },
];
