/*
 * Chooses how to picture a sport from a text. `sportIn` returns the first entry of `sports` whose
 * pattern matches, or else `football`. The entry names a ground and poses, and may carry functions
 * for gear and a table. The lookup paints nothing: gear functions return a path once they are
 * given a position and a scale, while table functions paint onto the `drawing` of their `Place`.
 */
import { mix } from '../colour';
import { flesh, type PoseName } from '../figure';
import { box, circle, lines, type Point } from '../path';
import type { Place } from '../place';

/** A table seen from one end; `top` is its surface with a margin around it. */
function table({ drawing: { width, height }, focus }: Place) {
  const eye = width * focus;
  const [far, near] = [height * 0.66, height * 0.88];
  // A margin of 0 gives the playing surface, 800 pixels wide at the far end and 1220 at the near
  // one. Painting a wider top first and the plain one over it leaves a rim.
  const top = (margin: number) =>
    lines([
      [eye - 400 - margin, far - margin * 0.4],
      [eye + 400 + margin, far - margin * 0.4],
      [eye + 610 + margin, near + margin * 0.6],
      [eye - 610 - margin, near + margin * 0.6],
    ]);
  return { far, near, top };
}

/** A table under its lamp, with whoever plays behind it. */
function snookerTable(place: Place) {
  const { drawing, tones, focus } = place;
  const eye = drawing.width * focus;
  const { far, near, top } = table(place);
  const cloth = mix('#12804a', tones.near, 0.1);
  const wood = mix('#7a3f1d', tones.near, 0.2);
  drawing.fill(box(eye - 660, near, 1320, 96), mix(wood, tones.near, 0.5));
  drawing.fill(top(44), wood);
  drawing.fill(top(0), drawing.down([mix(cloth, '#ffffff', 0.18), cloth]));
  const balls: [colour: string, x: number, y: number][] = [
    ['#ffffff', -250, 0.72],
    ['#1a1a1a', 300, 0.2],
    ['#f07ba8', 40, 0.42],
    ['#2556c4', -60, 0.6],
    ['#f2c230', -330, 0.34],
  ];
  let reds = '';
  // Row 0 has one ball and row 3 has four, ten in total. Subtracting `row / 2` centres each row:
  // the last has offsets of -39, -13, 13 and 39.
  for (let row = 0; row < 4; row++)
    for (let ball = 0; ball <= row; ball++)
      reds += circle(eye + 130 + row * 32, far + 96 + (ball - row / 2) * 26, 15);
  drawing.fill(reds, '#c9202b');
  for (const [colour, x, y] of balls)
    drawing.fill(circle(eye + x, far + (near - far) * y, 17), colour);
}

function tennisTable(place: Place) {
  const { drawing, tones, focus } = place;
  const eye = drawing.width * focus;
  const { far, near, top } = table(place);
  drawing.fill(box(eye - 520, near, 30, 200) + box(eye + 490, near, 30, 200), tones.near);
  drawing.fill(top(12), '#ffffff');
  drawing.fill(top(0), drawing.down(['#2b7fd0', '#154f95']));
  drawing.line(`M${Math.round(eye)} ${Math.round(far)}V${Math.round(near)}`, '#ffffff', 6);
  // At 0.4 of the depth the table reaches 484 pixels to either side, so a net of 520 sticks out by
  // 36 at both ends.
  const net = far + (near - far) * 0.4;
  drawing.fill(box(eye - 520, net - 74, 1040, 74), '#ffffff', 'opacity=".3"');
  drawing.fill(box(eye - 520, net - 80, 1040, 10), '#ffffff');
  drawing.fill(circle(eye + 250, net - 150, 15), '#ffffff');
}

/**
 * A finished path in pixels. `isLine` is set where the path is a line rather than a filled shape.
 */
interface Gear {
  path: string;
  isLine?: boolean;
  colour?: string;
}

interface Sport {
  ground: 'pitch' | 'rugby' | 'ring' | 'track' | 'water' | 'court' | 'ice' | 'table';
  /**
   * The tuple type demands at least one pose, so a first one exists without a check.
   */
  poses: readonly [PoseName, ...PoseName[]];
  /** Drawn beside the athlete, in hundredths of the athlete's height. */
  gear?: (x: number, y: number, unit: number) => Gear;
  /** Stands before the player. */
  table?: (place: Place) => void;
}

/**
 * `dy` counts upwards, hence the minus. For an athlete 600 pixels tall a unit is 6, so `ballAt(24,
 * 121, 7)` gives a ball of radius 42, 144 to the right of `x` and 726 above `y`.
 */
const ballAt =
  (dx: number, dy: number, radius: number): NonNullable<Sport['gear']> =>
  (x, y, unit) => ({
    path: circle(x + dx * unit, y - dy * unit, radius * unit),
  });

const bat: Sport['gear'] = (x, y, unit) => ({
  path: circle(x + 52 * unit, y - 86 * unit, 6.5 * unit),
  colour: '#d8342c',
});

/**
 * Draws a short handle and then jumps to the head. The head takes two arcs, out and back, because
 * a single SVG arc that ends at its own start draws nothing.
 */
const racket: Sport['gear'] = (x, y, unit) => ({
  isLine: true,
  path: `M${Math.round(x - 19 * unit)} ${Math.round(y - 101 * unit)}l${Math.round(-5 * unit)} ${Math.round(-13 * unit)}m${Math.round(-4 * unit)} ${Math.round(-11 * unit)}m${Math.round(-6 * unit)} 0a${Math.round(7 * unit)} ${Math.round(11 * unit)} -20 1 1 ${Math.round(14 * unit)} 0a${Math.round(7 * unit)} ${Math.round(11 * unit)} -20 1 1 ${Math.round(-14 * unit)} 0`,
});

/** A line through points that are given as hundredths of the athlete's height. */
const held =
  (...points: Point[]): NonNullable<Sport['gear']> =>
  (x, y, unit) => ({
    isLine: true,
    path: lines(
      points.map(([dx, dy]) => [x + dx * unit, y - dy * unit]),
      '',
    ),
  });

const rugbyBall: Sport['gear'] = (x, y, unit) => ({
  path: flesh(
    [
      [27, 67, 1.2],
      [35, 70, 5],
      [43, 73, 1.2],
    ],
    ([dx, dy]) => [x + dx * unit, y - dy * unit],
  ),
  colour: '#c4713a',
});

/**
 * The first match wins, so table tennis must stay before tennis, or its texts would get a court
 * and a racket. The patterns have no `g` flag, which would make `test` remember its position
 * between calls.
 */
const sports: readonly (Sport & { words: RegExp })[] = [
  { words: /\b(box|fight|bout|wrestl|judo|martial|combat)/i, ground: 'ring', poses: ['boxing'] },
  { words: /\b(cycl|bike|velo|wheel)/i, ground: 'track', poses: ['riding'] },
  {
    words: /snooker/i,
    ground: 'table',
    poses: ['waiting'],
    gear: held([-20, 30], [-23, 104]),
    table: snookerTable,
  },
  { words: /fenc/i, ground: 'court', poses: ['boxing'], gear: held([44, 79], [49, 79], [88, 84]) },
  {
    words: /hockey/i,
    ground: 'ice',
    poses: ['running'],
    gear: held([26, 75], [36, 66], [57, 2], [68, 1]),
  },
  { words: /table tennis/i, ground: 'table', poses: ['boxing'], gear: bat, table: tennisTable },
  { words: /tennis|padel|badminton|squash/i, ground: 'court', poses: ['throwing'], gear: racket },
  { words: /\bbasket/i, ground: 'court', poses: ['leaping'], gear: ballAt(24, 121, 7) },
  { words: /volley|handball/i, ground: 'court', poses: ['leaping'], gear: ballAt(30, 123, 6) },
  {
    words: /\b(swim|row|sail|surf|div)(s|e|ing|er|ers)?\b/i,
    ground: 'water',
    poses: ['leaping', 'throwing'],
  },
  {
    words: /\b(run|athlet|marathon|sprint|hurdle|race|relay)/i,
    ground: 'track',
    poses: ['running'],
  },
  { words: /rugby|american/i, ground: 'rugby', poses: ['running'], gear: rugbyBall },
];

/**
 * Stands outside the list and has no `words`, since it serves as the fallback.
 */
const football: Sport = {
  ground: 'pitch',
  poses: ['kicking', 'running'],
  gear: ballAt(56, 36, 5.6),
};

export const sportIn = (text: string) => sports.find(({ words }) => words.test(text)) ?? football;
