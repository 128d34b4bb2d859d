import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

/**
 * Minimum size of a response that counts as video or audio data, in bytes. A smaller response may be an
 * error page.
 */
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
       * Loads the playlist of another quality before the engine switches to it. If the engine loaded
       * the playlist itself, a seek in the meantime would leave gaps in the video.
       */
      const switchWhenReady: typeof change = async (variant, ...options) => {
        this.pendingVariant = variant;
        // Ignore a failure: the video continues in the current quality, and the engine soon selects a
        // quality again.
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
