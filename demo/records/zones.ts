import { HttpError } from '../core/http';

function offsetOf(zone: string, now: number): string {
  const parts = new Intl.DateTimeFormat('en', { timeZone: zone, timeZoneName: 'longOffset' });
  const offset = parts.formatToParts(now).find(({ type }) => type === 'timeZoneName')?.value;
  return offset?.replace('GMT', '') || '+00:00';
}

/** The time zone that a client names: "Europe/Lisbon", or "+05:30" when its set knows no name. */
export function zoneFrom(query: URLSearchParams, now: number): string {
  const given = query.get('zo') ?? 'UTC';
  const zone = /^[+-]\d\d:\d\d$/.test(given)
    ? ['UTC', ...Intl.supportedValuesOf('timeZone')].find((one) => offsetOf(one, now) === given)
    : given;
  try {
    return new Intl.DateTimeFormat('en', { timeZone: zone ?? '' }).resolvedOptions().timeZone;
  } catch {
    throw new HttpError(400, '"zo" is no time zone');
  }
}
