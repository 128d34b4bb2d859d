export const WIDTH = 1280;
export const HEIGHT = 720;

const TURN = 2 * Math.PI;

/**
 * Everything that moves is a function of the loop's phase `t` (0 to 1) and back where it began at 1,
 * so that the last picture of a clip leads into its first one.
 */
export const swing = (t, times = 1, from = 0) => Math.sin(TURN * (t * times + from));

/** The phase of something that lives once a loop, but was born `from` later than its neighbours. */
export const lifeOf = (t, from, times = 1) => (((t * times + from) % 1) + 1) % 1;

export const between = (low, high, part) => low + (high - low) * part;

/** Chance that falls the same way for every picture. */
export function dice(seed) {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let value = Math.imul(state ^ (state >>> 15), 1 | state);
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value;
    return ((value ^ (value >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** Many things of a kind, each with numbers of its own that stay the same in every picture. */
export function many(count, seed, make) {
  const roll = dice(seed);
  return Array.from({ length: count }, (_, index) => make(roll, index));
}

export function down(pen, top, bottom, stops) {
  const paint = pen.createLinearGradient(0, top, 0, bottom);
  stops.forEach((stop, index) => {
    const [place, colour] = Array.isArray(stop) ? stop : [index / (stops.length - 1), stop];
    paint.addColorStop(place, colour);
  });
  return paint;
}

export function cover(pen, paint, top = 0, bottom = HEIGHT) {
  pen.fillStyle = paint;
  pen.fillRect(0, top, WIDTH, bottom - top);
}

export function glow(pen, x, y, radius, colour, strength = 1) {
  const paint = pen.createRadialGradient(x, y, 0, x, y, radius);
  const opacity = (part) => `rgba(${colour}, ${part * strength})`;
  paint.addColorStop(0, opacity(1));
  paint.addColorStop(0.3, opacity(0.42));
  paint.addColorStop(0.65, opacity(0.1));
  paint.addColorStop(1, opacity(0));
  pen.fillStyle = paint;
  pen.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
}

export function shape(pen, paint, points) {
  pen.fillStyle = paint;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x, y);
  pen.closePath();
  pen.fill();
}

/** Ground or water from the height that `heightAt` gives for each place down to the lower edge. */
export function ground(pen, paint, heightAt, step = 8) {
  const points = [[0, HEIGHT]];
  for (let x = 0; x <= WIDTH; x += step) points.push([x, heightAt(x)]);
  shape(pen, paint, [...points, [WIDTH, HEIGHT]]);
}

/** A rugged line that repeats after the width of the picture, so that it can scroll for ever. */
export function ridge(seed, roughness, detail = 5) {
  const waves = many(detail, seed, (roll, index) => ({
    times: 2 ** index + Math.floor(roll() * 2 ** index),
    from: roll(),
    size: roughness / 1.75 ** index,
  }));
  return (x) =>
    waves.reduce((sum, { times, from, size }) => {
      const phase = lifeOf(x / WIDTH, from, times);
      return sum + size * (Math.abs(2 * phase - 1) - 0.5);
    }, 0);
}

/** How far the loop has run: seconds in a ring that fills. */
export function clock(pen, t, seconds) {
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
