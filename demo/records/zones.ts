import { HttpError } from '../core/http';

function offsetOf(zone: string, now: number): string {
  const parts = new Intl.DateTimeFormat('en', { timeZone: zone, timeZoneName: 'longOffset' });
  const offset = parts.formatToParts(now).find(({ type }) => type === 'timeZoneName')?.value;
  return offset?.replace('GMT', '') || '+00:00';
}

/**
 * Returns the time zone of the device from the query (`zo`). Devices send its name or, if they don't
 * know the name, the offset from UTC, such as "+05:30".
 */
export function timeZoneFrom(query: URLSearchParams, now: number): string {
  const given = query.get('zo') ?? 'UTC';
  const zone = /^[+-]\d\d:\d\d$/.test(given)
    ? ['UTC', ...Intl.supportedValuesOf('timeZone')].find((one) => offsetOf(one, now) === given)
    : given;
  try {
    return new Intl.DateTimeFormat('en', { timeZone: zone ?? '' }).resolvedOptions().timeZone;
  } catch {
    throw new HttpError(400, '"zo" is not a time zone');
  }
}
