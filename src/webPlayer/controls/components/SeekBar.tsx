import { memo, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { Jumps } from '../../../platform/player/controls/jumps';
import { timeOfDay } from '../../../platform/player/controls/times';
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
  /** In seconds of the stream. */
  currentTime: number;
  seekable: TimeRange;
  breaks?: AdBreak[];
  /** The bar shows the programme alone. */
  collapseBreaks?: boolean;
  /** Times count from the beginning of the bar. */
  displayRelativeTime?: boolean;
  getPreviewImage?: (second: number) => string | undefined;
  seek?: (second: number) => void;
  sliderProps?: Partial<SliderProps>;
}

/** All places on the bar are from 0 to 1. */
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
  nudgeValue(seconds: number, isOnTheWay?: boolean): void;
}

/** Where a video is, and a way to other places in it. */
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
  // A live stream has left some behind.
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
    nudgeValue: (seconds, isOnTheWay) => slider.current?.nudgeValue(seconds / length, isOnTheWay),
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

/** So many milliseconds after the last jump, the preview is gone, unless the video still loads. */
const STAY = 700;

/** Whether the viewer looks for a place, and does not see it yet. */
function useIsSearching(player?: Player, jumps?: Jumps) {
  const [isSearching, setIsSearching] = useState(false);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const wait = () => {
      clearTimeout(timer);
      timer = setTimeout(() => (player?.getIsSeeking() ? wait() : setIsSearching(false)), STAY);
    };
    const leave = jumps?.onJump(() => {
      setIsSearching(true);
      wait();
    });
    const leaveKeys = onRemoteEvent(({ eventType }) => {
      if (eventType === 'up' || eventType === 'down') setIsSearching(false);
    });
    return () => {
      leave?.();
      leaveKeys();
      clearTimeout(timer);
    };
  }, [player, jumps]);
  return isSearching;
}

export function ConnectedSeekBar({ sliderProps, ...props }: Partial<SeekBarProps>) {
  const { controls, player, state } = usePlayerContext();
  const { canNudge, isSeekable, live, optimisticTime, seekable, seekableDuration } =
    usePlayerTimeContext();
  const jumps = useJumps();
  const isTooltipShown = useIsSearching(player, jumps);

  /** The time of day, or where the stream does not tell it, how long ago that was. */
  function timeOnAir(value: number) {
    const ago = seekableDuration * (1 - value);
    const date = player?.getHandler().timeToDate(seekable.end - ago);
    return date ? timeOfDay(date.getTime()) : formatTime(-ago);
  }
  return (
    <SeekBar
      currentTime={optimisticTime}
      seekable={seekable}
      breaks={state.breaks}
      // The time beside the bar leaves them out, too. On air, everybody sees them.
      collapseBreaks={!live}
      displayRelativeTime
      getPreviewImage={controls.getBifImage}
      // As with a key: all that shows the time is there at once.
      seek={(second) => jumps?.jump(second - jumps.position())}
      sliderProps={{
        className: css(!isSeekable && 'tk-slider--fixed'),
        draggable: canNudge && seekableDuration > 0,
        isTooltipShown,
        ...(live && { tooltipLabel: timeOnAir }),
        ...sliderProps,
      }}
      {...props}
    />
  );
}
