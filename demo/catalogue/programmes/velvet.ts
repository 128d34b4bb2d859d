/*
 * Alternates film slots with two short shows about cinema. Two lists of films feed four slots,
 * each list once in its own order and once reversed, so that the later slot doesn't start with the
 * same film as the earlier one.
 */
import { drama } from '../films/drama';
import { thrillers } from '../films/thrillers';
import { filmSlot, showSlot } from './slots';

const firstReel = showSlot({
  title: 'First Reel',
  genre: 'Film',
  minutes: 15,
  art: { scene: 'studio', light: 'dusk', lettering: 'serif' },
  episodes: {
    'Rain Machine': 'Nine thousand litres for forty seconds of heartbreak.',
    'The Door Slammer': 'Every footstep and every kiss you have ever heard came from this shed.',
    'Extra Number 212': 'He has been in sixty films, always from behind.',
    'Last Light': 'The crew has eleven minutes of sunset and one nervous horse.',
  },
});

const theProjectionist = showSlot({
  title: 'The Projectionist',
  genre: 'Talk',
  minutes: 30,
  art: { scene: 'stage', light: 'night', lettering: 'serif' },
  episodes: {
    Endings: 'Ama Torvald asks three directors about the last scene that they regret.',
    'The Villain’s Side': 'Four actors who always did it, on why they did it.',
    'Silence, Please': 'A composer explains the ninety seconds for which she wrote nothing.',
    'Second Screening': 'The films that everybody hated at first, and the critics who were there.',
  },
});

/**
 * The spread copies each list before reverse, which works in place and would otherwise also turn
 * round the rows of the browse page. With four films, the first slot shows 1, 2, 3, 4 and the
 * reversed one 4, 3, 2, 1. With an odd number, the middle film has the same position in both.
 */
export const velvet = [
  filmSlot('Velvet Matinee', drama),
  firstReel,
  filmSlot('Velvet Suspense', thrillers),
  theProjectionist,
  filmSlot('Velvet Encore', [...drama].reverse()),
  firstReel,
  filmSlot('Velvet Midnight', [...thrillers].reverse()),
];
