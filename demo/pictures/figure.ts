/*
 * Builds the silhouette of a person as SVG path data from a named pose. Arms, legs, torso and feet
 * start as lists of joints in figure units, with the feet at y = 0, y growing upwards and 100
 * units to the full height. `limbOutline` turns each list into a closed curve, and `pointMapper`
 * places the points in the drawing. `fightingGear` reads the same pose, so its paths fit the body
 * only if it gets the same `Figure` as `figure`.
 */
import { bicycle } from './bicycle';
import { closedCurve, type Point } from './path';
import { type Limb, type Pose, type PoseName, poses } from './poses';

/**
 * A point of a limb: its offset from the feet and the thickness of the body there, in hundredths of the
 * figure's height.
 */
export type Joint = readonly [x: number, y: number, thickness: number];
/** Returns the outline of a limb or another part of the body as one smooth path around its joints. */
export function limbOutline(joints: readonly Joint[], mapPoint: (point: Point) => Point): string {
  // The thickness is applied to both sides of the joint, so the shape is twice as wide. Joints (0,
  // 0) and (0, 10) with thickness 2 give x = -2 on the left side and x = 2 on the right.
  const left: Point[] = [];
  const right: Point[] = [];
  joints.forEach(([x, y, thickness], index) => {
    // The first and last joint have one neighbour and stand in for the missing one, so the
    // direction at an end is that of the last segment.
    const before = joints[index - 1] ?? joints[index];
    const after = joints[index + 1] ?? joints[index];
    if (!before || !after) return;
    const [dx, dy] = [after[0] - before[0], after[1] - before[1]];
    // Neighbours at the same point have a distance of 0. Dividing by 1 instead keeps NaN out of
    // the path.
    const length = Math.hypot(dx, dy) || 1;
    const [nx, ny] = [(-dy / length) * thickness, (dx / length) * thickness];
    left.push(mapPoint([x + nx, y + ny]));
    right.push(mapPoint([x - nx, y - ny]));
  });
  // The right side is reversed so that the outline runs up one side and back down the other.
  // Without this the curve would cross itself.
  return closedCurve([...left, ...right.reverse()]);
}

/**
 * `part` may lie outside 0 to 1 and then extends the line: from (0, 0) to (10, 20), 1.1 gives (11,
 * 22).
 */
const between = (a: Point, b: Point, part: number): Point => [
  a[0] + (b[0] - a[0]) * part,
  a[1] + (b[1] - a[1]) * part,
];

/**
 * The last two joints lie beyond the hand point and form the hand itself.
 */
const armOf = ([shoulder, elbow, hand]: Limb): Joint[] => [
  [...shoulder, 3.6],
  [...between(shoulder, elbow, 0.5), 3.4],
  [...elbow, 2.5],
  [...between(elbow, hand, 0.35), 2.6],
  [...between(elbow, hand, 0.85), 1.7],
  [...between(elbow, hand, 1.1), 2.2],
  [...between(elbow, hand, 1.25), 1],
];

/**
 * Ends at the ankle, because `figure` adds the feet as separate shapes.
 */
const legOf = ([hip, knee, ankle]: Limb): Joint[] => [
  [...between(hip, knee, 0.08), 4.6],
  [...between(hip, knee, 0.4), 5.2],
  [...knee, 3.6],
  [...between(knee, ankle, 0.35), 3.7],
  [...ankle, 1.9],
];

type Hair = 'short' | 'long' | 'bun' | 'hat' | 'hood';

export interface Figure {
  pose: PoseName;
  /** The position of the feet, in SVG units. */
  x: number;
  y: number;
  height: number;
  mirrored?: boolean;
  dress?: 'coat' | 'gown';
  /**
   * Without a value the head looks the same as with `short`. `fightingGear` ignores this field.
   */
  hair?: Hair;
}

/** Returns a function that converts points of the figure to points of the drawing. */
function pointMapper({ x, y, height, mirrored }: Figure) {
  // With a height of 200 and the feet at (300, 400), the point (10, 50) lands at (320, 300), or at
  // (280, 300) if mirrored. y is subtracted because SVG counts downwards.
  const unit = height / 100;
  const side = mirrored ? -1 : 1;
  return ([px, py]: Point): Point => [x + px * unit * side, y - py * unit];
}

/**
 * Returns the paths of a fighter's gloves and shorts, and of the hair. They are drawn over the figure.
 */
export function fightingGear(looks: Figure) {
  const { head, arms, legs }: Pose = poses[looks.pose];
  const mapPoint = pointMapper(looks);
  const [hx, hy] = head;
  const hair: Point[] = [
    [-5.6, -2],
    [-5.2, 6],
    [0, 9],
    [5, 6.4],
    [5.2, 3.4],
    [0, 4],
    [-2, 1],
    [-3, -3],
  ];
  // Runs from 0.8 to 1.32 of the forearm, past the fingertips of `armOf` at 1.25, and is thicker
  // than the hand so that it covers it.
  const gloves = arms.map(([, elbow, hand]) =>
    limbOutline(
      [
        [...between(elbow, hand, 0.8), 2.4],
        [...between(elbow, hand, 1.05), 4],
        [...between(elbow, hand, 1.32), 2.6],
      ],
      mapPoint,
    ),
  );
  const shorts = legs.map(([hip, knee]) =>
    limbOutline(
      [
        [...between(hip, knee, -0.16), 5.4],
        [...between(hip, knee, 0.2), 6.2],
        [...between(hip, knee, 0.62), 6.4],
      ],
      mapPoint,
    ),
  );
  return {
    worn: [...gloves, ...shorts].join(''),
    hair: closedCurve(hair.map(([px, py]) => mapPoint([hx + px, hy + py]))),
  };
}

/**
 * The outlines of hairstyles and headwear, relative to the centre of the head. Short hair doesn't
 * change the outline of the head.
 */
const hairOutlines: Record<Exclude<Hair, 'short'>, Point[]> = {
  long: [
    [-6, 2],
    [-4, 8],
    [0, 9.5],
    [4, 8],
    [6, 2],
    [7, -12],
    [0, -15],
    [-7, -12],
  ],
  bun: [
    [-4, 6],
    [-3, 10],
    [0, 12],
    [3, 10],
    [4, 6],
  ],
  hat: [
    [-11, 3],
    [-5, 5],
    [-4, 11],
    [0, 10],
    [4, 11],
    [5, 5],
    [11, 3],
    [0, 1],
  ],
  hood: [
    [-7, 0],
    [-5, 8],
    [0, 10.5],
    [5, 8],
    [7, 0],
    [9, -13],
    [-9, -13],
  ],
};

/** Returns the silhouette of a person as one path. */
export function figure(looks: Figure): string {
  const { pose, height, dress, hair } = looks;
  const { head, arms, legs, facing = 0 }: Pose = poses[pose];
  const unit = height / 100;
  const mapPoint = pointMapper(looks);

  const [[leftShoulder], [rightShoulder]] = arms;
  const [[leftHip], [rightHip]] = legs;
  const chest = between(leftShoulder, rightShoulder, 0.5);
  const hips = between(leftHip, rightHip, 0.5);
  // Ordered from the neck down, since `limbOutline` takes directions from neighbouring joints. The
  // shoulder width follows the pose: shoulders at -8 and 8 give 16 / 2 + 1.8 = 9.8.
  const torso: Joint[] = [
    [...between(chest, head, 0.75), 2.9],
    [...between(chest, head, 0.35), 3.4],
    [...between(chest, hips, -0.03), Math.abs(rightShoulder[0] - leftShoulder[0]) / 2 + 1.8],
    [...between(chest, hips, 0.3), 9.2],
    [...between(chest, hips, 0.65), 7.4],
    [...between(chest, hips, 0.92), 9.3],
    [...between(chest, hips, 1.2), 7],
  ];
  const feet = legs.map(([, knee, ankle]): Joint[] => {
    const [dx, dy] = [ankle[0] - knee[0], ankle[1] - knee[1]];
    const length = Math.hypot(dx, dy);
    // With `facing`, the toes are at a right angle to the shin: for a vertical shin and `facing` 1
    // they lie 9 units to the right of the ankle. Otherwise they point down and away from the
    // middle.
    const toes: Point = facing
      ? [ankle[0] - (dy / length) * 9 * facing, ankle[1] + (dx / length) * 9 * facing]
      : [ankle[0] + Math.sign(ankle[0]) * 3, ankle[1] - 3];
    return [
      [...between(ankle, toes, -0.25), 2],
      [...between(ankle, toes, 0.4), 2.2],
      [...toes, 1.2],
    ];
  });

  const parts = [torso, ...arms.map(armOf), ...legs.map(legOf), ...feet].map((joints) =>
    limbOutline(joints, mapPoint),
  );
  const [hx, hy] = head;
  const around = (points: Point[]) =>
    closedCurve(points.map(([px, py]) => mapPoint([hx + px, hy + py])));
  parts.push(
    around([
      [-5, 1],
      [-4.4, 6],
      [0, 8],
      [4.4, 6],
      [5, 1],
      [3.4, -5],
      [0, -7.5],
      [-3.4, -5],
    ]),
  );
  if (hair && hair !== 'short') parts.push(around(hairOutlines[hair]));
  if (dress) {
    // The hem is measured from the ground, not from the hips, so it stays at the same height in
    // every pose.
    const hem = dress === 'gown' ? 8 : 22;
    const wide = dress === 'gown' ? 17 : 12;
    const [cx, cy] = hips;
    parts.push(
      closedCurve(
        [
          [cx - 8, cy + 12],
          [cx - 9, cy],
          [cx - wide, hem],
          [cx, hem - 2],
          [cx + wide, hem],
          [cx + 9, cy],
          [cx + 8, cy + 12],
        ].map(([px = 0, py = 0]) => mapPoint([px, py])),
        0.7,
      ),
    );
  }
  if (pose === 'riding') parts.push(bicycle(mapPoint, unit));
  return parts.join('');
}
