/*
 * Defines a food and travel series with id 207 as plain data and passes it to createSeries once,
 * when the module is first imported. Its two seasons have eight episodes each, listed as pairs of
 * title and description. Every season states its own year, so the step from 2023 to 2025 needs no
 * empty season in between. Only the descriptions of the series and its seasons go through
 * translated, which files each text under its locale.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * The rating is the text '0', not a number. That matters in conditions, because a non-empty string
 * such as '0' is truthy, while the number 0 would count as if there were no rating. The minutes
 * are a real number, so they can be used in arithmetic without conversion. The list of scenes
 * begins with 'kitchen', the same scene that art uses, and five others follow it.
 */
export const theLongTable = createSeries({
  id: 207,
  title: 'The Long Table',
  description: translated(
    'Noor Haddix carries a twelve-metre table from village to village. Whoever sits down brings a dish and a story.',
    'Noor Haddix trägt einen zwölf Meter langen Tisch von Dorf zu Dorf. Wer sich setzt, bringt ein Gericht und eine Geschichte mit.',
    'Noor Haddix transporte une table de douze mètres de village en village. Qui s’assoit apporte un plat et une histoire.',
    'تحمل نور هادكس طاولة طولها اثنا عشر مترًا من قرية إلى قرية. ومن يجلس إليها يُحضر طبقًا وحكاية.',
    'ノーア・ハディックスは、12メートルのテーブルを村から村へ運びます。席につく人は、料理と物語をひとつずつ。',
  ),
  art: { scene: 'kitchen', light: 'dusk', lettering: 'script' },
  genres: ['Food', 'Travel'],
  rating: '0',
  minutes: 39,
  scenes: ['kitchen', 'village', 'sea', 'mountains', 'desert', 'city'],
  seasons: [
    {
      description: translated(
        'From the coast to the high pastures, in the order in which things ripen.',
        'Von der Küste bis hinauf zu den Almen, in der Reihenfolge, in der alles reif wird.',
        'De la côte aux alpages, dans l’ordre où les choses mûrissent.',
        'من الساحل إلى المراعي العالية، بترتيب نضج الثمار.',
        '海辺から高原の牧草地まで、実りの順にたどります。',
      ),
      year: 2023,
      episodes: {
        'Anchovies and Apologies':
          'Two brothers share a boat and have not shared a meal since 2009.',
        'The Cheese That Walks Downhill': 'Sixty kilos each, and no brakes.',
        'A Wedding Without Onions': 'The bride’s grandmother has one condition.',
        Smoke: 'In Brannock the whole street eats what the chimney decides.',
        'The Widow’s Plum Cake': 'Four people know a quarter of the recipe each.',
        'Bread from a Hole in the Ground': 'The oven is a desert, and the timer is a song.',
        'Eel Night': 'It happens once a year, in the dark, and nobody wears good shoes.',
        'Forty at the Table': 'The last stop is Noor’s own street. Her mother has notes.',
      },
    },
    {
      description: translated(
        'The table goes on a boat, and then on another boat.',
        'Der Tisch kommt auf ein Boot und dann auf noch ein Boot.',
        'La table prend un bateau, puis un autre bateau.',
        'تصعد الطاولة إلى قارب، ثم إلى قارب آخر.',
        'テーブルは船に乗り、それからまた別の船に乗ります。',
      ),
      year: 2025,
      episodes: {
        'The Island of One Pot': 'Every family adds something, and nobody says what.',
        Pepper: 'Noor follows a single peppercorn back to the vine.',
        'The Noodle Puller of Pier Six':
          'He makes eight thousand strands from one piece of dough, with his eyes closed.',
        'Ration Day': 'A lighthouse crew cooks a feast from tins and one heroic cabbage.',
        'The Fishmongers’ Choir': 'They sing until the last crate is sold, then they fry it.',
        Sour: 'Three neighbours, three pickles, one fence.',
        'What the Divers Eat': 'They go down at dawn without air, and come up very hungry.',
        'The Table Comes Home': 'It is missing a leg and has gained two hundred names.',
      },
    },
  ],
});
