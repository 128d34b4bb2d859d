export const WIDTH = 1280;
export const HEIGHT = 720;

const TURN = 2 * Math.PI;

/**
 * Returns a value between -1 and 1 for something that swings. `t` is the position in the clip, from 0
 * to 1. `times` is the number of swings in a clip. It has to be a whole number, so that the end of the
 * clip matches its beginning.
 */
export const swing = (t, times = 1, from = 0) => Math.sin(TURN * (t * times + from));

/**
 * Returns the age of something that appears again and again, such as a cloud, from 0 to 1. `from` is
 * its age at the start of the clip, and `times` says how often it appears in a clip.
 */
export const ageOf = (t, from, times = 1) => (((t * times + from) % 1) + 1) % 1;

export const interpolate = (low, high, part) => low + (high - low) * part;

/**
 * Returns a function that returns random numbers between 0 and 1. They are the same for the same seed,
 * so that everything keeps its place from frame to frame.
 */
export function createRandom(seed) {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let value = Math.imul(state ^ (state >>> 15), 1 | state);
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value;
    return ((value ^ (value >>> 14)) >>> 0) / 2 ** 32;
  };
}

/**
 * Creates many similar things, such as clouds. `make` gets a function for random numbers, which are the
 * same in every frame.
 */
export function createMany(count, seed, make) {
  const roll = createRandom(seed);
  return Array.from({ length: count }, (_, index) => make(roll, index));
}

export function verticalGradient(pen, top, bottom, stops) {
  const paint = pen.createLinearGradient(0, top, 0, bottom);
  stops.forEach((stop, index) => {
    const [place, colour] = Array.isArray(stop) ? stop : [index / (stops.length - 1), stop];
    paint.addColorStop(place, colour);
  });
  return paint;
}

export function fillRows(pen, paint, top = 0, bottom = HEIGHT) {
  pen.fillStyle = paint;
  pen.fillRect(0, top, WIDTH, bottom - top);
}

export function drawGlow(pen, x, y, radius, colour, strength = 1) {
  const paint = pen.createRadialGradient(x, y, 0, x, y, radius);
  const opacity = (part) => `rgba(${colour}, ${part * strength})`;
  paint.addColorStop(0, opacity(1));
  paint.addColorStop(0.3, opacity(0.42));
  paint.addColorStop(0.65, opacity(0.1));
  paint.addColorStop(1, opacity(0));
  pen.fillStyle = paint;
  pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
}

export function fillShape(pen, paint, points) {
  pen.fillStyle = paint;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
}

/**
 * Fills the image from a line down to the lower edge. `heightAt` returns the y coordinate of the line
 * for an x coordinate.
 */
export function fillBelow(pen, paint, heightAt, step = 8) {
  const points = [[0, HEIGHT]];
  for (let x = 0; x <= WIDTH; x += step) points.push([x, heightAt(x)]);
  fillShape(pen, paint, [...points, [WIDTH, HEIGHT]]);
}

/**
 * Returns a function that returns the height of a jagged line, such as a mountain range, for an x
 * coordinate. The line repeats after the width of the image, so that it can scroll endlessly.
 */
export function createRidge(seed, roughness, detail = 5) {
  const waves = createMany(detail, seed, (roll, index) => ({
    times: 2 ** index + Math.floor(roll() * 2 ** index),
    from: roll(),
    size: roughness / 1.75 ** index,
  }));
  return (x) =>
    waves.reduce((sum, { times, from, size }) => {
      const phase = ageOf(x / WIDTH, from, times);
      return sum + size * (Math.abs(2 * phase - 1) - 0.5);
    }, 0);
}

/** Draws the seconds since the start of the clip, inside a ring that shows the progress. */
export function drawClock(pen, t, seconds) {
  const [x, y, radius] = [62, 60, 25];
  pen.save();
  pen.lineWidth = 3;
  pen.strokeStyle = 'rgba(255, 255, 255, 0.28)';
  pen.fillStyle = 'rgba(10, 14, 28, 0.42)';
  pen.beginPath();
  pen.arc(x, y, radius, 0, TURN);
  pen.fill();
  pen.stroke();
  pen.strokeStyle = 'rgba(255, 255, 255, 0.92)';
  pen.beginPath();
  pen.arc(x, y, radius, -TURN / 4, TURN * (t - 0.25));
  pen.stroke();
  pen.fillStyle = '#ffffff';
  pen.font = '600 21px sans-serif';
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillText(String(Math.floor(t * seconds)).padStart(2, '0'), x, y + 1);
  pen.restore();
}
