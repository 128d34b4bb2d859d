/** A text as part of a key or an address: "Live  at Ten!" is "live-at-ten". */
export function slugify(text = ''): string | undefined {
  const words = text.toLowerCase().replace(/[\s-]+/g, '-');
  return words.replace(/[^\w-]/g, '') || undefined;
}
