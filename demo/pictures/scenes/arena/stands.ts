/*
 * Fills the band between `top` and `foot` with a gradient and covers it with dotted lines, each
 * with a random colour, spacing and start. The caller passes the generator, so these draws affect
 * whatever it draws afterwards.
 */
import { mix } from '../../colour';
import { box } from '../../path';
import type { SeededRandom } from '../../random';
import type { SceneContext } from '../../scenery';

/** Draws the spectators as rows of dots, which are larger in the lower rows. */
export function stands(
  { drawing, tones }: SceneContext,
  chance: SeededRandom,
  top: number,
  foot: number,
) {
  const rows = 7;
  drawing.fill(
    box(0, top, drawing.width, foot - top),
    drawing.verticalGradient([
      mix(tones.near, tones.zenith, 0.4),
      mix(tones.sky, tones.near, 0.45),
    ]),
  );
  for (let row = 0; row < rows; row++) {
    const part = row / rows;
    const y = top + 20 + (foot - top - 20) * part;
    const size = 15 + part * 12;
    const gap = Math.round(size * chance.between(1.25, 1.6));
    // Dashes of length zero with round caps become dots of diameter `size`. In the top row that is
    // 15, with 19 to 24 between centres. The random start keeps the rows from lining up.
    drawing.line(
      `M${Math.round(-chance.next() * 40)} ${Math.round(y)}H${drawing.width}`,
      chance.pick([tones.horizon, tones.glow, tones.sky, tones.accent]),
      size,
      `stroke-linecap="round" stroke-dasharray="0 ${gap}" opacity="${(0.2 + part * 0.3).toFixed(2)}"`,
    );
  }
}
