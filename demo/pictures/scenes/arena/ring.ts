/*
 * Paints a boxing ring from back to front: spectators, a dark vignette, lamps, canvas, ropes,
 * posts and finally the fighters. The positions derive from `eye`, the horizontal centre, and
 * `edge`, the height of the far side of the canvas. `variant` selects the pair of poses, and also
 * the looks of the fighters if the context names none.
 */
import { mix } from '../../colour';
import { fighterLooks } from '../../fighter';
import { type Figure, fightingGear, figure } from '../../figure';
import { box, lines, type Point } from '../../path';
import type { PoseName } from '../../poses';
import type { SceneContext } from '../../scenery';
import { stands } from './stands';

/**
 * The first colour belongs to the left post and fighter, the second to the right ones. The top and
 * bottom ropes use them too.
 */
const corners = ['#d3202f', '#1f5fd6'] as const;

/** The poses of the two fighters, the left one first. */
const moments: readonly [PoseName, PoseName][] = [
  ['boxing', 'guarding'],
  ['highKick', 'guarding'],
  ['guarding', 'boxing'],
  ['guarding', 'highKick'],
];

/** Draws the lamps above the ring and their light. */
function lamps({ drawing, tones }: SceneContext, eye: number, top: number, floor: number) {
  drawing.fill(
    lines([
      [eye - 274, top],
      [eye + 274, top],
      [eye + 640, floor],
      [eye - 640, floor],
    ]),
    drawing.verticalGradient([
      [0, tones.glow, 0.42],
      [1, tones.glow, 0.04],
    ]),
  );
  drawing.glow(eye, top, 620, tones.glow, 0.55);
  drawing.fill(
    box(eye - 312, top - 46, 624, 14) + box(eye - 290, top - 16, 580, 34),
    mix(tones.near, '#000000', 0.4),
  );
  let bulbs = '';
  for (let index = 0; index < 8; index++) bulbs += box(eye - 274 + index * 70, top - 8, 58, 22);
  drawing.fill(bulbs, '#fff');
}

/** Draws two fighters in the ring. */
export function ring(context: SceneContext) {
  const { drawing, tones, random, focus, variant, fighters = [variant, variant + 1] } = context;
  const { width, height } = drawing;
  const half = 455;
  const margin = 400;
  // Keeps the centre at least 400 from both sides: in a width of 1600, a focus of 0.9 gives 1200
  // instead of 1440. Below a width of 800 the right-hand limit wins.
  const eye = Math.min(Math.max(width * focus, margin), width - margin);
  const edge = height - 430;
  const tall = Math.min(height * 0.48, 640);
  // The feet are below the far edge, so the fighters stand on the canvas: a height of 1000 gives
  // `tall` 480, `edge` 570 and `feet` 730.
  const feet = edge + tall / 3;

  drawing.cover(
    drawing.verticalGradient([mix(tones.near, '#000000', 0.3), mix(tones.zenith, tones.near, 0.3)]),
  );
  stands(context, random.fork('arena'), edge - 400, edge);
  drawing.cover(
    drawing.radialGradient(eye, edge - 60, width * 0.6, [
      [0, tones.near, 0.1],
      [1, tones.near, 0.86],
    ]),
  );
  lamps(context, eye, Math.max(edge - 560, 64), edge + 120);

  /** Moves a point towards the viewer, away from the vanishing point behind the ring. */
  const nearer = ([x, y]: Point): Point => [eye + (x - eye) * 5, edge - 330 + (y - edge + 330) * 5];
  const posts = [eye - half, eye + half];
  const canvas = posts.map((x): Point => [x, edge]);
  // The moved corners are reversed so that the outline runs around the canvas without crossing
  // itself. The right corner at `eye + 455`, `edge` moves to `eye + 2275`, `edge + 1320`.
  drawing.fill(
    lines([...canvas, ...canvas.map(nearer).reverse()]),
    drawing.verticalGradient([mix('#e9edf2', tones.sky, 0.25), mix('#8b95a6', tones.near, 0.35)]),
  );
  drawing.fill(
    `M${Math.round(eye - 330)} ${Math.round(feet)}a330 70 0 1 0 660 0a330 70 0 1 0-660 0`,
    mix(tones.sky, tones.near, 0.2),
    'opacity=".3"',
  );
  [corners[0], '#f4f4f4', corners[1]].forEach((colour, index) => {
    // The ropes run from top to bottom, 246, 164 and 82 above the canvas.
    const ends = posts.map((x): Point => [x, edge - 82 * (3 - index)]);
    // One line per rope: from the viewer to the left post, across to the right post and back to
    // the viewer.
    drawing.line(
      lines([...ends.slice(0, 1).map(nearer), ...ends, ...ends.slice(1).map(nearer)], ''),
      mix(colour, tones.near, 0.12),
      10,
      'stroke-linejoin="round"',
    );
  });
  // Drawn after the ropes, so that the posts and pads cover their bends.
  posts.forEach((x, index) => {
    drawing.fill(box(x - 9, edge - 285, 18, 292), mix('#9aa3b2', tones.near, 0.4));
    drawing.fill(box(x - 22, edge - 262, 44, 212), corners[index] ?? corners[0]);
    drawing.fill(box(x - 22, edge - 262, 14, 212), '#fff', 'opacity=".25"');
  });

  // The poses change after every four variants: variant 9 gives index 2, `guarding` against
  // `boxing`.
  moments[Math.floor(variant / 4) % moments.length]?.forEach((pose, index) => {
    // A guarding fighter stands nearer to the centre than one who attacks.
    const x = eye + (index ? 1 : -1) * tall * (pose === 'guarding' ? 0.26 : 0.33);
    const looks: Figure = { pose, x, y: feet, height: tall, mirrored: index === 1 };
    const { skin, hair, hairColour } = fighterLooks(fighters[index] ?? variant);
    const [lit, shade] = skin;
    drawing.fill(
      `M${Math.round(x - 150)} ${Math.round(feet + 4)}a150 20 0 1 0 300 0a150 20 0 1 0-300 0`,
      '#000',
      'opacity=".4"',
    );
    const body = figure(looks);
    // A pale copy, shifted 4 outwards and 5 up, remains visible behind the body as a rim of light.
    drawing.fill(body, tones.glow, `transform="translate(${index ? 4 : -4}-5)"`);
    drawing.fill(
      body,
      drawing.verticalGradient([mix(lit, tones.near, 0.25), mix(shade, tones.near, 0.35)]),
    );
    const gear = fightingGear(looks);
    if (hair !== 'bald') drawing.fill(gear.hair, mix(hairColour, tones.near, 0.4));
    drawing.fill(gear.worn, corners[index] ?? corners[0]);
  });
}
