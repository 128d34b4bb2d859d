import { unchanged } from '../texts';
import { seriesOf } from './seriesOf';

export const houseOfOrlow = seriesOf({
  id: 202,
  title: 'House of Orlow',
  description: unchanged(
    'An emperor envies their glass, the bank owns their roof, and the youngest daughter knows how the red is made.',
  ),
  art: { scene: 'city', light: 'dusk', lettering: 'script' },
  genres: ['Drama', 'History'],
  rating: '12',
  minutes: 54,
  scenes: ['city', 'studio', 'village', 'stage', 'forest'],
  seasons: [
    {
      description: unchanged(
        '1897. The old master dies with the recipe in his head, and three heirs claim to have heard his last words.',
      ),
      year: 2023,
      episodes: {
        'The Colour Red': 'The furnace goes out for the first time in ninety years.',
        'A Guest from the Bank':
          'He came for an inventory and stays for dinner, which is a mistake.',
        Sand: 'Klara travels to the quarry and finds out who has been buying her silence.',
        'The Chandelier': 'Four hundred arms, one chain, and an emperor underneath.',
        'What the Blower Saw': 'The oldest man in the workshop has kept a diary in bottles.',
        'A Season in Ostervik':
          'Doctor’s orders send Klara to the mountains, and to a rival with the same red.',
        Breakage: 'An accident ruins the great order. It was the third accident that week.',
        'The Auction': 'Everything must go. Klara bids on her own name.',
      },
    },
    {
      description: unchanged(
        '1904. Electric light makes the old lamps worthless and one Orlow very rich.',
      ),
      year: 2025,
      episodes: {
        'The Bulb': 'A stranger asks for ten thousand glass pears and pays in advance.',
        'Night School': 'The women of the workshop learn to read, and begin with the contracts.',
        'A Marriage of Ovens': 'Two factories plan a wedding. Nobody has told the couple.',
        'The Photograph': 'A portrait of the family shows one person too many.',
        Strike: 'For eleven days the whole valley is dark and, for once, quiet.',
        'The Glass Eye': 'A war veteran places the smallest order of the year, and the hardest.',
        'Opening Night': 'The opera house lights up. So does the scandal.',
        Cobalt: 'Klara finds a new colour, and with it a reason to leave.',
      },
    },
  ],
});
