/*
 * Draws a show jumper from tables of joints, which `shape` turns into outlines through the spot's
 * `at`. The horse comes first, then the rider, and the fence last, so that it stands in front of
 * both.
 */
import { mix } from './colour';
import { type Joint, limbOutline } from './figure';
import { box, circle, type Point } from './path';
import { silhouette } from './scenery';
import type { Draw } from './surroundings';

/**
 * The parts of the horse's body, in hundredths of the rider's height. The origin is at the foot of the
 * fence.
 */
const horse: Record<string, readonly Joint[]> = {
  body: [
    [-35, 39, 5],
    [-28, 42, 10],
    [-8, 44, 10],
    [10, 50, 11],
    [20, 53, 6],
  ],
  neck: [
    [9, 53, 9],
    [21, 62, 6.6],
    [30, 72, 4.6],
  ],
  head: [
    [28, 73, 3.4],
    [33, 71, 4.6],
    [41, 63, 3.2],
    [46, 57, 2.2],
  ],
  ear: [
    [29, 74, 1.6],
    [29, 79, 1.5],
    [30, 83, 0.4],
  ],
  foreleg: [
    [14, 48, 6],
    [31, 46, 3],
    [24, 34, 1.9],
    [19, 31, 2.4],
  ],
  otherForeleg: [
    [12, 46, 6],
    [26, 39, 3],
    [17, 29, 1.9],
    [12, 27, 2.4],
  ],
  hindLeg: [
    [-27, 40, 10],
    [-35, 28, 6],
    [-48, 24, 3],
    [-59, 12, 1.9],
    [-65, 10, 2.4],
  ],
  otherHindLeg: [
    [-25, 38, 9],
    [-30, 25, 6],
    [-42, 17, 3],
    [-51, 5, 1.9],
    [-57, 2, 2.4],
  ],
  tail: [
    [-36, 44, 2],
    [-47, 47, 3.4],
    [-58, 39, 3.6],
    [-64, 29, 0.6],
  ],
};

const rider: Record<string, readonly Joint[]> = {
  back: [
    [-8, 62, 4],
    [-4, 66, 6],
    [6, 74, 6],
    [12, 79, 4],
  ],
  arm: [
    [11, 77, 3],
    [15, 68, 2.6],
    [24, 66, 1.8],
  ],
};

/**
 * Kept apart from `rider` because it gets a white fill of its own and has to lie over the horse's
 * body.
 */
const legs: readonly Joint[] = [
  [-5, 62, 5],
  [9, 57, 4],
  [4, 47, 3],
  [1, 39, 2.4],
  [7, 37, 1.4],
];

/**
 * The point is the upper left corner, already in pixels, while `length` is still in hundredths of
 * the rider's height.
 */
const pole = ([x, y]: Point, length: number, unit: number) => box(x, y, length * unit, 3.4 * unit);

/** Draws a rider on a horse that jumps over a fence. */
export const showJumper: Draw = (context, { at, unit }) => {
  const { drawing, tones } = context;
  const shape = (parts: Record<string, readonly Joint[]>) =>
    Object.values(parts)
      .map((joints) => limbOutline(joints, at))
      .join('');
  silhouette(context, shape(horse));
  drawing.fill(shape(rider), tones.accent);
  drawing.fill(limbOutline(legs, at), '#ffffff');
  drawing.fill(circle(...at([17, 86]), 5.6 * unit), tones.near);
  const heights = [4, 12, 20];
  drawing.fill(heights.map((y) => pole(at([-18, y]), 48, unit)).join(''), '#ffffff');
  // The red stripes lie on white poles that reach from -18 to 30. Stripes of 8 that start at -12,
  // 4 and 20 leave gaps of 8 between them.
  drawing.fill(
    heights.flatMap((y) => [-12, 4, 20].map((x) => pole(at([x, y]), 8, unit))).join(''),
    '#e2382f',
  );
  // The posts are 4 wide and start at -22 and 30, so they meet the ends of the poles exactly.
  drawing.fill(
    [-22, 30].map((x) => box(...at([x, 26]), 4 * unit, 30 * unit)).join(''),
    mix(tones.glow, tones.near, 0.1),
  );
};
