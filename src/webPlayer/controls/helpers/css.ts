type ClassName = string | false | null | undefined | Record<string, unknown>;

const getNames = (classNames: ClassName) => {
  if (!classNames) return [];
  return typeof classNames === 'string'
    ? [classNames]
    : Object.keys(classNames).filter((name) => classNames[name]);
};

/**
 * Returns the text of a `class` attribute. Names in an object are included if their value is truthy.
 */
export const css = (...classNames: ClassName[]) => classNames.flatMap(getNames).join(' ');
