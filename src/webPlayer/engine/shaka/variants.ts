import type { Engine, Variant } from './engine';

export const activeOf = (variants: Variant[]) => variants.find(({ active }) => active);

export type Quality = Variant & { videoId: number };
const hasPicture = (variant: Variant): variant is Quality => variant.videoId !== null;
export const byBandwidth = (one: Variant, other: Variant) => one.bandwidth - other.bandwidth;

/** The qualities of the picture with the sound that plays, the lowest first. */
export function getQualities(engine: Engine) {
  const variants = engine.getVariantTracks().filter(hasPicture);
  const active = activeOf(variants);
  return variants.filter(({ audioId }) => !active || audioId === active.audioId).sort(byBandwidth);
}

export const pictureOf = ({ bandwidth, height, videoBandwidth, width }: Variant) => ({
  /** In bit/s; some streams tell it only together with the sound. */
  bitrate: videoBandwidth || bandwidth,
  height: height ?? 0,
  width: width ?? 0,
});

/** Another sound to the same picture. Left to itself, the engine may change the quality with it. */
export function selectSound(engine: Engine, { audioId }: Variant) {
  const variants = engine.getVariantTracks();
  const active = activeOf(variants);
  const chosen = variants.find(
    (variant) => variant.audioId === audioId && variant.videoId === active?.videoId,
  );
  // Without what was loaded in the other language, or the viewer would wait half a minute for it.
  if (chosen) engine.selectVariantTrack(chosen, true);
}
