type ClassName = string | false | null | undefined | Record<string, unknown>;

const namesOf = (given: ClassName) => {
  if (!given) return [];
  return typeof given === 'string' ? [given] : Object.keys(given).filter((name) => given[name]);
};

/** The names that hold, as the text of a class attribute. */
export const css = (...given: ClassName[]) => given.flatMap(namesOf).join(' ');
