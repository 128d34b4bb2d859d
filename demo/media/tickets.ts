/*
 * Issues and checks expiring tickets that are bound to a path. A ticket holds its expiry and a
 * signature over path and expiry, so checking needs no stored state, only the same secret.
 */
import { createHmac, timingSafeEqual } from 'node:crypto';
import { HttpError } from '../core/http';
import type { World } from '../core/world';

const signatureOf = (world: World, path: string, expiry: string) =>
  createHmac('sha256', world.secrets.tokens)
    .update(`ticket ${path} ${expiry}`)
    .digest('base64url')
    .slice(0, 22);

/**
 * Returns a ticket that allows requests for one path until it expires. It is short, because URLs
 * contain it.
 */
export function createTicket(path: string, world: World, lifetime: number): string {
  // Rounding up keeps the number whole. A fraction would put a second "." into the ticket, at
  // which `checkTicket` splits it.
  const expiry = Math.ceil(world.clock.now() + lifetime).toString(36);
  return `${expiry}.${signatureOf(world, path, expiry)}`;
}

export function checkTicket(ticket: string | null, path: string, world: World) {
  const [expiry = '', signature = ''] = ticket?.split('.') ?? [];
  const given = Buffer.from(signature);
  const expected = Buffer.from(signatureOf(world, path, expiry));
  // `timingSafeEqual` throws if the lengths differ, so they are compared first.
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) {
    throw new HttpError(403, 'The ticket in this URL is invalid for this stream');
  }
  if (Number.parseInt(expiry, 36) <= world.clock.now()) {
    throw new HttpError(403, 'This URL has expired. Request a new one for the stream');
  }
}
