/*
 * Paints one frame of a night drive, where `t` is the position in the clip from 0 to 1. Houses,
 * windows and stars are created once from fixed seeds when the module loads, and the drawing
 * functions change only their position and light with `t`. Layers are painted from back to front,
 * and nearer ones scroll faster, which gives depth. Movements repeat a whole number of times per
 * clip, so the last frame leads into the first.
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
 * The y coordinate at which the houses stand and the street begins.
 */
const STREET = 560;

/**
 * Creates a row of houses. It is exactly as wide as the image, so that it can be repeated when it
 * scrolls.
 */
function createHouses(count, seed, [lowest, highest], lit) {
  // These widths are only relative. The scale below makes their sum equal to the width of the
  // image, whatever the seed gives.
  const widths = createMany(count, seed, (roll) => interpolate(0.7, 1.4, roll()));
  const scale = WIDTH / widths.reduce((sum, width) => sum + width, 0);
  let left = 0;
  // The next seed keeps the other properties independent of the widths. The order of the `roll`
  // calls matters: an additional call would change the houses that follow.
  return createMany(count, seed + 1, (roll, index) => {
    const width = widths[index] * scale;
    const house = {
      left,
      width,
      height: interpolate(lowest, highest, roll()),
      roof: Math.floor(roll() * 4),
      sign: roll(),
      windows: createMany(90, Math.floor(roll() * 1e6), (chance) => ({
        isLit: chance() < lit,
        colour: chance() < 0.75 ? '255, 206, 132' : '150, 214, 255',
        strength: interpolate(0.45, 1, chance()),
        sleeps: chance() < 0.03,
        from: chance(),
      })),
    };
    left += width;
    return house;
  });
}

const far = createHouses(15, 3, [170, 370], 0.25);
const near = createHouses(6, 29, [120, 330], 0.42);
/**
 * The exponent moves stars towards the top: a roll of 0.5 gives a y of about 125 instead of 165.
 */
const stars = createMany(70, 8, (roll) => ({
  x: WIDTH * roll(),
  y: 330 * roll() ** 1.4,
  from: roll(),
}));
/**
 * Red, green and blue without opacity, so that each use can add its own.
 */
const signs = ['255, 76, 148', '72, 220, 255', '255, 170, 64', '150, 110, 255'];

/**
 * Draws a scrolling row, which is as wide as the image. `draw` is called twice, because the next
 * repetition becomes visible while the first one leaves the image.
 */
function drawScrolling(pen, t, times, draw) {
  // With 4 repetitions and `t` at 0.125, the shift is -640. The copies then start at -640 and 640
  // and together cover the image.
  const shift = -WIDTH * ageOf(t, 0, times);
  for (const place of [shift, shift + WIDTH]) {
    pen.save();
    pen.translate(place, 0);
    draw();
    pen.restore();
  }
}

function drawHouse(pen, t, house, look) {
  const { left, width, height, roof, windows } = house;
  const top = look.foot - height;
  pen.fillStyle = verticalGradient(pen, top, look.foot, look.walls);
  // The additional pixel overlaps the next house, so no gap shows between fractional positions.
  pen.fillRect(left, top, width + 1, height);
  // Roof 0 stays flat. The others add a block, an antenna or a gable.
  if (roof === 1) pen.fillRect(left + width * 0.25, top - 18, width * 0.5, 19);
  if (roof === 2) pen.fillRect(left + width * 0.48, top - 46, 4, 46);
  if (roof === 3) {
    fillShape(pen, look.walls[0], [
      [left + width * 0.15, top + 1],
      [left + width * 0.5, top - 26],
      [left + width * 0.85, top + 1],
    ]);
  }
  const { size, gap } = look;
  // A width of 213 with windows of 13 and gaps of 15 has room for 7 columns. The margin is then 16
  // on both sides, because the last column needs no gap after it.
  const columns = Math.floor((width - gap) / (size + gap));
  const margin = (width - columns * (size + gap) + gap) / 2;
  windows.forEach(({ isLit, colour, strength, sleeps, from }, index) => {
    const y = top + gap * 1.6 + Math.floor(index / columns) * (size * 1.5 + gap);
    // Skips only this window. Those that would come too close to the ground are left out, so low
    // houses use fewer of the 90.
    if (!isLit || y + size * 1.5 > look.foot - gap) return;
    // A sleeping window is dim for half of the clip, and `from` decides when that half begins.
    const light = sleeps && ageOf(t, from) < 0.5 ? 0.15 : strength;
    pen.fillStyle = `rgba(${colour}, ${light * look.light})`;
    pen.fillRect(left + margin + (index % columns) * (size + gap), y, size, size * 1.5);
  });
}

function drawSign(pen, t, { left, width, height, sign }, index) {
  // About 70% of the houses have a sign. The same random number then sets the phase of its
  // flicker, so signs don't pulse together.
  if (sign < 0.3) return;
  const colour = signs[index % signs.length];
  const light = 0.88 + 0.12 * swing(t, 9, sign);
  const tall = 104;
  // The sign's lower end stays at least 12 pixels above the street. A house with a height of 120
  // would give 86, so the minimum of 116 applies.
  const [x, y] = [left + width - 34, STREET - Math.max(height * 0.72, tall + 12)];
  drawGlow(pen, x + 13, y + tall / 2, 110, colour, 0.42 * light);
  pen.fillStyle = 'rgba(14, 12, 34, 0.9)';
  pen.fillRect(x, y, 26, tall);
  pen.strokeStyle = `rgba(${colour}, ${light})`;
  pen.lineWidth = 3;
  pen.strokeRect(x + 3, y + 3, 20, tall - 6);
  pen.fillStyle = `rgba(${colour}, ${light})`;
  for (let row = 0; row < 4; row++) pen.fillRect(x + 8, y + 14 + row * 25, 10, row % 2 ? 6 : 14);
}

function drawSky(pen, t) {
  fillRows(pen, verticalGradient(pen, 0, STREET, ['#0a0d26', '#1a1745', '#45276a', '#8c3b7a']));
  for (const { x, y, from } of stars) {
    pen.fillStyle = `rgba(255, 255, 255, ${0.35 + 0.3 * swing(t, 3, from)})`;
    pen.fillRect(x, y, 2, 2);
  }
  drawGlow(pen, 980, 128, 210, '214, 200, 255', 0.42);
  pen.fillStyle = '#efe6ff';
  pen.beginPath();
  // An angle of 7 is more than a full turn of about 6.28, so the circle is closed.
  pen.arc(980, 128, 38, 0, 7);
  pen.fill();
  pen.fillStyle = '#d8cbf2';
  for (const [x, y, radius] of [
    [968, 120, 8],
    [990, 140, 6],
    [987, 112, 4],
  ]) {
    pen.beginPath();
    pen.arc(x, y, radius, 0, 7);
    pen.fill();
  }
}

function drawStreet(pen, t) {
  fillRows(pen, verticalGradient(pen, STREET, HEIGHT, ['#2a2350', '#171431', '#0d0c20']), STREET);
  fillRows(pen, '#3b3263', STREET, STREET + 7);
  pen.fillStyle = 'rgba(240, 226, 255, 0.55)';
  const gap = WIDTH / 8;
  // The shift covers one gap and then starts again, which is invisible because the markings are
  // identical. In a clip they travel 88 gaps of 160 pixels, or 11 image widths.
  const shift = gap * ageOf(t, 0, 88);
  for (let x = -shift; x < WIDTH; x += gap) pen.fillRect(x, 662, 74, 5);
}

/** Draws the street lamps. They are half an image apart, so they repeat sooner than the houses. */
function drawLamps(pen, t) {
  const gap = WIDTH / 2;
  const shift = gap * ageOf(t, 0, 20);
  // Starts one more lamp beyond the right edge, because its light reaches up to 97 pixels to the
  // left of the post and has to appear before the post does.
  for (let x = -shift; x < WIDTH + gap; x += gap) {
    pen.fillStyle = '#120f2a';
    pen.fillRect(x - 3, 300, 6, 268);
    pen.fillRect(x - 3, 298, 62, 5);
    drawGlow(pen, x + 54, 310, 130, '255, 214, 150', 0.7);
    pen.fillStyle = '#fff0cf';
    pen.fillRect(x + 40, 302, 26, 6);
    fillShape(
      pen,
      verticalGradient(pen, 308, 640, ['rgba(255, 214, 150, 0.2)', 'rgba(255, 214, 150, 0.02)']),
      [
        [x + 42, 308],
        [x + 64, 308],
        [x + 172, 640],
        [x - 66, 640],
      ],
    );
    // Flattens the round glow to a pool of light on the road, 150 pixels wide and 21 high on each
    // side of its centre. Moving the origin first keeps that centre in place.
    pen.save();
    pen.translate(x + 53, 640);
    pen.scale(1, 0.14);
    drawGlow(pen, 0, 0, 150, '255, 214, 150', 0.5);
    pen.restore();
  }
}

function drawWheel(pen, t, x, y) {
  pen.fillStyle = '#0a0917';
  pen.beginPath();
  pen.arc(x, y, 24, 0, 7);
  pen.fill();
  pen.save();
  pen.translate(x, y);
  // Turns clockwise, which suits a car that faces right while the scenery moves left.
  pen.rotate(2 * Math.PI * ageOf(t, 0, 60));
  pen.strokeStyle = '#aab2d8';
  pen.lineWidth = 3.5;
  for (let spoke = 0; spoke < 5; spoke++) {
    // The rotations add up, so each spoke is 72 degrees after the previous one.
    pen.rotate((2 * Math.PI) / 5);
    pen.beginPath();
    pen.moveTo(0, 3);
    pen.lineTo(0, 14);
    pen.stroke();
  }
  pen.beginPath();
  pen.arc(0, 0, 15, 0, 7);
  pen.stroke();
  pen.restore();
}

function drawCar(pen, t) {
  pen.save();
  // The car drifts up to 34 pixels either way, and its shadow and headlight beam move with it.
  pen.translate(430 + 34 * swing(t), 0);
  pen.save();
  pen.translate(170, 640);
  pen.scale(1, 0.1);
  drawGlow(pen, 0, 0, 230, '4, 3, 14', 0.95);
  pen.restore();
  const light = pen.createLinearGradient(318, 0, 800, 0);
  light.addColorStop(0, 'rgba(255, 240, 204, 0.6)');
  light.addColorStop(1, 'rgba(255, 240, 204, 0)');
  fillShape(pen, light, [
    [318, 590],
    [800, 548],
    [800, 668],
    [318, 604],
  ]);
  // The bumps start here, after the shadow and the beam, so that those stay steady on the road
  // while the body and wheels shake.
  pen.translate(0, 1.6 * swing(t, 26));
  const paint = verticalGradient(pen, 520, 626, ['#ff8f7a', '#d8405f', '#7a1f4c']);
  pen.fillStyle = paint;
  pen.beginPath();
  pen.moveTo(14, 616);
  pen.quadraticCurveTo(4, 580, 26, 574);
  pen.lineTo(74, 568);
  pen.quadraticCurveTo(112, 524, 150, 522);
  pen.lineTo(192, 522);
  pen.quadraticCurveTo(222, 526, 252, 566);
  pen.quadraticCurveTo(314, 570, 324, 588);
  pen.quadraticCurveTo(330, 602, 324, 616);
  pen.closePath();
  pen.fill();
  fillShape(pen, '#241c48', [
    [92, 567],
    [122, 534],
    [158, 530],
    [158, 567],
  ]);
  fillShape(pen, '#241c48', [
    [166, 530],
    [192, 530],
    [212, 538],
    [236, 567],
    [166, 567],
  ]);
  // A reflection slides back along the roof 20 times per clip, as often as a lamp passes. Its
  // opacity is 0 at both ends, so the jump back to the front can't be seen.
  const passing = ageOf(t, 0.3, 20);
  pen.fillStyle = `rgba(255, 226, 180, ${0.5 * Math.sin(passing * Math.PI) ** 4})`;
  pen.fillRect(250 - passing * 220, 523, 54, 3);
  pen.fillStyle = 'rgba(255, 255, 255, 0.25)';
  pen.fillRect(30, 583, 286, 2);
  drawGlow(pen, 18, 588, 56, '255, 40, 70', 0.8);
  pen.fillStyle = '#ff5c74';
  pen.fillRect(13, 582, 8, 13);
  drawGlow(pen, 322, 594, 60, '255, 240, 204', 0.9);
  pen.fillStyle = '#fff6dc';
  pen.fillRect(312, 587, 12, 12);
  // The wheels come last because they cover the lower edge of the body.
  drawWheel(pen, t, 78, 616);
  drawWheel(pen, t, 262, 616);
  pen.restore();
}

/** Draws a drive through a city at night, seen from the side. */
export function city(pen, t) {
  drawSky(pen, t);
  const farLook = { foot: STREET, walls: ['#2b2158', '#4a2c6c'], size: 5, gap: 7, light: 0.6 };
  drawScrolling(pen, t, 1, () => {
    for (const house of far) drawHouse(pen, t, house, farLook);
  });
  // This haze lies between the two rows, so it fades the feet of the distant houses but not the
  // near ones.
  fillRows(
    pen,
    verticalGradient(pen, 380, STREET, ['rgba(140, 59, 122, 0)', 'rgba(140, 59, 122, 0.42)']),
    380,
    STREET,
  );
  const nearLook = { foot: STREET, walls: ['#191538', '#241b49'], size: 13, gap: 15, light: 0.85 };
  drawScrolling(pen, t, 4, () => {
    for (const house of near) drawHouse(pen, t, house, nearLook);
    // Signs need a second pass after all houses of the row. Otherwise the next house would cover
    // the glow that reaches over it.
    near.forEach((house, index) => {
      drawSign(pen, t, house, index);
    });
  });
  drawStreet(pen, t);
  drawLamps(pen, t);
  drawCar(pen, t);
}
