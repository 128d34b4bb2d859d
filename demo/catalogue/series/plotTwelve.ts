import { unchanged } from '../texts';
import { seriesOf } from './seriesOf';

export const plotTwelve = seriesOf({
  id: 205,
  title: 'Plot Twelve',
  description: unchanged(
    'Three divorces, two sheds and one marrow of suspicious size: a year on the pettiest allotment in the country.',
  ),
  art: { scene: 'village', light: 'day', lettering: 'script' },
  genres: ['Comedy'],
  rating: '6',
  minutes: 27,
  scenes: ['village', 'forest', 'kitchen', 'road'],
  seasons: [
    {
      description: unchanged(
        'Dev wanted some peace and a few tomatoes. He is now acting treasurer.',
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
      description: unchanged(
        'A developer offers a fortune for the site. The committee asks him to take his shoes off.',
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
      description: unchanged('Maureen runs for parliament, and Dev is left in charge of the key.'),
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
