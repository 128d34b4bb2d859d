/*
 * Paints the tables that stand in front of a player. Both take their outline from one helper,
 * which places the surface between 66% and 88% of the height, and then add their own details. The
 * margin makes a frame: a larger outline is filled first and the playing surface on top of it.
 */
import { mix } from '../../colour';
import { box, circle, lines } from '../../path';
import type { SceneContext } from '../../scenery';

/**
 * Returns the upper and lower edge of a table that is seen from one end. `top` returns the outline of
 * its surface, enlarged by a margin.
 */
function table({ drawing: { width, height }, focus }: SceneContext) {
  const eye = width * focus;
  const [far, near] = [height * 0.66, height * 0.88];
  // The margin counts less vertically because the surface is foreshortened: 44 adds 44 at the
  // sides, but 17.6 at the far edge and 26.4 at the near one.
  const top = (margin: number) =>
    lines([
      [eye - 400 - margin, far - margin * 0.4],
      [eye + 400 + margin, far - margin * 0.4],
      [eye + 610 + margin, near + margin * 0.6],
      [eye - 610 - margin, near + margin * 0.6],
    ]);
  return { far, near, top };
}

/** Draws a snooker table. The player is drawn behind it. */
export function snookerTable(context: SceneContext) {
  const { drawing, tones, focus } = context;
  const eye = drawing.width * focus;
  const { far, near, top } = table(context);
  const cloth = mix('#12804a', tones.near, 0.1);
  const wood = mix('#7a3f1d', tones.near, 0.2);
  drawing.fill(box(eye - 660, near, 1320, 96), mix(wood, tones.near, 0.5));
  drawing.fill(top(44), wood);
  drawing.fill(top(0), drawing.verticalGradient([mix(cloth, '#ffffff', 0.18), cloth]));
  // `x` is the distance from the centre, and `y` runs from 0 at the far edge to 1 at the near
  // edge.
  const balls: [colour: string, x: number, y: number][] = [
    ['#ffffff', -250, 0.72],
    ['#1a1a1a', 300, 0.2],
    ['#f07ba8', 40, 0.42],
    ['#2556c4', -60, 0.6],
    ['#f2c230', -330, 0.34],
  ];
  let reds = '';
  // Row `n` holds `n + 1` balls, centred by `row / 2`, ten in all. The rows advance to the right,
  // so the triangle points left.
  for (let row = 0; row < 4; row++)
    for (let ball = 0; ball <= row; ball++)
      reds += circle(eye + 130 + row * 32, far + 96 + (ball - row / 2) * 26, 15);
  drawing.fill(reds, '#c9202b');
  for (const [colour, x, y] of balls)
    drawing.fill(circle(eye + x, far + (near - far) * y, 17), colour);
}

export function tennisTable(context: SceneContext) {
  const { drawing, tones, focus } = context;
  const eye = drawing.width * focus;
  const { far, near, top } = table(context);
  drawing.fill(box(eye - 520, near, 30, 200) + box(eye + 490, near, 30, 200), tones.near);
  drawing.fill(top(12), '#ffffff');
  drawing.fill(top(0), drawing.verticalGradient(['#2b7fd0', '#154f95']));
  drawing.line(`M${Math.round(eye)} ${Math.round(far)}V${Math.round(near)}`, '#ffffff', 6);
  // At a height of 1000 this is 748. The table is 968 wide there, so the net of 1040 extends 36
  // beyond each side.
  const net = far + (near - far) * 0.4;
  drawing.fill(box(eye - 520, net - 74, 1040, 74), '#ffffff', 'opacity=".3"');
  drawing.fill(box(eye - 520, net - 80, 1040, 10), '#ffffff');
  drawing.fill(circle(eye + 250, net - 150, 15), '#ffffff');
}
