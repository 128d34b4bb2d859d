import { createHmac, timingSafeEqual } from 'node:crypto';
import { HttpError } from '../core/http';
import type { World } from '../core/world';

const signatureOf = (world: World, place: string, until: string) =>
  createHmac('sha256', world.secrets.tokens)
    .update(`ticket ${place} ${until}`)
    .digest('base64url')
    .slice(0, 22);

/** A right to ask for one place for a while, short enough to stand in its address. */
export function ticketTo(place: string, world: World, lifetime: number): string {
  const until = Math.ceil(world.clock.now() + lifetime).toString(36);
  return `${until}.${signatureOf(world, place, until)}`;
}

export function checkTicket(ticket: string | null, place: string, world: World) {
  const [until = '', signature = ''] = ticket?.split('.') ?? [];
  const given = Buffer.from(signature);
  const expected = Buffer.from(signatureOf(world, place, until));
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) {
    throw new HttpError(403, 'This address was not given out for this stream');
  }
  if (Number.parseInt(until, 36) <= world.clock.now()) {
    throw new HttpError(403, 'This address has expired');
  }
}
