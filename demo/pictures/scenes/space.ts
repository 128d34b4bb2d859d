/*
 * Paints the space scenes. `space` covers the canvas with a dark gradient, a glow and stars, and
 * then adds one of four views. The surface and eclipse views return early, while the orbit and
 * ringed views share the code at the end. `from` is picked once and handed to each planet, so two
 * planets in one picture are lit from the same side. `planet` also draws from the shared `chance`,
 * so the order of calls affects later picks.
 */
import { mix } from '../colour';
import { figure } from '../figure';
import { circle, curve, type Point } from '../path';
import type { SeededRandom } from '../random';
import { ground, relief, type SceneContext, stars, viewOf } from '../scenery';

function planet(
  context: SceneContext,
  chance: SeededRandom,
  x: number,
  y: number,
  radius: number,
  from: 1 | -1,
  hasRing: boolean,
) {
  const { drawing, tones } = context;
  drawing.glow(x, y, radius * 1.5, tones.horizon, 0.55);
  // Sweep 1 draws the upper half of the ellipse and 0 the lower. Painting them before and after
  // the disc makes the ring pass behind the planet and then in front of it. The inner ring reaches
  // 0.86 * 1.75 = 1.505 radii, well outside the disc.
  const ring = (sweep: 0 | 1) => {
    const [rx, ry] = [Math.round(radius * 1.75), Math.round(radius * 0.3)];
    drawing.group(`transform="rotate(-16 ${Math.round(x)} ${Math.round(y)})"`, () => {
      for (const [part, opacity] of [
        [1, 0.8],
        [0.86, 0.4],
      ] as const) {
        const r = Math.round(rx * part);
        drawing.line(
          `M${Math.round(x) - r} ${Math.round(y)}a${r} ${Math.round(ry * part)} 0 0 ${sweep} ${2 * r} 0`,
          tones.accent,
          radius * 0.075,
          `opacity="${opacity}"`,
        );
      }
    });
  };
  if (hasRing) ring(1);
  drawing.fill(
    circle(x, y, radius),
    drawing.radialGradient(x + from * radius * 0.45, y - radius * 0.4, radius * 1.5, [
      [0, mix(tones.horizon, tones.glow, 0.55)],
      [0.35, tones.horizon],
      [0.68, mix(tones.sky, tones.zenith, 0.4)],
      [1, tones.near],
    ]),
  );
  // The bands run to 1.1 radii on both sides, and the clip cuts them off at the disc's edge.
  drawing.clip(circle(x, y, radius), () => {
    const bands = relief(chance);
    for (let index = 0; index < 6; index++) {
      const at = y - radius * 0.8 + index * radius * 0.3;
      const points: Point[] = [];
      // Steps of 0.25 are exact in floating point, so `part` reaches 1 and gives nine points.
      for (let part = -1; part <= 1.01; part += 0.25)
        points.push([x + part * radius * 1.1, at + bands(part * 2 + index * 5) * radius * 0.1]);
      drawing.line(
        curve(points, ''),
        index % 2 ? tones.glow : tones.near,
        radius * chance.between(0.03, 0.12),
        'opacity=".14"',
      );
    }
  });
  if (hasRing) ring(0);
}

/**
 * The paths lie around the origin at 100 units per `size`. SVG applies the transform from right to
 * left: scale, turn the nose up, then move to `x` and `y`. At size 120 the hull of 148 units
 * becomes about 178 pixels long.
 */
function ship({ drawing, tones }: SceneContext, x: number, y: number, size: number) {
  drawing.group(
    `transform="translate(${Math.round(x)} ${Math.round(y)}) rotate(-24) scale(${(size / 100).toFixed(2)})"`,
    () => {
      drawing.fill(
        'M-50-5L-420 0L-50 5z',
        drawing.horizontalGradient([
          [0, tones.accent, 0],
          [1, tones.accent, 0.95],
        ]),
      );
      drawing.fill(
        'M-52-12C0-22 60-16 96 0C60 16 0 22-52 12z',
        drawing.verticalGradient([tones.glow, mix(tones.sky, tones.near, 0.5)]),
      );
      drawing.fill(
        'M-40-10L-70-42L-26-36L8-14zM-40 10L-70 42L-26 36L8 14z',
        mix(tones.horizon, tones.near, 0.45),
      );
      drawing.fill('M40-7Q64-8 76 0Q56-1 40-1z', tones.accent);
    },
  );
}

export function space(context: SceneContext) {
  const { drawing, tones, random, focus, isBackdrop } = context;
  const { width, height } = drawing;
  const chance = random.fork('space');
  const from = chance.pick([1, -1] as const);
  const x = width * focus;
  const dark = mix(tones.zenith, tones.near, 0.65);
  drawing.cover(
    drawing.verticalGradient([tones.near, dark, mix(tones.sky, tones.near, 0.45)], 0.4),
  );
  drawing.glow(x - 300, height * 0.7, height * 0.9, tones.sky, 0.5);
  stars(context, height, 110);
  const view = viewOf(context, {
    surface: /colony|landing|moon|station|settle/i,
    orbit: /orbit|earth|home/i,
    ringed: /ring|saturn|planet/i,
    eclipse: /dark|eclipse|silence|sun/i,
  });
  if (view === 'surface') {
    const [radius, hasRing] = [chance.between(210, 300), chance.chance(0.5)];
    // Leave out the planet behind a character, which is as large and would hide most of it.
    if (!isBackdrop) planet(context, chance, x + 60, height * 0.36, radius, from, hasRing);
    const line = relief(chance);
    // The far ground comes first. `base * 40` reads the same relief from 29.6 for one and 34.4 for
    // the other, so the outlines differ.
    for (const [base, distance] of [
      [0.74, 0.5],
      [0.86, 0],
    ] as const) {
      const surface = (at: number) => height * base + line(at / 330 + base * 40) * 46;
      const colour = mix(tones.near, tones.horizon, distance * 0.6);
      drawing.fill(
        ground(context, surface, 90),
        drawing.verticalGradient([mix(colour, tones.horizon, 0.35), colour]),
      );
      if (distance === 0 && !isBackdrop) {
        const at = x - 90;
        // Helmet, pack and visor are placed from this point, which has to follow the figure's
        // height of 250 if that changes.
        const head = surface(at) - 236;
        drawing.fill(
          figure({ pose: 'standing', x: at, y: surface(at) + 8, height: 250, dress: 'coat' }) +
            circle(at, head + 8, 30) +
            `M${Math.round(at - 34)} ${Math.round(head + 42)}h68v74h-68z`,
          mix(tones.near, tones.glow, 0.08),
        );
        drawing.fill(
          `M${Math.round(at - 18)} ${Math.round(head)}q18-12 36 0q4 22-18 24q-22-2-18-24`,
          tones.accent,
        );
      }
    }
    return;
  }
  if (view === 'eclipse') {
    drawing.glow(x, height * 0.46, 620, tones.horizon, 1);
    drawing.fill(circle(x, height * 0.46, 262), tones.glow);
    // The dark disc is 4 pixels smaller and sits 9 to the right and 7 down, which leaves a bright
    // crescent about 15 pixels wide at most on the upper left.
    drawing.fill(
      circle(x + 9, height * 0.46 + 7, 258),
      drawing.verticalGradient([tones.near, mix(tones.near, tones.sky, 0.3)]),
    );
    ship(context, x - 190, height * 0.66, 70);
    return;
  }
  // In the orbit view the planet's centre is at 0.98 of the height and its radius is 0.62, so its
  // top comes up to 0.36 and the ship at 0.27 flies above it.
  const big = view === 'orbit';
  planet(
    context,
    chance,
    big ? x + width * 0.1 : x,
    big ? height * 0.98 : height * 0.46,
    big ? height * 0.62 : 270,
    from,
    !big,
  );
  if (big) planet(context, chance, x - 330, height * 0.24, 62, from, false);
  ship(context, x - (big ? 20 : 330), height * (big ? 0.27 : 0.76), big ? 120 : 90);
}
