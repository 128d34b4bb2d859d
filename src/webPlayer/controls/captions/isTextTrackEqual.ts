import type { PlayerTextTrack } from '../../engine/core/types';

/** By the very words: a list has a track for "en" beside the one for "en-US". */
export const isTextTrackEqual = (one: PlayerTextTrack, other?: PlayerTextTrack): boolean =>
  other !== undefined &&
  one.kind === other.kind &&
  one.lang === other.lang &&
  one.label === other.label;
