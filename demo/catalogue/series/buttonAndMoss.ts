import { unchanged } from '../texts';
import { seriesOf } from './seriesOf';

export const buttonAndMoss = seriesOf({
  id: 210,
  title: 'Button and Moss',
  description: unchanged(
    'A very small robot and a very old tree keep the forest running, more or less.',
  ),
  art: { scene: 'forest', light: 'day', lettering: 'script' },
  genres: ['Kids', 'Animation'],
  rating: '0',
  minutes: 11,
  scenes: ['forest', 'village', 'mountains', 'sea', 'space'],
  seasons: [
    {
      description: unchanged('Button falls out of a lorry and lands among friends.'),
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
      description: unchanged('Winter comes, and with it a visitor who has never had a friend.'),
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
