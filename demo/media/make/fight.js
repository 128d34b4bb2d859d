import { interpolate, swing, WIDTH } from './canvas.js';

const CLIP_SECONDS = 20;

/** The y coordinate of the fighters' feet when both stand in the middle of the ring. */
export const FEET_Y = 604;
/** A hundredth of a fighter's height in pixels, for a fighter in the middle of the ring. */
export const UNIT = 4.3;

/** The direction in which each fighter looks: 1 is to the right, -1 is to the left. */
const sides = [1, -1];

/** All strikes of the fight: the index of the fighter, the time in seconds and the kind of strike. */
const strikes = [
  [0, 1.2, 'jab'],
  [0, 1.8, 'jab'],
  [0, 2.8, 'cross'],
  [1, 4, 'jab'],
  [1, 4.5, 'cross'],
  [0, 6.2, 'jab'],
  [0, 7.85, 'kick'],
  [1, 9.6, 'jab'],
  [1, 10.1, 'jab'],
  [0, 11.4, 'jab'],
  [1, 12.85, 'kick'],
  [0, 14.6, 'jab'],
  [0, 15.1, 'cross'],
  [1, 16.5, 'jab'],
  [1, 17.8, 'jab'],
  [1, 18.3, 'cross'],
];

const lengths = { jab: 0.46, cross: 0.56, kick: 0.95 };

const smooth = (part) => {
  const inside = Math.min(Math.max(part, 0), 1);
  return inside * inside * (3 - 2 * inside);
};

/**
 * Returns how far a fighter's arm or leg is extended for a strike: 0 at rest, 1 when the strike lands.
 */
function reachOf(fighter, kind, t, late = 0) {
  const length = lengths[kind];
  const reaches = strikes
    .filter(([who, , how]) => who === fighter && how === kind)
    .map(([, at]) => {
      const part = ((t * CLIP_SECONDS - at - late + CLIP_SECONDS) % CLIP_SECONDS) / length;
      return smooth(part / 0.36) * (1 - smooth((part - 0.5) / 0.5));
    });
  return Math.max(0, ...reaches);
}

const STEPS = 36;

/**
 * Returns the time for which a foot's position is calculated, as a fraction of the clip. It only
 * changes while the foot takes a step, so that feet don't slide across the floor.
 */
function steppedTime(t, from, to) {
  const step = t * STEPS;
  return (Math.floor(step) + smooth(((step % 1) - from) / (to - from))) / STEPS;
}

/** Returns the coordinates of a fighter. The fighters circle each other, and their distance changes. */
function positionOf(fighter, t) {
  const side = sides[fighter];
  const turn = 0.5 * swing(t, 1) + 0.24 * swing(t, 3, 0.2);
  const apart = 146 + 15 * swing(t, 4, 0.1);
  return [
    WIDTH / 2 + 62 * swing(t, 1, 0.3) + 26 * swing(t, 2) - side * apart * Math.cos(turn),
    FEET_Y + side * 52 * Math.sin(turn),
  ];
}

export const interpolatePoints = ([ax, ay], [bx, by], part) => [
  interpolate(ax, bx, part),
  interpolate(ay, by, part),
];

/**
 * Returns the three joints of an arm or leg, such as shoulder, elbow and hand. Its two bones have the
 * same length.
 */
function jointsOf([ax, ay], [bx, by], bone, side) {
  const wanted = Math.hypot(bx - ax, by - ay);
  const length = Math.min(wanted, 1.98 * bone);
  const [dx, dy] = [(bx - ax) / wanted, (by - ay) / wanted];
  const out = side * Math.sqrt(bone ** 2 - (length / 2) ** 2);
  return [
    [ax, ay],
    [ax + (dx * length) / 2 - dy * out, ay + (dy * length) / 2 + dx * out],
    [ax + dx * length, ay + dy * length],
  ];
}

/**
 * Returns the positions of a fighter's joints. They are measured from the feet, forwards and upwards,
 * in hundredths of the fighter's height.
 */
function poseOf(fighter, t) {
  const [jab, cross, kick] = ['jab', 'cross', 'kick'].map((kind) => reachOf(fighter, kind, t));
  const other = 1 - fighter;
  const guarded = Math.max(...['cross', 'kick'].map((kind) => reachOf(other, kind, t, 0.04)));
  const dodge = Math.max(guarded, 0.6 * reachOf(other, 'jab', t, 0.04));
  const side = sides[fighter];
  const place = positionOf(fighter, steppedTime(t, 0, 1));
  const [bodyX, bodyY] = place;
  const foot = (x, from, to) => {
    const [footX, footY] = positionOf(fighter, steppedTime(t, from, to));
    const lift = Math.sin(Math.PI * smooth((((t * STEPS) % 1) - from) / (to - from)));
    return [x + (side * (footX - bodyX)) / UNIT, 3 + 2.2 * lift + (bodyY - footY) / UNIT];
  };
  const breath = swing(t, STEPS, fighter * 0.3);
  const lean = 5 * jab + 8 * cross - 13 * kick - 7 * dodge;
  const hips = [2 * jab + 3 * cross + 2 * kick - 2 * dodge, 46 + 0.8 * breath - 2 * dodge];
  const chest = [hips[0] + 2 + lean, 76 + breath - 1.5 * cross - 2 * kick - 2.5 * dodge];
  const head = [chest[0] + 4 + 0.2 * lean, chest[1] + 12 - 1.5 * dodge];
  const turn = 7 * cross - 4 * jab;
  const shoulders = [
    [chest[0] - 6 + turn, chest[1]],
    [chest[0] + 7 - turn, chest[1]],
  ];
  const guard = [
    [head[0] + 6, head[1] - 13 + 8 * guarded + 0.8 * breath],
    [head[0] + 15 - 6 * guarded, head[1] - 9 + 7 * guarded - breath],
  ];
  const chin = [chest[0] + 46, 84];
  const rear = foot(-21, 0.45, 0.95);
  const raised = interpolatePoints(
    interpolatePoints(rear, [14, 40], smooth(kick * 2)),
    [44, 76],
    smooth(kick * 2 - 1),
  );
  return {
    fighter,
    side,
    place,
    head,
    chest,
    hips,
    arms: [
      jointsOf(shoulders[0], interpolatePoints(guard[0], chin, cross), 17.5, -1),
      jointsOf(shoulders[1], interpolatePoints(guard[1], chin, jab), 17.5, -1),
    ],
    kick,
    legs: [
      jointsOf([hips[0] - 4, hips[1]], raised, 24.5, 1),
      jointsOf([hips[0] + 4, hips[1]], foot(15, 0.05, 0.55), 24.5, 1),
    ],
  };
}

/**
 * Returns the poses of both fighters. The one who is farther away comes first, so that the other one is
 * drawn in front.
 */
export const fightAt = (t) =>
  sides
    .map((_, fighter) => poseOf(fighter, t))
    .sort(({ place: [, one] }, { place: [, other] }) => one - other);
