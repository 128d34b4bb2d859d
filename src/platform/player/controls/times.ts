import { format } from 'date-fns/format';

/** Formats a time of day in the client's language. Returns an empty text if the time is missing. */
export const formatTimeOfDay = (ms: number | undefined, pattern = 'p') =>
  ms ? format(ms, pattern) : '';

/**
 * Formats a duration, such as "4:05" or "1:02:03". With `hasHours`, the hours are always included:
 * "0:04:05".
 */
export function formatDuration(seconds: number, hasHours = false): string {
  const totalSeconds = Math.max(0, Math.floor(seconds));
  const [hours, minutes] = [Math.floor(totalSeconds / 3600), Math.floor(totalSeconds / 60) % 60];
  const parts =
    hasHours || hours > 0 ? [hours, minutes, totalSeconds % 60] : [minutes, totalSeconds % 60];
  return parts.map((part, index) => String(part).padStart(index && 2, '0')).join(':');
}
