import { lengthOf } from '../../../platform/player/controls/times';

/** A length of time, such as "1:02:03", "4:05" or "-0:05"; "0:00" for one that is not known. */
export function formatTime(seconds: number, forceHours = false): string {
  const length = Number.isNaN(seconds) || seconds === Number.POSITIVE_INFINITY ? 0 : seconds;
  return `${length < 0 ? '-' : ''}${lengthOf(Math.abs(length), forceHours)}`;
}

/** A place in something of that length, with hours where the whole has them. */
export const formatPosition = (seconds: number, duration: number) =>
  formatTime(seconds, duration >= 3600);
