import { sameNames, type ValueOf } from '../../../foundation/sameNames';

export const TimedMetadataTypes = sameNames('ID3', 'IN_PLAYLIST');

type Attributes = Record<string, unknown>;

/** Something that a stream says about a moment of itself, such as the begin of a break. */
export interface TimedMetadataFrame {
  frameType: ValueOf<typeof TimedMetadataTypes>;
  id: string;
  /** In seconds of the stream; those of HLS playlists count from 1970. */
  startTime: number;
  startDate: Date;
  endDate?: Date;
  duration?: number;
  plannedDuration?: number;
  messageData?: Uint8Array;
  schemeIdUri?: string;
  customAttributes: Attributes;
}

export interface TimedMetadataBatch {
  data: TimedMetadataFrame[];
}

export const TimedMetadataEvents = sameNames('TIMED_METADATA', 'RAW_TIMED_METADATA');

/** Both fields for the start, cut to whole milliseconds. */
export function startingAt(seconds: number): Pick<TimedMetadataFrame, 'startTime' | 'startDate'> {
  // A second like 1.001 is a trifle less once it is multiplied.
  const startDate = new Date(Math.floor(seconds * 1000 + 0.001));
  return { startTime: startDate.getTime() / 1000, startDate };
}
