/*
 * Describes one children's series as plain data and hands it to createSeries, whose result the
 * home, kids and children's pages use for heroes and rows. Seasons carry no number here, though
 * the kids page reads one from the result, so their order in the list matters. Texts for the
 * series and its seasons are translated, with the languages given by position: English, German,
 * French, Arabic, Japanese. Episode titles and descriptions are written in English only.
 */
import { translated } from '../texts';
import { createSeries } from './createSeries';

/**
 * Episodes are an object from title to description, so a title can occur only once in a season.
 * JavaScript keeps such keys in the order they are written, except that a title consisting just of
 * a whole number, such as "12", would move to the front. The order has an effect elsewhere: the
 * bedtime stories use the last two episodes of each season, so a new episode added at the end
 * pushes an older one out of that row. The title is a plain string, which the pages show unchanged
 * in all languages.
 */
export const buttonAndMoss = createSeries({
  id: 210,
  title: 'Button and Moss',
  description: translated(
    'A very small robot and a very old tree keep the forest running, more or less.',
    'Ein sehr kleiner Roboter und ein sehr alter Baum halten den Wald am Laufen. Mehr oder weniger.',
    'Un tout petit robot et un très vieil arbre font tourner la forêt. Plus ou moins.',
    'روبوت صغير جدًا وشجرة عجوز جدًا يديران شؤون الغابة، إلى حد ما.',
    'とても小さなロボットと、とても年とった木が、森の世話をしています。だいたいは。',
  ),
  art: { scene: 'forest', light: 'day', lettering: 'script' },
  genres: ['Kids', 'Animation'],
  rating: '0',
  minutes: 11,
  scenes: ['forest', 'village', 'mountains', 'sea', 'space'],
  seasons: [
    {
      description: translated(
        'Button falls out of a lorry and lands among friends.',
        'Button fällt von einem Lastwagen und landet unter Freunden.',
        'Button tombe d’un camion et atterrit parmi des amis.',
        'يسقط باتن من شاحنة، فيهبط بين أصدقاء.',
        'トラックから落ちたボタン。着いた先には、友だちがいました。',
      ),
      year: 2023,
      episodes: {
        'The Thing in the Leaves': 'It has one wheel, two lights, and a great many questions.',
        'Who Switched Off the Sun?': 'Button has never seen an evening before.',
        'The Squeaky Hill': 'Something under the hill needs oil, or a hug.',
        'A Hat for the Hare': 'The hare’s ears are cold, and there are two of them.',
        'The Snail Express': 'It is never late, because nobody dares to say when it is due.',
        'Puddle Day': 'Moss knows the deepest one. Button cannot swim.',
        'The Echo’s Birthday': 'What do you give to someone who only gives things back?',
        'Button Runs Low': 'One small light, one long night, and a forest full of fireflies.',
      },
    },
    {
      description: translated(
        'Winter comes, and with it a visitor who has never had a friend.',
        'Der Winter kommt, und mit ihm ein Gast, der noch nie einen Freund hatte.',
        'L’hiver arrive, et avec lui un visiteur qui n’a jamais eu d’ami.',
        'يأتي الشتاء، ومعه زائر لم يكن له صديق قط.',
        '冬といっしょにやってきたのは、友だちがいたことのないお客さま。',
      ),
      year: 2025,
      episodes: {
        'The First Flake': 'Button catches it. Now what?',
        'The Badger’s Long Yawn': 'It is catching, and the whole forest is in danger of bedtime.',
        'Snowman, Please': 'He has a carrot, two stones, and a lot to say.',
        'The Bridge of Noses': 'Everyone has to cross, and only the anteater can help.',
        'Lost Mitten': 'It is red, it is warm, and somebody has moved in.',
        'The Grumpy Star': 'It fell, it is cross, and it would like to go home.',
        'Moss Has a Cold': 'When a tree sneezes, everybody should hold on to something.',
        'The Green Surprise': 'Under the snow something has been waiting all winter to say hello.',
      },
    },
  ],
});
