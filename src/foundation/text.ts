export type LabelValues = Record<string, string | number | null | undefined>;

/**
 * Replaces "{{name}}" in a label with the value of that name. If a placeholder occurs twice, only its
 * first occurrence is replaced.
 */
export function getFormattedLabel(text: string, values: LabelValues): string {
  return Object.entries(values).reduce(
    // Pass a function: in a string, `replace` would interpret characters such as "$&", which a title
    // may contain.
    (label, [name, value]) => label.replace(`{{${name}}}`, () => String(value ?? '')),
    text,
  );
}

/**
 * HTML entities in the order in which they are decoded. "&amp;" is the first, so that a text that was
 * escaped twice is decoded completely.
 */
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

/** Converts "ANNUAL" to "Annual". */
export const convertToPascalCase = (text: string): string =>
  text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
