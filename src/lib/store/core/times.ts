/** ISO-8601 text as milliseconds since the epoch; not-a-number for any other text. */
export const convertISOToUnix = (text: string): number => new Date(text).getTime();

/** Fails without a time, because a request for 1970 would look like one that was meant. */
export function convertUnixToISO(milliseconds: number | null | undefined): string {
  if (typeof milliseconds !== 'number') throw new Error('A time is missing');
  return new Date(milliseconds).toISOString();
}
