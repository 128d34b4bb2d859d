/*
 * Paints a glass-blower before a glowing furnace, with shelves of glassware beside it. The
 * position of the focus decides which way the scene faces and whether there are one or two
 * shelves. Wall, furnace, floor and shelves come first, then the pipe, the figure and the hot
 * glass, so that the glass shines over everything else. Offsets are fixed numbers measured from
 * the furnace and the floor line.
 */
import { mix } from '../colour';
import { figure } from '../figure';
import { box, circle, closedCurve, lines, type Point } from '../path';
import type { SeededRandom } from '../random';
import type { SceneContext } from '../scenery';

/** The colours of the fire, from its centre outwards. */
const fire = ['#fff3c4', '#ffc04a', '#f2602a'] as const;

/**
 * The right half of the outline of each vessel, from the bottom to the top, in hundredths of its
 * height.
 */
const vessels: readonly (readonly Point[])[] = [
  [
    [22, 0],
    [32, 20],
    [32, 42],
    [12, 70],
    [12, 88],
    [18, 100],
  ],
  [
    [20, 0],
    [24, 24],
    [24, 52],
    [9, 68],
    [8, 100],
  ],
  [
    [24, 0],
    [6, 8],
    [5, 40],
    [26, 60],
    [26, 100],
  ],
];

/** Draws a shelf with coloured glassware. */
function shelf({ drawing, tones }: SceneContext, chance: SeededRandom, left: number, y: number) {
  const colours = ['#c4213a', '#2f8f9d', '#c4213a', tones.accent];
  // Twelve is the smallest number that both 3 vessels and 4 colours divide, so each pairing can
  // come first. A value of 5 starts with vessel 2 and colour 1.
  const first = Math.floor(chance.between(0, 12));
  for (let index = 0; index < 3; index++) {
    const [x, height] = [left + 60 + index * 108, chance.between(130, 200)];
    const outline = vessels[(first + index) % vessels.length] ?? [];
    // Converts hundredths to picture units and turns the height upwards from the board. For a
    // height of 150, the point [32, 20] lies 48 to the side and 30 above it.
    const side = (sign: 1 | -1) =>
      outline.map(([px, py]): Point => [x + (sign * px * height) / 100, y - (py * height) / 100]);
    const colour = colours[(first + index) % colours.length] ?? tones.accent;
    // One side runs up and the reversed other side runs down, which makes a single closed ring.
    // The in-place reverse acts on a fresh array from map, so the vessel table is unchanged.
    drawing.fill(
      closedCurve([...side(1), ...side(-1).reverse()], 0.7),
      drawing.verticalGradient([mix(colour, '#ffffff', 0.35), mix(colour, tones.near, 0.25)]),
    );
  }
  drawing.fill(box(left, y, 336, 16), mix(tones.near, fire[2], 0.3));
}

/** Draws a glass-blower in front of the furnace. */
export function glassworks(context: SceneContext) {
  const { drawing, tones, random, focus } = context;
  const { width, height } = drawing;
  const chance = random.fork('glassworks');
  const floor = height * 0.86;
  const wall = mix(mix(tones.zenith, tones.near, 0.5), '#5a2a1a', 0.3);
  // Put the glassware on the narrower side: texts are displayed on the other one.
  const side = focus > 0.5 ? 1 : -1;
  const isCentred = Math.abs(focus - 0.5) < 0.15;
  const x = width * focus - (isCentred ? 0 : side * 70);

  drawing.cover(drawing.verticalGradient([mix(wall, tones.near, 0.6), wall]));
  drawing.glow(x, floor - 324, 1026, fire[2], 0.75);
  // Straight sides rise to one half-width below the top, and a half circle closes them. The two
  // calls differ by 68 in both half-width and top, giving a surround of even thickness.
  const arch = (half: number, top: number) =>
    `M${Math.round(x - half)} ${Math.round(floor)}V${Math.round(top + half)}a${half} ${half} 0 0 1 ${2 * half} 0V${Math.round(floor)}z`;
  drawing.fill(arch(300, floor - 712), mix('#6b3322', tones.near, 0.35));
  drawing.fill(arch(232, floor - 644), drawing.radialGradient(x, floor - 190, 620, fire));
  drawing.fill(
    box(0, floor, width, height - floor),
    drawing.verticalGradient([mix(wall, fire[2], 0.35), tones.near]),
  );
  // The board is 336 wide, so -676 mirrors 340: both shelves start 40 units from the furnace
  // surround.
  for (const one of isCentred ? [-1, 1] : [side]) {
    shelf(context, chance, x + (one > 0 ? 340 : -676), floor - 496);
  }

  const [at, foot, size] = [x - side * 80, floor + 40, 620];
  // Places a point in hundredths of the figure's size, measured from its feet. It flips with the
  // side, as the figure's mirrored option does, so the pipe stays at the mouth: [8, 89] is about
  // 50 across and 552 up.
  const point = (px: number, py: number): Point => [
    at + (side * px * size) / 100,
    foot - (py * size) / 100,
  ];
  const [mouth, [glassX, glassY]] = [point(8, 89), point(70, 56)];
  drawing.line(lines([mouth, [glassX, glassY]], ''), tones.near, 9);
  drawing.fill(
    figure({
      pose: 'blowingGlass',
      x: at,
      y: foot,
      height: size,
      mirrored: side < 0,
      dress: 'coat',
    }),
    tones.near,
  );
  drawing.glow(glassX, glassY, 240, fire[1], 0.8);
  drawing.fill(
    circle(glassX, glassY + 14, 58),
    drawing.radialGradient(glassX - 16, glassY, 90, fire),
  );
}
