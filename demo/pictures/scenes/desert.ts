/*
 * Paints one of two desert views over a common sky: rock towers with one standing figure, or two
 * dunes with a line of walkers. Each view works from far to near, because later fills hide earlier
 * ones. The functions that give the height of the ground also place the feet of the people, so the
 * two stay in step. The dunes, towers and relief take their values from one random stream, so the
 * order of the calls affects the result.
 */
import { mix } from '../colour';
import { curve, lines, type Point } from '../path';
import type { SeededRandom } from '../random';
import {
  clouds,
  distant,
  ground,
  haze,
  orb,
  person,
  relief,
  type SceneContext,
  sky,
  stars,
} from '../scenery';

/** Draws a dune whose winding crest separates the lit side from the shaded one. */
function dune(context: SceneContext, chance: SeededRandom, top: Point, distance: number) {
  // The whole dune is filled in the lit colour first. The shaded side is then painted over it,
  // reusing the same top and slope points so that the two outlines meet without a gap.
  const { drawing, tones } = context;
  const { width, height } = drawing;
  const [x, y] = top;
  const lean = chance.pick([1, -1] as const);
  const sand = mix(mix(tones.horizon, tones.glow, 0.25), tones.near, 0.12 + (1 - distance) * 0.2);
  const shade = mix(mix(tones.sky, tones.zenith, 0.4), tones.near, 0.3 + (1 - distance) * 0.35);
  const left: Point[] = [
    [x - width * 0.9, y + height * 0.34],
    [x - width * 0.42, y + height * 0.17],
    [x - width * 0.15, y + height * 0.035],
  ];
  const right: Point[] = [
    [x + width * 0.17, y + height * 0.045],
    [x + width * 0.45, y + height * 0.17],
    [x + width * 0.95, y + height * 0.3],
  ];
  drawing.fill(
    `${curve([...left, top, ...right], '')}V${height}H${Math.round(x - width * 0.9)}z`,
    drawing.verticalGradient([sand, mix(sand, tones.near, 0.35)]),
  );
  // The crest is measured in parts of the drop to the bottom of the picture. Its last point, at
  // 1.05, lies below the edge, so the end of the crest stays out of sight: with a height of 1000
  // and a top at 500 it ends at 1025.
  const drop = height - y;
  const crest: Point[] = [
    top,
    [x + lean * width * 0.05, y + drop * 0.16],
    [x - lean * width * 0.03, y + drop * 0.36],
    [x + lean * width * 0.1, y + drop * 0.62],
    [x + lean * width * 0.02, y + drop * 1.05],
  ];
  // Both choices run from the top outwards. The outline below reverses them, climbing from the
  // outer foot to the top and then descending along the crest. The copying toReversed leaves the
  // shared arrays as they are.
  const slope = lean > 0 ? right : left.toReversed();
  drawing.fill(
    `${curve([...slope.toReversed(), ...crest], '')}H${Math.round(x + lean * width * 0.95)}z`,
    drawing.verticalGradient([shade, mix(shade, tones.near, 0.5)]),
  );
}

function mesa(
  context: SceneContext,
  chance: SeededRandom,
  x: number,
  top: number,
  foot: number,
  half: number,
  distance: number,
) {
  const { drawing, tones } = context;
  const rock = mix(distant(tones, distance), tones.horizon, 0.2);
  // The steep wall ends here and the spreading foot begins. A top at 300 and a foot at 700 put it
  // at 540.
  const shaft = foot - (foot - top) * 0.4;
  // Lists one side from the top down, widening from about one half-width to 2.3. Each call takes
  // two random draws for the top corner, so another call would shift what is drawn later.
  const side = (sign: 1 | -1): Point[] => [
    [x + sign * half * chance.between(0.9, 1), top + chance.between(0, 14)],
    [x + sign * half, shaft - (foot - top) * 0.2],
    [x + sign * half * 1.12, shaft],
    [x + sign * half * 1.6, foot - (foot - top) * 0.12],
    [x + sign * half * 2.3, foot],
  ];
  drawing.fill(
    lines([...side(-1).toReversed(), ...side(1)]),
    drawing.verticalGradient([mix(rock, tones.glow, 0.22), rock]),
  );
  const cut = x + half * chance.between(-0.2, 0.3);
  drawing.fill(
    lines([
      [cut, top + 8],
      [cut + half * 0.12, shaft],
      [cut - half * 0.1, foot],
      ...side(1).toReversed(),
    ]),
    mix(rock, tones.near, 0.45),
  );
}

export function desert(context: SceneContext) {
  const { drawing, tones, random, focus, isNight } = context;
  const { width, height } = drawing;
  const chance = random.fork('desert');
  const horizon = height * 0.62;
  const x = width * focus;
  sky(context, horizon);
  if (isNight) stars(context, horizon);
  orb(
    context,
    x + chance.between(-260, 60),
    height * chance.between(0.24, 0.4),
    chance.between(90, 190),
  );
  if (chance.chance(0.5)) {
    clouds(context, height * 0.1, height * 0.4, 3);
    mesa(context, chance, x - width * 0.3, height * 0.44, horizon + 40, 90, 0.7);
    mesa(context, chance, x + 330, height * 0.4, horizon + 40, 70, 0.6);
    haze(context, horizon + 40, 150, 0.5);
    mesa(context, chance, x, height * 0.28, horizon + 90, 130, 0.35);
    // Both ground lines read this one curve, but at different scales and offsets, so they don't
    // run parallel.
    const line = relief(chance);
    const plain = (at: number) => horizon + 80 + line(at / 900) * 14;
    drawing.fill(
      ground(context, plain),
      drawing.verticalGradient([mix(tones.horizon, tones.near, 0.45), tones.near]),
    );
    const rise = (at: number) => height * 0.88 + line(at / 500 + 5) * 40;
    drawing.fill(ground(context, rise), tones.near);
    drawing.fill(
      person(context, {
        pose: 'standing',
        x: x - 70,
        y: rise(x - 70) + 8,
        height: 250,
        hair: 'hat',
        dress: 'coat',
      }),
      tones.near,
    );
    // The dune view below must not be painted over this one.
    return;
  }
  // The far dune mirrors the focus: with a focus of 0.3 its top stands at 0.7 of the width, away
  // from the near one.
  dune(context, chance, [width * (1 - focus), height * 0.56], 1);
  dune(context, chance, [x, height * 0.5], 0.7);
  const walkers = chance.pick([1, 3, 4]);
  const line = relief(chance);
  const rise = (at: number) => height * 0.86 + line(at / 800) * 50 + (at - x) * 0.05;
  drawing.fill(
    ground(context, rise),
    drawing.verticalGradient([mix(tones.near, tones.horizon, 0.22), tones.near]),
  );
  let path = '';
  for (let index = 0; index < walkers; index++) {
    // Shifts the line to the left as it gets longer. Three walkers stand at -90, 10 and 110 from
    // the focus, and each is 8 units shorter than the one before.
    const at = x + index * 100 - walkers * 30;
    path += person(context, {
      pose: 'walking',
      x: at,
      y: rise(at) + 4,
      height: 170 - index * 8,
      hair: 'hood',
      dress: 'coat',
    });
  }
  drawing.fill(path, tones.near);
}
