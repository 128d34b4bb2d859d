import { hoop, type Point, solid } from './path';

/** A joint: where it is, in hundredths of the figure's height from the feet, and how thick the body is there. */
export type Joint = readonly [x: number, y: number, thickness: number];
type Limb = readonly [root: Point, bend: Point, end: Point];

type Joints = readonly [number, number, number, number, number, number];

interface Pose {
  head: Point;
  arms: readonly [Limb, Limb];
  legs: readonly [Limb, Limb];
  /** Where the toes point: to the right or to the viewer. */
  facing: 1 | 0;
}

const limb = ([a, b, c, d, e, f]: Joints): Limb => [
  [a, b],
  [c, d],
  [e, f],
];

/** Both arms from the shoulder, both legs from the hip: x and y of every joint. */
const pose = (
  head: Point,
  arm: Joints,
  otherArm: Joints,
  leg: Joints,
  otherLeg: Joints,
  facing: Pose['facing'] = 0,
): Pose => ({
  head,
  arms: [limb(arm), limb(otherArm)],
  legs: [limb(leg), limb(otherLeg)],
  facing,
});

const poses = {
  standing: pose(
    [0, 92],
    [-9, 79, -13, 62, -11, 46],
    [9, 79, 13, 62, 11, 46],
    [-5, 50, -6, 26, -7, 3],
    [5, 50, 6, 26, 7, 3],
  ),
  waiting: pose(
    [1, 92],
    [-9, 79, -16, 63, -7, 53],
    [9, 79, 14, 62, 12, 46],
    [-4, 50, -3, 26, -4, 3],
    [5, 50, 9, 27, 11, 3],
  ),
  walking: pose(
    [3, 92],
    [-6, 79, -14, 64, -13, 48],
    [7, 79, 12, 62, 19, 50],
    [-3, 50, -7, 27, -19, 6],
    [4, 50, 11, 28, 12, 3],
    1,
  ),
  running: pose(
    [17, 88],
    [4, 77, -12, 69, -17, 53],
    [12, 76, 20, 60, 35, 67],
    [-3, 49, -17, 33, -41, 38],
    [4, 48, 25, 40, 20, 16],
    1,
  ),
  kicking: pose(
    [-13, 90],
    [-16, 77, -33, 72, -45, 82],
    [-2, 76, 12, 66, 25, 76],
    [-5, 49, -9, 26, -9, 3],
    [4, 48, 25, 38, 46, 45],
    1,
  ),
  boxing: pose(
    [6, 88],
    [-5, 77, -4, 60, 9, 69],
    [9, 77, 26, 74, 45, 79],
    [-5, 48, -13, 27, -25, 4],
    [4, 48, 16, 28, 14, 3],
    1,
  ),
  guarding: pose(
    [3, 86],
    [-6, 76, -9, 60, 7, 71],
    [9, 76, 19, 62, 19, 79],
    [-5, 48, -14, 28, -23, 4],
    [4, 48, 15, 28, 12, 3],
    1,
  ),
  highKick: pose(
    [-17, 86],
    [-18, 74, -27, 59, -13, 67],
    [-6, 75, -2, 60, 6, 72],
    [-5, 49, -5, 26, -9, 3],
    [4, 50, 23, 62, 45, 77],
    1,
  ),
  throwing: pose(
    [2, 90],
    [-8, 78, -22, 84, -19, 103],
    [8, 77, 22, 70, 36, 78],
    [-5, 49, -15, 29, -27, 5],
    [4, 48, 20, 35, 25, 10],
    1,
  ),
  leaping: pose(
    [5, 96],
    [-6, 82, -20, 92, -25, 108],
    [8, 82, 20, 95, 24, 113],
    [-5, 54, -20, 42, -37, 30],
    [4, 54, 20, 46, 15, 24],
    1,
  ),
  singing: pose(
    [3, 91],
    [-8, 79, -22, 70, -33, 84],
    [8, 79, 18, 69, 11, 84],
    [-5, 50, -12, 27, -17, 3],
    [5, 50, 11, 27, 13, 3],
  ),
  guitar: pose(
    [-3, 91],
    [-9, 78, -19, 64, -3, 57],
    [7, 79, 21, 68, 30, 74],
    [-5, 50, -13, 27, -19, 3],
    [5, 50, 13, 28, 15, 3],
  ),
  climbing: pose(
    [2, 88],
    [-8, 78, -17, 91, -10, 108],
    [8, 76, 20, 82, 24, 97],
    [-5, 49, -16, 39, -12, 18],
    [4, 48, 10, 25, 8, 3],
  ),
  riding: pose(
    [26, 86],
    [13, 77, 21, 61, 35, 55],
    [16, 76, 26, 62, 37, 54],
    [-9, 56, 13, 48, 5, 24],
    [-8, 55, 10, 38, 9, 12],
    1,
  ),
  dancing: pose(
    [-3, 92],
    [-9, 79, -24, 86, -36, 100],
    [7, 79, 22, 75, 37, 84],
    [-4, 50, -2, 26, -4, 2],
    [4, 50, 22, 42, 12, 24],
    1,
  ),
  surfing: pose(
    [5, 77],
    [-4, 66, -21, 69, -37, 78],
    [8, 66, 23, 60, 39, 65],
    [-6, 40, -20, 25, -23, 4],
    [5, 40, 21, 29, 19, 3],
    1,
  ),
  /** Head first. */
  diving: pose(
    [0, 24],
    [-8, 37, -8, 18, -2, 1],
    [8, 37, 8, 18, 2, 1],
    [-4, 66, -3.5, 89, -2, 112],
    [4, 66, 3.5, 89, 2, 112],
  ),
  /** Over the tips of skis. */
  flying: pose(
    [61, 65],
    [46, 61, 34, 47, 19, 37],
    [53, 56, 40, 42, 25, 32],
    [27, 40, 13, 24, -2, 5],
    [30, 37, 17, 21, 3, 3],
    1,
  ),
  sitting: pose(
    [1, 66],
    [-6, 53, -9, 38, 5, 31],
    [6, 53, 9, 38, 18, 31],
    [-3, 24, 19, 25, 20, 3],
    [2, 24, 22, 23, 25, 2],
    1,
  ),
} satisfies Record<string, Pose>;

export type PoseName = keyof typeof poses;

/** The outline around a row of joints, as one soft shape. */
export function flesh(joints: readonly Joint[], place: (point: Point) => Point): string {
  const left: Point[] = [];
  const right: Point[] = [];
  joints.forEach(([x, y, thickness], index) => {
    const before = joints[index - 1] ?? joints[index];
    const after = joints[index + 1] ?? joints[index];
    if (!before || !after) return;
    const [dx, dy] = [after[0] - before[0], after[1] - before[1]];
    const length = Math.hypot(dx, dy) || 1;
    const [nx, ny] = [(-dy / length) * thickness, (dx / length) * thickness];
    left.push(place([x + nx, y + ny]));
    right.push(place([x - nx, y - ny]));
  });
  return solid([...left, ...right.reverse()]);
}

const between = (a: Point, b: Point, part: number): Point => [
  a[0] + (b[0] - a[0]) * part,
  a[1] + (b[1] - a[1]) * part,
];

const armOf = ([shoulder, elbow, hand]: Limb): Joint[] => [
  [...shoulder, 3.6],
  [...between(shoulder, elbow, 0.5), 3.4],
  [...elbow, 2.5],
  [...between(elbow, hand, 0.35), 2.6],
  [...between(elbow, hand, 0.85), 1.7],
  [...between(elbow, hand, 1.1), 2.2],
  [...between(elbow, hand, 1.25), 1],
];

const legOf = ([hip, knee, ankle]: Limb): Joint[] => [
  [...between(hip, knee, 0.08), 4.6],
  [...between(hip, knee, 0.4), 5.2],
  [...knee, 3.6],
  [...between(knee, ankle, 0.35), 3.7],
  [...ankle, 1.9],
];

export interface Figure {
  pose: PoseName;
  /** Where the feet stand and how tall the figure is, in the drawing's units. */
  x: number;
  y: number;
  height: number;
  mirrored?: boolean;
  dress?: 'coat' | 'gown';
  hair?: 'short' | 'long' | 'bun' | 'hat' | 'hood';
}

/** What a rider sits on. */
function bicycle(place: (point: Point) => Point, unit: number): string {
  const bar = ([fromX, fromY]: Point, [toX, toY]: Point) => {
    const length = Math.hypot(toX - fromX, toY - fromY);
    const [nx, ny] = [(-(toY - fromY) / length) * 0.8, ((toX - fromX) / length) * 0.8];
    const corners: Point[] = [
      [fromX + nx, fromY + ny],
      [toX + nx, toY + ny],
      [toX - nx, toY - ny],
      [fromX - nx, fromY - ny],
    ];
    return solid(corners.map(place), 0);
  };
  const [rear, front, pedals]: Point[] = [
    [-20, 18],
    [36, 18],
    [6, 16],
  ];
  if (!rear || !front || !pedals) return '';
  return [
    ...[rear, front].map((hub) => hoop(...place(hub), 18 * unit, 1.4 * unit)),
    bar(rear, pedals),
    bar(rear, [-7, 46]),
    bar([-7, 46], [30, 48]),
    bar(pedals, [30, 48]),
    bar(pedals, [-9, 55]),
    bar(front, [29, 55]),
    bar([29, 55], [39, 55]),
  ].join('');
}

/** Where a point of the figure lies in the drawing. */
function placing({ x, y, height, mirrored }: Figure) {
  const unit = height / 100;
  const side = mirrored ? -1 : 1;
  return ([px, py]: Point): Point => [x + px * unit * side, y - py * unit];
}

/** What lies over the figure of a fighter: gloves and shorts, and the hair. */
export function fightingGear(looks: Figure) {
  const { head, arms, legs }: Pose = poses[looks.pose];
  const place = placing(looks);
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
  const gloves = arms.map(([, elbow, hand]) =>
    flesh(
      [
        [...between(elbow, hand, 0.8), 2.4],
        [...between(elbow, hand, 1.05), 4],
        [...between(elbow, hand, 1.32), 2.6],
      ],
      place,
    ),
  );
  const shorts = legs.map(([hip, knee]) =>
    flesh(
      [
        [...between(hip, knee, -0.16), 5.4],
        [...between(hip, knee, 0.2), 6.2],
        [...between(hip, knee, 0.62), 6.4],
      ],
      place,
    ),
  );
  return {
    worn: [...gloves, ...shorts].join(''),
    hair: solid(hair.map(([px, py]) => place([hx + px, hy + py]))),
  };
}

/** A person as one dark shape. */
export function figure(looks: Figure): string {
  const { pose, height, dress, hair } = looks;
  const { head, arms, legs, facing = 0 }: Pose = poses[pose];
  const unit = height / 100;
  const place = placing(looks);

  const [[leftShoulder], [rightShoulder]] = arms;
  const [[leftHip], [rightHip]] = legs;
  const chest = between(leftShoulder, rightShoulder, 0.5);
  const hips = between(leftHip, rightHip, 0.5);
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
    flesh(joints, place),
  );
  const [hx, hy] = head;
  const around = (points: Point[]) => solid(points.map(([px, py]) => place([hx + px, hy + py])));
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
  if (hair === 'long')
    parts.push(
      around([
        [-6, 2],
        [-4, 8],
        [0, 9.5],
        [4, 8],
        [6, 2],
        [7, -12],
        [0, -15],
        [-7, -12],
      ]),
    );
  if (hair === 'bun')
    parts.push(
      around([
        [-4, 6],
        [-3, 10],
        [0, 12],
        [3, 10],
        [4, 6],
      ]),
    );
  if (hair === 'hat')
    parts.push(
      around([
        [-11, 3],
        [-5, 5],
        [-4, 11],
        [0, 10],
        [4, 11],
        [5, 5],
        [11, 3],
        [0, 1],
      ]),
    );
  if (hair === 'hood')
    parts.push(
      around([
        [-7, 0],
        [-5, 8],
        [0, 10.5],
        [5, 8],
        [7, 0],
        [9, -13],
        [-9, -13],
      ]),
    );
  if (dress) {
    const hem = dress === 'gown' ? 8 : 22;
    const wide = dress === 'gown' ? 17 : 12;
    const [cx, cy] = hips;
    parts.push(
      solid(
        [
          [cx - 8, cy + 12],
          [cx - 9, cy],
          [cx - wide, hem],
          [cx, hem - 2],
          [cx + wide, hem],
          [cx + 9, cy],
          [cx + 8, cy + 12],
        ].map(([px = 0, py = 0]) => place([px, py])),
        0.7,
      ),
    );
  }
  if (pose === 'riding') parts.push(bicycle(place, unit));
  return parts.join('');
}
