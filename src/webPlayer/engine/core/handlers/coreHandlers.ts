import { type HandlerDefinition, handler } from '../config';
import { canPlayHls } from './hls/canPlayHls';
import { HLS_HANDLER_ID } from './hls/identity';
import { NativeHandler } from './native/NativeHandler';

/** Handlers that every player has. They play the sources that no configured handler accepts. */
export const coreHandlers: HandlerDefinition[] = [
  handler({
    id: HLS_HANDLER_ID,
    canPlayType: canPlayHls,
    isCanPlayTypeConclusive: true,
    loadHandler: async () => (await import('./hls/HlsHandler')).HlsHandler,
  }),
  handler({ Handler: NativeHandler }),
];
