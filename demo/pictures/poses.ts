import type { Point } from './path';

export type Limb = readonly [root: Point, bend: Point, end: Point];

type Joints = readonly [number, number, number, number, number, number];

export interface Pose {
  head: Point;
  arms: readonly [Limb, Limb];
  legs: readonly [Limb, Limb];
  /** The direction of the toes: 1 is to the right, 0 towards the viewer. */
  facing: 1 | 0;
}

const limb = ([a, b, c, d, e, f]: Joints): Limb => [
  [a, b],
  [c, d],
  [e, f],
];

/**
 * Creates a pose from the coordinates of the joints: three points for each arm from the shoulder on,
 * and three for each leg from the hip on.
 */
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

/** The poses of figures. Coordinates are relative to the feet, in hundredths of the figure's height. */
export const poses = {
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
  /** Holding a glass-blower's pipe in front of the mouth. */
  blowingGlass: pose(
    [3, 91],
    [-5, 79, 8, 65, 21, 82],
    [8, 79, 22, 63, 38, 73],
    [-5, 50, -10, 27, -14, 3],
    [4, 50, 10, 27, 13, 3],
    1,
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
  /** Head down. The origin is at the hands instead of the feet. */
  diving: pose(
    [0, 24],
    [-8, 37, -8, 18, -2, 1],
    [8, 37, 8, 18, 2, 1],
    [-4, 66, -3.5, 89, -2, 112],
    [4, 66, 3.5, 89, 2, 112],
  ),
  /** Leaning forward above the skis during a ski jump. */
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
