/**
 * Converts a text for use in a key or a URL: "Live at Ten!" becomes "live-at-ten". Returns undefined if
 * no characters are left.
 */
export function slugify(text = ''): string | undefined {
  const words = text.toLowerCase().replace(/[\s-]+/g, '-');
  return words.replace(/[^\w-]/g, '') || undefined;
}
