/*
 * Paints one of four mountain views and adds what they share: sky and stars before, rain after.
 * The views combine the same parts, namely peaks split into a lit and a shaded face, pine forests
 * drawn as one silhouette, and small groups of hikers. Each view stacks its layers from far to
 * near. The function that shapes the ground also places the hikers, so the two have to be changed
 * together. A view takes most of its values from one random stream, while each pine forest forks
 * its own.
 */
import { mix } from '../colour';
import { box, lines, type Point } from '../path';
import type { PoseName } from '../poses';
import type { SeededRandom } from '../random';
import {
  clouds,
  distant,
  ground,
  haze,
  orb,
  person,
  rain,
  relief,
  type SceneContext,
  sky,
  stars,
  viewOf,
} from '../scenery';

/** Returns the points of a stepped slope from the summit down to the foot. */
function flank(chance: SeededRandom, [x, y]: Point, reach: number, drop: number): Point[] {
  const points: Point[] = [];
  const count = 7;
  for (let index = 1; index <= count; index++) {
    const part = index / count;
    // The last point gets no shift, so the slope ends exactly at the given reach and drop. The
    // other six move sideways and vertically together, which makes the steps uneven.
    const uneven = index === count ? 0 : chance.between(-0.05, 0.05);
    // The exponent makes the slope start gently and steepen, so it bulges a little: at 3/7 of the
    // reach it has fallen by about 0.39 of the drop instead of 0.43.
    points.push([x + reach * (part + uneven), y + drop * (part ** 1.12 + uneven * 0.6)]);
  }
  return points;
}

/** Draws a mountain with a lit and a shaded side. */
function peak(
  context: SceneContext,
  chance: SeededRandom,
  summit: Point,
  foot: number,
  distance: number,
  lit: 1 | -1,
) {
  const { drawing, tones } = context;
  // The faces extend to opposite sides of the summit. When lit is 1 the lit face goes left and the
  // shaded one right, where it reaches 10 percent further.
  const drop = foot - summit[1];
  const spread = drop * chance.between(0.95, 1.3);
  const litFace = flank(chance, summit, -spread * lit, drop);
  const shadeFace = flank(chance, summit, spread * lit * 1.1, drop);
  const spine: Point[] = [];
  // Builds the ridge between the two faces. It zigzags because the side alternates, and drifts
  // towards the shade by 0.05 of the drop per step. The sixth point lies exactly at the foot.
  for (let index = 1; index <= 6; index++) {
    const side = index % 2 ? 1 : -0.6;
    spine.push([
      summit[0] + side * lit * drop * chance.between(0.02, 0.09) + lit * drop * 0.05 * index,
      summit[1] + (drop * index) / 6,
    ]);
  }
  const rock = distant(tones, distance);
  const snow = mix(tones.glow, tones.horizon, 0.15 + distance * 0.4);
  // Both faces close along the same summit and ridge points, so they join without a gap. In each,
  // the gradient runs from snow at the top to rock at the foot.
  drawing.fill(
    lines([summit, ...litFace, ...spine.toReversed()]),
    drawing.verticalGradient([
      [0, snow],
      [0.42, mix(snow, rock, 0.45)],
      [1, mix(rock, tones.horizon, 0.35)],
    ]),
  );
  drawing.fill(
    lines([summit, ...shadeFace, ...spine.toReversed()]),
    drawing.verticalGradient([
      [0, mix(snow, rock, 0.62)],
      [0.35, mix(rock, tones.zenith, 0.3)],
      [1, mix(rock, tones.sky, 0.35)],
    ]),
  );
}

/** Returns the path of a pine forest on a slope, as one shape. */
export function pines(context: SceneContext, lineAt: (x: number) => number, size: number): string {
  // The stream is named after the size, so forests in one picture need different sizes to have
  // different names. The caller's own stream is not used here.
  const chance = context.random.fork(`pines ${size}`);
  const { width, height } = context.drawing;
  // The outline starts and ends at the bottom edge of the picture. The shape therefore fills
  // everything below the trees as well, not just the trees.
  const points: Point[] = [[-40, height]];
  for (let x = -40; x < width + size; x += size * chance.between(0.32, 0.6)) {
    const tall = size * chance.between(0.6, 1.5);
    const foot = lineAt(x);
    const half = size * 0.2;
    // Sideways and upward distances for one branch on each side. The outline cuts in to the first
    // point and comes out to the second, slightly lower one, so the branch droops. At size 190
    // these are about 13 and 23 units from the trunk.
    const boughs: Point[] = [
      [half * 0.35, tall * 0.45],
      [half * 0.6, tall * 0.42],
    ];
    // Leave out the branches of distant trees, which would be too small to see.
    const [lower, upper] = size < 120 ? [] : boughs;
    points.push([x - half, foot]);
    if (lower && upper)
      points.push([x - lower[0], foot - lower[1]], [x - upper[0], foot - upper[1]]);
    points.push([x, foot - tall]);
    // The order is reversed on the way down, so the right side mirrors the left.
    if (lower && upper)
      points.push([x + upper[0], foot - upper[1]], [x + lower[0], foot - lower[1]]);
    points.push([x + half, foot]);
  }
  points.push([width + size, height]);
  return lines(points);
}

function hikers(
  context: SceneContext,
  chance: SeededRandom,
  x: number,
  lineAt: (x: number) => number,
  size: number,
) {
  // The value 1 is listed twice, so a lone hiker is twice as likely as two or three, given an even
  // pick.
  const count = chance.pick([1, 2, 1, 3]);
  let path = '';
  for (let index = 0; index < count; index++) {
    const at = x + index * size * 0.5;
    // The feet sink 6 units into the ground. Both have the same colour, so the figures merge with
    // it and no gap appears on a slope. Every second hiker is mirrored.
    path += person(context, {
      pose: chance.pick<PoseName>(['standing', 'walking', 'waiting']),
      x: at,
      y: lineAt(at) + 6,
      height: size * chance.between(0.9, 1),
      hair: chance.pick(['hood', 'short', 'bun', 'hat']),
      mirrored: index % 2 > 0,
    });
  }
  context.drawing.fill(path, context.tones.near);
}

/** Draws one high summit above a forest. */
function summit(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const horizon = height * 0.66;
  const lit = chance.pick([1, -1] as const);
  const x = width * focus;
  // The orb stands on the side that the lit faces of the peaks turn towards.
  orb(
    context,
    x - lit * width * chance.between(0.14, 0.26),
    height * chance.between(0.16, 0.32),
    chance.between(46, 90),
  );
  clouds(context, height * 0.12, height * 0.46, 3);
  peak(context, chance, [x - lit * width * 0.32, height * 0.38], horizon + 60, 0.8, lit);
  peak(context, chance, [x + lit * width * 0.36, height * 0.34], horizon + 60, 0.75, lit);
  haze(context, horizon, height * 0.25, 0.55);
  // The main peak is painted after the first haze, so it looks clearer than its two neighbours.
  // The second haze then softens its foot.
  peak(context, chance, [x, height * chance.between(0.13, 0.2)], horizon + 90, 0.5, lit);
  haze(context, horizon + 90, height * 0.3, 0.75);
  const slope = relief(chance);
  drawing.fill(
    pines(context, (at) => horizon + 70 + slope(at / 520) * 46, 64),
    distant(tones, 0.45),
  );
  haze(context, height * 0.86, height * 0.16, 0.35);
  // The bell-shaped term forms a hill under the hikers. It lifts the ground by 110 units at the
  // focus and by about 40 at a distance of 420.
  const rise = (at: number) =>
    height * 0.9 + slope(at / 640 + 9) * 40 - 110 * Math.exp(-(((at - x) / 420) ** 2));
  drawing.fill(ground(context, rise), tones.near);
  hikers(context, chance, x, rise, 150);
}

/** Draws mountains that are reflected in a lake. */
function lake(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  // Rounded once and used for the peaks, the clip, the mirror and the waterline, so they all meet
  // at the same coordinate.
  const shore = Math.round(height * 0.6);
  const lit = chance.pick([1, -1] as const);
  const x = width * focus;
  orb(context, x + lit * width * 0.2, height * 0.2, chance.between(50, 80));
  const id = drawing.define(
    (id) => `<clipPath id="${id}"><path d="M0 ${shore}H${width}V${height}H0z"/></clipPath>`,
  );
  // The group gets an id so that the reflection can draw the same peaks again without new random
  // values.
  drawing.group(`id="${id}m"`, () => {
    peak(context, chance, [x + lit * width * 0.24, height * 0.3], shore, 0.72, lit);
    peak(context, chance, [x - lit * width * 0.3, height * 0.27], shore, 0.66, lit);
    peak(context, chance, [x - width * 0.02, height * 0.17], shore, 0.48, lit);
  });
  drawing.fill(
    box(0, shore, width, height - shore),
    drawing.verticalGradient([
      mix(tones.horizon, tones.sky, 0.3),
      mix(tones.sky, tones.zenith, 0.6),
      tones.zenith,
    ]),
  );
  // The matrix maps y to 2 * shore - y: with the shore at 648, a point at 500 lands at 796 and the
  // shore stays put. The clip sits on the outer group because on the use element it would be
  // flipped too. This must follow the water, which would otherwise cover it.
  drawing.add(
    `<g clip-path="url(#${id})"><use href="#${id}m" transform="matrix(1 0 0 -1 0 ${2 * shore})" opacity=".42"/></g>`,
  );
  haze(context, shore + 6, 120, 0.5);
  drawing.line(`M0 ${shore + 3}H${width}`, tones.glow, 4, 'opacity=".6"');
  const slope = relief(chance);
  // The bank rises away from the focus, by at most 150 * 1.4 = 210 units, a limit it reaches about
  // 1065 units out.
  const bank = (at: number) =>
    height * 0.93 + slope(at / 420) * 40 - 150 * Math.min(((at - x) / 900) ** 2, 1.4);
  // Near the focus the trees stand 190 units below the bank instead of 30. The ground painted next
  // hides most of them there, which opens a view of the lake.
  drawing.fill(
    pines(context, (at) => bank(at) + (Math.abs(at - x) < 260 ? 190 : 30), 190),
    tones.near,
  );
  drawing.fill(ground(context, bank), tones.near);
  hikers(context, chance, x - 30, bank, 210);
}

/** Draws several mountain ridges, which are paler the further away they are. */
function ridges(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const x = width * focus;
  orb(context, x, height * 0.3, chance.between(130, 200));
  const line = relief(chance, 4);
  // The bases move down from 0.42 to 0.82 of the height while the distance falls from 0.86 to
  // 0.18. Each ridge reads another part of the shared curve, at a wider scale than the one before.
  for (let index = 0; index < 5; index++) {
    const base = height * (0.42 + index * 0.1);
    const colour = distant(tones, 0.86 - index * 0.17);
    drawing.fill(
      ground(context, (at) => base + line(at / (420 + index * 40) + index * 11) * 130, 64, false),
      drawing.verticalGradient([colour, mix(colour, tones.horizon, 0.5)]),
    );
  }
  // The absolute distance makes the ground fall away on both sides of the focus, by 80 units at a
  // distance of 500, so the hikers stand on a crest.
  const rise = (at: number) => height * 0.86 + line(at / 700 + 60) * 60 + Math.abs(at - x) * 0.16;
  drawing.fill(ground(context, rise, 60, false), tones.near);
  hikers(context, chance, x, rise, 200);
}

/** Draws a climber on a rock face, high above the valley. */
function wall(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const side = focus >= 0.5 ? 1 : -1;
  const x = width * focus;
  orb(context, x - side * 260, height * 0.3, chance.between(60, 110));
  peak(context, chance, [x - side * 700, height * 0.5], height + 60, 0.8, 1);
  peak(context, chance, [x - side * 260, height * 0.56], height + 80, 0.66, 1);
  haze(context, height, height * 0.45, 0.85);
  const edge: Point[] = [];
  // The bound is slightly above 1 to allow for rounding when 0.1 is added repeatedly, so the
  // eleventh point at the bottom is included.
  for (let part = 0; part <= 1.001; part += 0.1) {
    // The edge runs from about 170 units on the rock side of the focus at the top to 40 beyond it
    // at the bottom, with a jitter of up to 34.
    edge.push([x + side * (170 - part * 210 + chance.between(-34, 34)), part * height * 1.05 - 20]);
  }
  const outer = side > 0 ? width + 20 : -20;
  const rock = drawing.verticalGradient([
    mix(tones.near, tones.horizon, 0.42),
    mix(tones.near, tones.sky, 0.3),
    tones.near,
  ]);
  drawing.fill(lines([...edge, [outer, height + 20], [outer, -20]]), rock);
  let cracks = '';
  for (let index = 0; index < 7; index++) {
    // The cracks begin at least 210 units from the focus and spread outwards. The edge reaches 204
    // at most, so they stay on the rock.
    const [cx, cy] = [x + side * chance.between(210, 700), chance.next() * height];
    cracks += lines([
      [cx, cy],
      [cx + side * chance.between(40, 160), cy + chance.between(60, 190)],
      [cx + side * 20, cy + 60],
    ]);
  }
  drawing.fill(cracks, tones.near, 'opacity=".5"');
  const grip = x + side * 14;
  // The rope leaves the picture through the top edge and is drawn before the climber, whose body
  // covers its lower end.
  drawing.line(
    `M${Math.round(grip + side * 6)} ${Math.round(height * 0.5)}Q${Math.round(grip + side * 60)} ${Math.round(height * 0.2)} ${Math.round(grip + side * 130)}-20`,
    tones.accent,
    5,
  );
  drawing.fill(
    person(context, {
      pose: 'climbing',
      x: grip,
      y: height * 0.68,
      height: 330,
      hair: 'short',
      mirrored: side < 0,
    }),
    mix(tones.near, '#000000', 0.4),
  );
}

export function mountains(context: SceneContext) {
  const { drawing, random, isNight, isStormy } = context;
  sky(context, drawing.height * 0.66);
  if (isNight) stars(context, drawing.height * 0.5);
  // The chosen name is looked up here, so these keys and the names in the pattern list have to
  // match.
  const views = { summit, lake, ridges, wall };
  const view = viewOf(context, {
    wall: /climb|rope|wall|face/i,
    lake: /lake|winter|hotel|silence|water|island/i,
    ridges: /pass|ridge|run|trail|cross|road|\bski/i,
    summit: /summit|peak|avalanche|snow/i,
  });
  views[view](context, random.fork('mountains'));
  if (isStormy) rain(context);
}
