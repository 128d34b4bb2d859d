/** Creates an object in which each value equals its key: `stringEnum('UP')` is `{ UP: 'UP' }`. */
export const stringEnum = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { readonly [Key in Name]: Key };

export type ValueOf<Enum> = Enum[keyof Enum];
