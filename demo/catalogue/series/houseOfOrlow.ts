/*
 * Defines a historical drama of two seasons and passes it to createSeries, which returns the
 * nested series with its seasons and videos. Neither season has a name of its own, so they are
 * called by their numbers in each language, and the English form also becomes the season's title.
 * The art of the episodes runs on from the first season into the second, while their ids and
 * lengths start afresh from the season's number.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * The seasons become 20201 and 20202, and their first episodes 2020101 and 2020201. A ninth
 * episode at the end of season 1 would keep the ids of season 2, but move all its episodes on to
 * the next scene. Now season 2 starts at turn 8: scene 8 % 4 = 0, 'glassworks', and light (8 + 2)
 * % 6 = 4, 'night'. The season shifts the lengths too: season 1 begins with 52, 55, 53 and season
 * 2 with 53, 56, 54. The year, such as 2023, is copied to each video, while the year of the story,
 * 1897, is only in the text.
 */
export const houseOfOrlow = createSeries({
  id: 202,
  title: 'House of Orlow',
  description: translated(
    'An emperor envies their glass, the bank owns their roof, and the youngest daughter knows how the red is made.',
    'Ein Kaiser beneidet sie um ihr Glas, der Bank gehört ihr Dach, und die jüngste Tochter weiß, wie das Rot entsteht.',
    'Un empereur envie leur verre, la banque possède leur toit, et la benjamine sait comment se fait le rouge.',
    'إمبراطور يحسدهم على زجاجهم، والبنك يملك سقفهم، والابنة الصغرى تعرف سر اللون الأحمر.',
    '皇帝はそのガラスをうらやみ、屋根は銀行のもの。そして末娘は、赤の作り方を知っています。',
  ),
  art: { scene: 'glassworks', light: 'dusk', lettering: 'script' },
  genres: ['Drama', 'History'],
  rating: '12',
  minutes: 54,
  scenes: ['glassworks', 'village', 'forest', 'stage'],
  seasons: [
    {
      description: translated(
        '1897. The old master dies with the recipe in his head, and three heirs claim to have heard his last words.',
        '1897. Der alte Meister stirbt mit dem Rezept im Kopf, und drei Erben wollen seine letzten Worte gehört haben.',
        '1897. Le vieux maître meurt avec la recette en tête, et trois héritiers affirment avoir entendu ses derniers mots.',
        'عام 1897. يموت المعلم العجوز والوصفة في رأسه، وثلاثة ورثة يزعمون أنهم سمعوا كلماته الأخيرة.',
        '1897年。老いた親方が、製法を胸に秘めたまま世を去ります。最期の言葉を聞いたという相続人は、3人。',
      ),
      year: 2023,
      episodes: {
        'The Colour Red': 'The furnace goes out for the first time in ninety years.',
        'A Guest from the Bank':
          'He came for an inventory and stays for dinner, which is a mistake.',
        Sand: 'Klara travels to the quarry and finds out who has been buying her silence.',
        'The Chandelier': 'Four hundred arms, one chain, and an emperor underneath.',
        'What the Blower Saw': 'The oldest man in the workshop has kept a diary in bottles.',
        'A Season in Ostervik':
          'Doctor’s orders send Klara to the mountains, and to a rival with the same red.',
        Breakage: 'An accident ruins the great order. It was the third accident that week.',
        'The Auction': 'Everything must go. Klara bids on her own name.',
      },
    },
    {
      description: translated(
        '1904. Electric light makes the old lamps worthless and one Orlow very rich.',
        '1904. Das elektrische Licht macht die alten Lampen wertlos und einen der Orlows sehr reich.',
        '1904. L’électricité ôte toute valeur aux vieilles lampes et rend un Orlow très riche.',
        'عام 1904. الضوء الكهربائي يُفقد المصابيح القديمة قيمتها، ويجعل واحدًا من آل أورلو ثريًا جدًا.',
        '1904年。電灯の登場で古いランプは価値を失い、オルロー家のひとりが大金持ちになります。',
      ),
      year: 2025,
      episodes: {
        'The Bulb': 'A stranger asks for ten thousand glass pears and pays in advance.',
        'Night School': 'The women of the workshop learn to read, and begin with the contracts.',
        'A Marriage of Ovens': 'Two factories plan a wedding. Nobody has told the couple.',
        'The Photograph': 'A portrait of the family shows one person too many.',
        Strike: 'For eleven days the whole valley is dark and, for once, quiet.',
        'The Glass Eye': 'A war veteran places the smallest order of the year, and the hardest.',
        'Opening Night': 'The opera house lights up. So does the scandal.',
        Cobalt: 'Klara finds a new colour, and with it a reason to leave.',
      },
    },
  ],
});
