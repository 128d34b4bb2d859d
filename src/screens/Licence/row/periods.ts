/** Label keys of billing periods, by their ISO 8601 duration. */
export const periodLabels: Partial<Record<string, string>> = {
  P1D: 'perDay',
  P7D: 'perWeek',
  P1W: 'perWeek',
  P1M: 'perMonth',
  P6M: 'perSixMonths',
  P1Y: 'perYear',
};

/** Days in each unit of a billing period. A month has 30 days, as in the billing stores. */
const daysPerUnit = new Map([
  ['D', 1],
  ['W', 7],
  ['M', 30],
  ['Y', 365],
]);

/** Returns the length of a billing period in days, or 0 if its format is unknown. */
export function getDays(period = ''): number {
  const [, count, unit = ''] = /^P(\d+)([DWMY])$/.exec(period) ?? [];
  return Number(count) * (daysPerUnit.get(unit) ?? 0) || 0;
}
