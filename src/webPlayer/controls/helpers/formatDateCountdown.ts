export const SECONDS_PER_HOUR = 3600;
const SECONDS_PER_DAY = 24 * SECONDS_PER_HOUR;

/** What is left of the time until then; both in milliseconds since 1970. */
export function formatDateCountdown(target: number, now: number) {
  const left = Math.max(0, Math.floor((target - now) / 1000));
  return {
    days: Math.floor(left / SECONDS_PER_DAY),
    hours: Math.floor((left % SECONDS_PER_DAY) / SECONDS_PER_HOUR),
    minutes: Math.floor((left % SECONDS_PER_HOUR) / 60),
    seconds: left % 60,
  };
}
