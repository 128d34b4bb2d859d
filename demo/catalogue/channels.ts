import type { Channel } from './model';
import { afterlight } from './programmes/afterlight';
import { corner } from './programmes/corner';
import { encore } from './programmes/encore';
import { hearth } from './programmes/hearth';
import { ktxNews } from './programmes/ktxNews';
import { ktxOne } from './programmes/ktxOne';
import { ladle } from './programmes/ladle';
import { lark } from './programmes/lark';
import { longview } from './programmes/longview';
import { paddock } from './programmes/paddock';
import type { Slot } from './programmes/slots';
import { terrain } from './programmes/terrain';
import { touchline } from './programmes/touchline';
import { tumble } from './programmes/tumble';
import { velvet } from './programmes/velvet';
import { unchanged } from './texts';

interface Station extends Channel {
  /** What it shows, over and over. */
  runningOrder: Slot[];
}

/**
 * The channels of each guide category (entertainment, discovery and family, news and sport), numbered
 * in the order in which they stand here.
 */
const stations: Record<number, Pick<Station, 'title' | 'description' | 'art' | 'runningOrder'>[]> =
  {
    1: [
      {
        title: 'KTX One',
        description: unchanged(
          'The channel that everybody talks about the next day: talk, quiz, drama and the big film.',
        ),
        art: { scene: 'city', light: 'neon', lettering: 'sans' },
        runningOrder: ktxOne,
      },
      {
        title: 'Velvet',
        description: unchanged(
          'Cinema without interruptions, from the matinee to the midnight thriller.',
        ),
        art: { scene: 'stage', light: 'dusk', lettering: 'serif' },
        runningOrder: velvet,
      },
      {
        title: 'Afterlight',
        description: unchanged(
          'Detectives, disappearances and doors that were locked from the inside.',
        ),
        art: { scene: 'city', light: 'night', lettering: 'condensed' },
        runningOrder: afterlight,
      },
      {
        title: 'Lark',
        description: unchanged(
          'Comedy around the clock, including the hours when nothing is funny.',
        ),
        art: { scene: 'village', light: 'day', lettering: 'script' },
        runningOrder: lark,
      },
      {
        title: 'Encore',
        description: unchanged('Concerts, sessions and the stories behind the songs.'),
        art: { scene: 'stage', light: 'neon', lettering: 'script' },
        runningOrder: encore,
      },
    ],
    2: [
      {
        title: 'Terrain',
        description: unchanged(
          'Mountains, deserts and everything that lives there when nobody is looking.',
        ),
        art: { scene: 'mountains', light: 'dawn', lettering: 'condensed' },
        runningOrder: terrain,
      },
      {
        title: 'Longview',
        description: unchanged('True stories, told by people who took the time.'),
        art: { scene: 'sea', light: 'dusk', lettering: 'serif' },
        runningOrder: longview,
      },
      {
        title: 'Ladle',
        description: unchanged('Good food, sharp knives and friendly arguments.'),
        art: { scene: 'kitchen', light: 'day', lettering: 'script' },
        runningOrder: ladle,
      },
      {
        title: 'Tumble',
        description: unchanged('For everybody under ten, and for whoever has to watch with them.'),
        art: { scene: 'space', light: 'dawn', lettering: 'sans' },
        runningOrder: tumble,
      },
      {
        title: 'Hearth',
        description: unchanged(
          'Houses, gardens, things that were broken, and two hours of knitting on a train.',
        ),
        art: { scene: 'forest', light: 'dusk', lettering: 'serif' },
        runningOrder: hearth,
      },
    ],
    3: [
      {
        title: 'KTX News',
        description: unchanged(
          'What happened, what it means, and what the weather will do about it.',
        ),
        art: { scene: 'studio', light: 'day', lettering: 'condensed' },
        runningOrder: ktxNews,
      },
      {
        title: 'Touchline',
        description: unchanged(
          'Ball games from the Crown League down to the sloping pitch at Lower Wick.',
        ),
        art: { scene: 'arena', light: 'day', lettering: 'condensed' },
        runningOrder: touchline,
      },
      {
        title: 'Paddock',
        description: unchanged('Everything on wheels, with or without an engine.'),
        art: { scene: 'road', light: 'dusk', lettering: 'sans' },
        runningOrder: paddock,
      },
      {
        title: 'Corner',
        description: unchanged('Gyms, rounds and reaches: the home of the fight night.'),
        art: { scene: 'arena', light: 'night', lettering: 'condensed' },
        runningOrder: corner,
      },
    ],
  };

export const channels: Station[] = Object.entries(stations)
  .flatMap(([category, own]) =>
    own.map((station) => ({ ...station, categoryId: Number(category) })),
  )
  .map((station, index) => ({
    ...station,
    kind: 'channel',
    id: index + 1,
    number: index + 1,
    eventId: 9001 + index,
  }));
