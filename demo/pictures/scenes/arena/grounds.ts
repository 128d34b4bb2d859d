/*
 * Paints the grounds of the arena, from the height `from` down to the lower edge of the picture. A
 * painter first covers that band with a vertical gradient and then lays translucent markings on
 * it, spread around `width * focus`, the point around which match.ts places the athlete. Four of
 * the surfaces share one lane painter and differ only in colour, while the rugby ground is the
 * football pitch with a goal added.
 */
import { mix } from '../../colour';
import { box, lines } from '../../path';
import type { SceneContext } from '../../scenery';

/** Draws a football pitch with mown stripes that converge towards the far end. */
export function pitch({ drawing, tones, focus }: SceneContext, from: number) {
  const { width, height } = drawing;
  const grass = mix(tones.sky, '#1f8a4c', 0.62);
  drawing.fill(
    box(0, from, width, height - from),
    drawing.verticalGradient([mix(grass, tones.glow, 0.25), mix(grass, tones.near, 0.6)]),
  );
  const eye = width * focus;
  let stripes = '';
  // Stripes repeat every 170 at the far edge and every 520 at the near edge, and each fills half
  // of its step. Stripe 1 runs from 170–255 right of `eye` to 520–780, so striped and plain grass
  // alternate.
  for (let index = -6; index < 6; index++) {
    const [near, far] = [eye + index * 520, eye + index * 170];
    stripes += lines([
      [far, from],
      [far + 85, from],
      [near + 260, height],
      [near, height],
    ]);
  }
  drawing.fill(stripes, '#fff', 'opacity=".07"');
  const middle = from + (height - from) * 0.3;
  drawing.line(
    `M0 ${Math.round(middle)}H${width}M${Math.round(eye - 330)} ${Math.round(middle)}a330 62 0 1 0 660 0a330 62 0 1 0-660 0`,
    '#fff',
    5,
    'opacity=".5"',
  );
}

export function rugbyPitch(context: SceneContext, from: number) {
  const { drawing, focus } = context;
  pitch(context, from);
  // The crossbar is as wide as the outer edges of the posts, from `x - 120` to `x + 120`. The
  // posts reach 40 below `from`, so they stand in the grass and not on the horizon.
  const x = drawing.width * (focus + 0.13);
  drawing.fill(
    box(x - 120, from - 400, 13, 440) +
      box(x + 107, from - 400, 13, 440) +
      box(x - 120, from - 130, 240, 13),
    '#ffffff',
  );
}

/** Draws a ground with lines that run towards the viewer. */
function lanes({ drawing, tones, focus }: SceneContext, from: number, colour: string) {
  const { width, height } = drawing;
  drawing.fill(
    box(0, from, width, height - from),
    drawing.verticalGradient([mix(colour, tones.glow, 0.3), mix(colour, tones.near, 0.55)]),
  );
  const eye = width * focus;
  let marks = '';
  // Both the spacing and the thickness grow towards the viewer: 62 apart and 4 thick at the far
  // edge, 390 apart and 18 thick at the near one.
  for (let index = -5; index <= 5; index++) {
    marks += lines([
      [eye + index * 62 - 2, from],
      [eye + index * 62 + 2, from],
      [eye + index * 390 + 9, height],
      [eye + index * 390 - 9, height],
    ]);
  }
  drawing.fill(marks, '#fff', 'opacity=".7"');
}

export const track = (context: SceneContext, from: number) => lanes(context, from, '#b8452f');
export const pool = (context: SceneContext, from: number) => lanes(context, from, '#1487b5');
export const court = (context: SceneContext, from: number) =>
  lanes(context, from, mix(context.tones.horizon, '#c98645', 0.5));
export const hall = (context: SceneContext, from: number) => lanes(context, from, '#4a2a20');

/** Draws an ice rink with the lines for ice hockey. */
export function ice({ drawing, tones, focus }: SceneContext, from: number) {
  const { width, height } = drawing;
  const eye = Math.round(width * focus);
  const across = (part: number) => `M0 ${Math.round(from + (height - from) * part)}H${width}`;
  drawing.fill(
    box(0, from, width, height - from),
    drawing.verticalGradient([mix('#dff1f8', tones.sky, 0.3), mix('#a9cbdc', tones.near, 0.25)]),
  );
  drawing.line(across(0.16), '#2b62c9', 9, 'opacity=".6"');
  drawing.line(across(0.52), '#d3303a', 14, 'opacity=".6"');
  // Uses the same 0.52 as the red line, so that the flattened circle stays centred on it. Change
  // both together.
  const middle = Math.round(from + (height - from) * 0.52);
  drawing.line(
    `M${eye - 360} ${middle}a360 84 0 1 0 720 0a360 84 0 1 0-720 0`,
    '#2b62c9',
    8,
    'opacity=".6"',
  );
}
