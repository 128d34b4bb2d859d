/*
 * Paints either a laid table from above or a cook behind a counter, depending on the variant. For
 * the table, the words of the subject choose the dish, and the variant decides when none of them
 * match. Both views stack their shapes from the bottom up, so shadows precede plates and the
 * counter follows the cook. Sizes on the table derive from the shorter side of the picture, while
 * the other view mostly uses fixed offsets from the focus.
 */
import { mix } from '../colour';
import { figure } from '../figure';
import { box, circle, curve, type Point } from '../path';
import type { SeededRandom } from '../random';
import type { SceneContext } from '../scenery';

const tomato = '#d8402b';
const leaf = '#4f8a3c';
const cream = '#f6e7c8';
const crust = '#b8682c';

function leafAt(x: number, y: number, size: number, angle: number): string {
  // The leaf points along (dx, dy), and (-dy, dx) is at right angles to it. The two side points
  // use 0.3 of that, so the leaf is 0.6 as wide as long: at angle 0 and size 10 they lie at (5, 3)
  // and (5, -3).
  const [dx, dy] = [Math.cos(angle) * size, Math.sin(angle) * size];
  return curve([
    [x, y],
    [x + dx * 0.5 - dy * 0.3, y + dy * 0.5 + dx * 0.3],
    [x + dx, y + dy],
    [x + dx * 0.5 + dy * 0.3, y + dy * 0.5 - dx * 0.3],
  ]);
}

/**
 * Draws one dish centred on x and y, with size as the radius that its parts are scaled by.
 */
type Dish = (
  context: SceneContext,
  chance: SeededRandom,
  x: number,
  y: number,
  size: number,
) => void;

/** The functions that draw the dish on the plate: pizza, soup, pasta, dumplings and bread. */
const dishes: readonly Dish[] = [
  ({ drawing }, chance, x, y, size) => {
    drawing.fill(
      circle(x, y, size),
      drawing.radialGradient(x - size * 0.3, y - size * 0.3, size * 1.5, ['#eeb35c', crust]),
    );
    // Three nested discs leave a rim of crust and a thin ring of sauce. The top one is partly
    // transparent, so the sauce also tints the cheese.
    drawing.fill(circle(x, y, size * 0.86), '#e2562f');
    drawing.fill(circle(x, y, size * 0.83), '#f3c766', 'opacity=".75"');
    let [slices, leaves] = ['', ''];
    for (let index = 0; index < 9; index++) {
      // Steps of 2.4 radians, close to the golden angle, keep the slices from lining up, and the
      // square root spreads them evenly over the area. The last reach is about 0.70 of the size;
      // with a slice radius of 0.13 it just stays within the cheese at 0.83.
      const [angle, reach] = [index * 2.4, size * Math.sqrt((index + 0.5) / 9) * 0.72];
      slices += circle(x + Math.cos(angle) * reach, y + Math.sin(angle) * reach, size * 0.13);
      leaves += leafAt(
        x + Math.cos(angle + 0.9) * reach,
        y + Math.sin(angle + 0.9) * reach,
        size * 0.2,
        chance.between(0, 6),
      );
    }
    drawing.fill(slices, tomato);
    drawing.fill(leaves, leaf);
  },
  ({ drawing }, chance, x, y, size) => {
    drawing.fill(
      circle(x, y, size * 0.92),
      drawing.radialGradient(x - size * 0.2, y - size * 0.3, size * 1.3, ['#f2a13c', '#a3381d']),
    );
    // The minus signs in the path are fixed text and also separate the numbers, so the size has to
    // be positive. The t command continues the first curve smoothly by mirroring its control
    // point.
    drawing.line(
      `M${Math.round(x - size * 0.5)} ${Math.round(y)}q${Math.round(size * 0.2)}-${Math.round(size * 0.6)} ${Math.round(size * 0.6)}-${Math.round(size * 0.3)}t${Math.round(size * 0.2)} ${Math.round(size * 0.6)}`,
      cream,
      size * 0.07,
      'stroke-linecap="round"',
    );
    let leaves = '';
    for (let index = 0; index < 7; index++)
      leaves += leafAt(
        x + chance.between(-0.3, 0.3) * size,
        y + chance.between(-0.3, 0.3) * size,
        size * 0.26,
        chance.between(0, 6),
      );
    drawing.fill(leaves, leaf);
    drawing.fill(
      circle(x + size * 0.3, y + size * 0.34, size * 0.07) +
        circle(x - size * 0.42, y + size * 0.26, size * 0.05) +
        circle(x + size * 0.02, y + size * 0.5, size * 0.06),
      '#7c2312',
    );
  },
  ({ drawing }, chance, x, y, size) => {
    let strands = '';
    for (let index = 0; index < 15; index++) {
      // Radii grow from 0.14 to about 0.62 of the size. The random shifts of the centres make the
      // rings cross like tangled strands instead of forming a target.
      const radius = size * (0.14 + 0.034 * index);
      const [dx, dy] = [chance.between(-0.14, 0.14) * size, chance.between(-0.14, 0.14) * size];
      strands += circle(x + dx, y + dy, radius);
    }
    drawing.fill(circle(x, y, size * 0.74), '#d9983a');
    // The circles are stroked, not filled, so the gaps between the strands show the darker disc
    // beneath.
    drawing.line(strands, '#f7d27c', size * 0.035);
    drawing.fill(circle(x, y, size * 0.3), tomato);
    drawing.fill(
      leafAt(x, y, size * 0.32, -0.6) +
        leafAt(x, y, size * 0.3, 2.2) +
        leafAt(x, y, size * 0.26, 4),
      leaf,
    );
  },
  ({ drawing }, chance, x, y, size) => {
    drawing.fill(circle(x, y, size * 0.3), '#5a2413');
    drawing.fill(circle(x, y, size * 0.24), '#8f3a1c');
    for (let index = 0; index < 8; index++) {
      // These are degrees, as the rotate transform expects, unlike the radians that leafAt takes.
      // The dumplings are 45 degrees apart, give or take 5.
      const angle = (index / 8) * 360 + chance.between(-5, 5);
      // Transforms act on the shape from right to left: it is scaled, moved outwards, turned
      // around the plate and finally moved to the plate's centre. The path is drawn for a size of
      // 300, where the scale is 1.00.
      const transform = `translate(${Math.round(x)} ${Math.round(y)}) rotate(${Math.round(angle)}) translate(${Math.round(size * 0.62)} 0) scale(${(size / 300).toFixed(2)})`;
      drawing.group(`transform="${transform}"`, () => {
        drawing.fill(
          'M-44-62C40-70 74-34 74 0C74 34 40 70-44 62C-14 20-14-20-44-62Z',
          drawing.verticalGradient(['#fff3d9', '#dfb981']),
        );
        drawing.line(
          'M44-50L26-34M66-24L44-16M72 6L48 4M60 34L40 24',
          '#c08f55',
          6,
          'stroke-linecap="round"',
        );
      });
    }
  },
  ({ drawing }, _, x, y, size) => {
    drawing.fill(
      circle(x, y, size * 0.94),
      drawing.radialGradient(x - size * 0.35, y - size * 0.4, size * 1.6, [
        '#e9a75a',
        '#9a4e1e',
        '#5b2a10',
      ]),
    );
    const reach = Math.round(size * 0.62);
    let cuts = '';
    for (const dx of [-0.42, -0.14, 0.14, 0.42]) {
      cuts += `M${Math.round(x + dx * size - size * 0.12)} ${Math.round(y - reach)}q${Math.round(size * 0.22)} ${reach} 0 ${reach * 2}`;
    }
    // The same cuts are stroked twice, and the thin dark line must come second to remain visible
    // along the middle of the wide pale one.
    drawing.line(cuts, '#f7dcae', size * 0.075, 'stroke-linecap="round"');
    drawing.line(cuts, '#7a3c17', size * 0.018, 'stroke-linecap="round"');
  },
];

function table(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus, variant, subject } = context;
  const { width, height } = drawing;
  const wood = mix(mix(tones.zenith, tones.near, 0.35), tones.horizon, 0.14);
  drawing.cover(drawing.verticalGradient([mix(wood, tones.horizon, 0.22), wood], 0.6));
  let grain = '';
  for (let y = 0; y < height; y += 180) grain += `M0 ${y}H${width}`;
  drawing.line(grain, '#000', 5, 'opacity=".22"');
  const [x, y] = [width * focus, height * 0.5];
  drawing.glow(x - 420, 0, 1300, tones.glow, 0.4);
  // A picture of 1920 by 1080 gives about 335. The plate, at 1.2 times that, then has a radius of
  // about 402 and fits within the height.
  const size = Math.min(width, height) * 0.31;

  // Offsets and radii are in parts of the size. The furthest vertical reach is 1.2 + 0.36 = 1.56
  // sizes, or 0.484 of the shorter side, so these bowls stay inside the top and bottom edges. At
  // the sides they may be cut off.
  const small: [number, number, number][] = [
    [-1.65, -0.95, 0.4],
    [1.62, 1.05, 0.46],
    [1.5, -1.12, 0.34],
    [-1.5, 1.2, 0.36],
  ];
  small.forEach(([dx, dy, part], index) => {
    const [sx, sy, radius] = [x + dx * size, y + dy * size, size * part];
    drawing.fill(circle(sx + 12, sy + 18, radius), '#000', 'opacity=".3"');
    drawing.fill(circle(sx, sy, radius), index % 2 ? mix(tones.accent, tones.near, 0.3) : cream);
    drawing.fill(
      circle(sx, sy, radius * 0.8),
      [tomato, leaf, '#f0b13c', '#7a2f1b'][(index + variant) % 4] ?? leaf,
    );
  });
  // The shadow is shifted right and down, and must be painted before the plate that covers most of
  // it.
  drawing.fill(circle(x + 20, y + 32, size * 1.22), '#000', 'opacity=".32"');
  drawing.fill(
    circle(x, y, size * 1.2),
    drawing.radialGradient(x - size * 0.5, y - size * 0.6, size * 2.2, [
      '#ffffff',
      mix('#e3d9cc', tones.sky, 0.3),
    ]),
  );
  drawing.fill(circle(x, y, size * 0.97), mix('#efe6da', tones.sky, 0.22));
  // The patterns must keep the order of the dishes array, because the index of the match selects
  // the dish. The first match wins, so "soup with bread" gives soup. The final word boundary
  // applies to the baking words alone: "bakery" matches, "baked" does not.
  const asked = [
    /pizza/i,
    /soup|broth|stew/i,
    /pasta|noodle/i,
    /dumpling/i,
    /bread|loaf|bak(e|er|ery|ing)\b/i,
  ].findIndex((words) => words.test(subject));
  // Without a match the index is -1 and the variant chooses: 7 % 5 gives dish 2, the pasta. The
  // factor of 0.9 keeps the dish within the inner disc of the plate.
  dishes[asked < 0 ? variant % dishes.length : asked]?.(context, chance, x, y, size * 0.9);
  const steel = mix('#e9edf0', tones.sky, 0.25);
  const fork = x - size * 1.42;
  drawing.fill(
    box(fork - 7, y - size * 0.15, 14, size) +
      box(fork - 27, y - size * 0.3, 54, size * 0.18) +
      [-27, -9, 9].map((dx) => box(fork + dx, y - size * 0.75, 10, size * 0.5)).join('') +
      box(fork + 19, y - size * 0.75, 8, size * 0.5),
    steel,
  );
}

function hob(context: SceneContext, chance: SeededRandom) {
  const { drawing, tones, focus } = context;
  const { width, height } = drawing;
  const x = width * focus;
  const wall = mix(tones.sky, tones.near, 0.35);
  drawing.cover(drawing.verticalGradient([mix(wall, tones.near, 0.4), wall]));
  // The window opening ends at 0.56 of the height, and the board painted later starts at 0.55, so
  // it covers the lower edge.
  const sill = height * 0.62;
  drawing.fill(
    box(x - 330, height * 0.14, 660, sill - height * 0.2),
    drawing.verticalGradient([tones.sky, tones.horizon]),
  );
  drawing.fill(circle(x + 130, height * 0.36, 72), tones.glow);
  drawing.fill(
    box(x - 8, height * 0.14, 16, sill - height * 0.2) +
      box(x - 350, sill - height * 0.07, 700, 22),
    tones.near,
  );
  let [tools, cords] = ['', ''];
  for (let index = 0; index < 5; index++) {
    // The jump of 1120 after the third tool leaves the window free: the tools hang at -900, -792,
    // -684, 544 and 652 from the focus.
    const at = x - 900 + index * 108 + (index > 2 ? 1120 : 0);
    const long = chance.between(60, 130);
    tools += box(at - 6, height * 0.2, 12, long) + circle(at, height * 0.2 + long + 34, 42);
    cords += `M${Math.round(at)} ${Math.round(height * 0.17)}v40`;
  }
  // The rail is drawn in two pieces that stop 380 units from the focus on either side, clear of
  // the window.
  drawing.line(
    `${cords}M0 ${Math.round(height * 0.17)}H${Math.round(x - 380)}M${Math.round(x + 380)} ${Math.round(height * 0.17)}H${width}`,
    tones.near,
    8,
  );
  drawing.fill(
    tools,
    drawing.verticalGradient([
      mix(tones.accent, tones.near, 0.25),
      mix(tones.near, tones.sky, 0.2),
    ]),
  );
  for (const dx of [-520, 480]) {
    drawing.glow(x + dx, height * 0.3, 400, tones.glow, 0.7);
    drawing.fill(
      box(x + dx - 3, 0, 6, height * 0.22) +
        `M${Math.round(x + dx - 80)} ${Math.round(height * 0.29)}q10-80 80-84t80 84z`,
      tones.near,
    );
  }
  const top = height * 0.78;
  // The feet are 300 units below the counter top. The counter is painted next and hides them, so
  // 460 of the 760 units remain in view.
  drawing.fill(
    figure({ pose: 'waiting', x, y: top + 300, height: 760, hair: 'bun' }) +
      `M${Math.round(x - 46)} ${Math.round(top - 420)}q-34-70 22-76q30-34 62 0q56 6 22 76z`,
    tones.near,
  );
  drawing.fill(
    box(0, top, width, height),
    drawing.verticalGradient([mix(tones.horizon, tones.near, 0.45), tones.near]),
  );
  for (const [dx, size, colour] of [
    [-300, 130, tones.accent],
    [250, 170, mix(tones.sky, tones.glow, 0.3)],
  ] as const) {
    // Offsets from a point 30 units above the pot, with negative values going up. The steam sways
    // to both sides as it rises.
    const steam: Point[] = [
      [0, 0],
      [-34, -90],
      [26, -170],
      [-10, -270],
    ];
    drawing.line(
      curve(
        steam.map(([sx, sy]) => [x + dx + sx, top - size - 30 + sy]),
        '',
      ),
      tones.glow,
      16,
      'opacity=".35" stroke-linecap="round"',
    );
    // The size is the height of the pot and half its width. Handles and lid are wider boxes in the
    // same path, so they share one gradient.
    drawing.fill(
      box(x + dx - size, top - size, size * 2, size) +
        box(x + dx - size - 40, top - size * 0.8, size * 2 + 80, 18) +
        box(x + dx - size - 10, top - size - 14, size * 2 + 20, 18),
      drawing.horizontalGradient([mix(colour, tones.near, 0.3), mix(colour, tones.near, 0.75)]),
    );
  }
  // This view is used when the variant leaves 2 on division by 3, so both conditions hold for 5,
  // 17, 29 and so on.
  if (context.variant % 4 === 1) drawing.glow(x, top, 500, tones.accent, 0.3);
}

export function kitchen(context: SceneContext) {
  // Variants 0 and 1 give the table and 2 gives the hob, and then the cycle repeats.
  (context.variant % 3 === 2 ? hob : table)(context, context.random.fork('kitchen'));
}
