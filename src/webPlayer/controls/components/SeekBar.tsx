import { memo, type Ref, useImperativeHandle, useRef } from 'react';
import {
  type AdBreak,
  getContentTimeFromStreamTime,
  getStreamTimeFromContentTime,
} from '../../engine/core/plugins/advertising/breaks';
import { clamp } from '../../engine/core/tools';
import type { TimeRange } from '../../engine/core/types';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { Slider, type SliderHandle, type SliderMarker, type SliderProps } from '../core/Slider';
import { TIMELINE } from '../core/useRemote';
import { getContentRangeFromStreamRange } from '../helpers/breaks';
import { css } from '../helpers/css';
import { SECONDS_PER_HOUR } from '../helpers/formatDateCountdown';
import { formatTime } from '../helpers/formatTime';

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

  const handle: SeekBarHandle = {
    getBreaks: () => breaks,
    getSeekableRange: () => range,
    getSeekableDuration: () => length,
    getValueFromStreamTime,
    getTimeFromValue,
    getMarkers: () =>
      breaks.map(({ startTime, duration, isWatched }) => ({
        className: css('tk-seek-bar__ad', isWatched && 'tk-seek-bar__ad--watched'),
        position: getValueFromStreamTime(startTime),
        size: collapseBreaks ? 0 : duration / length,
      })),
    getTooltipLabel(value) {
      const time = getTimeFromValue(value) - (displayRelativeTime ? seekable.start : 0);
      return formatTime(time, length >= SECONDS_PER_HOUR);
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

export function ConnectedSeekBar(props: Partial<SeekBarProps>) {
  const { controls, state } = usePlayerContext();
  const { optimisticTime, seekable } = usePlayerTimeContext();
  return (
    <SeekBar
      currentTime={optimisticTime}
      seekable={seekable}
      breaks={state.breaks}
      getPreviewImage={controls.getBifImage}
      // Of a live stream, 0 would be what is on air.
      seek={(second) => controls.seekTo(second || Number.MIN_VALUE)}
      {...props}
    />
  );
}
