import { HttpResponse } from '../core/http';
import type { Call } from '../core/routes';

/** First and last byte that a `Range` header asks for; nothing when it asks for something else. */
function rangeIn(header: string | undefined, size: number): [number, number] | undefined {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? [];
  if (!from && !to) return undefined;
  if (!from) return [Math.max(size - Number(to), 0), size - 1];
  return [Number(from), Math.min(to ? Number(to) : size - 1, size - 1)];
}

/** A file for a player, or the part of it that the player asked for. */
export function mediaAnswer(
  { headers }: Pick<Call, 'headers'>,
  type: string,
  file: string | Buffer,
) {
  const body = Buffer.from(file);
  const about = { 'Content-Type': type, 'Accept-Ranges': 'bytes' };
  const range = rangeIn(headers.range, body.length);
  if (!range) return new HttpResponse(200, body, { ...about, 'Content-Length': body.length });
  const [from, to] = range;
  if (from > to) return new HttpResponse(416, '', { 'Content-Range': `bytes */${body.length}` });
  return new HttpResponse(206, body.subarray(from, to + 1), {
    ...about,
    'Content-Length': to + 1 - from,
    'Content-Range': `bytes ${from}-${to}/${body.length}`,
  });
}
