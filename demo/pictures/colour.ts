/** Returns the red, green and blue values of a "#rrggbb" colour, from 0 to 255. */
export const channelsOf = (hex: string) =>
  [1, 3, 5].map((start) => Number.parseInt(hex.slice(start, start + 2), 16));

/** Blends two "#rrggbb" colours. A `part` of 0 returns the first one, 1 the second one. */
export function mix(from: string, to: string, part: number): string {
  const target = channelsOf(to);
  return `#${channelsOf(from)
    .map((channel, index) => {
      const mixed = channel + ((target[index] ?? 0) - channel) * Math.min(Math.max(part, 0), 1);
      return Math.round(mixed).toString(16).padStart(2, '0');
    })
    .join('')}`;
}

/** Returns the perceived brightness of a colour, from 0 (black) to 1 (white). */
export function brightness(hex: string): number {
  const [red = 0, green = 0, blue = 0] = channelsOf(hex);
  return (0.3 * red + 0.59 * green + 0.11 * blue) / 255;
}
