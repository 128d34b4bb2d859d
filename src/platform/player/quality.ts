import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

/** Smallest part of a segment, in bytes, that counts as data. Error responses are shorter. */
const MIN_PART_LENGTH = 16_000;

/**
 * Chooses the quality of the picture by the speed of the network. The playlist of a new one has to be
 * there before anything changes: were the viewer to jump while it is on its way, the engine would lose
 * parts of the video.
 */
export const qualityChooser = (
  { SimpleAbrManager }: typeof shaka.abr,
  /** Called while a segment of the picture or of the sound arrives. */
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
      const [, length, , , context] = part;
      if (length >= MIN_PART_LENGTH && context?.stream?.type !== 'text') onData();
      super.segmentDownloaded(...part);
    }
  };
