/** A named set whose values are the names themselves. */
export const sameNames = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { readonly [Key in Name]: Key };

export type ValueOf<NamedSet> = NamedSet[keyof NamedSet];
