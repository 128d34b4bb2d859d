import type { NativeVideoSource, ResumeState } from './contract';
import {
  createEngine,
  type Engine,
  type EngineError,
  findUsableDrm,
  isFatal,
  isNetworkError,
  isSegmentMissing,
  isTemporary,
  loadSource,
} from './engine';
import { limitRequests } from './limitRequests';
import { createSegmentSkipper } from './missingSegments';
import type { RequestLimiter } from './requestLimiter';
import { getStartPosition } from './resumeState';
import { seekVideo } from './seekVideo';

interface Options {
  getRequestLimiter(): RequestLimiter;
  /** Returns the resume state, which determines where a stream starts. */
  getResumeState(): ResumeState;
  /** Called when the manifest is loaded and playback can start. */
  onLoaded(): void;
  /** Called when the stream was replaced, or when its state, tracks or duration may have changed. */
  onChange(): void;
  /** Called when video or audio data has arrived. */
  onData(): void;
  /**
   * Called when the stream can't be loaded for a reason that may pass, such as a server error. The
   * caller may load the stream again.
   */
  onTemporaryFailure(): void;
  /**
   * Called when a stream can't start because its first segment is missing. The caller may load the stream again at
   * the position `next`. Without `next`, this is the latest part of a live stream, which starts with a later segment
   * when it is loaded again.
   */
  onMissingStart(error: EngineError, next?: number | Date): void;
  /** Called when a film has to end now, because its last segments are missing. */
  onMissingEnd(): void;
  /** Called when the stream can't be played or can't continue. */
  onFailure(error: Pick<EngineError, 'message'>): void;
}

interface Stream {
  source: NativeVideoSource;
  /** Undefined until the first frame is loaded. */
  engine?: Engine;
}

/** Events of the engine after which the playback state may be different. */
const changeEvents = ['trackschanged', 'textchanged', 'variantchanged', 'manifestupdated'];

/**
 * Converts a position in seconds to one that is still valid after the stream has been loaded again. For a live stream,
 * this is a date.
 */
function toResumePosition(engine: Engine, position: number) {
  const origin = engine.isDynamic() ? engine.getPresentationStartTimeAsDate() : undefined;
  return origin ? new Date(origin.getTime() + position * 1000) : position;
}

/** Waits until the first frame and the data after it are loaded. */
async function waitUntilPlayable(video: HTMLVideoElement) {
  if (video.readyState >= HTMLMediaElement.HAVE_FUTURE_DATA) return;
  await new Promise((resolve) => video.addEventListener('canplay', resolve, { once: true }));
}

/** Loads streams into a video element. Each stream replaces the previous one. */
export function createStream(
  video: HTMLVideoElement,
  textContainer: HTMLElement,
  options: Options,
) {
  let enginePromise: Promise<Engine> | undefined;
  let isEngineReady = false;
  let current: Stream | undefined;

  async function open() {
    const engine = await createEngine(video, textContainer, options.onData);
    limitRequests(engine, options.getRequestLimiter());
    for (const event of changeEvents) engine.addEventListener(event, options.onChange);
    engine.addEventListener('segmentappended', (event) => {
      const { contentType } = event as unknown as { contentType: string };
      // Don't report subtitles: they may come from another server, which still answers when the server
      // of the video doesn't.
      if (contentType !== 'text') options.onData();
    });
    const skipper = createSegmentSkipper(engine, video, options.onMissingEnd);
    // Don't retry sooner than after a second: the engine could stop loading if it still handles another
    // error, or if it still clears its buffer after a seek.
    const retry = () => engine.retryStreaming(1);
    /** Whether the viewer has sought since the last error. */
    let hasSought = false;
    video.addEventListener('seeking', () => {
      hasSought = true;
    });
    isEngineReady = true;
    engine.addEventListener('error', (event) => {
      const { detail } = event as unknown as { detail: EngineError };
      if (!current || !isFatal(detail)) return;
      const isMissing = isSegmentMissing(detail);
      const hasAlternatives = current.source.alternatives.length > 0;
      // If a request for video data fails during playback, try again: the video continues when a
      // request succeeds.
      if (current.engine && isNetworkError(detail)) {
        event.preventDefault();
        if (isMissing && skipper.isStuck()) {
          // Don't skip anything if there is another source, because it may have the segment.
          const canContinue = !hasAlternatives && skipper.skip();
          // Keep a live stream: it continues when the player loads it again after a few seconds.
          if (!canContinue && !engine.isDynamic()) return fail(detail);
        }
        // After a seek, retry once even if the video is paused: the error may belong to the previous position.
        if (isMissing && video.paused && !hasSought) {
          // Save data while the video is paused: a damaged segment can be large. Retry when the video
          // continues, and after a seek: if no data is buffered, the engine doesn't load the new position by itself.
          for (const event of ['play', 'seeking']) {
            video.addEventListener(event, retry, { once: true });
          }
        } else {
          retry();
        }
        hasSought = false;
      } else if (isMissing && !hasAlternatives) {
        handleMissingStart(engine, detail, skipper.findStart());
      } else {
        handleError(detail);
      }
    });
    return engine;
  }

  function handleError(error: EngineError) {
    if (!current) return;
    if (isTemporary(error)) options.onTemporaryFailure();
    else fail(error);
  }

  /**
   * Handles the error that the first segment is missing. `next` is the position in seconds at which the stream can
   * start instead.
   */
  function handleMissingStart(engine: Engine, error: EngineError, next?: number) {
    if (!current) return;
    const start = getStartPosition(current.source, options.getResumeState());
    // The latest part of a live stream moves on by itself.
    if (engine.isDynamic() && start === null) options.onMissingStart(error);
    else if (next !== undefined) options.onMissingStart(error, toResumePosition(engine, next));
    else fail(error);
  }

  /** Unloads the stream and reports the failure. The client then tries the next source. */
  function fail(error: Pick<EngineError, 'message'>) {
    if (!current) return;
    current = undefined;
    enginePromise?.then((engine) => engine.unload()).catch(() => {});
    // Log only the message: the rest of the error contains the URL of the stream, which has a secret
    // ticket.
    console.warn(`The video cannot be played: ${error.message}`);
    options.onChange();
    options.onFailure(error);
  }

  async function load(source: NativeVideoSource) {
    const stream: Stream = { source };
    current = stream;
    options.onChange();
    try {
      enginePromise ??= open().catch((error) => {
        enginePromise = undefined;
        throw error;
      });
      const [engine, drm] = await Promise.all([enginePromise, findUsableDrm(source.drm)]);
      if (current !== stream) return;
      options.onChange();
      const resumeState = options.getResumeState();
      const initialPosition = resumeState.position;
      await loadSource(engine, { ...source, drm }, resumeState);
      if (current !== stream) return;
      options.onLoaded();
      await waitUntilPlayable(video);
      if (current !== stream) return;
      // Seek to the position that the client may have set while the stream was loading.
      const { position } = options.getResumeState();
      if (position !== initialPosition && typeof position === 'number')
        seekVideo(engine, video, position);
      stream.engine = engine;
      options.onChange();
    } catch (error) {
      if (current === stream) handleError(error as EngineError);
    }
  }

  return {
    /** Returns the engine, or undefined until the first frame is loaded. */
    engine: () => current?.engine,
    /**
     * Whether the first frame of a stream is being loaded, or will be loaded again after a temporary
     * failure. False while the streaming engine itself is being loaded.
     */
    isLoading: () => isEngineReady && current !== undefined && !current.engine,
    load,
    fail,
    close() {
      current = undefined;
      enginePromise?.then((engine) => engine.destroy()).catch(() => {});
    },
  };
}
