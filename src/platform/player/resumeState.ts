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
