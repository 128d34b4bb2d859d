import type { MetadataCue } from './cues';
import { DateRangeAttributes, type DateRangeTag } from './HlsParser';
import { hexStringToUint8Array, toBytes } from './messageData';
import { startingAt, type TimedMetadataFrame, TimedMetadataTypes } from './types';

const { DURATION, END_DATE, ID, PLANNED_DURATION, SCTE35_CMD, SCTE35_IN, SCTE35_OUT, START_DATE } =
  DateRangeAttributes;

/** A cue has one attribute of a tag; the cues of one tag share their id. */
export type DateRangeCue = MetadataCue<{
  key: string;
  data: string | ArrayBuffer | ArrayBufferView;
}>;

const later = (date: Date, seconds: number) => new Date(date.getTime() + seconds * 1000);

/** Browsers differ in how they write an end that is open. */
const durationOf = ({ startTime, endTime }: TextTrackCue) =>
  endTime < Number.MAX_VALUE ? endTime - startTime : 0;

/** Adds a cue to the frame of its tag, or begins one. `streamStart` is when second 0 was on air. */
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
  const duration = durationOf(cue);
  if (duration > 0) Object.assign(frame, { duration, endDate: later(start.startDate, duration) });
}

const numberFrom = (text?: string) => (text ? Number.parseFloat(text) : undefined);

function dateFrom(text = '') {
  const date = new Date(text);
  if (Number.isNaN(date.getTime())) throw new Error(`"${text}" is no date`);
  return date;
}

export function parseDateRange(tag: DateRangeTag): TimedMetadataFrame {
  const startDate = dateFrom(tag[START_DATE]);
  const given = numberFrom(tag[DURATION]);
  const givenEnd = tag[END_DATE] ? dateFrom(tag[END_DATE]) : undefined;
  const message = tag[SCTE35_IN] ?? tag[SCTE35_OUT] ?? tag[SCTE35_CMD];
  return {
    frameType: TimedMetadataTypes.IN_PLAYLIST,
    id: tag[ID] ?? '',
    startTime: startDate.getTime() / 1000,
    startDate,
    endDate: givenEnd ?? (given ? later(startDate, given) : undefined),
    duration: given || (givenEnd ? (givenEnd.getTime() - startDate.getTime()) / 1000 : given),
    plannedDuration: numberFrom(tag[PLANNED_DURATION]),
    messageData: message ? hexStringToUint8Array(message) : undefined,
    customAttributes: tag,
  };
}
