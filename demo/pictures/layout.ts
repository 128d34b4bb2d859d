import type { Space } from './lettering';

/** How a picture is arranged. */
export interface Layout {
  /** Where the subject is, from the left (0) to the right (1) edge. */
  focus: number;
  /** Where the title stands: left, top, right and bottom edge, in parts of the picture. */
  box: readonly [left: number, top: number, right: number, bottom: number];
  align: Space['align'];
  from: Space['from'];
  /** How many people stand before the scene. */
  people: 0 | 1 | 2;
}

const layout = (
  focus: number,
  box: Layout['box'],
  align: Space['align'],
  people: Layout['people'] = 0,
  from: Space['from'] = 'middle',
): Layout => ({ focus, box, align, from, people });

type Layouts = readonly [Layout, ...Layout[]];

/** Clients lay their own texts over the lower third of a card and badges over its top right corner. */
const wide: Layouts = [
  layout(0.7, [0.055, 0.16, 0.47, 0.68], 'left'),
  layout(0.74, [0.055, 0.16, 0.5, 0.68], 'left', 1),
  layout(0.5, [0.12, 0.1, 0.88, 0.42], 'middle', 0, 'top'),
  layout(0.28, [0.53, 0.2, 0.945, 0.7], 'right'),
  layout(0.7, [0.05, 0.16, 0.42, 0.68], 'left', 2),
  layout(0.66, [0.055, 0.16, 0.47, 0.68], 'left'),
  layout(0.25, [0.5, 0.2, 0.945, 0.7], 'right', 1),
];

/** A client writes the title at the foot of the poster that has the focus. */
const poster: Layouts = [
  layout(0.5, [0.08, 0.05, 0.92, 0.27], 'middle', 0, 'top'),
  layout(0.5, [0.08, 0.04, 0.92, 0.17], 'middle', 1, 'top'),
  layout(0.5, [0.08, 0.06, 0.92, 0.28], 'left', 0, 'top'),
  layout(0.56, [0.08, 0.06, 0.8, 0.3], 'left', 0, 'top'),
  layout(0.5, [0.08, 0.04, 0.92, 0.17], 'middle', 2, 'top'),
];

/** The lower half of a square card belongs to the client. */
const square: Layouts = [
  layout(0.5, [0.08, 0.07, 0.92, 0.36], 'middle', 0, 'top'),
  layout(0.62, [0.08, 0.08, 0.72, 0.4], 'left', 0, 'top'),
];

/** Without lettering the subject moves about more freely. */
const still: Layouts = [
  layout(0.5, [0, 0, 0, 0], 'left'),
  layout(0.64, [0, 0, 0, 0], 'left', 1),
  layout(0.36, [0, 0, 0, 0], 'left'),
  layout(0.6, [0, 0, 0, 0], 'left'),
  layout(0.42, [0, 0, 0, 0], 'left', 2),
];

/** Over a fight night the client writes at the left, and lists the fights at the right. */
const fights: Layouts = [layout(0.42, [0, 0, 0, 0], 'left')];

/** The client writes beside a background, or over its left half. */
const background: Layouts = [
  layout(0.7, [0, 0, 0, 0], 'left'),
  layout(0.72, [0, 0, 0, 0], 'left', 1),
  layout(0.68, [0, 0, 0, 0], 'left'),
  layout(0.7, [0, 0, 0, 0], 'left', 2),
];

/** The client writes over the left half of a hero, and a little further with large letters. */
const hero: Layouts = [
  layout(0.77, [0, 0, 0, 0], 'left'),
  layout(0.77, [0, 0, 0, 0], 'left', 1),
  layout(0.76, [0, 0, 0, 0], 'left'),
  layout(0.79, [0, 0, 0, 0], 'left', 2),
];

/** With the title as lettering, as a still without it, or with room for a client's own words. */
export type Use = 'lettered' | 'still' | 'fights' | 'background' | 'hero';

interface Wanted {
  /** Width to height. */
  ratio: number;
  use: Use;
  /** The scene fills the middle and has people of its own. */
  isFilled: boolean;
  turn: number;
}

/** A layout that suits the picture; titles that follow each other get different ones. */
export function layoutFor({ ratio, use, isFilled, turn }: Wanted): Layout {
  const lettered = ratio > 1.2 ? wide : ratio > 0.8 ? square : poster;
  const choices = { lettered, still, fights, background, hero }[use];
  const fitting = choices.filter(
    ({ people, align }) => !isFilled || (people === 0 && (align !== 'middle' || ratio <= 1.2)),
  );
  return fitting[turn % fitting.length] ?? choices[0];
}
