/*
 * Paints one frame of a fight in a boxing ring, where `t` is the position in the clip. The people
 * in the hall and the camera flashes are created once, when the module loads, so that every frame
 * shows the same ones and `t` only moves them. Each step paints over the one before: the dark
 * hall, the lamps, the ring and then the fighters. The ring's perspective comes from two
 * constants, the horizon and the far edge of the floor, from which the near ends of the floor and
 * ropes are calculated.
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
import { FEET_Y, fightAt, UNIT } from './fight.js';
import { drawFighter } from './fighter.js';

const EYE = WIDTH / 2;
/**
 * The far edge of the ring's floor: its y coordinate, and the distance from its middle to its corners.
 */
const FAR = { y: 438, half: 392 };
const HORIZON = 228;

const corners = ['#d3202f', '#1f5fd6'];

const fighters = [
  { colour: corners[0], skin: ['#b97a55', '#6d3f2b'], hair: '#1d1412' },
  { colour: corners[1], skin: ['#e2b08d', '#9a6249'], hair: '#5b3a1c' },
];

const crowd = createMany(620, 21, (roll) => ({
  x: WIDTH * roll(),
  row: Math.floor(roll() * 7),
  colour: ['#e8c9b4', '#c98d78', '#8fb3d9', '#b7a4d8', '#efe7d8'][Math.floor(roll() * 5)],
  from: roll(),
}));

const flashes = createMany(16, 5, (roll) => ({
  x: WIDTH * roll(),
  y: interpolate(236, 400, roll()),
  at: roll(),
}));

function drawHall(pen, t) {
  fillRows(pen, verticalGradient(pen, 0, FAR.y, ['#04060d', '#0b1020', '#182038']));
  // Rows with a higher number are lower in the image and have larger heads, so they must be
  // painted last to cover the rows behind. Row 0 is at y = 236 with size 6, row 6 at y = 410 with
  // size 12.6.
  crowd.sort((one, other) => one.row - other.row);
  for (const { x, row, colour, from } of crowd) {
    const size = 6 + row * 1.1;
    const rise = from < 0.12 ? 2.5 * swing(t, 20, from * 9) : 0;
    const y = 236 + row * 29 + rise;
    const light = 1 - Math.abs(x - EYE) / WIDTH;
    // The end angle of 7 is more than a full turn (about 6.28), so the arc is a closed circle.
    const disc = (paint, opacity, radius, lower) => {
      pen.globalAlpha = opacity;
      pen.fillStyle = paint;
      pen.beginPath();
      pen.arc(x, y + lower, radius, 0, 7);
      pen.fill();
    };
    // Opaque dark shoulders and a dark head hide the people behind. The colour that follows is
    // translucent and couldn't do that by itself.
    disc('#0c1224', 1, size * 1.7, size * 2.3);
    disc('#0c1224', 1, size, 0);
    disc(colour, (0.16 + row * 0.04) * light, size, 0);
  }
  pen.globalAlpha = 1;
  for (const { x, y, at } of flashes) {
    // The flash fades exponentially. Its light falls below 0.03 when the age is about 0.039, and
    // from then on nothing is drawn.
    const light = Math.exp(-ageOf(t, at) * 90);
    if (light > 0.03) drawGlow(pen, x, y, 30, '255, 255, 255', light);
  }
}

function drawLamps(pen) {
  const beam = pen.createLinearGradient(0, 60, 0, 520);
  beam.addColorStop(0, 'rgba(214, 232, 255, 0.4)');
  beam.addColorStop(1, 'rgba(214, 232, 255, 0.03)');
  fillShape(pen, beam, [
    [EYE - 230, 62],
    [EYE + 230, 62],
    [EYE + 560, 520],
    [EYE - 560, 520],
  ]);
  drawGlow(pen, EYE, 56, 420, '214, 232, 255', 0.5);
  pen.fillStyle = '#05070e';
  pen.fillRect(EYE - 262, 20, 524, 10);
  pen.fillRect(EYE - 246, 42, 492, 26);
  pen.fillStyle = '#ffffff';
  for (let lamp = 0; lamp < 8; lamp++) pen.fillRect(EYE - 236 + lamp * 60, 47, 52, 16);
}

/**
 * Moves a point of the far edge towards the viewer. All lines in this direction meet at the horizon,
 * behind the ring.
 */
const towardsViewer = ([x, y]) => [EYE + (x - EYE) * 4, HORIZON + (y - HORIZON) * 4];

function drawRing(pen) {
  const posts = [EYE - FAR.half, EYE + FAR.half];
  const edge = posts.map((x) => [x, FAR.y]);
  // The near corners are added in reverse order so that the outline goes around the floor instead
  // of crossing itself. The left one is at x = EYE - 1568 and y = 228 + 210 * 4 = 1068.
  fillShape(pen, verticalGradient(pen, FAR.y, HEIGHT, ['#dfe6ee', '#a3aebd']), [
    ...edge,
    ...edge.map(towardsViewer).reverse(),
  ]);
  pen.save();
  pen.translate(EYE, FEET_Y);
  // Flattens the circle and the text so that they seem to lie on the floor: the radius of 330
  // stays 330 across but becomes about 86 in height.
  pen.scale(1, 0.26);
  pen.strokeStyle = 'rgba(52, 78, 120, 0.3)';
  pen.lineWidth = 12;
  pen.beginPath();
  pen.arc(0, 0, 330, 0, 7);
  pen.stroke();
  pen.fillStyle = 'rgba(52, 78, 120, 0.3)';
  pen.font = '800 118px sans-serif';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillText('KTX', 0, 0);
  pen.restore();
  pen.lineWidth = 7;
  pen.lineJoin = 'round';
  [corners[0], '#f4f4f4', corners[1]].forEach((colour, index) => {
    // The ropes are 168, 112 and 56 above the floor, from top to bottom.
    const ends = posts.map((x) => [x, FAR.y - 56 * (3 - index)]);
    pen.strokeStyle = colour;
    pen.beginPath();
    // Goes from the near left over both posts to the near right. After `beginPath`, the first
    // `lineTo` only sets the starting point.
    for (const [x, y] of [towardsViewer(ends[0]), ...ends, towardsViewer(ends[1])])
      pen.lineTo(x, y);
    pen.stroke();
  });
  // The posts come after the ropes to cover the places where these bend.
  posts.forEach((x, index) => {
    pen.fillStyle = '#8e97a6';
    pen.fillRect(x - 6, FAR.y - 194, 12, 200);
    pen.fillStyle = corners[index];
    pen.fillRect(x - 15, FAR.y - 180, 30, 146);
    pen.fillStyle = 'rgba(255, 255, 255, 0.25)';
    pen.fillRect(x - 15, FAR.y - 180, 9, 146);
  });
}

/** Draws two fighters under the lamps, seen from the edge of the ring. */
export function ring(pen, t) {
  drawHall(pen, t);
  drawLamps(pen);
  drawRing(pen);
  for (const pose of fightAt(t)) {
    // The scale is 1 for feet at `FEET_Y` and shrinks towards 0 at the horizon, in line with the
    // perspective of the floor.
    const nearness = (pose.place[1] - HORIZON) / (FEET_Y - HORIZON);
    drawFighter(pen, fighters[pose.fighter], pose, UNIT * nearness);
  }
}
