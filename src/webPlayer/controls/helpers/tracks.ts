import type { PlayerTextTrack, VideoLevel } from '../../engine/core/types';

const isAuto = (label?: string) => label?.toLowerCase() === 'auto';

/** Such as "720p (2500kbps)". */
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
  /** The same qualities are listed once for each set of them. */
  showLevelVariants?: boolean;
}

export const isActiveLevel = (level: ListedLevel): boolean =>
  level.currentBitrate === level.levelBitrate &&
  (!level.showLevelVariants || level.currentVariant === level.levelVariant);

/** The kinds of the tracks that a viewer can tell apart, in alphabetical order. */
export const getTextTrackTypes = (tracks: PlayerTextTrack[]): string[] => [
  ...new Set(
    tracks
      .filter(({ label }) => label)
      .map(({ kind }) => kind)
      .sort(),
  ),
];
