/*
 * Checks which handler `findHandler` picks from a list of definitions, where some have their class
 * ready and others load it on demand. The helpers build handlers that accept or decline whatever
 * they are asked, so only the order and these answers decide the result.
 */
import { expect, test, vi } from 'vitest';
import type { HandlerClass, HandlerDefinition } from '../config';
import { CanPlaySource } from '../constants';
import { HandlerBase } from '../handlers/HandlerBase';
import { findHandler } from './findHandler';

const answer = (accepts: boolean) => () => (accepts ? CanPlaySource.PROBABLY : CanPlaySource.NO);

const createHandler = (accepts: boolean): HandlerClass =>
  class extends HandlerBase {
    static canPlayType = answer(accepts);
  } as unknown as HandlerClass;

/**
 * `accepting` and `other` give the same answer but are different classes, so the result shows
 * which definition was used.
 */
const [accepting, rejecting, other] = [
  createHandler(true),
  createHandler(false),
  createHandler(true),
];

/**
 * Returns the definition of a handler whose class is loaded on demand. `accepts` sets the result of the
 * definition's own `canPlayType`. The result for the class `Handler` can differ.
 */
const lazy = (accepts: boolean, Handler = other, isCanPlayTypeConclusive = false) => ({
  id: 'lazy',
  canPlayType: answer(accepts),
  isCanPlayTypeConclusive,
  loadHandler: vi.fn(async () => Handler),
});

// A loaded class is asked again unless its definition is conclusive. So `rejecting` is passed over
// in the third case and chosen in the fourth.
test.each<[string, HandlerDefinition[], HandlerClass]>([
  [
    'the first handler that accepts it',
    [{ Handler: rejecting }, { Handler: accepting }, lazy(true)],
    accepting,
  ],
  ['a handler whose code has to be loaded', [lazy(false, rejecting), lazy(true)], other],
  [
    'the next handler, if the loaded class declines',
    [lazy(true, rejecting), { Handler: accepting }],
    accepting,
  ],
  [
    'a handler whose definition is conclusive',
    [lazy(true, rejecting, true), { Handler: accepting }],
    rejecting,
  ],
])('a source is played by %s', async (_, definitions, Handler) => {
  expect((await findHandler(definitions, 'video/mp4')).Handler).toBe(Handler);
});

test('no code is loaded for a source that the handler declines', async () => {
  const declining = lazy(false);
  await expect(findHandler([declining], 'video/mp4')).rejects.toThrow('video/mp4');
  expect(declining.loadHandler).not.toHaveBeenCalled();
});
