/*
 * Lines up three shows about animals, rivers and weather with a wildlife series and the nature
 * films. The series comes from a shared definition that longview.ts uses as well, and the films
 * also fill a row of the browse page. What is written here belongs to this line-up alone.
 */
import { nature } from '../films/nature';
import { wildHours } from '../series/wildHours';
import { filmSlot, seriesSlot, showSlot } from './slots';

/**
 * Keys of a single word need no quotes, and it makes no difference to showSlot: the first label is
 * 'Tracks: Lynx'.
 */
const tracks = showSlot({
  title: 'Tracks',
  genre: 'Nature',
  minutes: 30,
  art: { scene: 'mountains', light: 'day', lettering: 'condensed' },
  episodes: {
    Lynx: 'Ranger Sunniva Holt follows a cat that nobody has seen for six years.',
    Hare: 'It doubles back, jumps aside and vanishes. The snow tells on it.',
    Otter: 'Look for slides, fish scales and signs of fun.',
    Bear: 'He came through the garden last night, and he liked the pears.',
  },
});

const theSlowRiver = showSlot({
  title: 'The Slow River',
  genre: 'Slow television',
  minutes: 150,
  art: { scene: 'forest', light: 'dawn', lettering: 'script' },
  episodes: {
    'Upper Reach': 'Two and a half hours on a raft, without a word. Herons included.',
    'Through the Reeds': 'The current does the filming. Something large does the splashing.',
    'To the Sea': 'The banks drift apart and the first gull appears.',
  },
});

const weatherMakers = showSlot({
  title: 'Weather Makers',
  genre: 'Science',
  minutes: 45,
  art: { scene: 'desert', light: 'storm', lettering: 'sans' },
  episodes: {
    'The Anvil': 'Inside a thundercloud that is taller than any mountain.',
    Dust: 'What leaves the desert on Monday feeds a forest on Friday.',
    'The Wind with a Name': 'It blows for nine days, and the courts used to take it into account.',
    Fog: 'A city loses its top half every morning.',
  },
});

/**
 * The shows come to 255 minutes (30 + 45 + 30 + 150), of which theSlowRiver alone takes more than
 * half.
 */
export const terrain = [
  seriesSlot(wildHours),
  tracks,
  filmSlot('Terrain Features', nature),
  weatherMakers,
  tracks,
  theSlowRiver,
];
