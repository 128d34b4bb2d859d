import { type PointerEvent, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { textDirection } from '../../../platform/textDirection';
import { clamp } from '../../engine/core/tools';
import { css } from '../helpers/css';
import { SliderTooltip } from './SliderTooltip';
import { useKeepControlsVisible } from './useKeepControlsVisible';

export interface SliderMarker {
  className: string;
  /** Start of the marker on the slider, from 0 to 1. */
  position: number;
  size: number;
}

export interface SliderHandle {
  /**
   * Moves the knob by a fraction of the slider's length. Calls `onDrag` if `isDragging` is true,
   * otherwise `onDragEnd`.
   */
  nudgeValue(share: number, isDragging?: boolean): void;
}

export interface SliderProps {
  ref?: Ref<SliderHandle>;
  value: number;
  draggable?: boolean;
  orientation?: 'horizontal' | 'vertical';
  /** Whether the knob is visible only while the slider has the focus or is under the pointer. */
  shyScrubber?: boolean;
  markers?: SliderMarker[];
  /** Returns the text that the tooltip displays for a value of the slider. */
  tooltipLabel?: (value: number) => string;
  tooltipImage?: (value: number) => string;
  /** Whether the tooltip is also displayed while the pointer isn't over the slider. */
  isTooltipShown?: boolean;
  /** Called with the new value at each step of a drag. */
  onDrag?: (value: number) => void;
  onDragEnd?: (value: number) => void;

  className?: string;
  focusKey?: string;
  label?: string;
}

/**
 * Returns CSS variables for a position on the slider. The style sheet applies them according to the
 * text direction.
 */
const positionStyle = (value: number, size = 0) => ({ '--value': value, '--size': size }) as object;

/**
 * A slider with markers and a tooltip, such as the seek bar. Without `draggable`, it only displays a
 * value.
 */
export function Slider({
  ref,
  value,
  draggable = false,
  orientation = 'horizontal',
  shyScrubber,
  markers = [],
  tooltipLabel,
  tooltipImage,
  isTooltipShown,
  onDrag,
  onDragEnd,
  className,
  focusKey,
  label,
}: SliderProps) {
  const track = useRef<HTMLDivElement>(null);
  const [draggedValue, setDraggedValue] = useState<number>();
  const [hoveredValue, setHoveredValue] = useState<number>();
  const isDragged = draggedValue !== undefined;
  const displayedValue = draggedValue ?? value;
  const tooltipValue = draggedValue ?? hoveredValue ?? (isTooltipShown ? value : undefined);
  useKeepControlsVisible(isDragged);
  // Cancel the drag when the slider can't be dragged any longer, for example because an advertisement
  // break begins.
  if (isDragged && !draggable) setDraggedValue(undefined);

  function valueAt({ clientX, clientY }: PointerEvent): number {
    const { left, bottom, width, height } = track.current?.getBoundingClientRect() ?? new DOMRect();
    if (orientation === 'vertical') return clamp((bottom - clientY) / (height || 1), 0, 1);
    const share = clamp((clientX - left) / (width || 1), 0, 1);
    return textDirection.isRightToLeft ? 1 - share : share;
  }

  function move(next: number, isDragging = false) {
    setDraggedValue(isDragging ? next : undefined);
    const notify = isDragging ? onDrag : onDragEnd;
    notify?.(next);
  }
  useImperativeHandle(ref, () => ({
    nudgeValue: (share, isDragging) => move(clamp(displayedValue + share, 0, 1), isDragging),
  }));

  return (
    <div
      className={css('tk-slider', `tk-slider--${orientation}`, className, {
        'tk-slider--shy': shyScrubber,
        'tk-slider--dragged': isDragged,
      })}
      data-focus-key={focusKey}
      data-focus-trap="left right"
      tabIndex={focusKey ? 0 : undefined}
      role="slider"
      aria-label={label}
      aria-orientation={orientation}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(displayedValue * 100)}
      aria-valuetext={tooltipLabel?.(displayedValue)}
      onPointerDown={(event) => {
        if (!draggable || event.button !== 0) return;
        event.currentTarget.setPointerCapture(event.pointerId);
        move(valueAt(event), true);
      }}
      onPointerMove={(event) => {
        const next = valueAt(event);
        setHoveredValue(next);
        if (isDragged) move(next, true);
      }}
      onPointerUp={(event) => isDragged && move(valueAt(event))}
      onPointerCancel={() => setDraggedValue(undefined)}
      onPointerLeave={() => setHoveredValue(undefined)}
      // Ignore a resting pointer once the viewer uses the keys: the tooltip has to follow the value.
      onKeyDown={() => setHoveredValue(undefined)}
    >
      <div ref={track} className="tk-slider__track" style={positionStyle(displayedValue)}>
        <div className="tk-slider__progress" />
        {markers.map(({ className, position, size }, index) => (
          <div
            // biome-ignore lint/suspicious/noArrayIndexKey: two markers may have the same position
            key={index}
            className={css('tk-slider__marker', className)}
            style={positionStyle(position, size)}
          />
        ))}
        <div className="tk-slider__scrubber" />
        {tooltipValue !== undefined && tooltipLabel && (
          <SliderTooltip
            value={tooltipValue}
            label={tooltipLabel(tooltipValue)}
            getImage={tooltipImage}
          />
        )}
      </div>
    </div>
  );
}
