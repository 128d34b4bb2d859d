import type { MetadataCue } from './cues';
import { DateRangeAttributes, type DateRangeTag } from './HlsParser';
import { hexStringToUint8Array, toBytes } from './messageData';
import { startingAt, type TimedMetadataFrame, TimedMetadataTypes } from './types';

const { DURATION, END_DATE, ID, PLANNED_DURATION, SCTE35_CMD, SCTE35_IN, SCTE35_OUT, START_DATE } =
  DateRangeAttributes;

/** A cue with one attribute of an EXT-X-DATERANGE tag. All cues of one tag have the same id. */
export type DateRangeCue = MetadataCue<{
  key: string;
  data: string | ArrayBuffer | ArrayBufferView;
}>;

const addSeconds = (date: Date, seconds: number) => new Date(date.getTime() + seconds * 1000);

/**
 * Returns the duration in seconds, or 0 if the end is open. Browsers use different high numbers for an
 * open end.
 */
const getDuration = ({ startTime, endTime }: TextTrackCue) =>
  endTime < Number.MAX_VALUE ? endTime - startTime : 0;

/**
 * Adds the attribute in a cue to the metadata frame of its EXT-X-DATERANGE tag. If a tag has several
 * binary attributes, each of them gets its own frame. `streamStart` is the time at which second 0 of
 * the stream was broadcast.
 */
export function handleNativeDateRange(
  cue: DateRangeCue,
  frames: TimedMetadataFrame[],
  streamStart?: Date,
) {
  if (!streamStart) throw new Error('Invalid start date');
  const { key, data } = cue.value;
  const start = startingAt(streamStart.getTime() / 1000 + cue.startTime);
  const isText = typeof data === 'string';
  let frame = frames.find(({ id }) => id === cue.id);
  if (!frame || (frame.messageData && !isText)) {
    frame = {
      frameType: TimedMetadataTypes.IN_PLAYLIST,
      id: cue.id,
      ...start,
      customAttributes: {},
    };
    frames.push(frame);
  }
  frame.customAttributes[key] = data;
  if (!isText) frame.messageData = toBytes(data);
  else if (key === PLANNED_DURATION) frame.plannedDuration = Number.parseFloat(data);
  const duration = getDuration(cue);
  if (duration > 0)
    Object.assign(frame, { duration, endDate: addSeconds(start.startDate, duration) });
}

const parseNumber = (text?: string) => (text ? Number.parseFloat(text) : undefined);

function parseDate(text = '') {
  const date = new Date(text);
  if (Number.isNaN(date.getTime())) throw new Error(`"${text}" is not a date`);
  return date;
}

export function parseDateRange(tag: DateRangeTag): TimedMetadataFrame {
  const startDate = parseDate(tag[START_DATE]);
  const statedDuration = parseNumber(tag[DURATION]);
  const endDate = tag[END_DATE] ? parseDate(tag[END_DATE]) : undefined;
  const message = tag[SCTE35_IN] ?? tag[SCTE35_OUT] ?? tag[SCTE35_CMD];
  return {
    frameType: TimedMetadataTypes.IN_PLAYLIST,
    id: tag[ID] ?? '',
    startTime: startDate.getTime() / 1000,
    startDate,
    endDate: endDate ?? (statedDuration ? addSeconds(startDate, statedDuration) : undefined),
    duration:
      statedDuration ||
      (endDate ? (endDate.getTime() - startDate.getTime()) / 1000 : statedDuration),
    plannedDuration: parseNumber(tag[PLANNED_DURATION]),
    messageData: message ? hexStringToUint8Array(message) : undefined,
    customAttributes: tag,
  };
}
