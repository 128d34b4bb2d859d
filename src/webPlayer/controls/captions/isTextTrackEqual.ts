import type { PlayerTextTrack } from '../../engine/core/types';

/**
 * Whether two text tracks are the same. Language codes must match exactly, because a video may have
 * tracks for both "en" and "en-US".
 */
export const isTextTrackEqual = (one: PlayerTextTrack, other?: PlayerTextTrack): boolean =>
  other !== undefined &&
  one.kind === other.kind &&
  one.lang === other.lang &&
  one.label === other.label;
