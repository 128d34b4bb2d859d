import { personFor, portrait } from './portrait';
import { hashOf } from './random';
import type { SceneContext } from './scenery';

/**
 * Draws one or two large people in front of the scene. All pictures of a story show the same people.
 */
export function cast(context: SceneContext, story: string, count: 1 | 2) {
  const { drawing, tones, random, focus, isNight, variant } = context;
  const { width, height } = drawing;
  drawing.cover(
    drawing.verticalGradient([
      [0, tones.zenith, 0.25],
      [0.5, tones.sky, 0.3],
      [1, tones.near, 0.75],
    ]),
  );
  const isTall = height > width;
  const x = width * focus;
  const eyes = height * (isTall ? 0.36 : 0.47);
  const tall = isTall ? 640 - count * 70 : 730 - count * 130;
  drawing.glow(x, eyes, tall * 1.3, tones.horizon, 0.7);

  const light = focus > 0.5 ? 1 : -1;
  const tint = isNight ? 0.5 : random.fork('tint').between(0.2, 0.45);
  const lead = hashOf(story);
  if (count === 1) {
    const person = personFor(lead + (variant % 2));
    portrait(drawing, tones, { person, x, y: eyes, height: tall, light, tint });
    return;
  }
  // On a poster, draw both people at the same size: otherwise the lower edge of the smaller one would
  // be visible.
  const size = isTall ? tall : tall * 0.86;
  const behind = { x: x + light * 220, y: eyes - 40, height: size, tint: tint + 0.2 };
  const before = { x: x - light * 165, y: eyes + 50, height: tall, tint };
  portrait(drawing, tones, { person: personFor(lead + 1), light, ...behind });
  portrait(drawing, tones, { person: personFor(lead), light, ...before });
}
