/*
 * Builds a channel's logo as a drawing of its own, 240 units high and as wide as the name needs.
 * The id picks colour and emblem, and the lettering of the art picks the typeface. The name is
 * typeset first, because its measured width decides the width of the canvas.
 */
import type { Art, Broadcaster } from '../catalogue/model';
import { BLUE } from './brand';
import { Drawing } from './drawing';
import { type FaceName, typeset } from './lettering';
import { box, circle, lines } from './path';

const colours = [BLUE, '#ff5a4e', '#ffc83d', '#45d483', '#b58cff', '#ff8a3d', '#ff6fa8'] as const;

const faces: Record<NonNullable<Art['lettering']>, FaceName> = {
  serif: 'novel',
  sans: 'heavy',
  condensed: 'tall',
  script: 'hand',
};

/** The emblems that are drawn beside the names of channels, on a canvas of 200 by 200. */
const emblems = [
  circle(100, 100, 92) +
    lines([
      [74, 52],
      [74, 148],
      [154, 100],
    ]),
  `${box(8, 8, 184, 184)}${lines([
    [8, 192],
    [192, 192],
    [192, 8],
  ])}`,
  circle(66, 100, 62) + circle(148, 100, 40),
  lines([
    [100, 0],
    [128, 72],
    [200, 100],
    [128, 128],
    [100, 200],
    [72, 128],
    [0, 100],
    [72, 72],
  ]),
  box(10, 20, 40, 160) + box(70, 60, 40, 120) + box(130, 0, 40, 180),
  `M8 100A92 92 0 0 1 192 100H136A36 36 0 0 0 64 100ZM64 112H136V192H64Z`,
  lines([
    [0, 180],
    [70, 20],
    [110, 110],
    [140, 60],
    [200, 180],
  ]),
] as const;

/**
 * Draws the logo of a channel or broadcaster for dark backgrounds: a coloured emblem and the name in
 * white.
 */
export function channelLogo({ id, title, art }: Broadcaster): Drawing {
  // Both lists have seven entries, so an id lands on the same position in each: id 9 gives index
  // 2, yellow with the two circles.
  const colour = colours[id % colours.length] ?? colours[0];
  const face = faces[art?.lettering ?? 'sans'];
  const name = typeset(title, face, {
    x: 262,
    y: 50,
    width: 4000,
    height: 140,
    align: 'left',
    largest: 200,
    isOneLine: true,
  });
  const drawing = new Drawing(Math.ceil(name.x + name.width + 24), 240);
  drawing.group('transform="translate(20 20)"', () => {
    // With "evenodd", areas that two shapes share stay empty. That cuts the triangle out of the
    // first emblem's disc.
    drawing.fill(emblems[id % emblems.length] ?? emblems[0], colour, 'fill-rule="evenodd"');
  });
  drawing.fill(name.path, '#ffffff');
  return drawing;
}
