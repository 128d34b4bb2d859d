import { mix } from '../colour';
import type { Dice } from '../dice';
import type { PoseName } from '../figure';
import { lines, type Point } from '../path';
import {
  clouds,
  distant,
  ground,
  haze,
  orb,
  type Place,
  person,
  rain,
  relief,
  sky,
  stars,
} from '../place';

/** A rock face from the summit down to the foot, which falls in steps as rock does. */
function flank(chance: Dice, [x, y]: Point, reach: number, drop: number): Point[] {
  const points: Point[] = [];
  const count = 7;
  for (let index = 1; index <= count; index++) {
    const part = index / count;
    const uneven = index === count ? 0 : chance.between(-0.05, 0.05);
    points.push([x + reach * (part + uneven), y + drop * (part ** 1.12 + uneven * 0.6)]);
  }
  return points;
}

/** One peak with a face in the light and a face in the shade. */
function peak(
  place: Place,
  chance: Dice,
  summit: Point,
  foot: number,
  distance: number,
  lit: 1 | -1,
) {
  const { drawing, tones } = place;
  const drop = foot - summit[1];
  const spread = drop * chance.between(0.95, 1.3);
  const litFace = flank(chance, summit, -spread * lit, drop);
  const shadeFace = flank(chance, summit, spread * lit * 1.1, drop);
  const spine: Point[] = [];
  for (let index = 1; index <= 6; index++) {
    const side = index % 2 ? 1 : -0.6;
    spine.push([
      summit[0] + side * lit * drop * chance.between(0.02, 0.09) + lit * drop * 0.05 * index,
      summit[1] + (drop * index) / 6,
    ]);
  }
  const rock = distant(tones, distance);
  const snow = mix(tones.glow, tones.horizon, 0.15 + distance * 0.4);
  drawing.fill(
    lines([summit, ...litFace, ...spine.toReversed()]),
    drawing.down([
      [0, snow],
      [0.42, mix(snow, rock, 0.45)],
      [1, mix(rock, tones.horizon, 0.35)],
    ]),
  );
  drawing.fill(
    lines([summit, ...shadeFace, ...spine.toReversed()]),
    drawing.down([
      [0, mix(snow, rock, 0.62)],
      [0.35, mix(rock, tones.zenith, 0.3)],
      [1, mix(rock, tones.sky, 0.35)],
    ]),
  );
}

/** A wood on a slope, as one dark edge of pointed tops. */
export function pines(place: Place, lineAt: (x: number) => number, size: number): string {
  const chance = place.dice.for(`pines ${size}`);
  const { width, height } = place.drawing;
  const points: Point[] = [[-40, height]];
  for (let x = -40; x < width + size; x += size * chance.between(0.32, 0.6)) {
    const tall = size * chance.between(0.6, 1.5);
    const foot = lineAt(x);
    const half = size * 0.2;
    points.push(
      [x - half, foot],
      [x - half * 0.35, foot - tall * 0.45],
      [x - half * 0.6, foot - tall * 0.42],
      [x, foot - tall],
      [x + half * 0.6, foot - tall * 0.42],
      [x + half * 0.35, foot - tall * 0.45],
      [x + half, foot],
    );
  }
  points.push([width + size, height]);
  return lines(points);
}

export function mountains(place: Place) {
  const { drawing, tones, dice, focus, isNight, isStormy } = place;
  const { width, height } = drawing;
  const chance = dice.for('mountains');
  const horizon = height * 0.66;
  const lit = chance.pick([1, -1] as const);
  sky(place, horizon);
  if (isNight) stars(place, height * 0.5);
  orb(
    place,
    width * (focus - lit * chance.between(0.14, 0.26)),
    height * chance.between(0.16, 0.32),
    chance.between(46, 90),
  );
  clouds(place, height * 0.12, height * 0.46, 3);

  const summitX = width * focus + chance.between(-60, 60);
  peak(place, chance, [summitX - lit * width * 0.32, height * 0.38], horizon + 60, 0.8, lit);
  peak(place, chance, [summitX + lit * width * 0.36, height * 0.34], horizon + 60, 0.75, lit);
  haze(place, horizon, height * 0.25, 0.55);
  peak(place, chance, [summitX, height * chance.between(0.13, 0.2)], horizon + 90, 0.5, lit);
  haze(place, horizon + 90, height * 0.3, 0.75);

  const slope = relief(chance);
  const middle = (x: number) => horizon + 70 + slope(x / 520) * 46;
  drawing.fill(pines(place, middle, 64), distant(tones, 0.45));
  haze(place, height * 0.86, height * 0.16, 0.35);
  const rise = (x: number) =>
    height * 0.9 + slope(x / 640 + 9) * 40 - 110 * Math.exp(-(((x - summitX) / 420) ** 2));
  if (chance.chance(0.5))
    drawing.fill(
      pines(place, (x) => rise(x) + 60, 150),
      distant(tones, 0.16),
    );
  drawing.fill(ground(place, rise), tones.near);
  const people = chance.pick([1, 2, 1]);
  for (let index = 0; index < people; index++) {
    const x = summitX + index * 74;
    const pose = chance.pick<PoseName>(['standing', 'walking', 'waiting']);
    drawing.fill(
      person(place, {
        pose,
        x,
        y: rise(x) + 6,
        height: 150 - index * 12,
        hair: chance.pick(['hood', 'short', 'bun']),
        mirrored: lit < 0,
      }),
      tones.near,
    );
  }
  if (isStormy) rain(place);
}
