import { TextTrackKinds } from '../constants';
import { normalizeTextTrackLang } from '../services/languageCodes';
import type { PlayerTextTrack } from '../types';

/**
 * The first channel of closed captions, as video elements report it.
 * @public For plugins that read closed captions.
 */
export const isCc1Track = ({ kind, label, language }: TextTrack) =>
  kind === TextTrackKinds.SUBTITLES && label === 'CC1' && language === '';

/**
 * Whether it is a track of a video element, and no record of one.
 * @public For plugins that are given either.
 */
export const isTextTrack = (track: object): track is TextTrack =>
  'activeCues' in track && Boolean(track.activeCues) && 'cues' in track && Boolean(track.cues);

export const isTextTrackEqual = (one: PlayerTextTrack, other?: PlayerTextTrack): boolean =>
  other !== undefined &&
  one.kind === other.kind &&
  normalizeTextTrackLang(one.lang) === normalizeTextTrackLang(other.lang) &&
  one.label === other.label;

/** A stream may have two of one name, such as those for viewers who hear nothing: the second gets a number. */
export function toldApart(track: PlayerTextTrack, others: PlayerTextTrack[]): PlayerTextTrack {
  let named = track;
  for (let number = 2; others.some((other) => isTextTrackEqual(named, other)); number += 1) {
    named = { ...track, label: `${track.label} ${number}` };
  }
  return named;
}
