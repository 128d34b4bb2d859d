/*
 * Paints a stage in layers on `context.drawing`, where a later fill covers an earlier one, so the
 * order of the calls sets the depth of the picture. `stage` asks `viewOf` for a view, then either
 * leaves the whole picture to `theatre` or paints a backdrop, `beams`, a floor, the performers and
 * finally `crowd`. The helpers share the tones and `focus`, the fraction of the width at which the
 * action is centred. Random choices come from generators that are forked by name from
 * `context.random`.
 */
import { mix } from '../colour';
import { figure } from '../figure';
import { box, circle, lines } from '../path';
import type { PoseName } from '../poses';
import type { SeededRandom } from '../random';
import { person, type SceneContext, viewOf } from '../scenery';

/** Draws the audience in front of the stage. One group of people is repeated across the picture. */
function crowd({ drawing, tones, random }: SceneContext) {
  const { width, height } = drawing;
  const rows = [
    [0.86, 46, mix(tones.near, tones.sky, 0.25)],
    [0.95, 74, tones.near],
  ] as const;
  // The small, distant row comes first, so that the larger people of the second row overlap it.
  for (const [base, size, colour] of rows) {
    const chance = random.fork(`crowd ${size}`);
    const reach = 740;
    const half = Math.round(size * 0.75);
    // Fills the space below the shoulders, down past the lower edge of the picture. It starts 0.7
    // sizes below the base line, while the shoulders of the highest possible person end 0.95 sizes
    // below it (-0.35 + 1.3), so no gap opens between the two.
    let path = box(0, height * base + size * 0.7, reach, height);
    // Steps of 1 to 1.5 sizes keep the heads, which are 0.8 sizes wide, from touching.
    for (let x = size * 0.6; x < reach - size * 0.4; x += size * chance.between(1, 1.5)) {
      const y = height * base + chance.between(-0.35, 0.5) * size;
      path += `${circle(x, y, size * 0.4)}M${Math.round(x) - half} ${Math.round(y + size * 1.3)}q0-${half} ${half}-${half}t${half} ${half}`;
      if (chance.chance(0.32)) {
        const lean = chance.between(-0.5, 0.5) * size;
        path += lines([
          [x + size * 0.4, y + size],
          [x + size * 0.62 + lean, y - size * 1.6],
          [x + size * 0.92 + lean, y - size * 1.6],
          [x + size * 0.8, y + size],
        ]);
      }
    }
    // The path has no fill of its own, so it inherits the colour that is set on the `use`
    // elements.
    const id = drawing.define((id) => `<path id="${id}" d="${path}"/>`);
    // The copies advance by 738 instead of 740, and this overlap of 2 pixels hides the seams. A
    // width of 1920 takes three copies, at 0, 738 and 1476.
    for (let x = 0; x < width; x += reach - 2)
      drawing.add(`<use href="#${id}" x="${x}" fill="${colour}"/>`);
  }
}

function beams({ drawing, tones, random, focus }: SceneContext) {
  const { width, height } = drawing;
  const chance = random.fork('beams');
  for (let index = 0; index < 7; index++) {
    const x = width * ((index + 0.5) / 7);
    // The random factor moves the foot of the beam from straight below the lamp (0) to the focus
    // (1). Negative factors turn it away, and factors above 1 carry it past the focus. With a
    // width of 1920, a focus of 0.5 and a factor of 0.5, the first beam leads from x = 137 to
    // about 549.
    const target = x + (width * focus - x) * chance.between(-0.5, 1.2);
    const spread = chance.between(70, 170);
    const colour = chance.pick([tones.glow, tones.accent, tones.horizon]);
    drawing.fill(
      lines([
        [x - 12, 30],
        [x + 12, 30],
        [target + spread, height * 0.85],
        [target - spread, height * 0.85],
      ]),
      drawing.verticalGradient([
        [0, colour, 0.7],
        [1, colour, 0],
      ]),
    );
    drawing.fill(circle(x, 30, 20), '#fff');
  }
  // Follows the lamps, which reach from y = 10 to y = 50, so that the bar hides their upper part.
  drawing.fill(box(0, 0, width, 26), tones.near);
}

/** Draws a guitarist at the front of the stage. */
function guitarist(
  context: SceneContext,
  chance: SeededRandom,
  x: number,
  foot: number,
  tall: number,
) {
  const { drawing, tones } = context;
  const unit = tall / 100;
  drawing.fill(
    figure({
      pose: 'guitar',
      x,
      y: foot,
      height: tall,
      hair: chance.pick(['long', 'hat', 'short']),
    }),
    tones.near,
  );
  // The guitar's path is written around its own origin, then scaled, rotated and moved to the
  // player's body, in that order. A height of 620 gives a unit of 6.2 and a scale of 1.24.
  const held = `translate(${Math.round(x - unit)} ${Math.round(foot - 58 * unit)}) rotate(-27) scale(${(unit / 5).toFixed(2)})`;
  drawing.group(`transform="${held}"`, () => {
    drawing.fill(
      'M-76-2C-78-40-44-46-24-26C-10-34 14-30 16-6H170V-12L204-16V10L170 8V4H16C16 30-10 36-24 26C-44 46-78 36-76-2z',
      drawing.verticalGradient([tones.accent, mix(tones.accent, tones.near, 0.55)]),
    );
  });
}

/** Draws a row of singers. Two figures are repeated. */
function singers(
  { drawing, tones }: SceneContext,
  x: number,
  foot: number,
  tall: number,
  places: readonly number[],
) {
  // The pair is defined at the origin because the `use` elements add the position. The second
  // figure stands 0.3 heights to the right of the first. The places that `stage` passes are 0.6
  // apart, so four pairs make a row of eight evenly spaced singers.
  const id = drawing.define(
    (id) =>
      `<path id="${id}" d="${figure({ pose: 'standing', x: 0, y: 0, height: tall, hair: 'long', dress: 'gown' })}${figure({ pose: 'standing', x: tall * 0.3, y: 0, height: tall * 1.06, hair: 'short', dress: 'coat' })}"/>`,
  );
  for (const dx of places)
    drawing.add(
      `<use href="#${id}" x="${Math.round(x + dx * tall)}" y="${Math.round(foot)}" fill="${tones.near}"/>`,
    );
}

function piano({ drawing, tones }: SceneContext, x: number, foot: number, tall: number) {
  const unit = tall / 100;
  // Converts hundredths of `tall`, counted to the right from `x` and upwards from `foot`, into a
  // pair of path coordinates.
  const at = (dx: number, dy: number) =>
    `${Math.round(x + dx * unit)} ${Math.round(foot - dy * unit)}`;
  drawing.fill(
    figure({ pose: 'sitting', x: x - 52 * unit, y: foot, height: tall * 1.05, hair: 'bun' }),
    tones.near,
  );
  drawing.fill(
    `M${at(-16, 46)}L${at(70, 100)}L${at(76, 94)}L${at(62, 46)}ZM${at(-22, 46)}L${at(66, 46)}L${at(66, 30)}L${at(-22, 34)}ZM${at(-12, 34)}L${at(-6, 34)}L${at(-8, 0)}L${at(-12, 0)}ZM${at(54, 32)}L${at(60, 32)}L${at(60, 0)}L${at(56, 0)}ZM${at(-62, 24)}L${at(-38, 24)}L${at(-38, 20)}L${at(-48, 20)}L${at(-48, 0)}L${at(-52, 0)}L${at(-52, 20)}L${at(-62, 20)}Z`,
    mix(tones.near, tones.glow, 0.06),
  );
}

/** Draws a theatre with curtains and one person in a spotlight. */
function theatre(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const x = width * focus;
  const floor = height * 0.8;
  const cloth = mix('#a3182c', tones.sky, 0.28);
  drawing.cover(
    drawing.verticalGradient([mix(cloth, tones.near, 0.72), mix(cloth, tones.near, 0.3)]),
  );
  const fold = drawing.horizontalGradient([
    mix(cloth, tones.near, 0.65),
    mix(cloth, tones.glow, 0.12),
    mix(cloth, tones.near, 0.6),
  ]);
  const id = drawing.define(
    (id) => `<path id="${id}" d="M0 0H110V${Math.round(floor)}H0z" fill="${fold}"/>`,
  );
  for (let at = 0; at < width; at += 110) drawing.add(`<use href="#${id}" x="${at}"/>`);
  let hem = 'M0 0';
  // A scallop is 240 wide and hangs down to y = 205, because a quadratic curve reaches only half
  // of the 110 by which its control point lies below 150. The last scallop may run past the right
  // edge.
  for (let at = 0; at < width; at += 240) hem += `V150q120 110 240 0`;
  drawing.fill(`${hem}V0z`, drawing.verticalGradient([mix(cloth, tones.near, 0.5), cloth]));
  drawing.fill(
    box(0, floor, width, height - floor),
    drawing.verticalGradient([mix('#7a4a2a', tones.sky, 0.3), tones.near]),
  );
  // Darkens the curtains and the floor away from the focus. The cone of light, its pool and the
  // person must come later, or they would be dimmed as well.
  drawing.cover(
    drawing.radialGradient(x, height * 0.5, height * 1.1, [
      [0.2, tones.near, 0],
      [1, tones.near, 0.92],
    ]),
  );
  drawing.fill(
    lines([
      [x - 50, 0],
      [x + 50, 0],
      [x + 250, floor + 50],
      [x - 250, floor + 50],
    ]),
    drawing.verticalGradient([
      [0, tones.glow, 0.5],
      [1, tones.glow, 0.16],
    ]),
  );
  drawing.fill(
    `M${Math.round(x - 250)} ${Math.round(floor + 50)}a250 44 0 1 0 500 0a250 44 0 1 0-500 0`,
    tones.glow,
    'opacity=".6"',
  );
  drawing.fill(
    person(context, {
      pose: chance.pick<PoseName>(['standing', 'dancing', 'waiting', 'singing']),
      x,
      y: floor + 56,
      height: 470,
      hair: chance.pick(['bun', 'short', 'long']),
      dress: chance.pick(['gown', 'coat']),
    }),
    tones.near,
  );
}

export function stage(context: SceneContext) {
  const { drawing, tones, random, focus } = context;
  const { width, height } = drawing;
  const chance = random.fork('stage');
  // The result is one of these keys. The word boundaries keep `play` from matching "display" and
  // `tune` from matching "fortune".
  const view = viewOf(context, {
    piano: /piano|recital|orchestra|concerto/i,
    singers: /choir/i,
    band: /band|guitar|rock|tour|reunion|\btune\b/i,
    theatre: /\bplay\b|theatre|wings|circus|opera|actor|speech|festival|laugh|comedy|quiz/i,
    solo: undefined,
  });
  if (view === 'theatre') {
    theatre(context, chance);
    return;
  }
  const x = width * focus;
  drawing.cover(
    drawing.verticalGradient([tones.near, tones.zenith, mix(tones.sky, tones.horizon, 0.4)]),
  );
  if (chance.chance(0.5)) {
    drawing.glow(x, height * 0.47, 620, tones.horizon, 0.8);
    drawing.fill(
      circle(x, height * 0.47, 300),
      drawing.verticalGradient([tones.glow, tones.horizon]),
    );
  } else {
    let bars = '';
    for (let index = -6; index <= 6; index++) {
      // The bars are centred on multiples of 104 around the focus. Their tops sink by 3.5% of the
      // height per step from the middle, plus a random 0 to 8%, which gives a rough arch. The
      // floor is drawn later and covers what reaches below it.
      bars += box(
        x + index * 104 - 32,
        height * (0.2 + Math.abs(index) * 0.035 + chance.next() * 0.08),
        64,
        height * 0.62,
      );
    }
    drawing.fill(
      bars,
      drawing.verticalGradient([
        [0, tones.accent, 0.1],
        [1, tones.horizon, 0.9],
      ]),
    );
  }
  beams(context);
  const floor = height * 0.83;
  drawing.fill(
    box(0, floor, width, height),
    drawing.verticalGradient([mix(tones.horizon, tones.near, 0.35), tones.near]),
  );
  const tall = height > width ? 620 : 540;
  const foot = floor + 20;
  if (view === 'singers') singers(context, x, foot, tall * 0.82, [-0.95, -0.35, 0.25, 0.85]);
  if (view === 'piano') piano(context, x, foot, tall * 0.72);
  if (view === 'solo')
    drawing.fill(
      figure({ pose: 'singing', x, y: foot, height: tall, hair: 'long', dress: 'gown' }),
      tones.near,
    );
  // The two other players are 0.86 times as tall, stand 20 pixels higher and get a colour mixed
  // with the sky, so they seem to be farther back. If `tall` is 540, they stand 324 pixels to the
  // left and 346 to the right of the focus.
  if (view === 'band') {
    guitarist(context, chance, x, foot, tall);
    drawing.fill(
      figure({
        pose: 'singing',
        x: x - tall * 0.6,
        y: foot - 20,
        height: tall * 0.86,
        hair: 'short',
      }) +
        figure({
          pose: 'guitar',
          x: x + tall * 0.64,
          y: foot - 20,
          height: tall * 0.86,
          hair: 'hat',
          mirrored: true,
        }),
      mix(tones.near, tones.sky, 0.2),
    );
  }
  // Comes last, so that the heads lie in front of the floor and the performers.
  crowd(context);
}
