/*
 * Paints one picture of a mountain storm for a given t, from the sky through three ranges with
 * mist between them to the cabin and the rain. Random shapes are created once at load time and are
 * only read while drawing. The lightning links the layers: mountains adds up the flashes of both
 * bolts into one brightness, which lightens the sky, thins the clouds and whitens the snow. The
 * cabin's position also shapes the hill and keeps the pines at a distance.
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

const CABIN = { x: 866, y: 548 };

const ranges = [
  { line: createRidge(4, 190, 7), foot: 330, colours: ['#8fa3c4', '#6d84ab'] },
  { line: createRidge(15, 170, 7), foot: 420, colours: ['#5f7699', '#4a6188'] },
  { line: createRidge(27, 130, 7), foot: 505, colours: ['#3c5274', '#2d4263'] },
];
const hill = createRidge(33, 26, 6);
/**
 * The bell curve raises the ground by 44 pixels under the cabin and by about 16 at a distance of
 * 190, so the cabin stands on a knoll. Pines take their foot from the same function.
 */
const slope = (x) => 590 + hill(x) - 44 * Math.exp(-(((x - CABIN.x) / 190) ** 2));

const clouds = createMany(26, 2, (roll) => ({
  x: interpolate(-260, WIDTH, roll()),
  y: interpolate(10, 190, roll()),
  width: interpolate(240, 520, roll()),
  height: interpolate(36, 84, roll()),
  isDark: roll() < 0.55,
  from: roll(),
}));

const mist = createMany(16, 13, (roll) => ({
  x: interpolate(-300, WIDTH, roll()),
  y: interpolate(350, 560, roll()),
  width: interpolate(300, 620, roll()),
  from: roll(),
}));

/**
 * Fewer than 54 pines can remain, because those within 74 pixels of the cabin's centre are
 * dropped. Its roof reaches 56 pixels to each side.
 */
const pines = createMany(54, 52, (roll) => ({
  x: interpolate(-20, WIDTH + 20, roll()),
  height: interpolate(46, 122, roll() ** 1.4),
  from: roll(),
})).filter(({ x }) => Math.abs(x - CABIN.x) > 74);

const rain = createMany(90, 71, (roll) => ({
  x: interpolate(-100, WIDTH + 200, roll()),
  from: roll(),
  times: 26 + Math.floor(roll() * 8),
  length: interpolate(24, 46, roll()),
}));

const bolts = [
  { at: 0.23, x: 660, seed: 6 },
  { at: 0.71, x: 1068, seed: 17 },
].map((bolt) => {
  // This copy of x wanders from point to point, each step starting where the last one ended, while
  // bolt.x keeps the start. The eleven points go down from y = 120 to 340.
  let { x } = bolt;
  const points = createMany(11, bolt.seed, (roll, index) => {
    x += interpolate(-34, 34, roll());
    return [x, 120 + index * 22];
  });
  return { ...bolt, points };
});

/** Returns the brightness of a lightning bolt, which flashes twice within half a second. */
function flashOf(t, at) {
  // The factor 20 is the length of the clip in seconds and must match it. A bolt at 0.23 strikes
  // after 4.6 seconds.
  const age = ageOf(t, 1 - at) * 20;
  if (age > 0.9) return 0;
  // The first flash decays from the start, and the second peaks after 0.24 seconds, at about 0.89
  // in total. After 0.9 seconds less than 0.002 is left, so the cut above isn't visible.
  return Math.exp(-age * 7) + 0.7 * Math.exp(-(((age - 0.24) / 0.07) ** 2));
}

function drawClouds(pen, t, flash) {
  for (const { x, y, width, height, isDark, from } of clouds) {
    const life = ageOf(t, from);
    pen.save();
    pen.translate(x + 150 * life + width / 2, y);
    pen.scale(width / 200, height / 100);
    const colour = isDark ? '38, 50, 78' : '126, 142, 174';
    // Clouds are transparent at both ends of their life, which hides the jump back to their start.
    // A full flash lowers their peak opacity from 0.95 to 0.7.
    drawGlow(pen, 0, 0, 100, colour, Math.sin(life * Math.PI) * (0.95 - 0.25 * flash));
    pen.restore();
  }
}

function drawBolts(pen, t) {
  for (const { at, points } of bolts) {
    const light = flashOf(t, at);
    if (light < 0.05) continue;
    const [x, y] = points[0];
    drawGlow(pen, x, y, 420, '214, 226, 255', 0.6 * Math.min(light, 1));
    pen.strokeStyle = `rgba(246, 248, 255, ${Math.min(light, 1)})`;
    pen.lineWidth = 3.5;
    pen.lineJoin = 'round';
    pen.beginPath();
    // On an empty path, the first lineTo only sets the starting point, so no moveTo is needed.
    for (const [px, py] of points) pen.lineTo(px, py);
    pen.stroke();
  }
}

function drawRange(pen, { line, foot, colours }, flash) {
  const heightAt = (x) => foot - 60 + line(x);
  fillBelow(pen, verticalGradient(pen, foot - 220, foot + 90, colours), heightAt, 4);
  // The clip must be undone by the restore below, or all later layers would be cut off at this
  // range.
  pen.save();
  pen.beginPath();
  pen.moveTo(0, HEIGHT);
  // The clip follows the same height function as the fill above, so the snow stays on the
  // mountain.
  for (let x = 0; x <= WIDTH; x += 4) pen.lineTo(x, heightAt(x));
  pen.lineTo(WIDTH, HEIGHT);
  pen.clip();
  const snow = verticalGradient(pen, foot - 200, foot - 55, [
    `rgba(240, 246, 255, ${0.8 + 0.2 * flash})`,
    'rgba(240, 246, 255, 0)',
  ]);
  // The snow has faded out completely at foot - 55, so nothing needs to be painted below that.
  fillRows(pen, snow, 0, foot - 55);
  pen.restore();
}

function drawMist(pen, t, part) {
  mist.forEach(({ x, y, width, from }, index) => {
    // Even and odd entries form two groups, so that one can drift behind the middle range and the
    // other in front of it.
    if (index % 2 !== part) return;
    const life = ageOf(t, from);
    pen.save();
    pen.translate(x + 190 * life + width / 2, y);
    pen.scale(width / 200, 0.34);
    drawGlow(pen, 0, 0, 100, '196, 210, 232', 0.62 * Math.sin(life * Math.PI));
    pen.restore();
  });
}

function drawPine(pen, t, { x, height, from }) {
  const foot = slope(x) + 8;
  const bend = height * (0.035 * swing(t, 6, from * 0.2 - x / WIDTH) + 0.03);
  for (let tier = 0; tier < 4; tier++) {
    const low = tier / 4.6;
    const half = height * 0.2 * (1 - tier * 0.2);
    // The square leaves the foot of the tree in place and moves the tip most.
    const at = (part) => bend * part ** 2;
    fillShape(pen, '#14233a', [
      [x - half + at(low), foot - height * low],
      [x + at(low + 0.38), foot - height * Math.min(low + 0.38, 1)],
      [x + half + at(low), foot - height * low],
    ]);
  }
}

function drawCabin(pen, t) {
  const { x, y } = CABIN;
  for (let puff = 0; puff < 7; puff++) {
    // Sevenths space the puffs evenly, so one fades in while others drift away. They are drawn
    // before the chimney, which covers their origin.
    const life = ageOf(t, puff / 7, 3);
    drawGlow(
      pen,
      x + 25 + 96 * life ** 1.3,
      y - 56 - 74 * life,
      9 + 26 * life,
      '206, 214, 230',
      0.5 * Math.sin(life * Math.PI),
    );
  }
  pen.fillStyle = '#1a2438';
  pen.fillRect(x + 18, y - 54, 13, 30);
  pen.fillStyle = '#3d2c2c';
  pen.fillRect(x - 42, y - 22, 84, 44);
  fillShape(pen, '#dfe8f6', [
    [x - 56, y - 18],
    [x, y - 58],
    [x + 56, y - 18],
  ]);
  // Two swings at different rates make an uneven flicker around 0.86.
  const fire = 0.86 + 0.08 * swing(t, 17) + 0.06 * swing(t, 29, 0.3);
  drawGlow(pen, x - 12, y + 1, 120, '255, 190, 96', 0.62 * fire);
  pen.fillStyle = '#ffd890';
  pen.fillRect(x - 24, y - 10, 22, 20);
  pen.fillStyle = '#3d2c2c';
  pen.fillRect(x - 14.5, y - 10, 3, 20);
  pen.fillStyle = '#5c4038';
  pen.fillRect(x + 12, y - 8, 17, 30);
}

function drawRain(pen, t) {
  pen.strokeStyle = 'rgba(214, 226, 246, 0.3)';
  pen.lineWidth = 1.6;
  // All drops share one path and one stroke, so crossing drops don't add up to brighter spots.
  pen.beginPath();
  for (const { x, from, times, length } of rain) {
    const fall = interpolate(-60, HEIGHT + 60, ageOf(t, from, times));
    // Both ends shift left by 0.16 of their height, so each drop falls along its own slant.
    // Starting at -60 hides even the longest drop of 46 pixels above the picture.
    pen.moveTo(x - fall * 0.16, fall);
    pen.lineTo(x - (fall + length) * 0.16, fall + length);
  }
  pen.stroke();
}

/** Draws a storm over a lonely cabin in the mountains. */
export function mountains(pen, t) {
  const flash = Math.min(
    1,
    bolts.reduce((sum, { at }) => sum + flashOf(t, at), 0),
  );
  fillRows(pen, verticalGradient(pen, 0, 480, ['#28344f', '#4b5d80', '#8b9cbb', '#c3cbda']));
  // This comes before the clouds and ranges, so the flash brightens only the sky behind them.
  fillRows(pen, `rgba(196, 210, 240, ${0.32 * flash})`);
  drawClouds(pen, t, flash);
  drawBolts(pen, t);
  drawRange(pen, ranges[0], flash);
  drawMist(pen, t, 0);
  drawRange(pen, ranges[1], flash);
  drawMist(pen, t, 1);
  drawRange(pen, ranges[2], flash);
  fillBelow(pen, verticalGradient(pen, 520, HEIGHT, ['#5d7190', '#233550']), slope);
  for (const pine of pines) drawPine(pen, t, pine);
  drawCabin(pen, t);
  drawRain(pen, t);
}
