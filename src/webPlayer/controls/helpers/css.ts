type ClassName = string | false | null | undefined | Record<string, unknown>;

const namesOf = (given: ClassName) => {
  if (!given) return [];
  return typeof given === 'string' ? [given] : Object.keys(given).filter((name) => given[name]);
};

/**
 * Returns the text of a `class` attribute. Names in an object are included if their value is truthy.
 */
export const css = (...given: ClassName[]) => given.flatMap(namesOf).join(' ');
