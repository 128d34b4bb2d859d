import type { Sport } from '../catalogue/genres';
import { figure, limbOutline } from './figure';
import { circle } from './path';
import type { PoseName } from './poses';
import { ground, type SceneContext, silhouette } from './scenery';
import { showJumper } from './showJumper';
import {
  breaker,
  bridge,
  climbingWall,
  type Draw,
  hill,
  pairOfSkis,
  stairs,
  surfboard,
  water,
} from './surroundings';

/**
 * Draws a figure in this pose. `drop` moves poses whose feet are off the ground down, in hundredths of
 * the athlete's height.
 */
const inPose =
  (pose: PoseName, drop = 0): Draw =>
  (context, { at, unit }) => {
    const [x, y] = at([0, -drop]);
    silhouette(context, figure({ pose, x, y, height: unit * 100, hair: 'short' }));
  };

/** Draws a swimmer of whom the bathing cap, a shoulder and one arm are visible above the water. */
const swimmer: Draw = (context, { at, unit, foot }) => {
  const { drawing, tones } = context;
  const arm = limbOutline(
    [
      [-16, 10, 7],
      [-2, 34, 6],
      [16, 52, 5],
      [40, 40, 4.4],
      [62, 16, 3.4],
      [70, 4, 2],
    ],
    at,
  );
  const back = limbOutline(
    [
      [-84, -4, 4],
      [-50, 4, 10],
      [-14, 4, 14],
      [14, 0, 9],
    ],
    at,
  );
  silhouette(context, arm + back + circle(...at([27, 11]), 13 * unit));
  drawing.fill(circle(...at([23, 15]), 14 * unit), tones.accent);
  drawing.fill(
    ground(context, (x) => foot + Math.sin(x / 70) * 13, 50),
    water(context),
  );
};

const diver: Draw = (context, { at, unit }) => {
  const [x, y] = at([14, 8]);
  context.drawing.group(`transform="rotate(-24 ${Math.round(x)} ${Math.round(y)})"`, () =>
    silhouette(context, figure({ pose: 'diving', x, y, height: 78 * unit, hair: 'short' })),
  );
};

const all =
  (...parts: Draw[]): Draw =>
  (context, spot) => {
    for (const draw of parts) draw(context, spot);
  };

const cyclist = all(hill, inPose('riding'));

/** The drawing functions for outdoor sports. The expressions match words in the titles of events. */
const athletes: readonly [words: RegExp, draw: Draw][] = [
  [/surfing/i, all(breaker, surfboard, inPose('surfing'))],
  [/\bswim/i, swimmer],
  [/\bdive\b/i, all(bridge, diver)],
  [/climbing/i, all(climbingWall, inPose('climbing', 12))],
  [/show jumping/i, all(hill, showJumper)],
  [/ski jumping/i, all(inPose('flying'), pairOfSkis)],
  [/stair/i, all(stairs, inPose('running', 4))],
  [/\brun\b|ultra|orienteering/i, all(hill, inPose('running', 12))],
];

/**
 * Returns the function that draws the athlete of an outdoor event, or undefined if there is none, as in
 * events with boats or dogs.
 */
export function athleteIn(title: string, sport?: Sport): Draw | undefined {
  if (sport === 'Cycling') return cyclist;
  if (sport !== 'Outdoor sports') return undefined;
  return athletes.find(([words]) => words.test(title))?.[1];
}

/** Draws the athlete above the lower edge of the card, where clients display their texts. */
export function athlete(context: SceneContext, draw: Draw) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const unit = Math.min(height * 0.5, width * 0.6) / 100;
  const [x, foot] = [width * focus, height - 330];
  drawing.glow(x, foot - 50 * unit, 90 * unit, tones.glow, 0.6);
  draw(context, { x, foot, unit, at: ([px, py]) => [x + px * unit, foot - py * unit] });
}
