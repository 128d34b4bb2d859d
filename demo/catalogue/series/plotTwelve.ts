/*
 * Defines a comedy with three seasons of six episodes, which createSeries expands into numbered
 * seasons and videos when the module loads. The place of a season in the list decides its number,
 * its default name and its id, so the list has to stay in the order of the story. Within a season,
 * the order of the keys plays the same part for the episodes. A title is also a key, so it can
 * stand only once in its season, though another season may use it again.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * The seasons get the ids 20501 to 20503, and 'Roots', the sixth episode of the second, gets
 * 2050206. Two digits are set aside for the episode, so a season has room for 99 before its ids
 * run into those of the next. The seasons start at turns 0, 6 and 12, so their first episodes show
 * 'village' by 'day', 'kitchen' at 'dusk' and 'village' at 'dawn'. With 4 scenes and 18 episodes,
 * no pair of scene and light comes twice. Lengths lie between 25 and 29. A title made of digits
 * alone, such as '12', would jump ahead of the others, because JavaScript lists such keys first.
 */
export const plotTwelve = createSeries({
  id: 205,
  title: 'Plot Twelve',
  description: translated(
    'Three divorces, two sheds and one marrow of suspicious size: a year on the pettiest allotment in the country.',
    'Drei Scheidungen, zwei Schuppen und ein Kürbis von verdächtiger Größe: ein Jahr in der kleinlichsten Gartenkolonie des Landes.',
    'Trois divorces, deux cabanes et une courge de taille suspecte : un an dans les jardins partagés les plus mesquins du pays.',
    'ثلاث حالات طلاق وكوخان وحبة كوسا بحجم مريب: عام في أكثر حدائق البلاد خصامًا على الصغائر.',
    '離婚が3組、物置が2つ、怪しいほど大きなカボチャがひとつ。国いちばん心の狭い市民農園の1年。',
  ),
  art: { scene: 'village', light: 'day', lettering: 'script' },
  genres: ['Comedy'],
  rating: '6',
  minutes: 27,
  scenes: ['village', 'forest', 'kitchen', 'road'],
  seasons: [
    {
      description: translated(
        'Dev wanted some peace and a few tomatoes. He is now acting treasurer.',
        'Dev wollte Ruhe und ein paar Tomaten. Jetzt ist er kommissarischer Kassenwart.',
        'Dev voulait la paix et quelques tomates. Le voilà trésorier par intérim.',
        'أراد ديف بعض الهدوء وحبات من الطماطم. وهو الآن أمين الصندوق بالوكالة.',
        'デヴが欲しかったのは、静けさと少しのトマト。いまでは会計係代理です。',
      ),
      year: 2022,
      episodes: {
        'The Waiting List':
          'After eleven years Dev gets his plot, and the feud that comes with it.',
        'Hosepipe Ban': 'At night, somebody’s lettuces are looking very well.',
        'The Marrow': 'Forty-one kilos. Maureen will not say what she feeds it.',
        'Extraordinary General Meeting':
          'Item one: the gate. There is no item two, because nobody survives item one.',
        Slugs: 'Dev tries beer, copper and prayer. Ivan tries ducks.',
        'First Prize': 'The judge has an allergy, a grudge and a very small trophy.',
      },
    },
    {
      description: translated(
        'A developer offers a fortune for the site. The committee asks him to take his shoes off.',
        'Ein Investor bietet ein Vermögen für das Gelände. Der Vorstand bittet ihn, die Schuhe auszuziehen.',
        'Un promoteur offre une fortune pour le terrain. Le comité le prie d’ôter ses chaussures.',
        'مطوّر عقاري يعرض ثروة مقابل الأرض. واللجنة تطلب منه أن يخلع حذاءه.',
        '開発業者が、大金で土地を買いたいと申し出ます。委員会の返事は「靴を脱いでください」。',
      ),
      year: 2023,
      episodes: {
        'The Man with the Clipboard':
          'He measures everything twice, and leaves with a bag of courgettes.',
        'Rare Newt': 'Only an endangered species can save them. Ivan knows a man.',
        Compost: 'It has reached seventy degrees, and it has begun to hum.',
        'Open Day': 'The public is invited, and regrettably comes.',
        'The Scarecrow': 'It looks like the mayor. It looks a great deal like the mayor.',
        Roots: 'The deeds turn up under plot twelve, together with a Roman.',
      },
    },
    {
      description: translated(
        'Maureen runs for parliament, and Dev is left in charge of the key.',
        'Maureen kandidiert fürs Parlament, und Dev muss auf den Schlüssel aufpassen.',
        'Maureen se présente au Parlement, et Dev se retrouve responsable de la clé.',
        'تترشح مورين للبرلمان، ويبقى ديف مسؤولًا عن المفتاح.',
        'モーリーンは国会議員に立候補。鍵は、デヴに任されます。',
      ),
      year: 2025,
      episodes: {
        'The Key': 'There is one key. There were two keys.',
        Manifesto: 'Free gravel for all, and other promises.',
        Bees: 'Thirty thousand new members, none of whom have paid.',
        'The Rival Allotment': 'They have a café, and a website, and smiles.',
        Frost: 'One night, four hundred seedlings, and every duvet in the street.',
        'Election Night': 'The count is close, the soup is hot, and the marrow is missing.',
      },
    },
  ],
});
