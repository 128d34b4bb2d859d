import { expect, test, vi } from 'vitest';
import type { HandlerClass, HandlerDefinition } from '../config';
import { CanPlaySource } from '../constants';
import { HandlerBase } from '../handlers/HandlerBase';
import { findHandler } from './findHandler';

const says = (accepts: boolean) => () => (accepts ? CanPlaySource.PROBABLY : CanPlaySource.NO);

const handlerThat = (accepts: boolean): HandlerClass =>
  class extends HandlerBase {
    static canPlayType = says(accepts);
  } as unknown as HandlerClass;

const [willing, unwilling, other] = [handlerThat(true), handlerThat(false), handlerThat(true)];

/** A handler that says something before its code is there, and maybe something else after that. */
const lazy = (accepts: boolean, Handler = other, isCanPlayTypeConclusive = false) => ({
  id: 'lazy',
  canPlayType: says(accepts),
  isCanPlayTypeConclusive,
  loadHandler: vi.fn(async () => Handler),
});

test.each<[string, HandlerDefinition[], HandlerClass]>([
  [
    'the first that accepts it',
    [{ Handler: unwilling }, { Handler: willing }, lazy(true)],
    willing,
  ],
  ['one whose code has to come first', [lazy(false, unwilling), lazy(true)], other],
  ['the next one, if the code disagrees', [lazy(true, unwilling), { Handler: willing }], willing],
  [
    'one whose word counts without its code',
    [lazy(true, unwilling, true), { Handler: willing }],
    unwilling,
  ],
])('a source is played by %s', async (_, definitions, Handler) => {
  expect((await findHandler(definitions, 'video/mp4')).Handler).toBe(Handler);
});

test('no code is loaded for a source that the handler declines', async () => {
  const declining = lazy(false);
  await expect(findHandler([declining], 'video/mp4')).rejects.toThrow('video/mp4');
  expect(declining.loadHandler).not.toHaveBeenCalled();
});
