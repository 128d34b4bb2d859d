import { plans } from '../plans';
import { unchanged } from '../texts';
import { seriesOf } from './seriesOf';

export const theQuietColony = seriesOf({
  id: 204,
  title: 'The Quiet Colony',
  description: unchanged(
    'Four hundred settlers wake up on a perfect world, sixty years late, to find that the table is already laid.',
  ),
  art: { scene: 'space', light: 'dusk', lettering: 'sans' },
  genres: ['Science fiction', 'Thriller'],
  rating: '12',
  minutes: 51,
  licenceId: plans.cinema.id,
  scenes: ['space', 'desert', 'mountains', 'forest', 'city'],
  seasons: [
    {
      description: unchanged(
        'The air is good, the houses are warm, and somebody has written their names on the doors.',
      ),
      year: 2025,
      episodes: {
        'Four Hundred Chairs': 'Everyone has a place at the table. One chair is left over.',
        'The Gardener': 'The fields are in perfect rows, and the soil is still wet.',
        'Names on Doors': 'Captain Adeyo’s house has a nursery. She has told no one.',
        'First Winter': 'The snow falls on every roof except one.',
        'The Other Ship': 'They find the wreck of the vessel that brought them here.',
        Lessons: 'The children speak a language that nobody taught them.',
        Static: 'Earth answers at last, and asks who is calling.',
        'The Well': 'Forty metres down, Ruiz hears somebody working from the other side.',
        Harvest: 'The colony votes on whether to say thank you.',
        'The Four Hundred and First': 'A guest takes the empty chair.',
      },
    },
  ],
});
