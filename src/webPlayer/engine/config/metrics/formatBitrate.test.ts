/*
 * Checks the choice of unit, the rounding and the dropped trailing zeros; a negative number of
 * decimals counts as 0.
 */
import { expect, test } from 'vitest';
import { formatBitrate } from './formatBitrate';

test.each<[string, ...Parameters<typeof formatBitrate>]>([
  ['0 bps', 0],
  ['999 bps', 999],
  ['1 kbps', 1000],
  ['1.5 Mbps', 1_500_000],
  ['3 Mbps', 3_000_000],
  ['1.23 Mbps', 1_234_567],
  ['12 Gbps', 12_000_000_000],
  ['1 Mbps', 1_234_567, -1],
  ['1.2346 Mbps', 1_234_567, 4],
])('%s', (text, ...given) => expect(formatBitrate(...given)).toBe(text));
