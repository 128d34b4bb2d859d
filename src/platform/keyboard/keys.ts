import { type Direction, isSideways } from '../focusGeometry';

/** A key on a grid of twelve columns and six rows. */
export interface Key {
  row: number;
  column: number;
  width: number;
  height: number;
  /** What it types, or the sign of what it does. A key without one has its face from the page. */
  face?: string;
}

const COLUMNS = 12;

const line = (row: number, column: number, faces: readonly (string | undefined)[], width = 1) =>
  faces.map((face, index): Key => {
    return { row, column: column + index * width, width, height: 1, face };
  });
const fromPage = (count: number) => Array<undefined>(count).fill(undefined);

/** The keys for the kind of text that a field takes. */
export function keysFor({ type, inputMode }: Pick<HTMLInputElement, 'type' | 'inputMode'>): Key[] {
  const forText = ['◀', '▶', '⊗', ...(type === 'password' ? ['👁'] : [])];
  return [
    ...line(0, COLUMNS - forText.length, forText),
    ...line(1, 0, [...'1234567890']),
    ...line(1, 10, ['⌫'], 2),
    ...line(2, 0, fromPage(12)),
    ...line(3, 0, fromPage(12)),
    ...line(4, 0, fromPage(10)),
    { row: 4, column: 10, width: 2, height: 2, face: '✓' },
    ...line(5, 0, ['signs', 'letters'], 2),
    ...(inputMode === 'email' ? line(5, 4, ['@', '.', '.com'], 2) : line(5, 4, [' '], 6)),
  ];
}

/** Where the viewer is on the grid: a wide key is left where it was entered. */
export interface Place {
  row: number;
  column: number;
}

const isAt = ({ row, column }: Place) => {
  return (key: Key) =>
    key.row <= row &&
    row < key.row + key.height &&
    key.column <= column &&
    column < key.column + key.width;
};

/** The key that an arrow leads to, and the place where the viewer is then. */
export function keyBeside(
  keys: readonly Key[],
  from: Key,
  { row, column }: Place,
  direction: Direction,
  /** Whoever holds the arrow wants to come to the end of the row, and not around it. */
  isHeld: boolean,
): { key: Key; place: Place } | undefined {
  if (!isSideways(direction)) {
    const next = direction === 'up' ? from.row - 1 : from.row + from.height;
    const inRow = keys.filter((key) => key.row <= next && next < key.row + key.height);
    const awayFrom = (key: Key) =>
      Math.max(key.column - column, column - key.column - key.width + 1, 0);
    const [key] = inRow.sort((a, b) => awayFrom(a) - awayFrom(b));
    return key && { key, place: { row: next, column } };
  }
  const step = direction === 'left' ? -1 : 1;
  let next = step < 0 ? from.column - 1 : from.column + from.width;
  for (let tried = 0; tried < COLUMNS; tried++, next += step) {
    if (isHeld && (next < 0 || next >= COLUMNS)) return undefined;
    const key = keys.find(isAt({ row, column: (next + COLUMNS) % COLUMNS }));
    if (key) return { key, place: { row, column: key.column + Math.floor(key.width / 2) } };
  }
  return undefined;
}
