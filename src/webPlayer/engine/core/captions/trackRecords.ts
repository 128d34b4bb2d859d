import { TextTrackKinds } from '../constants';
import { normalizeTextTrackLang } from '../services/languageCodes';
import type { PlayerTextTrack } from '../types';

/**
 * Whether a track of a video element contains the first channel of closed captions.
 *
 * @public Plugins that read closed captions need this function.
 */
export const isCc1Track = ({ kind, label, language }: TextTrack) =>
  kind === TextTrackKinds.SUBTITLES && label === 'CC1' && language === '';

/**
 * Whether an object is a track of a video element, and not a `PlayerTextTrack`.
 *
 * @public Plugins that receive both kinds of objects need this function.
 */
export const isTextTrack = (track: object): track is TextTrack =>
  'activeCues' in track && Boolean(track.activeCues) && 'cues' in track && Boolean(track.cues);

export const isTextTrackEqual = (one: PlayerTextTrack, other?: PlayerTextTrack): boolean =>
  other !== undefined &&
  one.kind === other.kind &&
  normalizeTextTrackLang(one.lang) === normalizeTextTrackLang(other.lang) &&
  one.label === other.label;

/**
 * Returns the track, with a number added to its label if another track has the same kind, language and
 * label. For example, a stream may have normal subtitles and subtitles for deaf viewers.
 */
export function withUniqueLabel(
  track: PlayerTextTrack,
  others: PlayerTextTrack[],
): PlayerTextTrack {
  let unique = track;
  for (let number = 2; others.some((other) => isTextTrackEqual(unique, other)); number += 1) {
    unique = { ...track, label: `${track.label} ${number}` };
  }
  return unique;
}
