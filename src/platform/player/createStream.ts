import type { NativeVideoSource } from './contract';
import {
  type Engine,
  isFatal,
  isNetworkTrouble,
  loadStream,
  openEngine,
  type Trouble,
  usableLicences,
} from './engine';

interface Options {
  /** Where the stream begins, in its own seconds or by the clock; else where it usually does. */
  start(): number | Date | undefined;
  /** It can begin to play. */
  onLoaded(): void;
  /** The stream, or something about it, is another one. */
  onChange(): void;
  /** It cannot be played, or no longer. */
  onFailure(): void;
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
  let current: { engine?: Engine } | undefined;

  async function open() {
    const engine = await openEngine(video, texts);
    for (const event of events) engine.addEventListener(event, options.onChange);
    engine.addEventListener('error', (event) => {
      const { detail } = event as unknown as { detail: Trouble };
      if (!isFatal(detail)) return;
      // What has begun goes on as soon as the network is back.
      if (current?.engine && isNetworkTrouble(detail)) {
        event.preventDefault();
        engine.retryStreaming(1);
      } else fail(detail);
    });
    return engine;
  }

  /** The client tries the next source, so nothing more may come of this one. */
  function fail({ message }: Pick<Trouble, 'message'>) {
    if (!current) return;
    current = undefined;
    opening?.then((engine) => engine.unload()).catch(() => {});
    // Nothing else of the trouble: it has the address, and that a ticket.
    console.warn(`The video cannot be played: ${message}`);
    options.onChange();
    options.onFailure();
  }

  return {
    /** Nothing until the first picture is there. */
    engine: () => current?.engine,
    fail,

    async load(source: NativeVideoSource) {
      const own: typeof current = {};
      current = own;
      options.onChange();
      try {
        opening ??= open().catch((error) => {
          opening = undefined;
          throw error;
        });
        const [engine, drm] = await Promise.all([opening, usableLicences(source.drm)]);
        if (current !== own) return;
        const first = options.start();
        await loadStream(engine, { ...source, drm }, first);
        if (current !== own) return;
        options.onLoaded();
        await isPlayable(video);
        if (current !== own) return;
        // The wish may have come while it loaded.
        const wanted = options.start();
        if (wanted !== first && typeof wanted === 'number') video.currentTime = wanted;
        own.engine = engine;
        options.onChange();
      } catch (error) {
        if (current === own) fail(error as Trouble);
      }
    },

    close() {
      current = undefined;
      opening?.then((engine) => engine.destroy()).catch(() => {});
    },
  };
}
