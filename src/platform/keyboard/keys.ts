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

const line = (row: number, column: number, faces: readonly (string | undefined)[], width = 1) =>
  faces.map((face, index): Key => {
    return { row, column: column + index * width, width, height: 1, face };
  });
const fromPage = (count: number) => Array<undefined>(count).fill(undefined);

/** The keys for the kind of text that a field takes. */
export function keysFor({ type, inputMode }: Pick<HTMLInputElement, 'type' | 'inputMode'>): Key[] {
  const forText = ['◀', '▶', '⊗', ...(type === 'password' ? ['👁'] : [])];
  return [
    ...line(0, 12 - forText.length, forText),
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

const isInRow = (row: number) => (key: Key) => key.row <= row && row < key.row + key.height;
/** How many columns a key lies beside one. */
const awayFrom = (column: number, key: Key) =>
  Math.max(key.column - column, column - key.column - key.width + 1, 0);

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
    const [key] = keys
      .filter(isInRow(next))
      .sort((a, b) => awayFrom(column, a) - awayFrom(column, b));
    return key && { key, place: { row: next, column } };
  }
  const inRow = keys.filter(isInRow(row)).sort((a, b) => a.column - b.column);
  const next = inRow.indexOf(from) + (direction === 'left' ? -1 : 1);
  if (isHeld && !inRow[next]) return undefined;
  const key = inRow.at(next % inRow.length);
  return key && { key, place: { row, column: key.column + Math.floor(key.width / 2) } };
}
