/*
 * Provides the settings and equipment that are drawn around an athlete. Apart from `water`, which
 * returns a gradient for `breaker` and other callers, the functions have the type `Draw`: they
 * take the scene and a `Spot` and add shapes to the drawing. Shapes tied to the body go through
 * `at`, while line widths and some margins are plain pixels.
 */
import { mix } from './colour';
import { limbOutline } from './figure';
import { box, circle, curve, lines, type Point } from './path';
import { ground, type SceneContext } from './scenery';

/**
 * The position of an athlete in the drawing. `at` converts points that are given in hundredths of the
 * athlete's height, relative to the feet.
 */
export interface Spot {
  x: number;
  foot: number;
  /**
   * Pixels per hundredth of the athlete's height, for lengths and radii. Positions go through `at`
   * instead.
   */
  unit: number;
  at: (point: Point) => Point;
}

export type Draw = (context: SceneContext, spot: Spot) => void;

/** Draws the top of a hill with a lit edge. */
export const hill: Draw = (context, { x, foot }) => {
  const { drawing, tones } = context;
  // A parabola with its top at the athlete's feet. The ground is 90 pixels lower at a distance of
  // 1000.
  const rise = (at: number) => foot + ((at - x) / 1000) ** 2 * 90;
  drawing.fill(ground(context, rise), mix(tones.glow, tones.horizon, 0.4));
  // The same slope, 9 pixels lower, leaves a strip of the first fill visible as the lit edge.
  drawing.fill(
    ground(context, (at) => rise(at) + 9),
    drawing.verticalGradient([mix(tones.near, tones.sky, 0.22), tones.near]),
  );
};

export const stairs: Draw = ({ drawing, tones }, { at }) => {
  const steps: Point[] = [];
  for (let step = -12; step < 12; step++) {
    // Adds the bottom and top of a riser. The next riser starts at the same height, so the line
    // between them is a level tread. The tread at height 0 reaches from -23 to 3 and carries the
    // athlete's feet.
    steps.push(at([step * 26 + 3, step * 9]), at([step * 26 + 3, step * 9 + 9]));
  }
  const edge = lines(steps, '');
  drawing.fill(
    `${edge}V${drawing.height * 2}H-3000z`,
    drawing.verticalGradient([mix(tones.near, tones.sky, 0.35), tones.near]),
  );
  drawing.line(edge, mix(tones.glow, tones.horizon, 0.4), 7);
};

/** Draws an indoor climbing wall with coloured holds. */
export const climbingWall: Draw = ({ drawing, tones, random }, { x, unit }) => {
  const chance = random.fork('holds');
  const half = 62 * unit;
  drawing.fill(
    box(x - half, 0, half * 2, drawing.height),
    drawing.horizontalGradient([
      mix(tones.horizon, tones.near, 0.25),
      mix(tones.sky, tones.near, 0.5),
    ]),
  );
  drawing.line(
    `M${Math.round(x)} 0V${drawing.height}`,
    mix(tones.sky, tones.near, 0.6),
    5,
    'opacity=".6"',
  );
  const holds = ['', '', ''];
  for (let index = 0; index < 30; index++) {
    // Every hold gets its own thirtieth of the height, which spreads them evenly from top to
    // bottom. The modulo below deals them out to three paths, one per colour.
    const [across, down] = [chance.between(-0.88, 0.88), (index + chance.next()) / 30];
    holds[index % 3] += circle(x + across * half, down * drawing.height, chance.between(9, 21));
  }
  [tones.accent, '#ffffff', '#e2382f'].forEach((colour, index) => {
    drawing.fill(holds[index] ?? '', colour);
  });
};

export const water = ({ drawing, tones }: SceneContext) =>
  drawing.verticalGradient([
    mix('#2f9db0', tones.glow, 0.3),
    mix('#12607c', tones.sky, 0.25),
    mix(tones.zenith, tones.near, 0.5),
  ]);

/** Draws a wave that breaks behind a surfer. */
export const breaker: Draw = (context, { at }) => {
  const { drawing } = context;
  const back: Point[] = [
    [-420, -20],
    [-230, -8],
    [-150, 44],
    [-104, 92],
    [-66, 104],
    [-36, 92],
    [-27, 74],
  ];
  const face: Point[] = [
    [-27, 74],
    [-48, 82],
    [-70, 68],
    [-76, 42],
    [-62, 16],
    [-30, 1],
    [20, -7],
    [90, -6],
    [420, -14],
  ];
  // `back` ends where `face` begins, at (-27, 74), so `slice(1)` drops the duplicate. The outline
  // is then closed far outside the left edge.
  drawing.fill(
    `${curve([...back, ...face.slice(1)].map(at), '')}V${drawing.height}H-3000z`,
    water(context),
  );
  // The foam follows the crest, the last four points of `back`.
  drawing.line(curve(back.slice(3).map(at), ''), '#ffffff', 16, 'stroke-linecap="round"');
};

export const surfboard: Draw = ({ drawing, tones }, { at }) =>
  drawing.fill(
    limbOutline(
      [
        [-44, 4, 0.6],
        [-8, 0, 3.4],
        [28, -2, 3],
        [52, 2, 0.6],
      ],
      at,
    ),
    tones.accent,
  );

/** Draws a bridge across the whole width of the picture, high above the sea. */
export const bridge: Draw = ({ drawing, tones }, { at }) => {
  const deck = at([0, 116])[1];
  // The distance from the athlete scales with the body, but the width of a pier is fixed at 52
  // pixels, with 26 on either side of its centre.
  const piers = [-92, 92].map((px) => box(at([px, 0])[0] - 26, deck, 52, drawing.height));
  drawing.fill(
    box(-20, deck, drawing.width + 40, 30) +
      box(-20, deck - 40, drawing.width + 40, 6) +
      piers.join(''),
    mix(tones.near, tones.sky, 0.2),
  );
};

export const pairOfSkis: Draw = ({ drawing, tones }, { at }) => {
  // The first ski passes the feet at a height of about 0.8 (-12 + 0.4 × 32), and the second lies 6
  // lower. The steeper last section forms the tip.
  const skis = [0, 6].map((drop) =>
    lines([at([-40, -12 - drop]), at([60, 20 - drop]), at([70, 27 - drop])], ''),
  );
  drawing.line(skis.join(''), tones.accent, 13, 'stroke-linecap="round" stroke-linejoin="round"');
};
