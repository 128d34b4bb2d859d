import { Refusal } from './answer';

const kinds = {
  text: (value: unknown): value is string => typeof value === 'string' && value !== '',
  number: (value: unknown): value is number => Number.isFinite(value),
  boolean: (value: unknown): value is boolean => typeof value === 'boolean',
  list: (value: unknown): value is unknown[] => Array.isArray(value),
  record: (value: unknown): value is Record<string, unknown> =>
    typeof value === 'object' && value !== null && !Array.isArray(value),
};

type Kinds = typeof kinds;
type ValueOf<K> = K extends `${infer Name}?`
  ? ValueOf<Name> | undefined
  : K extends keyof Kinds
    ? Kinds[K] extends (value: unknown) => value is infer V
      ? V
      : never
    : never;
type Wanted = Record<string, keyof Kinds | `${keyof Kinds}?`>;

/**
 * The wanted fields of a JSON body, or a 400 that names the first one that is wrong:
 * `fieldsOf(body, { id: 'text', size: 'number?' })`.
 */
export function fieldsOf<const W extends Wanted>(body: unknown, wanted: W) {
  if (!kinds.record(body)) throw new Refusal(400, 'The body must be a JSON record');
  for (const [name, kind] of Object.entries(wanted)) {
    const isOptional = kind.endsWith('?');
    const value = body[name];
    if (isOptional && value === undefined) continue;
    if (!kinds[kind.replace('?', '') as keyof Kinds](value)) {
      throw new Refusal(400, `"${name}" must be a ${kind.replace('?', '')}`);
    }
  }
  return body as { [Name in keyof W]: ValueOf<W[Name]> };
}

/** A text that must be one of these words. */
export function oneOf<const Word extends string>(words: readonly Word[], given: string): Word {
  const word = words.find((one) => one === given);
  if (word === undefined) throw new Refusal(400, `"${given}" must be one of ${words.join(', ')}`);
  return word;
}
