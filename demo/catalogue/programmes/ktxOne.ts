/*
 * Assembles a mixed line-up from three sources: shows written out here, series defined elsewhere
 * and the shared comedy films. Each source has its own function, but all three return the same
 * kind of slot, so the exported array can mix them freely. Only broadcasts from series and films
 * link to a recording. The length of those slots follows from the videos, while the shows state
 * theirs.
 */
import { comedy } from '../films/comedy';
import { emergencyContact } from '../series/emergencyContact';
import { fiveMinuteAtlas } from '../series/fiveMinuteAtlas';
import { houseOfOrlow } from '../series/houseOfOrlow';
import { theCorranFiles } from '../series/theCorranFiles';
import { theNightDesk } from '../series/theNightDesk';
import { filmSlot, seriesSlot, showSlot } from './slots';

/**
 * Episode titles are keys, so they must be unique within a show. The compiler rejects an object
 * literal that has the same key twice.
 */
const theOpenHouse = showSlot({
  title: 'The Open House',
  genre: 'Talk',
  minutes: 60,
  isLive: true,
  art: { scene: 'studio', light: 'day', lettering: 'sans' },
  episodes: {
    'The Woman Who Named a Comet':
      'An astronomer, a baker and a retired spy share one sofa and, it turns out, one school.',
    'Two Conductors':
      'They have avoided each other for a decade. Vera Lunt has put them side by side.',
    'The Lottery Postman':
      'He delivered the winning ticket and has had the family’s thanks ever since.',
    'Nobody’s Double':
      'Three guests look exactly like somebody else, and one of them is somebody else.',
    'Ask the Mayor': 'Port Sable’s mayor answers everything that she was asked on the bus here.',
  },
});

const doubleOrBus = showSlot({
  title: 'Double or Bus',
  genre: 'Quiz',
  minutes: 30,
  art: { scene: 'stage', light: 'neon', lettering: 'condensed' },
  episodes: {
    'Route 14': 'Eight questions between the depot and the beach. Wrong answers walk.',
    'Capital Letters': 'A retired teacher is one stop away from a new kitchen.',
    'The Twins': 'One knows history and the other knows football, and they are not speaking.',
    'Night Service': 'The last bus home has the highest prize and the sleepiest players.',
  },
});

const streetPiano = showSlot({
  title: 'Street Piano',
  genre: 'Music',
  minutes: 15,
  art: { scene: 'city', light: 'dusk', lettering: 'script' },
  episodes: {
    'Platform Four': 'A welder on his way home plays a waltz that stops the six o’clock rush.',
    'Fish Market': 'The keys are wet, and the tune is a tango.',
    'Hospital Hall': 'A surgeon plays until her pager rings.',
  },
});

/**
 * One episode is enough here, since its text fits any hour. The same slot stands in three places
 * in the line-up.
 */
const theBulletin = showSlot({
  title: 'The Bulletin',
  genre: 'News',
  minutes: 15,
  isLive: true,
  art: { scene: 'city', light: 'dawn', lettering: 'condensed' },
  episodes: {
    'At This Hour': 'What has happened since you last looked, in a quarter of an hour.',
  },
});

/**
 * The shows fill 180 minutes: 60 for theOpenHouse, 2 × 30 for doubleOrBus, 15 for streetPiano and
 * 3 × 15 for theBulletin. Five series and one film slot come on top, so a longer episode or film
 * in one of those lists can lengthen the whole line-up.
 */
export const ktxOne = [
  theOpenHouse,
  doubleOrBus,
  seriesSlot(theNightDesk),
  theBulletin,
  seriesSlot(houseOfOrlow),
  streetPiano,
  filmSlot('The Big Picture', comedy),
  theBulletin,
  doubleOrBus,
  seriesSlot(theCorranFiles),
  seriesSlot(fiveMinuteAtlas),
  seriesSlot(emergencyContact),
  theBulletin,
];
