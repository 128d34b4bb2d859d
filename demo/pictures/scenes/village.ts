/*
 * Paints a village in a hilly landscape from the sky forwards: hills, haze, tower, houses, field,
 * path, trees, a person and, in a storm, rain. Later layers cover the lower ends of earlier ones,
 * so the calls can't be reordered freely. `village` defines the ground lines as functions from x
 * to y, which both fill the terrain and give the houses, trees and person their footing. One
 * generator serves the whole scene, so an additional draw changes the random values after it.
 */
import { mix } from '../colour';
import { box, circle, curve, lines } from '../path';
import type { SeededRandom } from '../random';
import {
  clouds,
  distant,
  ground,
  haze,
  orb,
  person,
  rain,
  relief,
  type SceneContext,
  sky,
  stars,
} from '../scenery';

function house(
  context: SceneContext,
  chance: SeededRandom,
  x: number,
  foot: number,
  size: number,
  distance: number,
) {
  const { drawing, tones } = context;
  const wall = mix(mix(tones.glow, tones.horizon, 0.35), tones.near, 0.3 + (1 - distance) * 0.25);
  const roof = mix(mix(tones.accent, tones.near, 0.5), tones.sky, distance * 0.6);
  const tall = size * chance.between(0.5, 0.7);
  const gable = size * chance.between(0.4, 0.6);
  const front = size * 0.42;
  drawing.fill(box(x, foot - tall, size, tall + 20), wall);
  drawing.fill(
    lines([
      [x, foot - tall],
      [x + front / 2, foot - tall - gable],
      [x + front, foot - tall],
      [x + front, foot + 20],
      [x, foot + 20],
    ]),
    mix(wall, tones.near, 0.35),
  );
  drawing.fill(
    lines([
      [x + front / 2, foot - tall - gable],
      [x + size * 0.94, foot - tall - gable],
      [x + size * 1.06, foot - tall + 4],
      [x + front, foot - tall + 4],
    ]) + box(x + size * 0.7, foot - tall - gable * 1.4, size * 0.08, gable * 0.6),
    roof,
  );
  const pane = size * 0.1;
  drawing.fill(
    box(x + front * 0.5 - pane / 2, foot - tall * 0.72, pane, pane * 1.3) +
      box(x + size * 0.55, foot - tall * 0.66, pane, pane * 1.3) +
      box(x + size * 0.78, foot - tall * 0.66, pane, pane * 1.3),
    context.isNight ? tones.accent : mix(tones.near, tones.sky, 0.3),
  );
}

/**
 * `x` is the centre of the tower here, whereas `house` takes its left edge. The spire ends 4.6
 * sizes above `foot`.
 */
function tower({ drawing, tones }: SceneContext, x: number, foot: number, size: number) {
  const stone = mix(mix(tones.glow, tones.horizon, 0.4), tones.near, 0.35);
  drawing.fill(
    box(x - size / 2, foot - size * 2.6, size, size * 2.8),
    drawing.horizontalGradient([stone, mix(stone, tones.near, 0.5)]),
  );
  drawing.fill(
    lines([
      [x - size * 0.6, foot - size * 2.6],
      [x, foot - size * 4.6],
      [x + size * 0.6, foot - size * 2.6],
    ]),
    mix(tones.near, tones.sky, 0.25),
  );
  drawing.fill(circle(x, foot - size * 2.1, size * 0.2), tones.accent);
}

/**
 * Returns a path instead of drawing it, so that the caller can fill all the trees together with
 * the ground.
 */
function tree(x: number, foot: number, size: number): string {
  return (
    box(x - size * 0.05, foot - size * 0.5, size * 0.1, size * 0.55) +
    circle(x, foot - size * 0.8, size * 0.36) +
    circle(x - size * 0.22, foot - size * 0.62, size * 0.24) +
    circle(x + size * 0.24, foot - size * 0.6, size * 0.26)
  );
}

export function village(context: SceneContext) {
  const { drawing, tones, random, focus, isNight, isStormy, isBackdrop } = context;
  const { width, height } = drawing;
  const chance = random.fork('village');
  const line = relief(chance);
  const x = width * focus;
  sky(context, height * 0.6);
  if (isNight) stars(context, height * 0.5);
  orb(
    context,
    x + chance.between(-340, -120),
    height * chance.between(0.18, 0.36),
    chance.between(55, 120),
  );
  clouds(context, height * 0.08, height * 0.4, 5);

  // Both hills read the same `line`, but the offset of 9 and the different scale take them to
  // other stretches of it, so their shapes differ.
  const hills = [0.5, 0.6].map(
    (base, index) => (at: number) =>
      height * base + line(at / (620 - index * 120) + index * 9) * 70,
  );
  hills.forEach((hill, index) => {
    const colour = distant(tones, 0.75 - index * 0.22);
    drawing.fill(
      ground(context, hill),
      drawing.verticalGradient([mix(colour, tones.glow, 0.2), colour]),
    );
  });
  haze(context, height * 0.8, 300, 0.4);
  // The last term lifts the street by 60 pixels at the focus, as y grows downwards. At a distance
  // of 330 the lift is down to 22.
  const street = (at: number) =>
    height * 0.72 + line(at / 700 + 30) * 30 - 60 * Math.exp(-(((at - x) / 330) ** 2));
  tower(context, x + chance.between(-40, 60), street(x) - 40, chance.between(64, 84));
  // The order is from back to front, not from left to right. Later houses are larger (116 to 176),
  // lower and less faded, and they overlap earlier ones. A backdrop keeps just the first two, both
  // on the left.
  const offsets = [-430, -300, 300, 190, -180, 70, -60];
  (isBackdrop ? offsets.slice(0, 2) : offsets).forEach((offset, index) => {
    const at = x + offset + chance.between(-16, 16);
    house(context, chance, at, street(at) + index * 9 - 14, 116 + index * 10, 0.5 - index * 0.07);
  });
  const field = distant(tones, 0.22);
  drawing.fill(
    ground(context, (at) => street(at) + 40),
    drawing.verticalGradient([mix(field, tones.horizon, 0.2), field]),
  );
  const rise = (at: number) => height * 0.9 + line(at / 600 + 50) * 36;
  // One outline runs down the right edge of the path and back up the left one. The second curve's
  // `M` becomes `L`, because a new `M` would split the shape in two. The path widens from 40
  // pixels at the street to 360 at the bottom.
  drawing.fill(
    curve(
      [
        [x - 20, street(x) + 40],
        [x + 90, height * 0.83],
        [x - 150, height * 0.9],
        [x - 60, height + 40],
      ],
      '',
    ) +
      `H${Math.round(x - 420)}` +
      curve(
        [
          [x - 420, height + 40],
          [x - 320, height * 0.9],
          [x + 30, height * 0.83],
          [x - 60, street(x) + 40],
        ],
        '',
      )
        .replace('M', 'L')
        .replace('l', 'l'),
    mix(tones.horizon, field, 0.4),
  );
  let trees = '';
  for (let index = 0; index < 9; index++) {
    const at = ((index + chance.next()) / 9) * width;
    // Keeps trees away from the path and the person. Together the two conditions clear the range
    // from x - 410 to x + 210.
    if (Math.abs(at - x) > 210 && Math.abs(at - x + 240) > 170)
      trees += tree(at, rise(at) + 20, chance.between(110, 230));
  }
  drawing.fill(trees + ground(context, rise), tones.near);
  const bench = x - 240;
  drawing.fill(
    person(context, {
      pose: chance.pick(['walking', 'waiting', 'standing']),
      x: bench,
      y: rise(bench) + 6,
      height: 210,
      hair: chance.pick(['bun', 'hat', 'long']),
      dress: chance.pick(['gown', 'coat', undefined]),
    }),
    tones.near,
  );
  if (isStormy) rain(context);
}
