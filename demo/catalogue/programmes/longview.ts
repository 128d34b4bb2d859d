/*
 * Arranges documentary films, three series and two shows about history and engineering into one
 * line-up. Repeats come about in two ways: the show that runs twice is one shared slot object,
 * while the series that runs twice is converted by two separate calls. Both ways give two
 * positions with equal contents.
 */
import { documentaries } from '../films/documentaries';
import { fiveMinuteAtlas } from '../series/fiveMinuteAtlas';
import { handsThatKnow } from '../series/handsThatKnow';
import { wildHours } from '../series/wildHours';
import { filmSlot, seriesSlot, showSlot } from './slots';

const theArchiveHour = showSlot({
  title: 'The Archive Hour',
  genre: 'History',
  minutes: 60,
  art: { scene: 'studio', light: 'dusk', lettering: 'serif' },
  episodes: {
    'A City in Colour, 1931':
      'A dentist filmed his way to work each day. He did not know what he was filming.',
    'The Parade That Rained': 'Four cameras, one flood, and a brass band that would not stop.',
    'Home Movies of a Spy': 'The birthday cake is real. The birthday is not.',
    'The Lost Broadcast':
      'The only copy of a famous night was taped over with a football match. Almost.',
  },
});

const howItWasMoved = showSlot({
  title: 'How It Was Moved',
  genre: 'Engineering',
  minutes: 30,
  art: { scene: 'road', light: 'dawn', lettering: 'condensed' },
  episodes: {
    'A Church, Uphill': 'Four hundred tons, two metres an hour, and the organist stayed inside.',
    'One Very Long Blade': 'The bend in the village is sixty metres. So is the blade.',
    'The Elephant and the Lift': 'It is the only way to the museum’s third floor.',
    'Bees, Two Million': 'Drive slowly and keep the windows shut.',
  },
});

/**
 * The two fiveMinuteAtlas slots have the same length and the same episodes in the same order, as
 * nothing changes the series between the calls. The shows add 150 minutes: 60 + 30 + 60.
 */
export const longview = [
  filmSlot('Longview Presents', documentaries),
  seriesSlot(fiveMinuteAtlas),
  seriesSlot(handsThatKnow),
  theArchiveHour,
  howItWasMoved,
  seriesSlot(fiveMinuteAtlas),
  seriesSlot(wildHours),
  theArchiveHour,
];
