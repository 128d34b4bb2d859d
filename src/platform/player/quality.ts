import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

/**
 * Size in bytes from which a received part of a segment counts as data. Error responses are smaller.
 */
const MIN_PART_BYTES = 16_000;

/**
 * Returns a class that selects the video quality by the speed of the network. The playlist of a new
 * quality is loaded before the engine switches to it. Otherwise, the engine would lose parts of the
 * video if the viewer seeks while that playlist is being loaded.
 */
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
