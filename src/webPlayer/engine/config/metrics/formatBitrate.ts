/**
 * Scales a bit rate to the largest unit that it reaches.
 */
const units = ['bps', 'kbps', 'Mbps', 'Gbps'];

/** Returns a text such as "1.5 Mbps". */
export function formatBitrate(bitsPerSecond: number, decimals = 2): string {
  // Below 1 bps, no unit matches and -1 becomes 0.
  const power = Math.max(
    units.findLastIndex((_, index) => bitsPerSecond >= 1000 ** index),
    0,
  );
  const value = (bitsPerSecond / 1000 ** power).toFixed(Math.max(decimals, 0));
  // `Number` drops trailing zeros: "1.50" becomes 1.5.
  return `${Number(value)} ${units[power]}`;
}
