type Fields = Record<string, unknown>;
export type Filter = (fields: Fields) => boolean;

/** Thrown if a filter expression can't be parsed. */
export class FilterError extends Error {}

/**
 * Returns the values at a path such as "ratings.US". If the field has a list, these are the entries of
 * the list.
 */
function valuesAt(fields: Fields, path: string): unknown[] {
  const value = path
    .split('.')
    .reduce<unknown>((place, name) => (place as Fields | undefined)?.[name], fields);
  return [value].flat();
}

const hasValue =
  (path: string, wanted: string): Filter =>
  (fields) =>
    valuesAt(fields, path).some((value) => String(value).toLowerCase() === wanted.toLowerCase());

const comparisons: Record<string, (value: number, limit: number) => boolean> = {
  '<': (value, limit) => value < limit,
  '<=': (value, limit) => value <= limit,
  '=': (value, limit) => value === limit,
  '!=': (value, limit) => value !== limit,
  '>=': (value, limit) => value >= limit,
  '>': (value, limit) => value > limit,
};

const not =
  (filter: Filter): Filter =>
  (fields) =>
    !filter(fields);

const all =
  (filters: Filter[]): Filter =>
  (fields) =>
    filters.every((filter) => filter(fields));

const any =
  (filters: Filter[]): Filter =>
  (fields) =>
    filters.some((filter) => filter(fields));

/**
 * Parses a filter expression such as `type:LIVE_EVENT AND (live:true OR startDate > 1700000000000)`.
 * Combinations of AND and OR need parentheses.
 */
export function filterFrom(expression: string): Filter {
  const tokens = expression.match(/"[^"]*"|[<>!]=|[<>=:()]|[^\s<>!=:()"]+|\S/g) ?? [];
  const wrong = (token: string | undefined) =>
    new FilterError(token ? `"${token}" is not expected here` : 'The expression ends too early');

  function take(wanted: RegExp): string {
    const token = tokens.shift();
    if (!token || !wanted.test(token)) throw wrong(token);
    return token.replace(/^"(.*)"$/, '$1');
  }

  function condition(): Filter {
    if (tokens[0] === 'NOT') {
      tokens.shift();
      return not(condition());
    }
    if (tokens[0] === '(') {
      tokens.shift();
      const inner = group();
      take(/^\)$/);
      return inner;
    }
    const path = take(/^("[^"]+"|[\p{L}_].*)$/u);
    const compare = comparisons[take(/^([<>!]?=|[<>:])$/)];
    if (!compare) return hasValue(path, take(/^("[^"]*"|[^<>!=:()"].*)$/));
    const limit = Number(take(/^-?\d+(\.\d+)?$/));
    return (fields) =>
      valuesAt(fields, path).some((value) => typeof value === 'number' && compare(value, limit));
  }

  function group(): Filter {
    const conditions = [condition()];
    const operator = tokens[0];
    while ((operator === 'AND' || operator === 'OR') && tokens[0] === operator) {
      tokens.shift();
      conditions.push(condition());
    }
    return operator === 'OR' ? any(conditions) : all(conditions);
  }

  const filter = group();
  if (tokens.length > 0) throw wrong(tokens[0]);
  return filter;
}

function facetFilterFrom(text: unknown): Filter {
  const [, path, minus, value] = /^([^:]+):(-?)(.+)$/.exec(String(text)) ?? [];
  if (!path || !value) throw new FilterError(`"${text}" is not a facet filter`);
  return minus ? not(hasValue(path, value)) : hasValue(path, value);
}

/**
 * Parses facet filters such as `["a:1", ["b:2", "b:-3"]]`. Each entry of the list has to match; of an
 * inner list, one filter is enough. A minus excludes the value.
 */
export const facetFiltersFrom = (list: unknown[]): Filter =>
  all(
    list.map((entry) =>
      Array.isArray(entry) ? any(entry.map(facetFilterFrom)) : facetFilterFrom(entry),
    ),
  );
