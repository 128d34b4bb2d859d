import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

const contentTypes = ['application/x-mpegurl', 'application/vnd.apple.mpegurl', 'audio/x-mpegurl'];

/**
 * Makes the engine keep the length of the part of a live stream in which the viewer can seek. The engine's
 * own parser for HLS sets this length to 0 if updated playlists arrive while the engine changes to another
 * quality, for example because a segment has failed. Viewers who watch with a delay would then be moved to
 * the live edge.
 */
export function registerHlsParser({ hls, media }: typeof shaka) {
  class HlsParser extends hls.HlsParser {
    private presentationTimeline?: shaka.media.PresentationTimeline;

    override async start(...request: Parameters<shaka.hls.HlsParser['start']>) {
      const manifest: shaka.extern.Manifest = await super.start(...request);
      this.presentationTimeline = manifest.presentationTimeline;
      return manifest;
    }

    override async update() {
      const duration = this.presentationTimeline?.getSegmentAvailabilityDuration();
      await super.update();
      if (duration && this.presentationTimeline?.getSegmentAvailabilityDuration() === 0) {
        this.presentationTimeline.setSegmentAvailabilityDuration(duration);
      }
    }
  }
  for (const type of contentTypes) {
    media.ManifestParser.registerParserByMime(type, () => new HlsParser());
  }
}
