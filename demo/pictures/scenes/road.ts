/*
 * Paints the road scenes. `road` lays down sky, clouds and orb, lets `viewOf` choose one of three
 * views, and puts rain over the result in a storm. The views share one `chance` stream with
 * `road`, so an extra draw early on shifts the picks that come after it. Shapes are painted from
 * far to near and later fills cover earlier ones, which makes the order of calls part of the
 * picture. `car` and `poles` are placed by the horizon and centre line of the view that calls
 * them.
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
  rain,
  relief,
  type SceneContext,
  sky,
  stars,
  viewOf,
} from '../scenery';

/** Draws a car from behind, with its lights on. */
function car({ drawing, tones }: SceneContext, x: number, foot: number, size: number) {
  // Offsets are in car sizes from the point on the ground midway between the wheels, and negative
  // `dy` goes up. At size 250 the roof at -0.75 lies 187.5 pixels above `foot`.
  const at = (dx: number, dy: number) => [x + dx * size, foot + dy * size] as const;
  drawing.fill(
    curve([at(-0.56, -0.02), at(0.56, -0.02), at(0.5, 0.05), at(-0.5, 0.05)]),
    '#000',
    'opacity=".4"',
  );
  drawing.fill(
    box(x - size * 0.44, foot - size * 0.16, size * 0.17, size * 0.17) +
      box(x + size * 0.27, foot - size * 0.16, size * 0.17, size * 0.17),
    '#05050a',
  );
  drawing.fill(
    curve(
      [
        at(-0.5, -0.12),
        at(-0.51, -0.38),
        at(-0.38, -0.47),
        at(-0.28, -0.71),
        at(0, -0.75),
        at(0.28, -0.71),
        at(0.38, -0.47),
        at(0.51, -0.38),
        at(0.5, -0.12),
        at(0, -0.08),
      ],
      'Z',
      0.6,
    ),
    drawing.verticalGradient([
      mix(tones.accent, tones.glow, 0.25),
      mix(tones.accent, tones.near, 0.62),
    ]),
  );
  drawing.fill(
    lines([at(-0.31, -0.48), at(-0.24, -0.67), at(0.24, -0.67), at(0.31, -0.48)]),
    mix(tones.near, tones.sky, 0.3),
  );
  drawing.fill(
    box(x - size * 0.13, foot - size * 0.25, size * 0.26, size * 0.09),
    mix(tones.glow, tones.near, 0.25),
  );
  // Each lamp sits 0.39 sizes from the middle. Subtracting 0.09, half the lamp's width, centres
  // the box on its glow, which is painted first so that the lamp stays bright.
  for (const side of [-1, 1]) {
    drawing.glow(x + side * size * 0.39, foot - size * 0.33, size * 0.34, '#ff3020', 0.85);
    drawing.fill(
      box(x + side * size * 0.39 - size * 0.09, foot - size * 0.37, size * 0.18, size * 0.07),
      '#ffd0c0',
    );
  }
}

/**
 * Draws poles along one side of the way, from the horizon towards the viewer, with a wire between
 * neighbours. Its picks come from its own fork, not from the caller's `chance`.
 */
function poles({ drawing, tones, random }: SceneContext, x: number, horizon: number, side: 1 | -1) {
  const chance = random.fork('poles');
  let path = '';
  let wires = '';
  let previous: readonly [number, number] | undefined;
  // Each part is about twice the one before, so poles grow and spread as they come nearer. A part
  // of 0.06 gives a pole 58.8 pixels tall, and 1.6 gives one of 1568 whose foot lies below the
  // lower edge.
  for (const part of [0.06, 0.12, 0.23, 0.44, 0.85, 1.6]) {
    const px = x + side * (40 + part * 900);
    const foot = horizon + part * (drawing.height - horizon) * 0.75;
    const tall = part * 980;
    const top = foot - tall;
    const thick = Math.max(part * 22, 3);
    path +=
      box(px - thick / 2, top, thick, tall) +
      box(px - tall * 0.12, top + tall * 0.06, tall * 0.24, thick * 0.7);
    const end = [px, top + tall * 0.06] as const;
    // The first pole has no neighbour to hang a wire from. The control point lies 10 to 14 percent
    // of the nearer pole's height below the midpoint, and a quadratic curve drops half that far,
    // so the wire sags by 5 to 7 percent.
    if (previous)
      wires += `M${previous.map(Math.round).join(' ')}Q${Math.round((previous[0] + end[0]) / 2)} ${Math.round((previous[1] + end[1]) / 2 + tall * chance.between(0.1, 0.14))} ${end.map(Math.round).join(' ')}`;
    previous = end;
  }
  drawing.fill(path, tones.near);
  drawing.line(wires, tones.near, 3);
}

function ahead(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const horizon = height * 0.6;
  const x = width * focus;
  const line = relief(chance, 4);
  drawing.fill(
    ground(context, (at) => horizon - 70 + line(at / 240) * 90, 60, false),
    distant(tones, 0.62),
  );
  haze(context, horizon + 4, 170, 0.7);
  // The land starts at the horizon and covers the hills and haze that reach below it.
  drawing.fill(
    box(0, horizon, width, height - horizon),
    drawing.verticalGradient([mix(tones.horizon, tones.near, 0.4), tones.near]),
  );
  const half = width > height ? 620 : 560;
  drawing.fill(
    lines([
      [x - 5, horizon],
      [x + 5, horizon],
      [x + half, height],
      [x - half, height],
    ]),
    drawing.verticalGradient([
      mix(tones.sky, tones.near, 0.3),
      mix(tones.near, tones.zenith, 0.25),
    ]),
  );
  let dashes = '';
  // Both numbers are fractions of the way from the horizon to the lower edge. With the horizon at
  // 600 and a height of 1000, 0.42 and 0.6 give a dash from 768 to 840. The last pair ends past
  // the edge, so the line runs out of the picture.
  for (const [from, to] of [
    [0.02, 0.05],
    [0.09, 0.14],
    [0.2, 0.3],
    [0.42, 0.6],
    [0.8, 1.05],
  ] as const) {
    const [top, bottom] = [horizon + from * (height - horizon), horizon + to * (height - horizon)];
    dashes += lines([
      [x - from * 13 - 1, top],
      [x + from * 13 + 1, top],
      [x + to * 13 + 1, bottom],
      [x - to * 13 - 1, bottom],
    ]);
  }
  for (const side of [-1, 1])
    dashes += lines([
      [x + side * 5, horizon],
      [x + side * half * 0.93, height],
      [x + side * half * 0.9, height],
    ]);
  drawing.fill(dashes, tones.glow, 'opacity=".8"');
  poles(context, x, horizon, focus > 0.5 ? 1 : -1);
  // With `sport` set the car is certain, and the `||` then skips the draw from `chance`.
  if (context.sport || chance.chance(0.75))
    car(context, x + 96, horizon + (height - horizon) * 0.52, 250);
}

/** Draws a train that approaches the viewer with its lights on. */
function railway(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const horizon = height * 0.58;
  const x = width * focus;
  const line = relief(chance, 4);
  drawing.fill(
    ground(context, (at) => horizon - 50 + line(at / 300) * 80, 60, false),
    distant(tones, 0.6),
  );
  haze(context, horizon + 4, 150, 0.6);
  drawing.fill(
    box(0, horizon, width, height - horizon),
    drawing.verticalGradient([mix(tones.horizon, tones.near, 0.45), tones.near]),
  );
  // The track swings left when the focus is right of centre, and otherwise right, so its near end
  // stays in view more easily.
  const side = focus > 0.5 ? -1 : 1;
  let sleepers = '';
  for (let index = 0; index < 15; index++) {
    // Squaring packs the sleepers together near the horizon. Index 7 gives 0.25, a sleeper 260
    // pixels wide and 12 thick. Index 14 gives 1, which puts the last one 30 pixels below the
    // lower edge.
    const part = (index / 14) ** 2;
    const y = horizon + 30 + part * (height - horizon);
    const middle = x + side * part * 250;
    const half = 30 + part * 400;
    sleepers += box(middle - half, y, half * 2, 4 + part * 32);
  }
  drawing.fill(sleepers, mix(tones.near, tones.sky, 0.25));
  let rails = '';
  for (const rail of [-1, 1]) {
    // The rails end around the same centre that the sleepers reach at part 1, so the 250 must stay
    // equal in both places.
    const foot = x + side * 250 + rail * 300;
    rails += lines([
      [x + rail * 14, horizon],
      [x + rail * 18, horizon],
      [foot + 16, height],
      [foot - 16, height],
    ]);
  }
  drawing.fill(rails, mix(tones.glow, tones.sky, 0.35));
  poles(context, x - side * 120, horizon, side < 0 ? 1 : -1);

  const [foot, size] = [horizon + 190, 330];
  const at = x + side * 46;
  const roof = foot - size * 1.12;
  drawing.fill(
    lines([
      [at + size * 0.4, roof + 20],
      [x + 70, horizon - 110],
      [x + 70, horizon],
      [at + size * 0.46, foot - 20],
    ]),
    drawing.horizontalGradient([mix(tones.near, tones.sky, 0.2), mix(tones.near, tones.sky, 0.5)]),
  );
  // Painted before the front, which hides the middle of the glow and leaves a halo around the
  // train.
  drawing.glow(at, foot - size * 0.28, 620, tones.glow, 0.7);
  // Each rounded shoulder is 100 pixels wide, so the straight roof takes the full width less 200:
  // 303.6 - 200 rounds to 104. A size under about 217 would make that run negative and fold the
  // roof back.
  const front = `M${Math.round(at - size * 0.46)} ${Math.round(foot)}V${Math.round(roof + 90)}q6-84 100-90h${Math.round(size * 0.92 - 200)}q94 6 100 90V${Math.round(foot)}z`;
  drawing.fill(
    front,
    drawing.verticalGradient([
      mix(tones.accent, tones.near, 0.2),
      mix(tones.accent, tones.near, 0.7),
    ]),
  );
  drawing.fill(
    box(at - size * 0.34, roof + 74, size * 0.3, 92) +
      box(at + size * 0.04, roof + 74, size * 0.3, 92),
    mix(tones.near, tones.glow, 0.25),
  );
  drawing.fill(box(at - size * 0.46, foot - 30, size * 0.92, 34), tones.near);
  drawing.fill(
    circle(at - size * 0.3, foot - size * 0.28, 24) +
      circle(at + size * 0.3, foot - size * 0.28, 24) +
      circle(at, roof + 36, 15),
    '#fff',
  );
}

function winding(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus, isNight } = context;
  const { width, height } = drawing;
  const x = width * focus;
  const line = relief(chance);
  for (let index = 0; index < 3; index++) {
    const base = height * (0.46 + index * 0.11);
    const colour = distant(tones, 0.75 - index * 0.2);
    // The ridges read the same relief, and `index * 8` shifts the reading so that their outlines
    // differ.
    drawing.fill(
      ground(context, (at) => base + line(at / 480 + index * 8) * 80),
      drawing.verticalGradient([mix(colour, tones.glow, 0.15), mix(colour, tones.horizon, 0.2)]),
    );
  }
  // A bell curve lifts the hill by 60 pixels at `x`. At 500 pixels to the side the lift is about
  // 22.
  drawing.fill(
    ground(context, (at) => height * 0.72 - 60 * Math.exp(-(((at - x) / 500) ** 2))),
    drawing.verticalGradient([distant(tones, 0.25), tones.near]),
  );
  // Ends at 1.08 of the height so that the road's end stays out of sight. The path is stroked
  // twice, first as the surface and then as dashes along its middle.
  const way = curve(
    [
      [x + 30, height * 0.665],
      [x + 190, height * 0.7],
      [x - 170, height * 0.78],
      [x + 260, height * 0.88],
      [x - 200, height * 1.08],
    ],
    '',
  );
  drawing.line(way, mix(tones.near, tones.sky, 0.4), 66);
  drawing.line(way, tones.glow, 4, 'stroke-dasharray="34 30" opacity=".8"');
  const [cx, cy] = [x - 60, height * 0.755];
  // The beam starts where its gradient is centred and fades to nothing after 330 pixels. The car's
  // body covers its tip afterwards.
  drawing.fill(
    lines([
      [cx, cy],
      [cx - 330, cy + 66],
      [cx - 250, cy + 130],
    ]),
    drawing.radialGradient(cx, cy, 330, [
      [0, tones.glow, isNight ? 0.9 : 0.4],
      [1, tones.glow, 0],
    ]),
  );
  drawing.fill(
    curve(
      [
        [cx - 12, cy + 20],
        [cx - 6, cy - 4],
        [cx + 22, cy - 26],
        [cx + 60, cy - 26],
        [cx + 88, cy - 2],
        [cx + 90, cy + 20],
      ],
      'Z',
      0.5,
    ),
    tones.accent,
  );
  drawing.fill(circle(cx + 10, cy + 20, 12) + circle(cx + 70, cy + 20, 12), '#05050a');
}

export function road(context: SceneContext) {
  const { drawing, random, focus, isNight, isStormy } = context;
  const { width, height } = drawing;
  const chance = random.fork('road');
  sky(context, height * 0.6);
  if (isNight) stars(context, height * 0.5);
  clouds(context, height * 0.1, height * 0.46, 5);
  orb(
    context,
    width * focus - chance.between(0, 130),
    height * chance.between(0.36, 0.48),
    chance.between(80, 170),
  );
  const views = { railway, ahead, winding };
  // The name that `viewOf` returns is used as a key of `views`, so a new view needs the same name
  // in both objects.
  views[
    viewOf(context, {
      railway: /train|rail|station|track/i,
      ahead: /car|driv|truck|van|taxi|motor/i,
      winding: /hill|pass|mountain/i,
    })
  ](context, chance);
  if (isStormy) rain(context);
}
