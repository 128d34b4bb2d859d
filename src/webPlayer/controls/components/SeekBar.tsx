import { memo, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { Jumps } from '../../../platform/player/controls/jumps';
import { formatTimeOfDay } from '../../../platform/player/controls/times';
import { onRemoteEvent } from '../../../platform/remote';
import type { Player } from '../../engine/core/Player';
import {
  type AdBreak,
  getContentTimeFromStreamTime,
  getStreamTimeFromContentTime,
} from '../../engine/core/plugins/advertising/breaks';
import { clamp } from '../../engine/core/tools';
import type { TimeRange } from '../../engine/core/types';
import { usePlayerContext } from '../context/PlayerContext';
import { useJumps, usePlayerTimeContext } from '../context/PlayerTimeContext';
import { Slider, type SliderHandle, type SliderMarker, type SliderProps } from '../core/Slider';
import { TIMELINE } from '../core/useRemote';
import { getContentRangeFromStreamRange } from '../helpers/breaks';
import { css } from '../helpers/css';
import { formatPosition, formatTime } from '../helpers/formatTime';

export interface SeekBarProps {
  ref?: Ref<SeekBarHandle>;
  /** Position in the stream, in seconds. */
  currentTime: number;
  seekable: TimeRange;
  breaks?: AdBreak[];
  /** Whether advertisement breaks are displayed as points, which take no space on the bar. */
  collapseBreaks?: boolean;
  /**
   * Whether the tooltip displays the time since the start of the bar. Otherwise, it displays the
   * position in the stream.
   */
  displayRelativeTime?: boolean;
  getPreviewImage?: (second: number) => string | undefined;
  seek?: (second: number) => void;
  sliderProps?: Partial<SliderProps>;
}

/** Functions of a seek bar. A "value" is a position on the bar, from 0 to 1. */
export interface SeekBarHandle {
  getBreaks(): AdBreak[];
  getSeekableRange(): TimeRange;
  getSeekableDuration(): number;
  getValueFromStreamTime(second: number, range?: TimeRange): number;
  getTimeFromValue(value: number): number;
  getMarkers(): SliderMarker[];
  getTooltipLabel(value: number): string;
  getTooltipImage(value: number): string;
  handleDragEnd(value: number): void;
  nudgeValue(seconds: number, isDragging?: boolean): void;
}

/**
 * Displays the position in a video and its advertisement breaks. The viewer can drag the knob to seek.
 */
export const SeekBar = memo((props: SeekBarProps) => {
  const { ref, currentTime, seekable, collapseBreaks, displayRelativeTime, sliderProps } = props;
  const { breaks = [], getPreviewImage, seek } = props;
  const slider = useRef<SliderHandle>(null);
  const range = collapseBreaks ? getContentRangeFromStreamRange(seekable, breaks) : seekable;
  const length = range.end - range.start;

  function getValueFromStreamTime(second: number, { start, end } = range): number {
    const time = collapseBreaks ? getContentTimeFromStreamTime(second, breaks) : second;
    return clamp((time - start) / (end - start), 0, 1) || 0;
  }
  const getTimeFromValue = (value: number) => range.start + length * value;
  // Whether the viewer can seek to at least a part of the break. In a live stream, old breaks disappear
  // from the bar.
  const isOnBar = ({ startTime, duration }: AdBreak) =>
    startTime <= seekable.end && startTime + duration >= seekable.start;

  const handle: SeekBarHandle = {
    getBreaks: () => breaks,
    getSeekableRange: () => range,
    getSeekableDuration: () => length,
    getValueFromStreamTime,
    getTimeFromValue,
    getMarkers: () =>
      breaks.filter(isOnBar).map(({ startTime, duration, isWatched }) => {
        const position = getValueFromStreamTime(startTime);
        return {
          className: css('tk-seek-bar__ad', isWatched && 'tk-seek-bar__ad--watched'),
          position,
          size: getValueFromStreamTime(startTime + duration) - position,
        };
      }),
    getTooltipLabel(value) {
      const time = getTimeFromValue(value) - (displayRelativeTime ? seekable.start : 0);
      return formatPosition(time, length);
    },
    getTooltipImage: (value) => getPreviewImage?.(getTimeFromValue(value)) ?? '',
    handleDragEnd(value) {
      const time = getTimeFromValue(value);
      seek?.(collapseBreaks ? getStreamTimeFromContentTime(time, breaks) : time);
      sliderProps?.onDragEnd?.(value);
    },
    nudgeValue: (seconds, isDragging) => slider.current?.nudgeValue(seconds / length, isDragging),
  };
  useImperativeHandle(ref, () => handle);

  return (
    <div className="tk-seek-bar">
      <div className="tk-seek-bar__progress-container">
        <Slider
          draggable
          orientation="horizontal"
          shyScrubber
          tooltipImage={handle.getTooltipImage}
          tooltipLabel={handle.getTooltipLabel}
          value={getValueFromStreamTime(currentTime)}
          markers={handle.getMarkers()}
          focusKey={TIMELINE}
          {...sliderProps}
          onDragEnd={handle.handleDragEnd}
          ref={slider}
        />
      </div>
    </div>
  );
});

/**
 * Time for which the tooltip stays visible after the viewer has stopped seeking with the keys, in
 * milliseconds. The tooltip stays longer while the video is still loading the new position.
 */
const PREVIEW_DURATION_MS = 700;

/**
 * Whether the viewer is seeking with the keys. Stays true for a moment after the last key press, and
 * until the video has reached the new position. The up and down keys set it to false at once.
 */
function useIsSeeking(player?: Player, jumps?: Jumps) {
  const [isSeeking, setIsSeeking] = useState(false);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const scheduleHiding = () => {
      clearTimeout(timer);
      timer = setTimeout(
        () => (player?.getIsSeeking() ? scheduleHiding() : setIsSeeking(false)),
        PREVIEW_DURATION_MS,
      );
    };
    const unsubscribeJumps = jumps?.onJump(() => {
      setIsSeeking(true);
      scheduleHiding();
    });
    const unsubscribeKeys = onRemoteEvent(({ eventType }) => {
      if (eventType === 'up' || eventType === 'down') setIsSeeking(false);
    });
    return () => {
      unsubscribeJumps?.();
      unsubscribeKeys();
      clearTimeout(timer);
    };
  }, [player, jumps]);
  return isSeeking;
}

export function ConnectedSeekBar({ sliderProps, ...props }: Partial<SeekBarProps>) {
  const { controls, player, state } = usePlayerContext();
  const { canNudge, isSeekable, live, optimisticTime, seekable, seekableDuration } =
    usePlayerTimeContext();
  const jumps = useJumps();
  const isTooltipShown = useIsSeeking(player, jumps);

  /**
   * Returns the time of day when a position was broadcast or, if the stream contains no dates, how long
   * ago that was.
   */
  function formatBroadcastTime(value: number) {
    const secondsAgo = seekableDuration * (1 - value);
    const date = player?.getHandler().timeToDate(seekable.end - secondsAgo);
    return date ? formatTimeOfDay(date.getTime()) : formatTime(-secondsAgo);
  }
  return (
    <SeekBar
      currentTime={optimisticTime}
      seekable={seekable}
      breaks={state.breaks}
      // Display the advertisement breaks of recorded videos as points, because the duration next to the
      // bar doesn't include them.
      collapseBreaks={!live}
      displayRelativeTime
      getPreviewImage={controls.getBifImage}
      // Seek with the functions that also handle the arrow keys. They report the new position at once,
      // so that all time displays show it.
      seek={(second) => jumps?.jump(second - jumps.position())}
      sliderProps={{
        className: css(!isSeekable && 'tk-slider--fixed'),
        draggable: canNudge && seekableDuration > 0,
        isTooltipShown,
        ...(live && { tooltipLabel: formatBroadcastTime }),
        ...sliderProps,
      }}
      {...props}
    />
  );
}
