/*
 * Paints one picture of a bay for a given t, layer by layer from back to front, with each layer
 * covering the ones before it. Clouds, glitter, gulls and grass get their random values once, when
 * the module loads, and are only read afterwards, so nothing is carried from one picture to the
 * next. Movement comes from feeding t and each item's own offset into ageOf and swing. The
 * horizon, the sun and the lamp are fixed points that several layers measure from, so moving one
 * shifts all shapes tied to it.
 */
import {
  ageOf,
  createMany,
  createRidge,
  drawGlow,
  fillBelow,
  fillRows,
  fillShape,
  HEIGHT,
  interpolate,
  swing,
  verticalGradient,
  WIDTH,
} from './canvas.js';

const HORIZON = 418;
const SUN = { x: 842, y: 398 };
const LAMP = { x: 236, y: 214 };

const clouds = createMany(15, 11, (roll) => ({
  x: interpolate(-160, WIDTH, roll()),
  y: interpolate(90, 372, roll() ** 0.8),
  width: interpolate(150, 430, roll()),
  from: roll(),
}));

const glitter = createMany(150, 23, (roll) => {
  // The power crowds the streaks near the horizon: a roll of 0.5 gives a depth of about 0.33 and a
  // y of about 494, not 531. Spread, width and height grow with the same depth, which gives the
  // water its perspective. Adding two rolls favours the column below the sun.
  const depth = roll() ** 1.6;
  return {
    y: interpolate(HORIZON + 4, 640, depth),
    x: SUN.x + (roll() + roll() - 1) * interpolate(60, 330, depth),
    width: interpolate(10, 74, depth) * interpolate(0.6, 1.2, roll()),
    height: interpolate(1.4, 5, depth),
    times: 3 + Math.floor(roll() * 5),
    from: roll(),
  };
});

/**
 * The steps per index (0.018 and 15) are larger than the random parts (0.01 and 12), so the gulls
 * stay in order along a slanted line.
 */
const gulls = createMany(6, 5, (roll, index) => ({
  from: 0.56 - index * 0.018 - roll() * 0.01,
  y: 176 + index * 15 + roll() * 12,
  size: interpolate(11, 16, roll()),
  beat: roll(),
}));

const grass = createMany(120, 41, (roll) => ({
  x: interpolate(-20, WIDTH + 20, roll()),
  height: interpolate(22, 74, roll() ** 1.5),
  lean: interpolate(-8, 14, roll()),
  from: roll(),
}));

/**
 * The cliffs and the grass read this one ridge at x, x + 300 and x + 500, so that their outlines
 * differ.
 */
const cliff = createRidge(7, 16, 6);
const islands = createRidge(19, 34, 4);

function drawSky(pen, t) {
  fillRows(
    pen,
    verticalGradient(pen, 0, HORIZON, ['#1b2a52', '#4a4f86', '#b4688a', '#f39a6b', '#ffd9a0']),
  );
  drawGlow(pen, SUN.x, SUN.y, 520, '255, 196, 120', 0.62 + 0.05 * swing(t));
  for (const { x, y, width, from } of clouds) {
    const life = ageOf(t, from);
    // Lower clouds have a higher value here, which makes them flatter and, beyond 0.6 (y above
    // about 251), more yellow.
    const warm = y / HORIZON;
    pen.save();
    pen.translate(x + life * 90, y);
    pen.scale(width / 100, interpolate(7, 13, 1 - warm) / 100);
    // The opacity is zero when life is 0 or 1, so the jump back by 90 pixels can't be seen.
    drawGlow(
      pen,
      50,
      0,
      100,
      warm > 0.6 ? '255, 214, 170' : '226, 160, 176',
      Math.sin(life * Math.PI) * 0.75,
    );
    pen.restore();
  }
  pen.fillStyle = '#fff3d6';
  pen.beginPath();
  // An angle of 7 is more than a full turn of about 6.28, and canvas then draws a complete circle.
  pen.arc(SUN.x, SUN.y, 40, 0, 7);
  pen.fill();
}

function drawSea(pen, t) {
  fillRows(
    pen,
    verticalGradient(pen, HORIZON, HEIGHT, ['#f0a578', '#a3688c', '#4c4a7d', '#26305c']),
    HORIZON,
  );
  for (const { x, y, width, height, times, from } of glitter) {
    const light = Math.max(0, swing(t, times, from));
    pen.fillStyle = `rgba(255, 232, 190, ${0.85 * light})`;
    // A streak shrinks to half its width as it fades, and subtracting half the reach below keeps
    // it centred.
    const reach = width * (0.5 + light / 2);
    pen.fillRect(x - reach / 2 + 6 * swing(t, 1, from), y, reach, height);
  }
}

function drawSwell(pen, t) {
  const swells = [
    [560, 5, 'rgba(58, 58, 106, 0.35)', 3, 2],
    [604, 7, 'rgba(44, 48, 94, 0.5)', 2, -2],
    [650, 9, 'rgba(30, 38, 78, 0.75)', 2, 3],
  ];
  for (const [y, size, colour, waves, speed] of swells) {
    fillBelow(pen, colour, (x) => {
      // The two swings move in opposite directions, and the factor 2.7 keeps their crests from
      // lining up regularly. The speeds are whole numbers, so t * speed grows by a whole number
      // while t goes from 0 to 1.
      const phase = (x / WIDTH) * waves;
      return y + size * swing(phase - t * speed) + size * 0.5 * swing(phase * 2.7 + t * speed);
    });
  }
}

function drawLighthouse(pen, t) {
  const turn = swing(t, 4, 0.25);
  // This is the same swing as the turn without its offset of 0.25, so the lamp flares while the
  // beam is short. The power keeps the flare brief: 0.9 becomes 0.43, but 0.5 only 0.004.
  const facing = Math.max(0, swing(t, 4)) ** 8;
  // A negative reach points the beam to the left. The gradient and the shape must both use it, or
  // the fade would run the wrong way.
  const reach = 620 * turn;
  const beam = pen.createLinearGradient(LAMP.x, 0, LAMP.x + reach, 0);
  beam.addColorStop(0, `rgba(255, 240, 200, ${0.5 * Math.abs(turn)})`);
  beam.addColorStop(1, 'rgba(255, 240, 200, 0)');
  fillShape(pen, beam, [
    [LAMP.x, LAMP.y - 3],
    [LAMP.x + reach, LAMP.y - 46],
    [LAMP.x + reach, LAMP.y + 36],
    [LAMP.x, LAMP.y + 3],
  ]);
  const tower = pen.createLinearGradient(LAMP.x - 20, 0, LAMP.x + 20, 0);
  tower.addColorStop(0, '#55456e');
  tower.addColorStop(1, '#e9b6a0');
  fillShape(pen, tower, [
    [LAMP.x - 11, LAMP.y + 14],
    [LAMP.x + 11, LAMP.y + 14],
    [LAMP.x + 18, LAMP.y + 130],
    [LAMP.x - 18, LAMP.y + 130],
  ]);
  pen.fillStyle = '#a8434f';
  // The half widths follow the taper of the tower, which widens from 11 to 18, so the stripes end
  // near its edges.
  for (const [top, half] of [
    [40, 13.5],
    [84, 16],
  ]) {
    pen.fillRect(LAMP.x - half, LAMP.y + top, 2 * half, 20);
  }
  pen.fillStyle = '#2c2a4d';
  pen.fillRect(LAMP.x - 15, LAMP.y + 9, 30, 6);
  pen.fillRect(LAMP.x - 9, LAMP.y - 9, 18, 18);
  fillShape(pen, '#2c2a4d', [
    [LAMP.x - 13, LAMP.y - 9],
    [LAMP.x, LAMP.y - 23],
    [LAMP.x + 13, LAMP.y - 9],
  ]);
  pen.fillStyle = '#fff2c4';
  pen.fillRect(LAMP.x - 6, LAMP.y - 7, 12, 14);
  drawGlow(pen, LAMP.x, LAMP.y, 60 + 150 * facing, '255, 240, 200', 0.45 + 0.55 * facing);
}

function drawBoat(pen, t) {
  pen.save();
  pen.translate(interpolate(330, 1120, t), 478 + 2.5 * swing(t, 6));
  pen.rotate(0.035 * swing(t, 5));
  pen.fillStyle = 'rgba(38, 34, 72, 0.35)';
  pen.fillRect(-44, 16, 92, 4);
  fillShape(pen, '#2a2650', [
    [-40, 0],
    [46, -2],
    [34, 15],
    [-30, 15],
  ]);
  fillShape(pen, '#fbe3c6', [
    [2, -6],
    [2, -92],
    [42, -9],
  ]);
  fillShape(pen, '#d98f86', [
    [-3, -6],
    [-3, -78],
    [-32, -8],
  ]);
  pen.restore();
}

function drawIslands(pen) {
  // Where the inner value is below 8, the edge lies under the horizon and the sea, painted later,
  // hides it. The land peaks around x = 1010 and loses one pixel of height for every 9 pixels of
  // distance.
  fillBelow(
    pen,
    '#b5788a',
    (x) => HORIZON + 8 - Math.max(0, islands(x) + 34 - Math.abs(x - 1010) / 9),
  );
}

function drawCliffs(pen) {
  // Right of x = 372 the edge is the bottom of the picture, so nothing is filled there. From 290
  // on, the power term makes the cliff drop ever more steeply: at 350 it is about 141 pixels
  // lower.
  fillBelow(pen, verticalGradient(pen, 330, 560, ['#5f4a74', '#2a2a55']), (x) =>
    x > 372 ? HEIGHT : 338 + cliff(x) * 0.5 + Math.max(0, x - 290) ** 1.42 * 0.42,
  );
  fillBelow(
    pen,
    verticalGradient(pen, 400, 620, ['#4b3c66', '#20244a']),
    (x) => (x < 1050 ? HEIGHT : 404 + cliff(x + 300) + Math.max(0, 1122 - x) ** 1.6 * 0.36),
    4,
  );
}

function drawGulls(pen, t) {
  pen.strokeStyle = '#3a3560';
  pen.lineWidth = 2.6;
  pen.lineCap = 'round';
  for (const { from, y, size, beat } of gulls) {
    // The path begins and ends 60 pixels outside the picture, more than a gull's size, so the
    // restart is out of sight.
    const x = interpolate(-60, WIDTH + 60, ageOf(t, from));
    const wing = size * (0.25 + 0.45 * swing(t, 22, beat));
    const height = y + 12 * swing(t, 2, beat);
    pen.beginPath();
    pen.moveTo(x - size, height - wing);
    pen.quadraticCurveTo(x - size * 0.35, height - wing * 0.9, x, height);
    pen.quadraticCurveTo(x + size * 0.35, height - wing * 0.9, x + size, height - wing);
    pen.stroke();
  }
}

function drawGrass(pen, t) {
  const edge = (x) => 690 + cliff(x + 500) * 0.8 - 26 * Math.max(0, 1 - x / 520);
  fillBelow(pen, '#141733', edge);
  pen.strokeStyle = '#141733';
  pen.lineWidth = 3;
  for (const { x, height, lean, from } of grass) {
    // Subtracting x / WIDTH delays the swing towards the right, so gusts seem to run through the
    // grass. The random part is kept to a quarter so that neighbours still move together.
    const tip = lean + 9 * swing(t, 4, from * 0.25 - x / WIDTH);
    // The blades start below the edge, in the same colour as the ground, which hides their ends.
    const foot = edge(x) + 6;
    pen.beginPath();
    pen.moveTo(x, foot);
    pen.quadraticCurveTo(x, foot - height * 0.6, x + tip, foot - height);
    pen.stroke();
  }
}

/** Draws a bay at dawn, with a lighthouse, a sailing boat and gulls. */
export function coast(pen, t) {
  drawSky(pen, t);
  drawIslands(pen);
  drawSea(pen, t);
  // The boat comes before the cliffs, which cover part of it near both ends of its course.
  drawBoat(pen, t);
  drawSwell(pen, t);
  drawCliffs(pen);
  drawLighthouse(pen, t);
  drawGulls(pen, t);
  drawGrass(pen, t);
}
