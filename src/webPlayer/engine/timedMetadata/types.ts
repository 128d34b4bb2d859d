import { stringEnum, type ValueOf } from '../../../foundation/stringEnum';

export const TimedMetadataTypes = stringEnum('ID3', 'IN_PLAYLIST');

type Attributes = Record<string, unknown>;

/** Metadata for a certain time in a stream, such as the beginning of an advertisement break. */
export interface TimedMetadataFrame {
  frameType: ValueOf<typeof TimedMetadataTypes>;
  id: string;
  /** Position in the stream, in seconds. For the date ranges of HLS playlists, seconds since 1970. */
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

export const TimedMetadataEvents = stringEnum('TIMED_METADATA', 'RAW_TIMED_METADATA');

/**
 * Returns the start time of a metadata frame as a number and as a date. Both are rounded down to
 * milliseconds.
 */
export function startingAt(seconds: number): Pick<TimedMetadataFrame, 'startTime' | 'startDate'> {
  // Add a little before rounding down, because `1.001 * 1000` is slightly less than 1001 in JavaScript.
  const startDate = new Date(Math.floor(seconds * 1000 + 0.001));
  return { startTime: startDate.getTime() / 1000, startDate };
}
