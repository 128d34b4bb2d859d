/*
 * Paints a city below a sky with stars or clouds, in one of three views chosen from the words of
 * the context. Two of the views turn random blocks into a single outline and light some of their
 * windows, while the street builds its walls from pairs of boxes. The views paint from far to near
 * and leave out foreground details in a backdrop. They share one generator, so the order of the
 * draws determines the picture.
 */
import { mix } from '../colour';
import { box, lines } from '../path';
import type { SeededRandom } from '../random';
import {
  clouds,
  distant,
  haze,
  orb,
  person,
  rain,
  type SceneContext,
  sky,
  stars,
  viewOf,
} from '../scenery';
import { glitter } from './sea';

/**
 * `top` is the height of the roof, where smaller is higher. The foot is not stored, so callers
 * pass it separately and may draw the walls and windows down to different depths.
 */
interface Block {
  x: number;
  width: number;
  top: number;
}

function skyline(
  chance: SeededRandom,
  width: number,
  foot: number,
  tallest: number,
  broad: number,
): Block[] {
  const blocks: Block[] = [];
  // Starts left of the picture and continues past its right edge, so no gap appears at the sides.
  // `broad` must be well above 3, because a block no wider than the overlap of 2 would not move
  // `x` forward.
  for (let x = -30; x < width; ) {
    const own = broad * chance.between(0.6, 1.5);
    // The exponent favours low buildings, so that few towers stand out: a draw of 0.5 gives 0.41
    // of `tallest`.
    blocks.push({ x, width: own, top: foot - tallest * chance.between(0.3, 1) ** 1.3 });
    // Three in ten blocks are followed by a gap. The others overlap by 2, which hides the seam.
    x += own + (chance.chance(0.3) ? broad * 0.25 : -2);
  }
  return blocks;
}

function outlineOf(chance: SeededRandom, blocks: Block[], foot: number): string {
  return blocks
    .map(({ x, width, top }) => {
      const body = box(x, top, width, foot - top);
      const middle = x + width / 2;
      // Two of the six outcomes have no case of their own, so about a third of the roofs stay
      // plain. The additions reach slightly into the body, so that no seam shows.
      switch (Math.floor(chance.next() * 6)) {
        case 0:
          return body + box(middle - 3, top - 90, 6, 92);
        case 1:
          return (
            body +
            lines([
              [x, top + 1],
              [x + width, top - width * 0.45],
              [x + width, top + 1],
            ])
          );
        case 2:
          return (
            body +
            box(x + width * 0.2, top - 46, width * 0.6, 48) +
            box(middle - 3, top - 130, 6, 90)
          );
        case 3:
          return body + box(x + width * 0.15, top - 22, width * 0.25, 24);
        default:
          return body;
      }
    })
    .join('');
}

/** Draws lit windows as dashed lines, on some of the floors. */
function windows(
  context: SceneContext,
  chance: SeededRandom,
  blocks: Block[],
  foot: number,
  size: number,
  share = 0.5,
) {
  const { drawing, tones } = context;
  let path = '';
  for (const { x, width, top } of blocks) {
    const margin = size * 1.2;
    for (let y = top + size * 2; y < foot; y += size * 2.6) {
      if (!chance.chance(share)) continue;
      // A run of windows starts zero, one or two window steps after the margin. One step is `size
      // * 2`, a window and the gap after it.
      const from = x + margin + Math.floor(chance.between(0, 3)) * size * 2;
      const to = Math.min(from + size * 2 * Math.ceil(chance.between(0, 5)), x + width - margin);
      // Also drops the runs that end before they start, which happens when a block is too narrow
      // for its margins.
      if (to - from > size) path += `M${Math.round(from)} ${Math.round(y)}H${Math.round(to)}`;
    }
  }
  drawing.line(
    path,
    tones.accent,
    size * 1.1,
    `stroke-dasharray="${Math.round(size)} ${Math.round(size)}" opacity=".85"`,
  );
}

function acrossTheWater(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus, isBackdrop } = context;
  const { width, height } = drawing;
  const bank = height * 0.64;
  // The far row may reach 40% of the height and the near one only 28%, so distant towers show
  // above the nearer roofs. The haze between them must be drawn before the near row.
  const far = skyline(chance, width, bank, height * 0.4, 90);
  drawing.fill(outlineOf(chance, far, bank), distant(tones, 0.62));
  haze(context, bank, 260, 0.7);
  const near = skyline(chance, width, bank, height * 0.28, 120);
  drawing.fill(outlineOf(chance, near, bank), distant(tones, 0.25));
  windows(context, chance, near, bank, 8, isBackdrop ? 0.25 : 0.5);
  drawing.fill(
    box(0, bank, width, height - bank),
    drawing.verticalGradient([
      mix(tones.horizon, tones.zenith, 0.55),
      mix(tones.zenith, tones.near, 0.7),
    ]),
  );
  glitter(context, width * focus, bank, 300, 0.5);
  drawing.fill(box(0, bank - 4, width, 10), tones.near);
  // A backdrop ends here, without the quay, the railing and the person.
  if (isBackdrop) return;
  const quay = height * 0.9;
  drawing.fill(box(0, quay, width, height - quay) + box(0, quay - 74, width, 8), tones.near);
  let rail = '';
  for (let x = 20; x < width; x += 74) rail += box(x, quay - 74, 5, 76);
  drawing.fill(
    rail +
      person(context, {
        pose: 'waiting',
        x: width * focus,
        y: quay + 4,
        height: 290,
        hair: 'long',
        dress: 'coat',
      }),
    tones.near,
  );
}

function street(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus, isBackdrop } = context;
  const { width, height } = drawing;
  const [x, y] = [width * focus, height * 0.66];
  drawing.glow(x, y - 40, height * 0.7, tones.glow, 0.9);
  drawing.fill(box(0, y, width, height - y), mix(tones.near, tones.sky, 0.3));
  // From far to near, so that closer walls cover the ones behind. The depth also moves a wall away
  // from the centre: 0.16 puts its inner edge at 6.7% of the width, 0.95 at 39.9%.
  const depths = [0.16, 0.3, 0.52, 0.95];
  depths.forEach((depth, index) => {
    const tone = distant(tones, 0.7 - index * 0.21);
    for (const side of [-1, 1]) {
      const edge = x + side * width * depth * 0.42;
      const outer = side < 0 ? -20 : width + 20;
      const top = y - height * (0.16 + depth * chance.between(0.55, 0.95));
      const foot = y + (height - y) * depth * 0.95;
      const [left, right] = edge < outer ? [edge, outer] : [outer, edge];
      // Skips walls that the focus pushes out of the picture. Sorting has already hidden a
      // reversed pair, so the sides are compared again. With a width of 1600 and a focus of 0.8,
      // the nearest right wall would start at 1918, beyond `outer` at 1620.
      if (right - left < 20 || (side > 0 && edge > outer) || (side < 0 && edge < outer)) continue;
      drawing.fill(
        box(left, top, right - left, foot - top + 40),
        drawing.verticalGradient([tone, mix(tone, tones.horizon, 0.25 - index * 0.05)]),
      );
      // The wall is passed as a single block. Ending 60 above its foot keeps the lowest part free
      // of windows.
      windows(
        context,
        chance,
        [{ x: left, width: right - left, top }],
        foot - 60,
        7 + index * 5,
        0.3,
      );
      if (index > 0 && !isBackdrop) {
        const sign = 60 + index * 46;
        // Nearer signs are larger and hang higher: at a height of 1000, the nearest one starts at
        // 162.
        const at = y - height * 0.1 * index - sign;
        const colour = chance.pick([tones.accent, tones.horizon, tones.glow]);
        // Both signs extend from the wall into the street: to the right on the left side, to the
        // left on the right side.
        const from = side < 0 ? edge : edge - sign * 0.36;
        drawing.glow(edge, at + sign / 2, sign * 2.2, colour, 0.55);
        drawing.fill(box(from, at, sign * 0.36, sign * 1.5), colour);
        drawing.fill(
          box(from + sign * 0.1, at + sign * 0.2, sign * 0.16, sign * 0.2) +
            box(from + sign * 0.1, at + sign * 0.6, sign * 0.16, sign * 0.2) +
            box(from + sign * 0.1, at + sign, sign * 0.16, sign * 0.2),
          tones.near,
        );
      }
    }
  });
  drawing.fill(
    lines([
      [x - 30, y],
      [x + 30, y],
      [x + width * 0.5, height],
      [x - width * 0.5, height],
    ]),
    drawing.verticalGradient([
      mix(tones.horizon, tones.glow, 0.3),
      mix(tones.zenith, tones.near, 0.6),
    ]),
    'opacity=".8"',
  );
  glitter(context, x, y + 10, 150, 0.35);
  const umbrella = !isBackdrop && chance.chance(0.5);
  const foot = height * 0.9;
  drawing.fill(
    person(context, {
      pose: 'walking',
      x,
      y: foot,
      height: 330,
      hair: umbrella ? 'long' : 'hat',
      dress: 'coat',
    }),
    tones.near,
  );
  if (umbrella) {
    // The rim of the umbrella is 350 above the feet, just over the figure of 330. The handle at `x
    // + 12` lies under the middle of the canopy, at `x + 15`.
    const top = foot - 440;
    drawing.fill(
      `M${Math.round(x - 130)} ${Math.round(top + 90)}q20-110 145-110t145 110q-36-26-72 0q-36-26-73 0q-36-26-72 0q-36-26-73 0`,
      tones.accent,
    );
    drawing.fill(box(x + 12, top + 60, 6, 240), tones.near);
  }
}

function rooftop(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus, isBackdrop } = context;
  const { width, height } = drawing;
  const layers = [
    [0.7, 0.86, 0.62, 90],
    [0.45, 0.95, 0.55, 130],
    [0.2, 1.05, 0.5, 180],
  ] as const;
  // Drawn from far to near, each layer followed by haze, so the distant ones fade the most. A
  // backdrop omits the nearest layer.
  for (const [distance, foot, tall, broad] of isBackdrop ? layers.slice(0, 2) : layers) {
    const blocks = skyline(chance, width, height * foot, height * tall, broad);
    drawing.fill(outlineOf(chance, blocks, height * foot + 200), distant(tones, distance));
    windows(context, chance, blocks, height, 6 + (1 - distance) * 7, 0.45);
    haze(context, height * foot, 330, 0.42);
  }
  const edge = height * 0.84;
  const x = width * focus;
  // The roof extends from `start` to the side of the picture where the focus lies, which leaves
  // the skyline open on the other side. With a width of 1600 and a focus of 0.7, it starts at 790,
  // the person stands at 1030 and the tank at 1370.
  const away = focus > 0.5 ? 1 : -1;
  const start = x - away * 330;
  const tank = x + away * 250;
  drawing.fill(
    box(away > 0 ? start : -20, edge, away > 0 ? width - start + 20 : start + 20, height) +
      box(start - 20, edge - 18, 40, 60) +
      lines([
        [tank - 84, edge - 330],
        [tank, edge - 400],
        [tank + 84, edge - 330],
      ]) +
      box(tank - 72, edge - 330, 144, 190) +
      box(tank - 64, edge - 140, 9, 150) +
      box(tank + 55, edge - 140, 9, 150) +
      person(context, {
        pose: 'standing',
        x: x - away * 90,
        y: edge + 4,
        height: 290,
        hair: 'short',
        dress: 'coat',
      }),
    tones.near,
  );
}

export function city(context: SceneContext) {
  const { drawing, random, focus, isNight, isStormy } = context;
  const { width, height } = drawing;
  const chance = random.fork('city');
  sky(context, height * 0.66);
  if (isNight) stars(context, height * 0.4, 40);
  else clouds(context, height * 0.08, height * 0.4, 3);
  orb(
    context,
    width * focus + chance.between(-200, 100),
    height * chance.between(0.2, 0.4),
    chance.between(60, 150),
  );
  const views = { water: acrossTheWater, street, rooftop };
  // The names of the patterns must match the keys of `views`, because the result of `viewOf`
  // selects the function.
  views[
    viewOf(context, {
      water: /bridge|river|harbour|bay/i,
      street: /street|market|taxi|walk|door/i,
      rooftop: /roof|tower|heist|window|detective/i,
    })
  ](context, chance);
  // Rain comes last so that it falls in front of the whole view. The chance of 0.4 is only drawn
  // on nights without a storm.
  if (isStormy || (isNight && chance.chance(0.4))) rain(context);
}
