import { format } from 'date-fns/format';

/** A time of day, in the language that the client has loaded. */
export const timeOfDay = (ms: number | undefined, pattern = 'p') => (ms ? format(ms, pattern) : '');

/** A length of time, such as "1:02:03" or "4:05"; with hours where others beside it have them. */
export function lengthOf(seconds: number, hasHours = false): string {
  const whole = Math.max(0, Math.floor(seconds));
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  const parts = hasHours || hours > 0 ? [hours, minutes, whole % 60] : [minutes, whole % 60];
  return parts.map((part, place) => String(part).padStart(place && 2, '0')).join(':');
}
