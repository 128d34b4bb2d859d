/*
 * Defines a running order of crime shows, series and thrillers, with two slots kept in constants
 * so that they can appear twice.
 */
import { thrillers } from '../films/thrillers';
import { theCorranFiles } from '../series/theCorranFiles';
import { theQuietColony } from '../series/theQuietColony';
import { filmSlot, seriesSlot, showSlot } from './slots';

const coldTrail = showSlot({
  title: 'Cold Trail',
  genre: 'Crime',
  minutes: 45,
  art: { scene: 'forest', light: 'night', lettering: 'condensed' },
  episodes: {
    'The Man in Cabin Nine': 'He boarded the night ferry twice and left it once.',
    'Eleven Umbrellas': 'They were all left at the same bank, on the same sunny day.',
    'The Second Will': 'It was typed on a machine that had not been invented.',
    'Footprints on the Reservoir': 'The ice was two centimetres thick, and somebody walked across.',
    'Collect Call':
      'For thirty years her telephone rang on the same night. This year she picks up.',
  },
});

const interviewRoomTwo = showSlot({
  title: 'Interview Room Two',
  genre: 'Crime',
  minutes: 30,
  art: { scene: 'studio', light: 'night', lettering: 'sans' },
  episodes: {
    'The Alibi': 'One table, two chairs, and a man who remembers too much.',
    'The Locksmith': 'She can explain everything except her shoes.',
    'The Twin': 'He says that it was his brother. So does his brother.',
    'The Witness': 'She was asleep. She will say so as often as you like.',
  },
});

/**
 * Reuse the constants rather than calling `showSlot` again: the guide compares slots by identity
 * to give each use the next broadcast. The two 'Dark Screen' slots are separate objects, so each
 * counts alone. `reverse` works in place, hence the copy of the shared `thrillers`.
 */
export const afterlight = [
  seriesSlot(theCorranFiles),
  coldTrail,
  interviewRoomTwo,
  filmSlot('Dark Screen', thrillers.slice(2, 9)),
  seriesSlot(theQuietColony),
  interviewRoomTwo,
  coldTrail,
  filmSlot('Dark Screen', [...thrillers].reverse()),
];
