import { type HandlerDefinition, handler } from '../config';
import { canPlayHls } from './hls/canPlayHls';
import { HLS_HANDLER_ID } from './hls/identity';
import { NativeHandler } from './native/NativeHandler';

/** What plays a source that no handler of the configuration takes. */
export const coreHandlers: HandlerDefinition[] = [
  handler({
    id: HLS_HANDLER_ID,
    canPlayType: canPlayHls,
    isCanPlayTypeConclusive: true,
    loadHandler: async () => (await import('./hls/HlsHandler')).HlsHandler,
  }),
  handler({ Handler: NativeHandler }),
];
