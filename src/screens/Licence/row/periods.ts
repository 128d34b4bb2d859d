/** How long a price holds, as the key of a text. */
export const periodLabels: Partial<Record<string, string>> = {
  P1D: 'perDay',
  P7D: 'perWeek',
  P1W: 'perWeek',
  P1M: 'perMonth',
  P6M: 'perSixMonths',
  P1Y: 'perYear',
};

/** For the stores, too, a month has thirty days. */
const daysIn = new Map([
  ['D', 1],
  ['W', 7],
  ['M', 30],
  ['Y', 365],
]);

/** None for a period that nobody can count. */
export function daysOf(period = ''): number {
  const [, count, unit = ''] = /^P(\d+)([DWMY])$/.exec(period) ?? [];
  return Number(count) * (daysIn.get(unit) ?? 0) || 0;
}
