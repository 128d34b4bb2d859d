/*
 * Describes four shows about motor racing, cycling and old vehicles, and exports them as a line-up
 * of five slots. Everything comes from the text below, with no recordings, so no broadcast here
 * has a vodId.
 */
import { showSlot } from './slots';

const ringSeriesClassics = showSlot({
  title: 'Ring Series Classics',
  genre: 'Motorsport',
  minutes: 90,
  art: { scene: 'road', light: 'storm', lettering: 'condensed' },
  episodes: {
    'Rain on Three Wheels': 'Jonna Brask lost a tyre on lap two and the lead on no lap at all.',
    'The Pit Lane Chess Match': 'Two teams wait for each other to blink, for forty-one laps.',
    'Out of Petrol': 'He pushed the last two hundred metres and finished third.',
    'The Night Stint': 'From two to four in the morning the race belongs to those who can sing.',
  },
});

/**
 * The length must be a multiple of 15 by hand, because showSlot only converts it to milliseconds
 * and doesn't round it as filmSlot does. Here 150 is 10 × 15 and gives 9,000,000 milliseconds.
 */
const thePeloton = showSlot({
  title: 'The Peloton',
  genre: 'Cycling',
  minutes: 150,
  art: { scene: 'mountains', light: 'day', lettering: 'sans' },
  episodes: {
    'The Queen Stage':
      'Four passes, one descent, and a water carrier who forgot to wait for his leader.',
    Crosswinds: 'The race splits in a wheat field and never comes back together.',
    'The Cobbles of Brannock': 'Thirty kilometres of them, and a dentist at the finish.',
  },
});

const pitWall = showSlot({
  title: 'Pit Wall',
  genre: 'Motorsport',
  minutes: 30,
  art: { scene: 'studio', light: 'storm', lettering: 'condensed' },
  episodes: {
    'Box, Box': 'How eleven people change four wheels in less time than it takes to say so.',
    'The Wing': 'Two millimetres, four tenths, one protest.',
    'Radio Silence': 'The drivers who never answer, and the engineers who love them.',
  },
});

/**
 * Viewers see the title and not the name of the constant, for example 'Under the Tarpaulin: The
 * Hearse'.
 */
const barnFinds = showSlot({
  title: 'Under the Tarpaulin',
  genre: 'Motoring',
  minutes: 45,
  art: { scene: 'village', light: 'dusk', lettering: 'serif' },
  episodes: {
    'The Doctor’s Coupé': 'Forty years under hay, with a bag of boiled sweets in the glovebox.',
    'Three Wheels Good': 'It turns left. Right is being worked on.',
    'The Hearse': 'It won two rallies, and nobody overtook it out of respect.',
    'Tractor Number One':
      'It starts on the first pull. The farmer cries, and so does the producer.',
  },
});

/**
 * The line-up lasts 345 minutes: 90 + 30 + 150 + 45 + 30. Both places for pitWall hold the same
 * object, so they can't differ in length or episodes.
 */
export const paddock = [ringSeriesClassics, pitWall, thePeloton, barnFinds, pitWall];
