import { type PointerEvent, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { textDirection } from '../../../platform/textDirection';
import { clamp } from '../../engine/core/tools';
import { css } from '../helpers/css';
import { SliderTooltip } from './SliderTooltip';
import { useKeptControls } from './useKeptControls';

export interface SliderMarker {
  className: string;
  /** From 0 to 1, as all places here. */
  position: number;
  size: number;
}

export interface SliderHandle {
  /** Moves it by a share of its length. It has arrived there unless told otherwise. */
  nudgeValue(share: number, isOnTheWay?: boolean): void;
}

export interface SliderProps {
  ref?: Ref<SliderHandle>;
  value: number;
  draggable?: boolean;
  orientation?: 'horizontal' | 'vertical';
  /** The knob shows only while somebody is there. */
  shyScrubber?: boolean;
  markers?: SliderMarker[];
  /** What stands above the place under the pointer. */
  tooltipLabel?: (value: number) => string;
  tooltipImage?: (value: number) => string;
  /** While nobody points, it stands above the value. */
  isTooltipShown?: boolean;
  /** Told of each step of a drag. */
  onDrag?: (value: number) => void;
  onDragEnd?: (value: number) => void;

  className?: string;
  focusKey?: string;
  label?: string;
}

/** For the style sheet, which knows the direction of the page. */
const placed = (value: number, size = 0) => ({ '--value': value, '--size': size }) as object;

/** A line on which something lies between its beginning and its end. */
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
  const [dragged, setDragged] = useState<number>();
  const [pointed, setPointed] = useState<number>();
  const isDragged = dragged !== undefined;
  const shown = dragged ?? value;
  const explained = dragged ?? pointed ?? (isTooltipShown ? value : undefined);
  useKeptControls(isDragged);
  // What the viewer has taken hold of is gone.
  if (isDragged && !draggable) setDragged(undefined);

  function valueAt({ clientX, clientY }: PointerEvent): number {
    const { left, bottom, width, height } = track.current?.getBoundingClientRect() ?? new DOMRect();
    if (orientation === 'vertical') return clamp((bottom - clientY) / (height || 1), 0, 1);
    const share = clamp((clientX - left) / (width || 1), 0, 1);
    return textDirection.isRightToLeft ? 1 - share : share;
  }

  function move(next: number, isOnTheWay = false) {
    setDragged(isOnTheWay ? next : undefined);
    const tell = isOnTheWay ? onDrag : onDragEnd;
    tell?.(next);
  }
  useImperativeHandle(ref, () => ({
    nudgeValue: (share, isOnTheWay) => move(clamp(shown + share, 0, 1), isOnTheWay),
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
      aria-valuenow={Math.round(shown * 100)}
      aria-valuetext={tooltipLabel?.(shown)}
      onPointerDown={(event) => {
        if (!draggable || event.button !== 0) return;
        event.currentTarget.setPointerCapture(event.pointerId);
        move(valueAt(event), true);
      }}
      onPointerMove={(event) => {
        const next = valueAt(event);
        setPointed(next);
        if (isDragged) move(next, true);
      }}
      onPointerUp={(event) => isDragged && move(valueAt(event))}
      onPointerCancel={() => setDragged(undefined)}
      onPointerLeave={() => setPointed(undefined)}
      // Whoever goes on with the keys has left the pointer where it was.
      onKeyDown={() => setPointed(undefined)}
    >
      <div ref={track} className="tk-slider__track" style={placed(shown)}>
        <div className="tk-slider__progress" />
        {markers.map(({ className, position, size }, index) => (
          <div
            // biome-ignore lint/suspicious/noArrayIndexKey: two may stand at one place
            key={index}
            className={css('tk-slider__marker', className)}
            style={placed(position, size)}
          />
        ))}
        <div className="tk-slider__scrubber" />
        {explained !== undefined && tooltipLabel && (
          <SliderTooltip value={explained} label={tooltipLabel(explained)} imageOf={tooltipImage} />
        )}
      </div>
    </div>
  );
}
