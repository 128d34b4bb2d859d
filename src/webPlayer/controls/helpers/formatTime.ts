import { formatDuration } from '../../../platform/player/controls/times';

/**
 * Formats a duration in seconds, such as "1:02:03", "4:05" or "-0:05". Returns "0:00" if the duration
 * is unknown.
 */
export function formatTime(seconds: number, forceHours = false): string {
  const length = Number.isNaN(seconds) || seconds === Number.POSITIVE_INFINITY ? 0 : seconds;
  return `${length < 0 ? '-' : ''}${formatDuration(Math.abs(length), forceHours)}`;
}

/** Formats a position in a video. It includes the hours if the video takes an hour or longer. */
export const formatPosition = (seconds: number, duration: number) =>
  formatTime(seconds, duration >= 3600);
