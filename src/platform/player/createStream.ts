import type { NativeVideoSource, PlaceKeeper } from './contract';
import {
  type Engine,
  isFatal,
  isNetworkTrouble,
  isPassing,
  loadStream,
  openEngine,
  type Trouble,
  usableLicences,
} from './engine';

interface Options {
  /** Says where the stream begins. */
  keeper(): PlaceKeeper;
  /** It can begin to play. */
  onLoaded(): void;
  /** The stream, or something about it, is another one. */
  onChange(): void;
  /** Called when a part of the picture or of the sound has arrived. */
  onData(): void;
  /** Called when a stream can't be loaded for a reason that may pass. It can be loaded again. */
  onPassingFailure(): void;
  /** Called when the stream can't be played, or no longer. */
  onFailure(trouble: Pick<Trouble, 'message'>): void;
}

interface Stream {
  source: NativeVideoSource;
  /** Nothing until the first picture is there. */
  engine?: Engine;
}

/** What the engine says when something about the stream may be different. */
const events = ['trackschanged', 'textchanged', 'variantchanged', 'manifestupdated'];

/** When there is a picture, and more than that. */
async function isPlayable(video: HTMLVideoElement) {
  if (video.readyState >= HTMLMediaElement.HAVE_FUTURE_DATA) return;
  await new Promise((resolve) => video.addEventListener('canplay', resolve, { once: true }));
}

/** One stream after another on a video element, each in place of the one before. */
export function createStream(video: HTMLVideoElement, texts: HTMLElement, options: Options) {
  let opening: Promise<Engine> | undefined;
  let isOpen = false;
  let current: Stream | undefined;

  async function open() {
    const engine = await openEngine(video, texts, options.onData);
    for (const event of events) engine.addEventListener(event, options.onChange);
    engine.addEventListener('segmentappended', (event) => {
      const { contentType } = event as unknown as { contentType: string };
      // Subtitles may come from another server, which still answers.
      if (contentType !== 'text') options.onData();
    });
    isOpen = true;
    engine.addEventListener('error', (event) => {
      const { detail } = event as unknown as { detail: Trouble };
      if (!isFatal(detail)) return;
      // What has begun goes on as soon as the network is back.
      if (current?.engine && isNetworkTrouble(detail)) {
        event.preventDefault();
        engine.retryStreaming(1);
      } else giveUp(detail);
    });
    return engine;
  }

  function giveUp(trouble: Trouble) {
    if (!current) return;
    if (isPassing(trouble)) options.onPassingFailure();
    else fail(trouble);
  }

  /** The client tries the next source, so nothing more may come of this one. */
  function fail(trouble: Pick<Trouble, 'message'>) {
    if (!current) return;
    current = undefined;
    opening?.then((engine) => engine.unload()).catch(() => {});
    // Nothing else of the trouble: it has the address, and that a ticket.
    console.warn(`The video cannot be played: ${trouble.message}`);
    options.onChange();
    options.onFailure(trouble);
  }

  async function load(source: NativeVideoSource) {
    const own: Stream = { source };
    current = own;
    options.onChange();
    try {
      opening ??= open().catch((error) => {
        opening = undefined;
        throw error;
      });
      const [engine, drm] = await Promise.all([opening, usableLicences(source.drm)]);
      if (current !== own) return;
      options.onChange();
      const keeper = options.keeper();
      const first = keeper.place;
      await loadStream(engine, { ...source, drm }, keeper);
      if (current !== own) return;
      options.onLoaded();
      await isPlayable(video);
      if (current !== own) return;
      // The wish may have come while it loaded.
      const { place } = options.keeper();
      if (place !== first && typeof place === 'number') video.currentTime = place;
      own.engine = engine;
      options.onChange();
    } catch (error) {
      if (current === own) giveUp(error as Trouble);
    }
  }

  return {
    /** Nothing until the first picture is there. */
    engine: () => current?.engine,
    /** Whether the engine loads a stream that has no picture yet, or could not load it. */
    isLoading: () => isOpen && current !== undefined && !current.engine,
    load,
    fail,
    close() {
      current = undefined;
      opening?.then((engine) => engine.destroy()).catch(() => {});
    },
  };
}
