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

/** For a picture without lettering. */
const untitled = (focus: number, people?: Layout['people']) =>
  layout(focus, [0, 0, 0, 0], 'left', people);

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

/** On its own the subject moves about more freely. */
const still: Layouts = [
  untitled(0.5),
  untitled(0.64, 1),
  untitled(0.36),
  untitled(0.6),
  untitled(0.42, 2),
];

/** Over a fight night the client writes at the left, and lists the fights at the right. */
const fights: Layouts = [untitled(0.42)];

/** The client writes beside a background, or over its left half. */
const background: Layouts = [untitled(0.7), untitled(0.72, 1), untitled(0.68), untitled(0.7, 2)];

/** The client writes over the left half of a hero, and a little further with large letters. */
const hero: Layouts = [untitled(0.77), untitled(0.77, 1), untitled(0.76), untitled(0.79, 2)];

/** With the title as lettering, as a still without it, or with room for a client's own words. */
export type Use = 'lettered' | 'still' | 'cover' | 'fights' | 'background' | 'hero';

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
  const choices = { lettered, still, cover: still, fights, background, hero }[use];
  const fitting = choices.filter(
    ({ people, align }) => !isFilled || (people === 0 && (align !== 'middle' || ratio <= 1.2)),
  );
  return fitting[turn % fitting.length] ?? choices[0];
}
