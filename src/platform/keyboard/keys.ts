import { type Direction, isSideways } from '../focusGeometry';

/** A key of the on-screen keyboard, on a grid of twelve columns and six rows. */
export interface Key {
  row: number;
  column: number;
  width: number;
  height: number;
  /**
   * The character that the key types, or the name of its action. Letter keys have none: their
   * characters depend on the page that is displayed.
   */
  face?: string;
}

const createRow = (
  row: number,
  column: number,
  faces: readonly (string | undefined)[],
  width = 1,
) =>
  faces.map((face, index): Key => {
    return { row, column: column + index * width, width, height: 1, face };
  });
const withoutFace = (count: number) => Array<undefined>(count).fill(undefined);

/**
 * Returns the keys of the on-screen keyboard for a field. Some keys only exist for passwords or e-mail
 * addresses.
 */
export function keysFor({ type, inputMode }: Pick<HTMLInputElement, 'type' | 'inputMode'>): Key[] {
  const forText = ['◀', '▶', '⊗', ...(type === 'password' ? ['👁'] : [])];
  return [
    ...createRow(0, 12 - forText.length, forText),
    ...createRow(1, 0, [...'1234567890']),
    ...createRow(1, 10, ['⌫'], 2),
    ...createRow(2, 0, withoutFace(12)),
    ...createRow(3, 0, withoutFace(12)),
    ...createRow(4, 0, withoutFace(10)),
    { row: 4, column: 10, width: 2, height: 2, face: '✓' },
    ...createRow(5, 0, ['symbols', 'letters'], 2),
    ...(inputMode === 'email' ? createRow(5, 4, ['@', '.', '.com'], 2) : createRow(5, 4, [' '], 6)),
  ];
}

/**
 * The cell of the on-screen keyboard from which the arrow keys move the focus. The focused key can
 * cover several cells.
 */
export interface Place {
  row: number;
  column: number;
}

const isInRow = (row: number) => (key: Key) => key.row <= row && row < key.row + key.height;
/**
 * Returns the distance between a key and a column, in columns. It is 0 if the key covers that column.
 */
const columnsBetween = (column: number, key: Key) =>
  Math.max(key.column - column, column - key.column - key.width + 1, 0);

/**
 * Returns the key of the on-screen keyboard to which an arrow key moves the focus, and the new position
 * on the grid of keys.
 */
export function findNextKey(
  keys: readonly Key[],
  from: Key,
  { row, column }: Place,
  direction: Direction,
  /**
   * Whether the arrow key is held. The focus then stops at the end of the row instead of continuing at
   * the other end.
   */
  isHeld: boolean,
): { key: Key; place: Place } | undefined {
  if (!isSideways(direction)) {
    const next = direction === 'up' ? from.row - 1 : from.row + from.height;
    const [key] = keys
      .filter(isInRow(next))
      .sort((a, b) => columnsBetween(column, a) - columnsBetween(column, b));
    return key && { key, place: { row: next, column } };
  }
  const inRow = keys.filter(isInRow(row)).sort((a, b) => a.column - b.column);
  const next = inRow.indexOf(from) + (direction === 'left' ? -1 : 1);
  if (isHeld && !inRow[next]) return undefined;
  const key = inRow.at(next % inRow.length);
  return key && { key, place: { row, column: key.column + Math.floor(key.width / 2) } };
}
