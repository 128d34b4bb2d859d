/*
 * Sets up a line-up of news, business and weather shows, together with one slot for news films.
 * Shows that are marked as live carry the flag on every one of their broadcasts, while the others
 * leave it undefined. The shortest shows come up twice in the exported array, each time as the
 * same slot object.
 */
import { news } from '../films/news';
import { filmSlot, showSlot } from './slots';

/**
 * Live or not, a show has a fixed list of episodes. Its broadcasts get no vodId, unlike those from
 * filmSlot, which point to a recording.
 */
const theHour = showSlot({
  title: 'The Hour',
  genre: 'News',
  minutes: 60,
  isLive: true,
  art: { scene: 'studio', light: 'dawn', lettering: 'condensed' },
  episodes: {
    'With Ines Vardal': 'The day’s main stories, and the three questions that they leave open.',
    'With Theo Marsh': 'He has one rule: no answer longer than the question deserves.',
    'With Adaeze Cole': 'From the harbour studio, with the people whom the headlines are about.',
  },
});

const worldInFifteen = showSlot({
  title: 'World in Fifteen',
  genre: 'News',
  minutes: 15,
  isLive: true,
  art: { scene: 'space', light: 'day', lettering: 'condensed' },
  episodes: {
    'Seven Stories': 'Two minutes each, and one to breathe.',
    'Good News First': 'The order is reversed. The facts are the same.',
  },
});

const theMap = showSlot({
  title: 'The Map',
  genre: 'Current affairs',
  minutes: 45,
  art: { scene: 'desert', light: 'day', lettering: 'sans' },
  episodes: {
    'The Strait': 'A fifth of everything you own came through a gap of thirty kilometres.',
    'Who Moved the Border?': 'The river did, and now the vineyard is abroad.',
    'The Cable':
      'It is as thick as a wrist, it lies on the sea floor, and it carries this programme.',
    'Empty on Purpose': 'Why four countries keep a strip of land with nobody in it.',
  },
});

const atTheCounter = showSlot({
  title: 'At the Counter',
  genre: 'Business',
  minutes: 30,
  art: { scene: 'city', light: 'day', lettering: 'sans' },
  episodes: {
    'Small Change': 'What a shopkeeper in Tamsin knows about inflation that the bank does not.',
    'Closing Time': 'The last day of a department store, floor by floor.',
    'The Waiting List': 'Everyone wants the bicycle. The factory is a garage.',
  },
});

/**
 * With a single episode, this slot has the same broadcast every time the schedule repeats. The map
 * must not be empty, or the slot would have a length but nothing to show.
 */
const weatherRoom = showSlot({
  title: 'The Weather Room',
  genre: 'Weather',
  minutes: 15,
  isLive: true,
  art: { scene: 'sea', light: 'storm', lettering: 'condensed' },
  episodes: {
    'Coast and Hills': 'Where it will rain, when, and whether it is worth hanging out the washing.',
  },
});

/**
 * Without the films this makes 195 minutes: 60 + 15 + 45 + 15 + 30 + 15 + 15.
 */
export const ktxNews = [
  theHour,
  worldInFifteen,
  theMap,
  weatherRoom,
  atTheCounter,
  worldInFifteen,
  filmSlot('Explained', news),
  weatherRoom,
];
