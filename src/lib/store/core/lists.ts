/** Returns the integers from `first` up to, but not including, `end`. */
export const range = (first: number, end: number): number[] =>
  Array.from({ length: end - first }, (_, index) => first + index);

/** Joins two lists and removes duplicates. Each value keeps its first position. */
export const union = <Item>(first: readonly Item[], second: readonly Item[]): Item[] => [
  ...new Set([...first, ...second]),
];

export function sortBy<Item>(list: readonly Item[] | undefined, key: keyof Item): Item[] {
  const compare = (one: Item, other: Item) =>
    one[key] < other[key] ? -1 : one[key] > other[key] ? 1 : 0;
  return [...(list ?? [])].sort(compare);
}

/** Removes all items whose key is the same as that of an earlier item. */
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

export const startsWith = <Item>(list: readonly Item[], start: readonly Item[]): boolean =>
  start.every((item, index) => item === list[index]);
