import { limbOutline } from '../../figure';
import { circle, lines, type Point } from '../../path';
import type { PoseName } from '../../poses';
import type { SceneContext } from '../../scenery';
import { court, hall, ice, pitch, pool, rugbyPitch, track } from './grounds';
import { snookerTable, tennisTable } from './tables';

interface Gear {
  path: string;
  isLine?: boolean;
  colour?: string;
}

/** How a sport is drawn in an arena. */
interface Game {
  /** Draws the ground from this height down to the lower edge of the picture. */
  ground: (context: SceneContext, from: number) => void;
  poses: readonly [PoseName, ...PoseName[]];
  /**
   * Returns the path of the ball or equipment. `x` and `y` are the position of the athlete's feet, and
   * `unit` is a hundredth of the athlete's height.
   */
  gear?: (x: number, y: number, unit: number) => Gear;
  /** Draws the table in front of the player. */
  table?: (context: SceneContext) => void;
}

const ballAt =
  (dx: number, dy: number, radius: number): NonNullable<Game['gear']> =>
  (x, y, unit) => ({
    path: circle(x + dx * unit, y - dy * unit, radius * unit),
  });

const bat: Game['gear'] = (x, y, unit) => ({
  path: circle(x + 52 * unit, y - 86 * unit, 6.5 * unit),
  colour: '#d8342c',
});

const racket: Game['gear'] = (x, y, unit) => ({
  isLine: true,
  path: `M${Math.round(x - 19 * unit)} ${Math.round(y - 101 * unit)}l${Math.round(-5 * unit)} ${Math.round(-13 * unit)}m${Math.round(-4 * unit)} ${Math.round(-11 * unit)}m${Math.round(-6 * unit)} 0a${Math.round(7 * unit)} ${Math.round(11 * unit)} -20 1 1 ${Math.round(14 * unit)} 0a${Math.round(7 * unit)} ${Math.round(11 * unit)} -20 1 1 ${Math.round(-14 * unit)} 0`,
});

/**
 * Returns equipment that is drawn as a line through these points, in hundredths of the athlete's
 * height.
 */
const held =
  (...points: Point[]): NonNullable<Game['gear']> =>
  (x, y, unit) => ({
    isLine: true,
    path: lines(
      points.map(([dx, dy]) => [x + dx * unit, y - dy * unit]),
      '',
    ),
  });

const rugbyBall: Game['gear'] = (x, y, unit) => ({
  path: limbOutline(
    [
      [27, 67, 1.2],
      [35, 70, 5],
      [43, 73, 1.2],
    ],
    ([dx, dy]) => [x + dx * unit, y - dy * unit],
  ),
  colour: '#c4713a',
});

const games: readonly (Game & { words: RegExp })[] = [
  { words: /\b(cycl|bike|velo|wheel)/i, ground: track, poses: ['riding'] },
  {
    words: /snooker/i,
    ground: hall,
    poses: ['waiting'],
    gear: held([-20, 30], [-23, 104]),
    table: snookerTable,
  },
  { words: /fenc/i, ground: court, poses: ['boxing'], gear: held([44, 79], [49, 79], [88, 84]) },
  {
    words: /hockey/i,
    ground: ice,
    poses: ['running'],
    gear: held([26, 75], [36, 66], [57, 2], [68, 1]),
  },
  { words: /table tennis/i, ground: hall, poses: ['boxing'], gear: bat, table: tennisTable },
  { words: /tennis|padel|badminton|squash/i, ground: court, poses: ['throwing'], gear: racket },
  { words: /\bbasket/i, ground: court, poses: ['leaping'], gear: ballAt(24, 121, 7) },
  { words: /volley|handball/i, ground: court, poses: ['leaping'], gear: ballAt(30, 123, 6) },
  {
    words: /\b(swim|row|sail|surf|div)(s|e|ing|er|ers)?\b/i,
    ground: pool,
    poses: ['leaping', 'throwing'],
  },
  {
    words: /\b(run|athlet|marathon|sprint|hurdle|race|relay)/i,
    ground: track,
    poses: ['running'],
  },
  { words: /rugby|american/i, ground: rugbyPitch, poses: ['running'], gear: rugbyBall },
];

const football: Game = {
  ground: pitch,
  poses: ['kicking', 'running'],
  gear: ballAt(56, 36, 5.6),
};

/** Returns how to draw the sport that a text mentions. The default is football. */
export const gameIn = (text: string): Game =>
  games.find(({ words }) => words.test(text)) ?? football;
