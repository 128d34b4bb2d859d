export const convertISOToUnix = (text: string): number => new Date(text).getTime();

/**
 * Converts milliseconds since 1970 to an ISO 8601 date. Throws an error if the time is missing:
 * otherwise, null would become a date in 1970.
 */
export function convertUnixToISO(milliseconds: number | null | undefined): string {
  if (typeof milliseconds !== 'number') throw new Error('A time is missing');
  return new Date(milliseconds).toISOString();
}
