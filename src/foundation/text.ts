export type LabelValues = Record<string, string | number | null | undefined>;

/** Fills "{{name}}" in a label, once for each value. */
export function getFormattedLabel(text: string, values: LabelValues): string {
  return Object.entries(values).reduce(
    // A function, because "$&" in a title would otherwise have a meaning of its own.
    (label, [name, value]) => label.replace(`{{${name}}}`, () => String(value ?? '')),
    text,
  );
}

/** In this order: a text that was escaped twice is decoded twice. */
const entities = [
  ['&amp;', '&'],
  ['&lt;', '<'],
  ['&gt;', '>'],
  ['&quot;', '"'],
  ['&#039;', "'"],
  ['&nbsp;', ' '],
] as const;

export const decodeHTMLEntities = (text: string): string =>
  entities.reduce((decoded, [entity, character]) => decoded.replaceAll(entity, character), text);

/** "ANNUAL" becomes "Annual". */
export const convertToPascalCase = (text: string): string =>
  text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
