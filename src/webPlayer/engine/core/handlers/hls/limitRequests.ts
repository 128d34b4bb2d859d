import type Hls from 'hls.js';
import {
  ErrorDetails,
  Events,
  type FragmentLoaderContext,
  type Loader,
  type LoaderContext,
  type PlaylistLoaderContext,
} from 'hls.js';
import type { RequestLimiter } from '../../../../../platform/player/requestLimiter';

/** Errors after requests that hls.js has cancelled itself, because the server didn't answer in time. */
const timeouts: string[] = [
  ErrorDetails.MANIFEST_LOAD_TIMEOUT,
  ErrorDetails.LEVEL_LOAD_TIMEOUT,
  ErrorDetails.AUDIO_TRACK_LOAD_TIMEOUT,
  ErrorDetails.FRAG_LOAD_TIMEOUT,
];

/** Whether a request is for the video itself. Keys and subtitles may come from other servers. */
function isForVideo(context: LoaderContext): boolean {
  const { type } = context as PlaylistLoaderContext | FragmentLoaderContext;
  if (type === 'media-fragment') return (context as FragmentLoaderContext).frag.type !== 'subtitle';
  return type === 'manifest' || type === 'level' || type === 'audioTrack';
}

/** Delays the requests of hls.js while the server of the stream fails. */
export function limitRequests(hls: Hls, limiter: RequestLimiter) {
  const { whenAvailable, noteProgress, noteFailedRequest, reset } = limiter;
  hls.config.xhrSetup = async function (this: Loader<LoaderContext>, xhr, _, context) {
    if (!isForVideo(context)) return;
    await whenAvailable();
    // Don't count the delay as loading time. Otherwise hls.js would choose a lower quality.
    this.stats.loading.start = performance.now();
    xhr.addEventListener('progress', noteProgress);
    xhr.addEventListener('error', () => noteFailedRequest(0));
    xhr.addEventListener('load', () => xhr.status >= 400 && noteFailedRequest(xhr.status));
  };
  hls.on(Events.ERROR, (_, { details }) => {
    if (timeouts.includes(details)) noteFailedRequest(0);
  });
  hls.on(Events.FRAG_BUFFERED, (_, { frag }) => {
    if (frag.type !== 'subtitle' && frag.sn !== 'initSegment') reset();
  });
}
