import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

/** Minimum size of a response with video or audio data, in bytes. Smaller responses may be errors. */
const MIN_PART_BYTES = 16_000;

/** Returns a class that selects the video quality by the speed of the network. */
export const createAbrManagerClass = (
  { SimpleAbrManager }: typeof shaka.abr,
  /** Called when a part of a video or audio segment has arrived. */
  onData: () => void,
) =>
  class extends SimpleAbrManager {
    private pendingVariant?: shaka.extern.Variant;

    override init(
      change: shaka.extern.AbrManager.SwitchCallback,
      disable: shaka.extern.AbrManager.DisableStreamCallback,
    ) {
      /**
       * Switches to another quality after its playlist has been loaded. If the viewer seeks while the
       * engine loads the playlist itself, parts of the video are lost.
       */
      const switchWhenReady: typeof change = async (variant, ...options) => {
        this.pendingVariant = variant;
        // Ignore a failure: the engine keeps the current quality and soon selects another one.
        await variant.video?.createSegmentIndex().catch(() => {});
        const isReady = !variant.video || variant.video.segmentIndex;
        if (this.pendingVariant === variant && isReady) change(variant, ...options);
      };
      super.init(switchWhenReady, disable);
    }

    override stop() {
      this.pendingVariant = undefined;
      super.stop();
    }

    override segmentDownloaded(
      ...progress: Parameters<shaka.abr.SimpleAbrManager['segmentDownloaded']>
    ) {
      const [, length, , , context] = progress;
      if (length >= MIN_PART_BYTES && context?.stream?.type !== 'text') onData();
      super.segmentDownloaded(...progress);
    }
  };
