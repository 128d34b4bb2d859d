import type { PlayerTextTrack, VideoLevel } from '../../engine/core/types';

const isAuto = (label?: string) => label?.toLowerCase() === 'auto';

/** Returns the label of a quality, such as "720p (2500kbps)". */
export function getLevelLabel(
  { label, height, bitrate }: Pick<VideoLevel, 'height' | 'bitrate'> & { label?: string },
  showBitrate = true,
): string {
  if (label && isAuto(label)) return label;
  return showBitrate ? `${height}p (${Math.round(bitrate / 1000)}kbps)` : `${height}p`;
}

interface ListedLevel {
  currentBitrate?: number;
  levelBitrate: number;
  currentVariant?: number;
  levelVariant: number;
  /**
   * Whether the qualities are listed once for each variant of the stream, such as primary and backup.
   */
  showLevelVariants?: boolean;
}

export const isActiveLevel = (level: ListedLevel): boolean =>
  level.currentBitrate === level.levelBitrate &&
  (!level.showLevelVariants || level.currentVariant === level.levelVariant);

/**
 * Returns the kinds of text tracks that the viewer can choose from, such as "captions", in alphabetical
 * order. Ignores tracks without a label, because the viewer couldn't tell them apart.
 */
export const getTextTrackTypes = (tracks: PlayerTextTrack[]): string[] => [
  ...new Set(
    tracks
      .filter(({ label }) => label)
      .map(({ kind }) => kind)
      .sort(),
  ),
];
