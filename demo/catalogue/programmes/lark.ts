/*
 * Puts together a comedy line-up from two shows, two series and the comedy films. The films and
 * one of the series also feed the line-up in ktxOne.ts, where separate calls build separate slots
 * from the same videos. An edit to those shared lists therefore reaches both line-ups.
 */
import { comedy } from '../films/comedy';
import { emergencyContact } from '../series/emergencyContact';
import { plotTwelve } from '../series/plotTwelve';
import { filmSlot, seriesSlot, showSlot } from './slots';

const standUpSitDown = showSlot({
  title: 'Stand Up, Sit Down',
  genre: 'Comedy',
  minutes: 45,
  art: { scene: 'stage', light: 'neon', lettering: 'sans' },
  episodes: {
    'The Dentists’ Ball': 'Four comedians face a room that has heard every joke about drills.',
    'First Night Ever': 'An accountant, a vicar and a lifeguard each have six minutes to be funny.',
    'The Heckler’s Turn': 'The loudest man in Brannock gets the microphone, and goes quiet.',
    'Open-Air Special': 'The wind has taken the notes. It may have improved them.',
  },
});

const theSketchDrawer = showSlot({
  title: 'The Sketch Drawer',
  genre: 'Comedy',
  minutes: 30,
  art: { scene: 'kitchen', light: 'neon', lettering: 'script' },
  episodes: {
    'The Ministry of Queues': 'Please wait here to find out where to wait.',
    'Two Vikings and a Pram': 'They came to plunder. They stayed for the soft play.',
    'Customer Service': 'All our operators are currently at your house.',
    'The Very Small Opera':
      'It has one singer, one chair and one tragic misunderstanding about the chair.',
  },
});

/**
 * The shows take 105 minutes (30 + 45 + 30). A series slot is as long as the longest episode,
 * rounded up: if that ran for 22 minutes, each episode would get 30.
 */
export const lark = [
  seriesSlot(plotTwelve),
  theSketchDrawer,
  seriesSlot(emergencyContact),
  standUpSitDown,
  filmSlot('Feature-Length Lark', comedy),
  theSketchDrawer,
];
