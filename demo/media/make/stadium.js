/*
 * Paints one frame of a football match, where `t` is the position in the clip. Places on the pitch
 * are kept as fractions of its length and width, and `project` turns them into image coordinates
 * and a scale, so that markings, players and ball share one perspective. Spectators, flashes and
 * players are created once, when the module loads, and their movement is calculated from `t`
 * alone. The stand, the lights and the pitch are painted first, then the players from far to near,
 * and finally the ball.
 */
import {
  ageOf,
  createMany,
  drawGlow,
  fillRows,
  fillShape,
  HEIGHT,
  interpolate,
  swing,
  verticalGradient,
  WIDTH,
} from './canvas.js';

/**
 * The far and near touchlines in image coordinates. The near one extends beyond the left edge of
 * the image, so its corner can't be seen.
 */
const FAR = { y: 262, left: 300, right: 980 };
const NEAR = { y: 676, left: -60, right: 1340 };

/**
 * Returns the coordinates and the scale in the image for a place on the pitch. `along` and `across` are
 * between 0 and 1.
 */
function project(along, across) {
  // The exponent squeezes the far half of the pitch, as distance does. The middle, `across` = 0.5,
  // gets a depth of about 0.4 and so y = 428, which leaves 166 pixels for the far half and 248 for
  // the near one.
  const depth = across ** 1.32;
  const left = interpolate(FAR.left, NEAR.left, depth);
  const right = interpolate(FAR.right, NEAR.right, depth);
  return [
    interpolate(left, right, along),
    interpolate(FAR.y, NEAR.y, depth),
    interpolate(0.5, 1.12, depth),
  ];
}

const TEAMS = ['#ff5d5d', '#3fd0ff'];

/** The players who pass the ball to each other, by their index. The last one passes it to the first. */
const passes = [0, 14, 3, 7, 12, 5, 18, 9, 2, 16];

/**
 * Spreads the players over a grid of five columns and four rows, each moved a little at random.
 * Player 7 is in column 2 and row 1, so he starts near 0.5 along and 0.37 across. Neighbouring
 * indexes belong to different teams.
 */
const players = createMany(20, 64, (roll, index) => {
  const [column, row] = [index % 5, Math.floor(index / 5)];
  return {
    team: index % 2,
    along: 0.12 + column * 0.19 + interpolate(-0.05, 0.05, roll()),
    across: 0.13 + row * 0.24 + interpolate(-0.05, 0.05, roll()),
    reach: interpolate(0.025, 0.07, roll()),
    times: 1 + Math.floor(roll() * 3),
    from: roll(),
  };
});

const crowd = createMany(900, 9, (roll) => ({
  x: WIDTH * roll(),
  row: Math.floor(roll() * 9),
  colour: ['#f2d4c2', '#ff7d7d', '#6fd9ff', '#c9b6f2', '#f6f1e6', '#7f78ad'][
    Math.floor(roll() * 6)
  ],
  from: roll(),
}));

const flashes = createMany(40, 77, (roll) => ({
  x: WIDTH * roll(),
  y: interpolate(120, 236, roll()),
  at: roll(),
}));

/**
 * Drawing, sorting and passing all get a player's place from here, so they agree within a frame.
 * The two directions swing at different rates, which keeps the player from running to and fro on a
 * straight line.
 */
const positionOf = ({ along, across, reach, times, from }, t) => [
  along + reach * swing(t, times, from),
  across + reach * 1.3 * swing(t, times + 1, from + 0.3),
];

function drawStand(pen, t) {
  fillRows(pen, verticalGradient(pen, 0, 110, ['#070b1e', '#141c3f']), 0, 110);
  fillRows(pen, verticalGradient(pen, 96, 250, ['#1a2148', '#2b3264']), 96, 250);
  // While the age goes from 0 to 1, the wave travels from -0.2 to 1.2 of the width. It starts and
  // ends outside the image, so its return to the start can't be seen.
  const wave = ageOf(t, 0, 2) * 1.4 - 0.2;
  for (const { x, row, colour, from } of crowd) {
    // Spectators at the crest rise by 11 pixels, those 5% of the width away by about 4.
    const rise = 11 * Math.exp(-(((x / WIDTH - wave) / 0.05) ** 2));
    pen.fillStyle = colour;
    pen.globalAlpha = 0.42 + row * 0.05;
    pen.fillRect(
      x,
      112 + row * 14.5 - rise + (from < 0.2 ? 1.5 * swing(t, 20, from * 5) : 0),
      6,
      8,
    );
  }
  pen.globalAlpha = 1;
  for (const { x, y, at } of flashes) {
    const light = Math.exp(-ageOf(t, at, 2) * 60);
    if (light > 0.03) drawGlow(pen, x, y, 26, '255, 255, 255', light);
  }
  fillRows(pen, '#0d1230', 244, 264);
  const text = 'KTX  SPORT     LIVE  TONIGHT     ';
  pen.font = '700 15px sans-serif';
  pen.textBaseline = 'middle';
  pen.fillStyle = '#ffd25e';
  // Must be measured after the font is set, because the width depends on it.
  const length = pen.measureText(text).width;
  // Starts left of the image and repeats the text until the width is filled. A shift by one whole
  // length looks the same as no shift, so the text can start again without a jump.
  for (let x = -length * ageOf(t, 0, 3); x < WIDTH; x += length) pen.fillText(text, x, 254.5);
}

function drawLights(pen, t) {
  for (const x of [150, 470, 810, 1130]) {
    drawGlow(pen, x, 40, 250, '222, 234, 255', 0.5 + 0.02 * swing(t, 3, x));
    pen.fillStyle = '#2a3158';
    pen.fillRect(x - 46, 24, 92, 30);
    pen.fillStyle = '#fbfdff';
    for (let lamp = 0; lamp < 10; lamp++) {
      pen.beginPath();
      pen.arc(x - 36 + (lamp % 5) * 18, 32 + Math.floor(lamp / 5) * 14, 5.4, 0, 7);
      pen.fill();
    }
  }
}

/**
 * Joins the projected points with straight lines. That is exact for lines along or across the
 * pitch, but a curve needs many points.
 */
function line(pen, points) {
  pen.beginPath();
  for (const [along, across] of points) {
    const [x, y] = project(along, across);
    pen.lineTo(x, y);
  }
  pen.stroke();
}

/**
 * The first corner is repeated to close the outline.
 */
const box = (left, right, top, bottom) => [
  [left, top],
  [right, top],
  [right, bottom],
  [left, bottom],
  [left, top],
];

function drawPitch(pen) {
  fillRows(pen, verticalGradient(pen, 262, HEIGHT, ['#14432f', '#1f6a41']), 262);
  for (let stripe = 0; stripe < 12; stripe++) {
    const [from, to] = [stripe / 12, (stripe + 1) / 12];
    fillShape(
      pen,
      verticalGradient(
        pen,
        FAR.y,
        NEAR.y,
        stripe % 2 ? ['#2f8a4d', '#3da55a'] : ['#287c45', '#349651'],
      ),
      [project(from, 0), project(to, 0), project(to, 1), project(from, 1)],
    );
  }
  pen.strokeStyle = 'rgba(255, 255, 255, 0.8)';
  pen.lineWidth = 3;
  line(pen, box(0.004, 0.996, 0.005, 0.995));
  line(pen, [
    [0.5, 0.005],
    [0.5, 0.995],
  ]);
  for (const side of [0.004, 0.996]) {
    // Measures from the goal line into the pitch: a reach of 0.15 gives 0.154 on the left and
    // 0.846 on the right.
    const inside = (reach) => side + (side < 0.5 ? reach : -reach);
    line(pen, box(side, inside(0.15), 0.2, 0.8));
    line(pen, box(side, inside(0.055), 0.36, 0.64));
  }
  // 48 short lines need 49 points, the last of which meets the first.
  const circle = Array.from({ length: 49 }, (_, index) => {
    const angle = (index / 48) * 2 * Math.PI;
    return [0.5 + 0.085 * Math.cos(angle), 0.5 + 0.135 * Math.sin(angle)];
  });
  line(pen, circle);
}

function drawPlayer(pen, t, player) {
  const [x, y, size] = project(...positionOf(player, t));
  const stride = swing(t, 30, player.from);
  pen.save();
  pen.translate(x, y);
  // The origin is now at the player's feet, so negative y values are above the ground, and all
  // sizes below shrink with distance.
  pen.scale(size, size);
  pen.fillStyle = 'rgba(6, 30, 18, 0.4)';
  pen.beginPath();
  pen.ellipse(8, 1, 20, 5, 0, 0, 7);
  pen.fill();
  pen.strokeStyle = '#f3dcc8';
  pen.lineCap = 'round';
  pen.lineWidth = 5;
  pen.beginPath();
  pen.moveTo(0, -20);
  pen.lineTo(8 * stride, -1);
  pen.moveTo(0, -20);
  pen.lineTo(-8 * stride, -1);
  pen.stroke();
  pen.strokeStyle = TEAMS[player.team];
  pen.lineWidth = 12;
  pen.beginPath();
  pen.moveTo(0, -24);
  pen.lineTo(0, -37);
  pen.stroke();
  pen.fillStyle = '#3a2a2a';
  pen.beginPath();
  pen.arc(0, -50, 6, 0, 7);
  pen.fill();
  pen.restore();
}

function drawBall(pen, t) {
  // Each pass takes an equal part of the clip. For `t` = 0.25, `step` is 2.5, so the ball is on
  // its way from player 3 to player 7, with `part` = 0.75.
  const step = t * passes.length;
  const index = Math.floor(step) % passes.length;
  const [from, to] = [index, (index + 1) % passes.length].map((at) =>
    positionOf(players[passes[at]], t),
  );
  // The ball arrives after two thirds of the step and then stays with the receiver. As both ends
  // follow the moving players, the next pass begins exactly where this one ended.
  const part = Math.min(1, (step % 1) * 1.5);
  const [x, y, size] = project(
    interpolate(from[0], to[0], part) + 0.008,
    interpolate(from[1], to[1], part) + 0.01,
  );
  pen.fillStyle = 'rgba(6, 30, 18, 0.4)';
  pen.beginPath();
  pen.ellipse(x + 2, y + 1, 8 * size, 3 * size, 0, 0, 7);
  pen.fill();
  pen.fillStyle = '#ffffff';
  pen.beginPath();
  // The ball rises in an arc that is highest halfway, while its shadow stays on the ground.
  pen.arc(x, y - 6 * size - 62 * size * Math.sin(part * Math.PI), 6 * size, 0, 7);
  pen.fill();
}

/** Draws an evening match under floodlights, seen from high up in the stand. */
export function stadium(pen, t) {
  drawStand(pen, t);
  drawLights(pen, t);
  drawPitch(pen);
  // Sorts a copy, because `passes` refers to players by their index in the original order.
  const byDistance = [...players].sort((a, b) => positionOf(a, t)[1] - positionOf(b, t)[1]);
  for (const player of byDistance) drawPlayer(pen, t, player);
  drawBall(pen, t);
}
