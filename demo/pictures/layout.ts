import type { TextArea } from './lettering';

/** The arrangement of a picture. */
export interface Layout {
  /** The horizontal position of the main subject, from 0 (left) to 1 (right). */
  focus: number;
  /** The area of the title as its four edges, from 0 (left or top) to 1 (right or bottom). */
  box: readonly [left: number, top: number, right: number, bottom: number];
  align: TextArea['align'];
  from: TextArea['from'];
  /** The number of people in front of the scene. */
  people: 0 | 1 | 2;
}

const layout = (
  focus: number,
  box: Layout['box'],
  align: TextArea['align'],
  people: Layout['people'] = 0,
  from: TextArea['from'] = 'middle',
): Layout => ({ focus, box, align, from, people });

const withoutTitle = (focus: number, people?: Layout['people']) =>
  layout(focus, [0, 0, 0, 0], 'left', people);

type Layouts = readonly [Layout, ...Layout[]];

/**
 * Layouts of wide cards. They keep the lower third and the top right corner free, where clients display
 * texts and badges.
 */
const wide: Layouts = [
  layout(0.7, [0.055, 0.16, 0.47, 0.68], 'left'),
  layout(0.74, [0.055, 0.16, 0.5, 0.68], 'left', 1),
  layout(0.5, [0.12, 0.1, 0.88, 0.42], 'middle', 0, 'top'),
  layout(0.28, [0.53, 0.2, 0.945, 0.7], 'right'),
  layout(0.7, [0.05, 0.16, 0.42, 0.68], 'left', 2),
  layout(0.66, [0.055, 0.16, 0.47, 0.68], 'left'),
  layout(0.25, [0.5, 0.2, 0.945, 0.7], 'right', 1),
];

/**
 * Layouts of posters. The title is at the top, because clients display a text at the bottom of the
 * focused poster.
 */
const poster: Layouts = [
  layout(0.5, [0.08, 0.05, 0.92, 0.27], 'middle', 0, 'top'),
  layout(0.5, [0.08, 0.04, 0.92, 0.17], 'middle', 1, 'top'),
  layout(0.5, [0.08, 0.06, 0.92, 0.28], 'left', 0, 'top'),
  layout(0.56, [0.08, 0.06, 0.8, 0.3], 'left', 0, 'top'),
  layout(0.5, [0.08, 0.04, 0.92, 0.17], 'middle', 2, 'top'),
];

/** Layouts of square cards. Clients display texts on the lower half. */
const square: Layouts = [
  layout(0.5, [0.08, 0.07, 0.92, 0.36], 'middle', 0, 'top'),
  layout(0.62, [0.08, 0.08, 0.72, 0.4], 'left', 0, 'top'),
];

/** Layouts without a title. */
const still: Layouts = [
  withoutTitle(0.5),
  withoutTitle(0.64, 1),
  withoutTitle(0.36),
  withoutTitle(0.6),
  withoutTitle(0.42, 2),
];

/**
 * The layout for fight nights. Clients display the title at the left and the list of fights at the
 * right.
 */
const fights: Layouts = [withoutTitle(0.42)];

/**
 * Layouts of backgrounds. The subject is at the right, because clients display texts on the left half.
 */
const background: Layouts = [
  withoutTitle(0.7),
  withoutTitle(0.72, 1),
  withoutTitle(0.68),
  withoutTitle(0.7, 2),
];

/**
 * Layouts of heroes. The subject is further to the right than in backgrounds, because the texts are
 * larger.
 */
const hero: Layouts = [
  withoutTitle(0.77),
  withoutTitle(0.77, 1),
  withoutTitle(0.76),
  withoutTitle(0.79, 2),
];

/**
 * What a picture is used for. Only "lettered" pictures contain the title. The others leave space where
 * clients display texts.
 */
export type Use = 'lettered' | 'still' | 'cover' | 'fights' | 'background' | 'hero';

interface Wanted {
  /** The ratio of width to height. */
  ratio: number;
  use: Use;
  /** Whether the scene has its main subject in the middle, which people in front would hide. */
  isFilled: boolean;
  variant: number;
}

/**
 * Returns a layout for the picture. Successive values of `variant` return different layouts, so that
 * neighbouring titles don't look alike.
 */
export function layoutFor({ ratio, use, isFilled, variant }: Wanted): Layout {
  const lettered = ratio > 1.2 ? wide : ratio > 0.8 ? square : poster;
  const choices = { lettered, still, cover: still, fights, background, hero }[use];
  const fitting = choices.filter(
    ({ people, align }) => !isFilled || (people === 0 && (align !== 'middle' || ratio <= 1.2)),
  );
  return fitting[variant % fitting.length] ?? choices[0];
}
