import type { Engine, Variant } from './engine';

export const findActive = (variants: Variant[]) => variants.find(({ active }) => active);

export type Quality = Variant & { videoId: number };
const hasVideo = (variant: Variant): variant is Quality => variant.videoId !== null;
export const byBandwidth = (a: Variant, b: Variant) => a.bandwidth - b.bandwidth;

/**
 * Returns the video qualities that are available with the current audio, from the lowest to the highest
 * bitrate.
 */
export function getQualities(engine: Engine) {
  const variants = engine.getVariantTracks().filter(hasVideo);
  const active = findActive(variants);
  return variants.filter(({ audioId }) => !active || audioId === active.audioId).sort(byBandwidth);
}

export const videoPropertiesOf = ({ bandwidth, height, videoBandwidth, width }: Variant) => ({
  /** In bit/s. Includes the audio if the stream doesn't state the bitrate of the video alone. */
  bitrate: videoBandwidth || bandwidth,
  height: height ?? 0,
  width: width ?? 0,
});

/**
 * Switches to another audio stream and keeps the video quality, which Shaka Player might change
 * otherwise.
 */
export function selectAudio(engine: Engine, { audioId }: Variant) {
  const variants = engine.getVariantTracks();
  const active = findActive(variants);
  const chosen = variants.find(
    (variant) => variant.audioId === audioId && variant.videoId === active?.videoId,
  );
  // Discard the buffered audio, because the viewer would hear the previous language for half a minute
  // otherwise.
  if (chosen) engine.selectVariantTrack(chosen, true);
}
