/*
 * Runs the plugin against a fake player and a stubbed `fetch` that serves files from a map. The
 * test sets the load request, emits a player event, and then waits for the chapters or the
 * warnings that result.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { EventEmitter } from '../../../../foundation/EventEmitter';
import type { PlayerEvents } from '../events';
import type { Player } from '../Player';
import type { LoadRequest } from '../types';
import { VelmoraVodAnnotationsPlugin } from './VelmoraVodAnnotationsPlugin';

test('chapters load without thumbnails, and are requested again after a failure', async () => {
  // Names that aren't in this map get a 404 response, so `none` makes the thumbnails fail while
  // the titles still load.
  const files = new Map([['titles', 'WEBVTT\n\n00:05.000 --> 00:09.000\nThe chase']]);
  vi.stubGlobal('fetch', async (name: string) => {
    return new Response(files.get(name), { status: files.has(name) ? 200 : 404 });
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  const warn = vi.fn();
  const player = Object.assign(new EventEmitter<PlayerEvents>(), {
    getMediaInfo: (): LoadRequest | undefined => undefined,
    getServices: () => ({ log: { createLogger: () => ({ warn }) } }),
  });
  const plugin = new VelmoraVodAnnotationsPlugin(player as unknown as Player);
  const load = (request: LoadRequest, outcome: 'HANDLER_CREATED' | 'ERROR') => {
    player.getMediaInfo = () => request;
    player.emit(outcome, {} as never);
  };
  const film = (titles: string) => ({
    source: { url: titles },
    customData: { annotations: { titles, thumbnails: 'none' } },
  });
  const chase = [{ start: 5, label: 'The chase', thumbnailUrl: '' }];

  load(film('titles'), 'HANDLER_CREATED');
  await vi.waitFor(() => expect(plugin.getAnnotations()).toEqual(chase));
  load({ source: { url: 'none' } }, 'ERROR');
  // No waiting is needed here: a new source clears the chapters before the plugin's first `await`.
  expect(plugin.getAnnotations()).toEqual([]);

  const late = film('late');
  warn.mockClear();
  load(late, 'HANDLER_CREATED');
  // One warning is for the thumbnails and one for the titles. After the latter the plugin forgets
  // the source, without which loading the same `late` object again would be ignored.
  await vi.waitFor(() => expect(warn).toHaveBeenCalledTimes(2));
  files.set('late', files.get('titles') ?? '');
  load(late, 'HANDLER_CREATED');
  await vi.waitFor(() => expect(plugin.getAnnotations()).toEqual(chase));
});
