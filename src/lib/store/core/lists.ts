/** The whole numbers from the first up to the end, which is left out. */
export const range = (first: number, end: number): number[] =>
  Array.from({ length: end - first }, (_, index) => first + index);

/** Both lists behind each other, each value at its first place only. */
export const union = <Item>(first: readonly Item[], second: readonly Item[]): Item[] => [
  ...new Set([...first, ...second]),
];

export function sortBy<Item>(list: readonly Item[] | undefined, key: keyof Item): Item[] {
  const compare = (one: Item, other: Item) =>
    one[key] < other[key] ? -1 : one[key] > other[key] ? 1 : 0;
  return [...(list ?? [])].sort(compare);
}

/** Leaves out every item whose key an earlier one had. */
export function uniqBy<Item>(
  list: readonly Item[],
  key: keyof Item | ((item: Item) => unknown),
): Item[] {
  const seen = new Set<unknown>();
  return list.filter((item) => {
    const value = typeof key === 'function' ? key(item) : item[key];
    return !seen.has(value) && seen.add(value);
  });
}

/** Whether a list begins with all of another. */
export const startsWith = <Item>(list: readonly Item[], start: readonly Item[]): boolean =>
  start.every((item, index) => item === list[index]);
