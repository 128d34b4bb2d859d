import { unchanged } from '../texts';
import { seriesOf } from './seriesOf';

export const emergencyContact = seriesOf({
  id: 212,
  title: 'Emergency Contact',
  description: unchanged(
    'Ines wakes up in hospital with no memory of the past year. The man at her bedside says that he only came to fix the boiler.',
  ),
  art: { scene: 'city', light: 'dawn', lettering: 'sans' },
  genres: ['Romance', 'Drama'],
  rating: '12',
  minutes: 36,
  scenes: ['city', 'kitchen', 'road', 'studio'],
  seasons: [
    {
      description: unchanged('Twelve lost months, put back together one receipt at a time.'),
      year: 2024,
      episodes: {
        'Next of Kin': 'The form asks for a name. She had written his.',
        'Forty-One Missed Calls': 'All of them are from her, to a number that no longer exists.',
        'The Receipt': 'Two tickets to the opera, and she hates the opera.',
        Neighbours: 'The woman upstairs remembers everything and charges for it.',
        'A Very Nice Coat': 'It fits perfectly, and it is not hers.',
        'The Boiler': 'It was never broken.',
        'What Ines Knew': 'A video message from last spring begins with the word “don’t”.',
        Contact: 'She fills in the form again.',
      },
    },
  ],
});
