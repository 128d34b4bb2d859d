import { getKeyFromValue } from '../../../foundation/values';
import { type Id3Value, id3Frame } from './id3';

/** Values of a cue's `type`, which tells what kind of metadata the cue contains. */
const CueType = {
  ID3: 'org.id3',
  EMSG: 'https://aomedia.org/emsg/ID3',
  DATE_RANGE: 'com.apple.quicktime.HLS',
} as const;

/** A cue of a metadata track, which contains data instead of a text. */
export interface MetadataCue<Value = unknown> extends TextTrackCue {
  type?: string;
  value: Value;
}

export const getCueType = (cue: MetadataCue) => getKeyFromValue(CueType, cue.type);

export const extractNativeId3Frame = (cue: MetadataCue<Id3Value>) =>
  id3Frame(cue.value, cue.startTime);
