import { HttpResponse } from '../core/http';
import type { Call } from '../core/routes';

/**
 * Returns the first and last byte that a `Range` header requests. Returns undefined if the header is
 * missing, invalid or contains several ranges.
 */
function parseRange(header: string | undefined, size: number): [number, number] | undefined {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? [];
  if (!from && !to) return undefined;
  if (!from) return [Math.max(size - Number(to), 0), size - 1];
  return [Number(from), Math.min(to ? Number(to) : size - 1, size - 1)];
}

/** Returns the response with a media file, or with the part of the file that the player requested. */
export function createMediaResponse(
  { headers }: Pick<Call, 'headers'>,
  type: string,
  file: string | Buffer,
) {
  const body = Buffer.from(file);
  const commonHeaders = { 'Content-Type': type, 'Accept-Ranges': 'bytes' };
  const range = parseRange(headers.range, body.length);
  if (!range)
    return new HttpResponse(200, body, { ...commonHeaders, 'Content-Length': body.length });
  const [from, to] = range;
  if (from > to) return new HttpResponse(416, '', { 'Content-Range': `bytes */${body.length}` });
  return new HttpResponse(206, body.subarray(from, to + 1), {
    ...commonHeaders,
    'Content-Length': to + 1 - from,
    'Content-Range': `bytes ${from}-${to}/${body.length}`,
  });
}
