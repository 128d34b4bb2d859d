/*
 * Paints the sea scenes. `sea` picks a horizon and a view, paints sky and water, and then adds
 * what the view calls for, such as a ship, a lighthouse, high waves or a shore with people. The
 * helpers get the horizon or a waterline from `sea` and paint straight onto the shared `drawing`,
 * so later calls cover earlier ones. `sea`, `lighthouse` and `breakers` draw from one `chance`
 * stream, where the order of draws decides the picture, while `glitter` forks its own.
 */
import { mix } from '../colour';
import { box, curve, lines, type Point } from '../path';
import type { SeededRandom } from '../random';
import {
  clouds,
  distant,
  ground,
  orb,
  person,
  rain,
  relief,
  type SceneContext,
  sky,
  stars,
  viewOf,
} from '../scenery';

function water(context: SceneContext, horizon: number) {
  const { drawing, tones } = context;
  drawing.fill(
    box(0, horizon, drawing.width, drawing.height - horizon),
    drawing.verticalGradient([
      [0, mix(tones.horizon, tones.sky, 0.35)],
      [0.25, mix(tones.sky, tones.zenith, 0.45)],
      [1, mix(tones.zenith, tones.near, 0.6)],
    ]),
  );
}

/** Draws the reflection of the sun or the moon on the water. */
export function glitter(
  context: SceneContext,
  x: number,
  horizon: number,
  width: number,
  strength = 0.8,
) {
  const { drawing, tones, random } = context;
  // The rounded horizon is part of the fork's name, so glitter on another horizon asks for another
  // stream.
  const chance = random.fork(`glitter ${Math.round(horizon)}`);
  let path = '';
  const depth = drawing.height - horizon;
  for (let index = 0; index < 46; index++) {
    // The power crowds the glints near the horizon: index 23 gives 0.31 rather than 0.5. The
    // highest index, 45, gives 0.96, so the last glint starts short of the full depth.
    const part = (index / 46) ** 1.7;
    const length = width * (0.25 + part * 1.3) * chance.between(0.25, 1);
    const y = horizon + 6 + part * depth;
    const left = x - length / 2 + chance.between(-0.5, 0.5) * width * (0.2 + part);
    const thick = Math.round(3 + part * 11);
    // Two curves, out and back, form a lens. The minus signs also separate the numbers, which
    // works while `length` is positive, so `width` must be above zero.
    path += `M${Math.round(left)} ${Math.round(y)}q${Math.round(length / 2)}-${thick} ${Math.round(length)} 0q-${Math.round(length / 2)} ${thick}-${Math.round(length)} 0`;
  }
  drawing.fill(path, tones.glow, `opacity="${strength}"`);
}

/**
 * Measures in boat sizes from the waterline `y`. The front sail rises 1.5 sizes, which is 165
 * pixels at size 110, so with `y` at 130 below the horizon its tip still stands 35 above it.
 */
function sailingBoat({ drawing, tones }: SceneContext, x: number, y: number, size: number) {
  drawing.fill(
    lines([
      [x + size * 0.04, y - size * 1.5],
      [x + size * 0.62, y - size * 0.2],
      [x + size * 0.04, y - size * 0.16],
    ]),
    drawing.horizontalGradient([
      mix(tones.glow, tones.accent, 0.2),
      mix(tones.accent, tones.sky, 0.4),
    ]),
  );
  drawing.fill(
    curve(
      [
        [x - size * 0.04, y - size * 1.42],
        [x - size * 0.16, y - size * 0.7],
        [x - size * 0.5, y - size * 0.16],
        [x - size * 0.04, y - size * 0.18],
      ],
      'Z',
      0.5,
    ),
    tones.glow,
  );
  drawing.fill(
    curve(
      [
        [x - size * 0.66, y - size * 0.12],
        [x, y - size * 0.06],
        [x + size * 0.74, y - size * 0.14],
        [x + size * 0.5, y + size * 0.1],
        [x - size * 0.45, y + size * 0.1],
      ],
      'Z',
      0.5,
    ),
    tones.near,
  );
}

/**
 * The hull has a flat bottom at `y`, so the caller passes the waterline and nothing is drawn below
 * it.
 */
function steamer({ drawing, tones }: SceneContext, x: number, y: number, size: number) {
  const hull = mix(tones.near, tones.zenith, 0.35);
  drawing.fill(
    lines([
      [x - size, y - size * 0.3],
      [x + size * 0.95, y - size * 0.22],
      [x + size * 0.8, y],
      [x - size * 0.82, y],
    ]),
    hull,
  );
  drawing.fill(
    box(x - size * 0.55, y - size * 0.5, size * 0.95, size * 0.24) +
      box(x - size * 0.4, y - size * 0.66, size * 0.6, size * 0.17) +
      box(x - size * 0.18, y - size * 1.02, size * 0.16, size * 0.4) +
      box(x + size * 0.62, y - size * 0.75, size * 0.02, size * 0.6),
    tones.near,
  );
  let lights = '';
  // The last window ends at 0.345 sizes right of `x`, inside the cabin wall at 0.4. More windows
  // or wider gaps would run past it.
  for (let index = 0; index < 9; index++)
    lights += box(x - size * 0.5 + index * size * 0.1, y - size * 0.43, size * 0.045, size * 0.05);
  drawing.fill(lights, tones.accent);
}

function lighthouse(context: SceneContext, chance: SeededRandom, x: number, horizon: number) {
  const { drawing, tones, focus } = context;
  const rock = relief(chance);
  const side = focus > 0.5 ? 1 : -1;
  // Gives the ground's y, where larger is lower. On the `side` of the land it climbs 60 pixels per
  // 430. Towards the sea it falls with the square of the distance, by 130 pixels after 215 and by
  // 520 after 430, until the cap of 900 holds.
  const cliff = (at: number) => {
    const away = ((at - x) / 430) * side;
    const fall = away < 0 ? away ** 2 * 520 : -away * 60;
    return horizon - 60 + Math.min(fall, 900) + rock(at / 90) * 22;
  };
  // The tower is shorter in a wide picture with the focus near the middle. Even 260 leaves room
  // for the coloured band, which ends 240 below `top`.
  const top = horizon - (Math.abs(focus - 0.5) < 0.1 && drawing.width > drawing.height ? 260 : 480);
  drawing.glow(x, top, 420, tones.glow, 0.9);
  // The beam points out to sea, away from the rising ground, and its gradient fades it out 1300
  // pixels from the lamp.
  drawing.fill(
    lines([
      [x, top],
      [x - side * 1900, top - 260],
      [x - side * 1900, top + 40],
    ]),
    drawing.radialGradient(x, top, 1300, [
      [0, tones.glow, 0.75],
      [1, tones.glow, 0],
    ]),
  );
  drawing.fill(
    lines([
      [x - 30, top + 34],
      [x + 30, top + 34],
      [x + 50, horizon],
      [x - 50, horizon],
    ]),
    drawing.horizontalGradient([
      mix(tones.glow, tones.horizon, 0.3),
      mix(tones.near, tones.sky, 0.35),
    ]),
  );
  drawing.fill(
    lines([
      [x - 36, top + 150],
      [x + 36, top + 150],
      [x + 41, top + 240],
      [x - 41, top + 240],
    ]),
    tones.accent,
    'opacity=".8"',
  );
  drawing.fill(
    box(x - 44, top + 30, 88, 12) +
      lines([
        [x - 28, top - 26],
        [x, top - 62],
        [x + 28, top - 26],
      ]),
    tones.near,
  );
  drawing.fill(box(x - 22, top - 26, 44, 56), tones.glow);
  // Comes last to hide the tower's foot, which is drawn down to the horizon while the ground at
  // `x` lies about 60 pixels higher.
  drawing.fill(
    ground(context, cliff, 70, false),
    drawing.verticalGradient([distant(tones, 0.3), tones.near]),
  );
}

/** Draws rows of high waves that lean to one side. They are darker and taller towards the viewer. */
function breakers(context: SceneContext, chance: SeededRandom, from: number) {
  const { drawing, tones } = context;
  const rows = 5;
  for (let row = 0; row < rows; row++) {
    const part = row / (rows - 1);
    const base = from + (drawing.height - from) * (0.06 + part * 0.66);
    const rise = 34 + part * 130;
    const length = 330 + part * 420;
    const points: Point[] = [];
    // Starts left of the frame and runs on past the right edge so that no row shows an end. A step
    // is at least 0.85 lengths and a wave's last point is at 0.74, so x keeps growing along the
    // curve.
    for (
      let x = -length * chance.between(0.3, 1.2);
      x < drawing.width + length;
      x += length * chance.between(0.85, 1.2)
    ) {
      const top = base - rise * chance.between(0.45, 1);
      // The climb takes 0.58 of a length and the fall 0.16, which makes the wave lean to the
      // right.
      points.push(
        [x, base + rise * 0.28],
        [x + length * 0.34, base - rise * 0.1],
        [x + length * 0.58, top],
        [x + length * 0.68, top + rise * 0.16],
        [x + length * 0.74, base],
      );
    }
    const water = mix(
      mix(tones.horizon, tones.sky, 0.45 + part * 0.5),
      mix(tones.zenith, tones.near, 0.35),
      part * 0.9,
    );
    // The -900 matches the furthest possible start: the nearest row has a length of 750, and 750 *
    // 1.2 is 900. Longer waves would need a larger value to keep the left side closed outside the
    // frame.
    drawing.fill(
      `${curve(points, '', 0.9)}V${drawing.height}H-900z`,
      drawing.verticalGradient([
        [0, mix(water, tones.glow, 0.42 - part * 0.16)],
        [0.1 + part * 0.22, water],
        [1, mix(water, tones.near, 0.6)],
      ]),
    );
  }
}

export function sea(context: SceneContext) {
  const { drawing, tones, random, focus, isNight, isStormy, isBackdrop, sport } = context;
  const { width, height } = drawing;
  const chance = random.fork('sea');
  /** Whether to draw ships. They are left out behind an athlete. */
  const hasShips = !isBackdrop || !sport;
  const horizon = height * chance.between(0.52, 0.62);
  const x = width * focus;
  sky(context, horizon);
  if (isNight) stars(context, horizon * 0.8);
  clouds(context, height * 0.08, horizon - 40, isStormy ? 7 : 4);
  // The closing `\b` keeps `port` from matching "portrait", while the boat pattern is open at the
  // end and lets `sail` match "sailing".
  const view = viewOf(context, {
    boat: /\b(sail|regatta|row(ing|ers)?|boats?|island)/i,
    lighthouse: /lighthouse|lamp|keeper|signal/i,
    steamer: /\b(ship|ferry|crew|captain|harbour|port)\b/i,
    shore: /beach|summer|swim|tide/i,
    waves: /storm|wave|surf|deep/i,
  });
  // The lighthouse view has no orb. Its glitter is narrower and lies at the mirrored position
  // across the frame.
  if (view !== 'lighthouse')
    orb(context, x, horizon - chance.between(30, 190), chance.between(80, 150));
  water(context, horizon);
  glitter(
    context,
    view === 'lighthouse' ? width - x : x,
    horizon,
    view === 'lighthouse' ? 120 : 260,
  );

  if (hasShips && view === 'boat')
    sailingBoat(context, x + chance.between(-90, 90), horizon + 130, chance.between(110, 190));
  if (hasShips && view === 'steamer') steamer(context, x, horizon + 26, chance.between(190, 270));
  if (view === 'lighthouse') lighthouse(context, chance, isBackdrop ? width - x : x, horizon);
  if (view === 'waves') {
    // The ship goes first so that the waves can cover its hull.
    if (hasShips) steamer(context, x, horizon + 34, 230);
    breakers(context, chance, horizon);
  }
  if (isStormy) rain(context);
  if (view === 'shore') {
    const line = relief(chance);
    // People read the ground at their own x and stand 8 pixels lower, which sinks their feet into
    // sand of the same tone.
    const shore = (at: number) => height * 0.87 + line(at / 700) * 36;
    drawing.fill(ground(context, shore), tones.near);
    drawing.fill(
      person(context, {
        pose: 'waiting',
        x,
        y: shore(x) + 8,
        height: 300,
        hair: 'long',
        dress: 'gown',
      }) +
        (chance.chance(0.5)
          ? person(context, {
              pose: 'standing',
              x: x + 110,
              y: shore(x + 110) + 8,
              height: 318,
              hair: 'short',
            })
          : ''),
      tones.near,
    );
  }
  if (!isStormy) {
    let gulls = '';
    for (let index = 0; index < 5; index++) {
      const [gx, gy, size] = [
        x + chance.between(-420, 420),
        height * chance.between(0.16, 0.4),
        chance.between(12, 26),
      ];
      // Two arcs, each `size` wide, meet at `gx`, so a gull spans between 24 and 52 pixels.
      gulls += `M${Math.round(gx - size)} ${Math.round(gy)}q${Math.round(size * 0.6)}-${Math.round(size * 0.7)} ${Math.round(size)} 0q${Math.round(size * 0.4)}-${Math.round(size * 0.7)} ${Math.round(size)} 0`;
    }
    drawing.line(gulls, tones.near, 4, 'opacity=".7"');
  }
}
