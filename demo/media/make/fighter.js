/*
 * Paints one fighter from a pose whose joints are measured from the feet, forwards and upwards, in
 * hundredths of the body height. Small helpers turn joints into lists of circles with a thickness,
 * and createOutline joins these into a single path. drawFighter sets up one transform from pose
 * units to pixels and then fills the parts from the far arm to the near arm, so the order of the
 * fills decides what is in front.
 */
import { interpolatePoints } from './fight.js';

const WHITE = '#f4f4f4';

/**
 * Adds the outline of a body part to a path. `joints` contains the position and the thickness of each
 * joint. All shapes are drawn in the same direction, so that the areas where they overlap are filled as
 * well.
 */
function addOutline(path, joints) {
  joints.forEach(([[x, y], size], index) => {
    // Without this move, the arc would be connected to the previous shape by a line.
    path.moveTo(x + size, y);
    path.arc(x, y, size, 0, 7);
    path.closePath();
    const next = joints[index + 1];
    if (!next) return;
    const [[toX, toY], toSize] = next;
    // Two joints in the same place have a distance of 0, and the fallback avoids dividing by it.
    const length = Math.hypot(toX - x, toY - y) || 1;
    // This vector is perpendicular to the bone. Its sign makes the corners run in the same
    // direction as the arcs; reversed, overlaps would cancel out under the nonzero fill rule and
    // leave holes.
    const [nx, ny] = [(toY - y) / length, (x - toX) / length];
    path.moveTo(x + nx * size, y + ny * size);
    path.lineTo(toX + nx * toSize, toY + ny * toSize);
    path.lineTo(toX - nx * toSize, toY - ny * toSize);
    path.lineTo(x - nx * size, y - ny * size);
    path.closePath();
  });
}

const createOutline = (...parts) => {
  const path = new Path2D();
  for (const joints of parts) addOutline(path, joints);
  return path;
};

const armOf = ([shoulder, elbow, hand]) => [
  [shoulder, 3.7],
  [interpolatePoints(shoulder, elbow, 0.5), 3.3],
  [elbow, 2.5],
  [interpolatePoints(elbow, hand, 0.35), 2.7],
  [hand, 1.9],
];

/**
 * Parts above 1 lie beyond the hand: with a forearm of 17.5, the last circle is centred 3.5 units
 * past it.
 */
const gloveOf = ([, elbow, hand]) => [
  [interpolatePoints(elbow, hand, 0.78), 2.6],
  [interpolatePoints(elbow, hand, 1.02), 4.2],
  [interpolatePoints(elbow, hand, 1.2), 3.7],
];

/**
 * Returns the joints of a leg. The toes point forwards, or in the direction of the shin during a kick.
 */
function legOf([hip, knee, ankle], kick = 0) {
  // Dividing by 24.5, the bone length that poseOf uses for legs, gives a vector of length 1. Both
  // numbers must change together.
  const shin = [ankle[0] - knee[0], ankle[1] - knee[1]].map((part) => part / 24.5);
  const [dx, dy] = interpolatePoints(
    [1, -0.16],
    [shin[0] - 0.4 * shin[1], shin[1] + 0.4 * shin[0]],
    kick,
  );
  return [
    [hip, 5],
    [interpolatePoints(hip, knee, 0.4), 5.1],
    [knee, 3.5],
    [interpolatePoints(knee, ankle, 0.35), 3.7],
    [ankle, 2],
    [[ankle[0] + dx * 3, ankle[1] + dy * 3], 1.9],
    [[ankle[0] + dx * 7.5, ankle[1] + dy * 7.5], 1.3],
  ];
}

const cuffOf = ([, elbow, hand]) => [
  [interpolatePoints(elbow, hand, 0.68), 2.5],
  [interpolatePoints(elbow, hand, 0.76), 2.7],
];

function beltOf({ chest, hips }) {
  const [x, y] = interpolatePoints(hips, chest, 0.2);
  // The belt is perpendicular to the line from hips to chest and a fifth of its length to each
  // side, so 30 units give 6 on either side.
  const [dx, dy] = [(chest[1] - hips[1]) / 5, (hips[0] - chest[0]) / 5];
  return [
    [[x - dx, y - dy], 1.3],
    [[x + dx, y + dy], 1.3],
  ];
}

const shortsOf = ([hip, knee]) => [
  [hip, 6],
  [interpolatePoints(hip, knee, 0.6), 6.2],
];

/** Draws a fighter. `size` is a hundredth of the fighter's height, in pixels. */
export function drawFighter(pen, { colour, skin, hair }, pose, size) {
  const { side, place, head, chest, hips, arms, legs, kick } = pose;
  pen.save();
  pen.translate(...place);
  pen.fillStyle = 'rgba(20, 26, 38, 0.34)';
  pen.beginPath();
  // The shadow is drawn before the scaling, so it is in pixels. A full kick moves it 48 pixels
  // forwards and narrows it from 108 to 72.
  pen.ellipse(48 * side * kick, -6, 108 - 36 * kick, 15, 0, 0, 7);
  pen.fill();
  // The negative y scale makes up positive, and side mirrors the fighter who looks to the left.
  pen.scale(side * size, -size);

  const torso = [
    [interpolatePoints(chest, head, 0.6), 3.2],
    [interpolatePoints(chest, head, 0.24), 4],
    [interpolatePoints(chest, hips, 0.02), 8],
    [interpolatePoints(chest, hips, 0.2), 8.8],
    [interpolatePoints(chest, hips, 0.6), 6.8],
    [hips, 7.2],
  ];
  const [farArm, nearArm] = arms;
  const [rearLeg, frontLeg] = legs;
  const legParts = [legOf(rearLeg, kick), legOf(frontLeg)];
  const paint = pen.createLinearGradient(0, 96, 0, 0);
  paint.addColorStop(0, skin[0]);
  paint.addColorStop(1, skin[1]);
  const face = [
    [[head[0], head[1] + 1.6], 5],
    [[head[0] + 1, head[1] - 2.6], 3.6],
  ];
  const body = createOutline(torso, face, ...arms.map(armOf), ...legParts);
  pen.save();
  // The pale silhouette is shifted slightly backwards and up, so only a thin rim of it remains
  // visible once the body is painted over it.
  pen.translate(-0.5, 0.9);
  pen.fillStyle = 'rgba(244, 250, 255, 0.9)';
  pen.fill(body);
  pen.restore();
  const fill = (style, ...parts) => {
    pen.fillStyle = style;
    pen.fill(createOutline(...parts));
  };
  fill(paint, armOf(farArm));
  fill(colour, gloveOf(farArm));
  fill(WHITE, cuffOf(farArm));
  fill(paint, ...legParts, torso, face);
  fill(hair, [
    [[head[0] - 3, head[1] + 1], 3.2],
    [[head[0] - 1.6, head[1] + 4.4], 3.5],
    [[head[0] + 2.2, head[1] + 5.4], 2.3],
  ]);
  fill(colour, shortsOf(rearLeg), shortsOf(frontLeg), [[hips, 7.4]]);
  fill(WHITE, beltOf(pose));
  // A darkened copy of the near arm, shifted back and down, has to be filled before the arm itself
  // to look like its shadow on the body.
  fill(
    'rgba(0, 0, 0, 0.16)',
    armOf(nearArm).map(([[ax, ay], thick]) => [[ax - 0.5, ay - 1], thick]),
  );
  fill(paint, armOf(nearArm));
  fill(colour, gloveOf(nearArm));
  fill(WHITE, cuffOf(nearArm));
  pen.restore();
}
