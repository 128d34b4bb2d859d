/*
 * Paints a figure in a wood, either before rows of pines that fade with distance or among tall
 * bare trunks lit from behind. Both views end in the same dark floor and figure, whose feet follow
 * the floor function. Layers are painted from far to near, with haze or glow between them to
 * separate the depths. A backdrop leaves out the nearest trunks, the lamp and the glow around the
 * figure.
 */
import { mix } from '../colour';
import { closedCurve, type Point } from '../path';
import type { PoseName } from '../poses';
import {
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
import { pines } from './mountains';

/** Returns the path of bare tree trunks, whose tops are above the picture. */
function trunks(
  context: SceneContext,
  layer: number,
  /** The number of trunks in a picture that is 1920 units wide. */
  density: number,
  thick: number,
  foot: number,
  gap: number,
) {
  const { drawing, focus } = context;
  // Each layer has a stream named after its number, so its draws are not taken from the caller's
  // stream.
  const chance = context.random.fork(`trunks ${layer}`);
  // Scales the density to the width and rounds up: a density of 15 gives 16 trunks at 1920 units,
  // but 9 at 960.
  const count = Math.ceil((density * drawing.width) / 1920) + 1;
  let path = '';
  for (let index = 0; index < count; index++) {
    // Each trunk gets its own slot and moves within the middle 80 percent of it, so trunks keep
    // their order and can't share a position. The range reaches 100 units past both edges.
    const x = ((index + chance.between(0.1, 0.9)) / count) * (drawing.width + 200) - 100;
    // Keeps a clearing around the focus. A gap of 0 skips nothing, as the distance is never below
    // it.
    if (Math.abs(x - drawing.width * focus) < gap) continue;
    const half = thick * chance.between(0.5, 1.1);
    const lean = chance.between(-0.05, 0.05) * foot;
    const bottom = foot + chance.between(-0.04, 0.06) * foot;
    const side = chance.pick([1, -1] as const);
    const branch = bottom * chance.between(0.25, 0.5);
    // Runs down the left side and up the right. The lean is full at the top, 0.4 of that at
    // mid-height and nothing at the roots, which flare to twice the half-width.
    const outline: Point[] = [
      [x + lean - half * 0.6, -30],
      [x + lean * 0.4 - half * 0.75, bottom * 0.6],
      [x - half, bottom - half],
      [x - half * 2, bottom + 20],
      [x + half * 2, bottom + 20],
      [x + half, bottom - half],
      [x + lean * 0.4 + half * 0.75, bottom * 0.6],
      [x + lean + half * 0.6, -30],
    ];
    path += closedCurve(outline, 0.5);
    // Thin trunks get no branch; of the layers used below, this applies to the one with a
    // thickness of 13.
    if (thick < 20) continue;
    const reach = thick * chance.between(3, 6);
    path += closedCurve(
      [
        [x + lean * 0.5, branch + half],
        [x + side * reach * 0.5, branch - reach * 0.35],
        [x + side * reach, branch - reach * 1.05],
        [x + side * reach * 0.6, branch - reach * 0.42],
        [x + lean * 0.5, branch - half * 0.4],
      ],
      0.6,
    );
  }
  return path;
}

export function forest(context: SceneContext) {
  const { drawing, tones, random, focus, isNight, isStormy, isBackdrop } = context;
  const { width, height } = drawing;
  const chance = random.fork('forest');
  const x = width * focus;
  const line = relief(chance);

  if (chance.chance(0.4)) {
    const horizon = height * 0.6;
    sky(context, horizon);
    if (isNight) stars(context, horizon);
    orb(context, x, height * 0.34, chance.between(120, 210));
    // From far to near the base sinks from 0.56 to 0.92 of the height and the trees grow from 80
    // to 266, while colour distance and haze decrease.
    for (let layer = 0; layer < 4; layer++) {
      const base = height * (0.56 + layer * 0.12);
      const size = 80 + layer * 62;
      drawing.fill(
        pines(
          context,
          (at) => base + line(at / 420 + layer * 7) * 46 + ((at - x) / width) ** 2 * -150,
          size,
        ),
        distant(tones, 0.72 - layer * 0.22),
      );
      haze(context, base + 130, 150, 0.34 - layer * 0.08);
    }
  } else {
    const foot = height * 0.74;
    drawing.cover(
      drawing.verticalGradient([
        mix(tones.sky, tones.zenith, 0.4),
        tones.horizon,
        mix(tones.horizon, tones.near, 0.55),
      ]),
    );
    drawing.glow(x, height * 0.48, height * 0.62, tones.glow, 0.95);
    drawing.fill(trunks(context, 0, 15, 13, foot - 40, 0), distant(tones, 0.8));
    drawing.fill(trunks(context, 1, 11, 24, foot, 70), distant(tones, 0.5));
    // This second glow lies over the two far layers but behind the next, whose trunks therefore
    // stand out dark.
    drawing.glow(x, height * 0.6, height * 0.42, tones.glow, 0.5);
    if (!isBackdrop) drawing.fill(trunks(context, 2, 7, 42, foot + 70, 190), distant(tones, 0.22));
  }
  // The squared term raises the floor away from the focus, by 22.5 units at half a picture width,
  // so the figure stands in a shallow hollow.
  const floor = (at: number) => height * 0.86 + line(at / 300) * 20 + ((at - x) / width) ** 2 * -90;
  drawing.fill(ground(context, floor), tones.near);
  if (!isBackdrop) drawing.glow(x, floor(x) - 120, 280, tones.glow, 0.55);
  const pose = chance.pick<PoseName>(['standing', 'walking', 'waiting']);
  drawing.fill(
    person(context, {
      pose,
      x,
      y: floor(x) + 8,
      height: 270,
      hair: chance.pick(['hood', 'long', 'hat']),
      dress: chance.pick(['coat', 'gown']),
    }),
    tones.near,
  );
  if (!isBackdrop && chance.chance(0.5)) {
    const lamp = x + 38;
    const at = floor(x) - 112;
    drawing.glow(lamp, at, 130, tones.accent, 1);
    drawing.fill(`M${Math.round(lamp - 7)} ${Math.round(at - 10)}h14v22h-14z`, tones.accent);
  }
  if (isStormy) rain(context);
  // Framing trunks come last, over the rain. Their gap of 480 leaves the middle open, which needs
  // a wide picture.
  if (width > height && !isBackdrop)
    drawing.fill(trunks(context, 3, 3, 95, height + 90, 480), mix(tones.near, '#000000', 0.35));
}
