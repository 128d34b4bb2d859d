import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

/**
 * Chooses the quality of the picture by the speed of the network. The playlist of a new one has to be
 * there before anything changes: were the viewer to jump while it is on its way, the engine would lose
 * parts of the video.
 */
export const qualityChooser = (
  { SimpleAbrManager }: typeof shaka.abr,
  /** Told whenever a part of the video arrives. */
  onData: () => void,
) =>
  class extends SimpleAbrManager {
    private wanted?: shaka.extern.Variant;

    override init(
      change: shaka.extern.AbrManager.SwitchCallback,
      disable: shaka.extern.AbrManager.DisableStreamCallback,
    ) {
      const changeOnceThere: typeof change = async (wanted, ...how) => {
        this.wanted = wanted;
        // Without its playlist it is no choice; there will be another one.
        await wanted.video?.createSegmentIndex().catch(() => {});
        const isThere = !wanted.video || wanted.video.segmentIndex;
        if (this.wanted === wanted && isThere) change(wanted, ...how);
      };
      super.init(changeOnceThere, disable);
    }

    override stop() {
      this.wanted = undefined;
      super.stop();
    }

    override segmentDownloaded(
      ...part: Parameters<shaka.abr.SimpleAbrManager['segmentDownloaded']>
    ) {
      onData();
      super.segmentDownloaded(...part);
    }
  };
