/*
 * Builds the silhouettes of animals from a table of proportions and finds the animal that a text
 * mentions. Each body part is a chain of joints in a coordinate system with the feet at y 0, y
 * pointing up and the head towards positive x. One mapping function turns these points into canvas
 * positions, including the mirroring. The outlines are then joined into a single path for the
 * caller to paint.
 */
import { type Joint, limbOutline } from './figure';
import { circle, closedCurve, type Point } from './path';

/** The proportions of an animal, in hundredths of its height. */
interface Build {
  legs: number;
  length: number;
  girth: number;
  /** The offset from the shoulders to the centre of the skull. */
  neck: Point;
  head: number;
  /**
   * Distance from the centre of the skull to the tip of the nose.
   */
  snout: number;
  /**
   * The tip lies at `lean - 3` from the centre of the skull, so the goat's -14 puts it 17 units
   * behind.
   */
  ears: readonly [length: number, lean: number];
  tail: readonly Joint[];
  horns?: readonly Joint[];
  hasMane?: boolean;
}

/**
 * Tails are offsets from a point at the rump, with negative x pointing backwards. The third number
 * is the thickness and isn't shifted.
 */
const bushy: Joint[] = [
  [0, 0, 3],
  [-12, -6, 6],
  [-22, -18, 5],
  [-27, -30, 1],
];
const tufted: Joint[] = [
  [0, 2, 2],
  [-14, 0, 1.6],
  [-24, -16, 1.4],
  [-28, -10, 4],
  [-32, -4, 1],
];
const short: Joint[] = [
  [0, 4, 3],
  [-6, 8, 3],
  [-10, 5, 1],
];
const hair: Joint[] = [
  [0, 2, 3],
  [-9, -4, 5],
  [-13, -24, 5],
  [-12, -40, 1],
];

const builds = {
  wolf: {
    legs: 40,
    length: 68,
    girth: 12,
    neck: [15, 14],
    head: 8,
    snout: 17,
    ears: [12, -2],
    tail: bushy,
  },
  fox: {
    legs: 34,
    length: 62,
    girth: 10,
    neck: [14, 12],
    head: 7.5,
    snout: 17,
    ears: [15, -1],
    tail: bushy,
  },
  goat: {
    legs: 38,
    length: 56,
    girth: 14,
    neck: [12, 24],
    head: 6.5,
    snout: 13,
    ears: [9, -14],
    tail: short,
    horns: [
      [0, 4, 2.6],
      [-4, 16, 2.4],
      [-14, 24, 1.8],
      [-22, 22, 0.6],
    ],
  },
  mule: {
    legs: 46,
    length: 62,
    girth: 14,
    neck: [18, 26],
    head: 7,
    snout: 20,
    ears: [15, -3],
    tail: hair,
  },
  lion: {
    legs: 38,
    length: 74,
    girth: 13,
    neck: [15, 12],
    head: 10,
    snout: 11,
    ears: [4, -6],
    tail: tufted,
    hasMane: true,
  },
  bear: {
    legs: 32,
    length: 70,
    girth: 20,
    neck: [18, 2],
    head: 11,
    snout: 15,
    ears: [5, -8],
    tail: short,
  },
} satisfies Record<string, Build>;

export type Animal = keyof typeof builds;

const names: Record<Animal, RegExp> = {
  wolf: /\bwol(f|ves)\b|\bdogs?\b/i,
  fox: /\bfox(es)?\b/i,
  goat: /\bgoats?\b/i,
  mule: /\bmules?\b|\bhorses?\b|\bponies\b/i,
  lion: /\blions?\b/i,
  bear: /\bbears?\b/i,
};

/**
 * The order of the table decides, not that of the text: "The Lion and the Fox" gives the fox.
 */
export const animalIn = (text: string): Animal | undefined =>
  (Object.keys(names) as Animal[]).find((name) => names[name].test(text));

/** Returns the silhouette of a standing animal as one path. */
export function creature(
  animal: Animal,
  { x, y, height, mirrored }: { x: number; y: number; height: number; mirrored?: boolean },
): string {
  // The `Build` annotation is what makes `horns` and `hasMane` readable for animals whose entries
  // lack them.
  const { legs, length, girth, neck, head, snout, ears, tail, horns, hasMane }: Build =
    builds[animal];
  // The height sets the scale; it isn't the top of the figure. The wolf's ear tip, for example,
  // lies at 61.2 + 4.8 + 12 = 78 units.
  const unit = height / 100;
  const side = mirrored ? -1 : 1;
  // Subtracts y because SVG counts downwards. For a height of 200 at x 300, y 500, the wolf's
  // skull at (42.2, 61.2) lands at (384.4, 377.6), or at x 215.6 when mirrored.
  const mapPoint = ([px, py]: Point): Point => [x + px * unit * side, y - py * unit];
  const half = length / 2;
  const back = legs + girth * 0.6;
  const skull: Point = [half * 0.8 + neck[0], back + neck[1]];
  const [headX, headY] = skull;

  // `step` moves the foot while the top of the leg stays at `at`, so different steps spread a pair
  // of legs.
  const foreleg = (at: number, step: number): Joint[] => [
    [at, back, girth * 0.6],
    [at + step * 0.3, legs * 0.55, 3.4],
    [at + step, 5, 2.4],
    [at + step + 3, 1.4, 2.8],
    [at + step + 6, 0.6, 1],
  ];
  const hindLeg = (at: number, step: number): Joint[] => [
    [at, back, girth * 0.8],
    [at + 4, legs * 0.7, girth * 0.46],
    [at - 5 + step * 0.5, legs * 0.36, 3],
    [at - 2 + step, 5, 2.4],
    [at + 2 + step, 1.4, 2.8],
    [at + 5 + step, 0.6, 1],
  ];
  const parts: Joint[][] = [
    [
      [-half - girth * 0.5, back, girth * 0.5],
      [-half, back + 1, girth * 0.9],
      [-half * 0.2, back - 1, girth * 0.86],
      [half * 0.55, back, girth * 1.08],
      [half + girth * 0.35, back + 2, girth * 0.6],
    ],
    [
      [half * 0.45, back + 2, girth * 0.8],
      [half * 0.8 + neck[0] * 0.5, back + neck[1] * 0.55, girth * 0.62],
      [headX, headY, head * 0.8],
    ],
    [
      [headX - head * 0.8, headY + 1, head * 0.7],
      [headX + 1, headY + 1, head],
      [headX + snout * 0.55, headY - 2, head * 0.6],
      [headX + snout, headY - 4, head * 0.36],
    ],
    foreleg(half * 0.75, 5),
    foreleg(half * 0.6, -7),
    hindLeg(-half * 0.95, 4),
    hindLeg(-half * 0.8, -9),
    tail.map(
      ([tx, ty, thick]): Joint => [-half - girth * 0.35 + tx, back + girth * 0.4 + ty, thick],
    ),
  ];
  if (horns) parts.push(horns.map(([hx, hy, thick]): Joint => [headX + hx, headY + hy, thick]));
  const [tall, lean] = ears;
  const ear = [
    [-4, head * 0.5],
    [lean - 3, head * 0.6 + tall],
    [3, head * 0.7],
  ].map(([ex = 0, ey = 0]) => mapPoint([headX + ex, headY + ey]));
  // The radius doesn't pass through `mapPoint`, so it needs `unit` here.
  const mane = hasMane ? circle(...mapPoint([headX - 8, headY - 3]), head * 1.5 * unit) : '';
  return (
    parts.map((joints) => limbOutline(joints, mapPoint)).join('') + closedCurve(ear, 0.3) + mane
  );
}
