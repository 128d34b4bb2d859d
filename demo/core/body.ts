import { HttpError } from './http';

const validators = {
  any: (_: unknown): _ is unknown => true,
  text: (value: unknown): value is string => typeof value === 'string' && value !== '',
  number: (value: unknown): value is number => Number.isFinite(value),
  boolean: (value: unknown): value is boolean => typeof value === 'boolean',
  list: (value: unknown): value is unknown[] => Array.isArray(value),
  record: (value: unknown): value is Record<string, unknown> =>
    typeof value === 'object' && value !== null && !Array.isArray(value),
};

type Validators = typeof validators;
type ValueOf<K> = K extends `${infer Name}?`
  ? ValueOf<Name> | undefined
  : K extends keyof Validators
    ? Validators[K] extends (value: unknown) => value is infer V
      ? V
      : never
    : never;
type Schema = Record<string, keyof Validators | `${keyof Validators}?`>;

/**
 * Returns the body of a request if its fields have the types of the schema. Otherwise throws a 400 that
 * names the first wrong field. A question mark makes a field optional:
 * `validateFields(body, { id: 'text', size: 'number?' })`.
 */
export function validateFields<const W extends Schema>(body: unknown, schema: W) {
  if (!validators.record(body)) throw new HttpError(400, 'The body must be a JSON record');
  for (const [name, kind] of Object.entries(schema)) {
    const isOptional = kind.endsWith('?');
    const value = body[name];
    if (isOptional && value === undefined) continue;
    if (!validators[kind.replace('?', '') as keyof Validators](value)) {
      throw new HttpError(400, `"${name}" must be a ${kind.replace('?', '')}`);
    }
  }
  return body as { [Name in keyof W]: ValueOf<W[Name]> };
}

/**
 * Like `validateFields`, but also throws a 400 for a field that isn't in the schema. Use it where a
 * mistyped name would go unnoticed, because all fields are optional.
 */
export function validateAllFields<const W extends Schema>(body: unknown, schema: W) {
  const record = validateFields(body, schema);
  const unknownField = Object.keys(record).find((name) => !Object.hasOwn(schema, name));
  if (unknownField) throw new HttpError(400, `"${unknownField}" is not a known field`);
  return record;
}

/** Returns the given text if it is one of the words. Otherwise throws a 400. */
export function requireOneOf<const Word extends string>(
  words: readonly Word[],
  text: string,
): Word {
  const word = words.find((one) => one === text);
  if (word === undefined) throw new HttpError(400, `"${text}" must be one of ${words.join(', ')}`);
  return word;
}
