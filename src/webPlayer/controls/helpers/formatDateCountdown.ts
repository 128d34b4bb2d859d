/**
 * Returns the days, hours, minutes and seconds until `target`. Both parameters are in milliseconds
 * since 1970.
 */
export function formatDateCountdown(target: number, now: number) {
  const seconds = Math.max(0, Math.floor((target - now) / 1000));
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  return {
    days: Math.floor(hours / 24),
    hours: hours % 24,
    minutes: minutes % 60,
    seconds: seconds % 60,
  };
}
