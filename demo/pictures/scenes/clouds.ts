/*
 * Paints an aircraft above a deck of clouds, working from back to front: sky, orb, three cloud
 * layers that grow larger and lower, then the aircraft. Later fills cover earlier ones, so the
 * order of the calls is the depth of the scene. The layers draw from one shared random stream, so
 * an extra draw in a far layer changes the shapes of the nearer ones.
 */
import { mix } from '../colour';
import { box, circle } from '../path';
import type { SeededRandom } from '../random';
import { haze, orb, type SceneContext, sky } from '../scenery';

function airliner({ drawing, tones }: SceneContext, x: number, y: number) {
  const body = mix('#ffffff', tones.horizon, 0.2);
  const shadow = mix(tones.sky, tones.near, 0.45);
  // The translation comes first, so the rotation turns the aircraft about its own origin. As y
  // grows downwards, -7 degrees lifts the nose, which points to the right.
  drawing.group(`transform="translate(${Math.round(x)} ${Math.round(y)}) rotate(-7)"`, () => {
    // Draw the condensation trails.
    drawing.fill(
      'M-120 52L-900 44V62zM-60-60L-820-66V-54z',
      drawing.horizontalGradient([
        [0, '#ffffff', 0],
        [1, '#ffffff', 0.75],
      ]),
    );
    // Draw the far wing and the far half of the tailplane.
    drawing.fill('M70-34L-66-104H-100L-30-30zM-276-20L-366-52H-392L-330-16z', shadow);
    drawing.fill(
      'M-318-24L-380-150H-326L-222-38z',
      drawing.verticalGradient([tones.accent, shadow]),
    );
    drawing.fill(
      'M-352-16C-290-36-200-42-110-42H226C290-42 334-20 350 4C332 26 284 36 222 36H-110C-214 36-300 14-352-16z',
      drawing.verticalGradient([body, body, mix(body, shadow, 0.75)]),
    );
    drawing.fill('M276-26Q302-22 318-10H276z', tones.near);
    // The dashes turn one thick line into a row of windows: 8 units of paint and 11 of gap over a
    // length of 466 give about 25.
    drawing.line('M-222-12H244', tones.near, 10, 'stroke-dasharray="8 11" opacity=".75"');
    drawing.fill('M-50 38h92q18 14 0 30h-92q-12-15 0-30z', mix(body, tones.near, 0.35));
    drawing.fill(
      'M66 12L-138 142H-188L-78 10zM-268 2L-392 40H-424L-340-4z',
      drawing.verticalGradient([mix(body, shadow, 0.35), shadow]),
    );
  });
}

/** Draws a layer of clouds as seen from above, across the whole picture. */
function cloudCover(
  { drawing }: SceneContext,
  chance: SeededRandom,
  top: number,
  size: number,
  paint: string,
) {
  const { width, height } = drawing;
  // The box fills everything below the bumps. Even the lowest circle, centred 0.8 of the size down
  // with a radius of 0.45, tops out at 0.35 and so shows above the box, which starts at 0.5.
  let path = box(-20, top + size * 0.5, width + 40, height);
  for (let x = -size; x < width + size; x += size * chance.between(0.5, 1.1)) {
    path += circle(x, top + size * chance.between(0.35, 0.8), size * chance.between(0.45, 0.9));
  }
  drawing.fill(path, paint);
}

/** Draws an airliner above the clouds. */
export function clouds(context: SceneContext) {
  const { drawing, tones, random, focus } = context;
  const { width, height } = drawing;
  const chance = random.fork('clouds');
  const x = width * focus;
  sky(context, height * 0.74);
  orb(context, x + 150, height * 0.5, 130);
  for (const [top, size, distance] of [
    [0.68, 70, 0.8],
    [0.76, 120, 0.5],
    [0.88, 190, 0.2],
  ] as const) {
    const lit = mix(tones.sky, mix(tones.horizon, tones.glow, 0.5), distance);
    cloudCover(
      context,
      chance,
      height * top,
      size,
      drawing.verticalGradient([lit, mix(lit, tones.sky, 0.7)]),
    );
    // Haze laid after a layer veils that layer and what lies behind it, while the next layer stays
    // clear.
    haze(context, height * (top + 0.16), 200, 0.2);
  }
  airliner(context, x - 20, height * 0.4);
}
