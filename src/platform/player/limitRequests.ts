import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import type { Engine, EngineError } from './engine';
import type { RequestLimiter } from './requestLimiter';

// Types of requests, and the error code of cancelled requests. They are copied here because the
// engine's own constants aren't available before the engine is loaded.
const MANIFEST = 0;
export const SEGMENT = 1;
const CANCELLED = 7001;

/** The engine's event for a failed request. */
export interface DownloadFailure {
  requestType: number;
  context?: shaka.extern.RequestContext;
  error: EngineError | null;
  httpResponseCode: number | null;
  /** Whether the request was ended by a timeout. */
  aborted: boolean;
}

/** Whether a request is for the video itself. Licences and subtitles may come from other servers. */
const isForVideo = (type: number, context: DownloadFailure['context']) =>
  [MANIFEST, SEGMENT].includes(type) && context?.stream?.type !== 'text';

/** Delays the requests of the engine while the server of the stream fails. */
export function limitRequests(engine: Engine, limiter: RequestLimiter) {
  engine.getNetworkingEngine()?.registerRequestFilter(async (type, _, context) => {
    if (isForVideo(type, context)) await limiter.whenAvailable();
  });
  engine.addEventListener('downloadfailed', (event) => {
    const { requestType, context, error, httpResponseCode, aborted } =
      event as unknown as DownloadFailure;
    const isCancelled = error?.code === CANCELLED && !aborted;
    if (isCancelled || !isForVideo(requestType, context)) return;
    limiter.noteFailedRequest(httpResponseCode ?? 0);
  });
  engine.addEventListener('segmentappended', (event) => {
    const { contentType } = event as unknown as { contentType: string };
    if (contentType !== 'text') limiter.reset();
  });
}
