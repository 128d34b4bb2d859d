import type { NativeVideoSource, ResumeState, SeekableRange } from './contract';

/**
 * Returns where a video starts by default: at the beginning of the programme if `seekToStart` is set.
 * Null means the latest part of a live stream, or the beginning of a film.
 */
const getDefaultStart = ({ limitedSeekableRange: { start, seekToStart } }: NativeVideoSource) =>
  seekToStart && start !== undefined ? new Date(start) : null;

/**
 * Returns the position where the viewer left a video, or its default start. Null means the latest part
 * of a live stream, or the beginning of a film.
 */
export const getStartPosition = (source: NativeVideoSource, { position }: ResumeState) =>
  position === 'live' ? null : (position ?? getDefaultStart(source));

interface Recording {
  /** Broadcast time of second 0. Missing or in 1970 if the recording has no dates. */
  recordedAt?: Date | null;
  /** End of the recording, in seconds. */
  end: number;
}

/**
 * Returns where to continue if a recording has replaced the live stream that the viewer watched: at the
 * moment that the viewer saw last or, if a recording without dates is too short, at the beginning.
 * Undefined if the viewer didn't watch a live stream.
 */
export function getRecordingStart(
  { position, airedAt, seconds = 0 }: ResumeState,
  { recordedAt, end }: Recording,
) {
  if (position === undefined || typeof position === 'number') return undefined;
  const date = position === 'live' ? airedAt : position;
  if (recordedAt?.getTime() && date) return date;
  // Without dates, the seconds only match if the recording begins where the live stream began.
  return seconds < end ? seconds : 0;
}

type Limited = Pick<NativeVideoSource, 'id' | 'limitedSeekableRange'>;

/**
 * Prepares the resume state for a source. If the source is another video than before, the position is
 * deleted and the chosen languages are kept.
 */
export function updateResumeState({ id, limitedSeekableRange }: Limited, resumeState: ResumeState) {
  if (resumeState.videoId !== id) {
    Object.assign(resumeState, {
      videoId: id,
      position: undefined,
      airedAt: undefined,
      seconds: undefined,
      isPaused: false,
    });
  }
  const { start = 0 } = limitedSeekableRange;
  if (!resumeState.airedAt || resumeState.airedAt.getTime() >= start)
    resumeState.programmeStart = start;
}

/**
 * Returns the limits for seeking. While the viewer still watches the end of the previous programme, the
 * limits include that programme.
 */
export const getSeekLimits = (
  { limitedSeekableRange }: Limited,
  { programmeStart = 0 }: ResumeState,
): SeekableRange => ({
  ...limitedSeekableRange,
  start: programmeStart || limitedSeekableRange.start,
});
