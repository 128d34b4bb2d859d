import type { ErrorEvent, MediaPlayerErrors } from 'dashjs';
import { isMissing } from '../../../platform/player/missingSegments';
import type { Range } from '../../../platform/player/range';
import { type ErrorType, ErrorTypes } from '../core/constants';
import type { PlayerError } from '../core/types';

type Codes = Partial<MediaPlayerErrors>;

const DOWNLOAD_ERROR_ID_MANIFEST_CODE = 25;

const manifestFailures: Codes = {
  MANIFEST_LOADER_PARSING_FAILURE_ERROR_CODE: 10,
  MANIFEST_LOADER_LOADING_FAILURE_ERROR_CODE: 11,
  DOWNLOAD_ERROR_ID_MANIFEST_CODE,
  MANIFEST_ERROR_ID_PARSE_CODE: 31,
  MANIFEST_ERROR_ID_NOSTREAMS_CODE: 32,
};
const segmentFailures: Codes = {
  DOWNLOAD_ERROR_ID_SIDX_CODE: 26,
  DOWNLOAD_ERROR_ID_CONTENT_CODE: 27,
  DOWNLOAD_ERROR_ID_INITIALIZATION_CODE: 28,
};
const keyFailures: Codes = {
  MEDIA_KEYERR_CODE: 100,
  MEDIA_KEYERR_UNKNOWN_CODE: 101,
  MEDIA_KEYERR_CLIENT_CODE: 102,
  MEDIA_KEYERR_SERVICE_CODE: 103,
  MEDIA_KEYERR_OUTPUT_CODE: 104,
  MEDIA_KEY_MESSAGE_LICENSER_ERROR_CODE: 114,
};
/**
 * Errors that don't stop the video: dash.js can't reach the time server, or can't read some captions.
 */
const harmlessFailures: Codes = {
  TIME_SYNC_FAILED_ERROR_CODE: 16,
  TIMED_TEXT_ERROR_ID_PARSE_CODE: 33,
};

const types: [Codes, ErrorType][] = [
  [manifestFailures, ErrorTypes.TOTAL_FAILURE],
  [segmentFailures, ErrorTypes.SOURCE_ERROR],
];

interface ErrorDetails {
  code: number;
  message: string;
  data?: {
    request?: { startTime?: number; duration?: number };
    response?: { status?: number };
  } | null;
}

const has = (codes: Codes, code: number) => (Object.values(codes) as number[]).includes(code);

/**
 * Returns the details of an error, or undefined if dash.js reports only a name, as some of its older
 * code does.
 */
export const errorDetailsOf = ({ error }: ErrorEvent) =>
  typeof error === 'object' ? (error as ErrorDetails) : undefined;

const codeOf = (event: ErrorEvent) => errorDetailsOf(event)?.code ?? 0;

/** Whether the error concerns a key or a licence, so that another key system may work. */
export const isKeyFailure = (event: ErrorEvent) => has(keyFailures, codeOf(event));

/**
 * Returns the start time, in seconds, of the segment that couldn't be loaded. Undefined for other
 * errors.
 */
export function missingSecondOf(event: ErrorEvent): number | undefined {
  const startTime = errorDetailsOf(event)?.data?.request?.startTime;
  // For manifests, dash.js sets NaN.
  return Number.isNaN(startTime) ? undefined : startTime;
}

/** Returns the range of a segment that the server doesn't have. Undefined for other errors. */
export function missingSegmentOf(event: ErrorEvent): Range | undefined {
  const start = missingSecondOf(event);
  if (start === undefined || !isMissing(statusOf(event))) return undefined;
  return { start, end: start + (errorDetailsOf(event)?.data?.request?.duration ?? 0) };
}

/** Returns the status of the response that caused the error, or 0 if there was no response. */
export const statusOf = (event: ErrorEvent): number =>
  errorDetailsOf(event)?.data?.response?.status ?? 0;

export const isHarmless = (event: ErrorEvent) => has(harmlessFailures, codeOf(event));
export const isManifestMissing = (event: ErrorEvent) =>
  codeOf(event) === DOWNLOAD_ERROR_ID_MANIFEST_CODE;
export const isSegmentMissing = (event: ErrorEvent) => has(segmentFailures, codeOf(event));

export function playerErrorOf(event: ErrorEvent): PlayerError {
  const details = errorDetailsOf(event);
  if (!details) return { type: ErrorTypes.UNKNOWN, message: 'The DASH engine failed.' };
  const { code, message } = details;
  const [, type = ErrorTypes.UNKNOWN] = types.find(([codes]) => has(codes, code)) ?? [];
  return { type, message };
}
