/*
 * Paints a sports scene from back to front, so each step may cover the one before. The sport, or
 * the subject if there is no sport, selects a game, which supplies the ground, poses, equipment
 * and table. The random choices, including those of the spectators, come from one generator, so an
 * added or moved draw alters the later ones.
 */
import { mix } from '../../colour';
import { figure } from '../../figure';
import { box, circle, lines } from '../../path';
import { type SceneContext, silhouette } from '../../scenery';
import { gameIn } from './games';
import { court } from './grounds';
import { stands } from './stands';

function floodlights({ drawing, tones, focus }: SceneContext, top: number) {
  const { width } = drawing;
  // The third light stands on the side away from the athlete: a focus of 0.7 puts it at 0.36 of
  // the width.
  for (const x of [width * 0.08, width * 0.92, width * (focus > 0.5 ? 0.36 : 0.64)]) {
    drawing.glow(x, top, 460, tones.glow, 0.85);
    drawing.fill(
      lines([
        [x - 60, top],
        [x + 60, top],
        [width * focus + 420, drawing.height],
        [width * focus - 420, drawing.height],
      ]),
      drawing.verticalGradient([
        [0, tones.glow, 0.3],
        [0.8, tones.glow, 0],
      ]),
    );
    let lamps = '';
    // Two rows of five: lamp 7 is in column 2 of row 1, at `x`, `top + 12`.
    for (let index = 0; index < 10; index++)
      lamps += circle(x - 52 + (index % 5) * 26, top - 14 + Math.floor(index / 5) * 26, 10);
    drawing.fill(box(x - 74, top - 32, 148, 62), tones.near);
    drawing.fill(lamps, '#fff');
  }
}

/** Draws an athlete in front of the stands, and sometimes an opponent. */
export function match(context: SceneContext) {
  const { drawing, tones, random, focus, sport, subject } = context;
  const { width, height } = drawing;
  const chance = random.fork('arena');
  const { ground, poses, gear, table } = gameIn(sport || subject);
  const edge = height * 0.64;
  drawing.cover(
    drawing.verticalGradient([tones.near, mix(tones.zenith, tones.sky, 0.3), tones.sky]),
  );
  stands(context, chance, height * 0.26, edge);
  floodlights(context, height * 0.13);
  drawing.fill(
    box(0, edge - 54, width, 58),
    drawing.horizontalGradient([tones.accent, mix(tones.accent, tones.sky, 0.6), tones.accent]),
    'opacity=".85"',
  );
  ground(context, edge);

  // The width limits the athlete in narrow pictures: 800 by 1000 gives 576 instead of 680, and a
  // `unit` of 5.76.
  const tall = Math.min(height * 0.68, width * 0.72);
  const unit = tall / 100;
  const [x, foot] = [width * focus - 10 * unit, height * 0.95];
  const shirt = chance.pick([tones.accent, tones.horizon, tones.glow]);
  drawing.fill(
    `M${Math.round(x - 34 * unit)} ${Math.round(foot)}a${Math.round(44 * unit)} ${Math.round(4 * unit)} 0 1 0 ${Math.round(88 * unit)} 0a${Math.round(44 * unit)} ${Math.round(4 * unit)} 0 1 0 ${Math.round(-88 * unit)} 0`,
    '#000',
    'opacity=".35"',
  );
  // Smaller and with higher feet than the athlete, which makes the opponent look further away.
  const rival = figure({
    pose: poses[0],
    x: x - 62 * unit,
    y: foot - 8 * unit,
    height: tall * 0.86,
    hair: 'short',
  });
  // The focus is tested separately, after the draw, so it does not change which random numbers the
  // athlete gets.
  const hasRival = ground !== court && !table && chance.chance(0.65);
  // Leave out the opponent if the athlete is far to the right: texts need the space on the left.
  if (hasRival && focus < 0.72) drawing.fill(rival, mix(tones.near, tones.sky, 0.28));
  const body = figure({
    pose: chance.pick(poses),
    x,
    y: foot,
    height: tall,
    hair: chance.pick(['short', 'bun', 'short']),
  });
  silhouette(context, body, shirt);
  const held = gear?.(x, foot, unit);
  if (held?.isLine) {
    // Draw a bright line under the dark one, so that the equipment is visible on dark and on light
    // backgrounds.
    drawing.line(held.path, tones.glow, unit * 2.6);
    // Being thinner, this line leaves 0.75 units of the bright one visible on either side.
    drawing.line(held.path, tones.near, unit * 1.1);
  } else if (held) drawing.fill(held.path, held.colour ?? tones.glow);
  // Comes last because the table has to cover the lower part of the player.
  table?.(context);
}
