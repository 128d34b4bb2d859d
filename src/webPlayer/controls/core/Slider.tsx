import { type PointerEvent, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { textDirection } from '../../../platform/textDirection';
import { clamp } from '../../engine/core/tools';
import { css } from '../helpers/css';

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
  /** Told of each step of a drag. */
  onDrag?: (value: number) => void;
  onDragEnd?: (value: number) => void;

  className?: string;
  focusKey?: string;
  label?: string;
  /** Reads the value to those who do not see it. */
  valueText?: string;
}

const percent = (share: number) => `${share * 100}%`;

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
  onDrag,
  onDragEnd,
  className,
  focusKey,
  label,
  valueText,
}: SliderProps) {
  const track = useRef<HTMLDivElement>(null);
  /** Where it is dragged to. */
  const [dragged, setDragged] = useState<number>();
  /** Where the pointer is. */
  const [pointed, setPointed] = useState<number>();
  const shown = dragged ?? value;

  function valueAt({ clientX, clientY }: PointerEvent): number {
    const { left, bottom, width, height } = track.current?.getBoundingClientRect() ?? new DOMRect();
    if (orientation === 'vertical') return clamp((bottom - clientY) / (height || 1), 0, 1);
    const share = clamp((clientX - left) / (width || 1), 0, 1);
    return textDirection.isRightToLeft ? 1 - share : share;
  }

  const drag = (event: PointerEvent) => {
    const next = valueAt(event);
    setDragged(next);
    onDrag?.(next);
  };
  const drop = (event: PointerEvent) => {
    if (dragged === undefined) return;
    setDragged(undefined);
    onDragEnd?.(valueAt(event));
  };

  useImperativeHandle(ref, () => ({
    nudgeValue(share, isOnTheWay) {
      const next = clamp(shown + share, 0, 1);
      if (isOnTheWay) {
        setDragged(next);
        onDrag?.(next);
      } else {
        setDragged(undefined);
        onDragEnd?.(next);
      }
    },
  }));

  const image = pointed === undefined ? undefined : tooltipImage?.(pointed);
  return (
    <div
      className={css('tk-slider', `tk-slider--${orientation}`, className, {
        'tk-slider--shy': shyScrubber,
        'tk-slider--dragged': dragged !== undefined,
      })}
      data-focus-key={focusKey}
      tabIndex={focusKey ? 0 : undefined}
      role="slider"
      aria-label={label}
      aria-orientation={orientation}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(shown * 100)}
      aria-valuetext={valueText}
      onPointerDown={(event) => {
        if (!draggable || event.button !== 0) return;
        event.currentTarget.setPointerCapture(event.pointerId);
        drag(event);
      }}
      onPointerMove={(event) => {
        setPointed(valueAt(event));
        if (dragged !== undefined) drag(event);
      }}
      onPointerUp={drop}
      onPointerCancel={() => setDragged(undefined)}
      onPointerLeave={() => setPointed(undefined)}
    >
      <div ref={track} className="tk-slider__track">
        <div className="tk-slider__progress" style={{ '--value': shown } as object} />
        {markers.map(({ className, position, size }) => (
          <div
            key={position}
            className={css('tk-slider__marker', className)}
            style={{ insetInlineStart: percent(position), width: percent(size) }}
          />
        ))}
        <div className="tk-slider__scrubber" style={{ '--value': shown } as object} />
        {pointed !== undefined && tooltipLabel && (
          <div className="tk-slider__tooltip" style={{ insetInlineStart: percent(pointed) }}>
            {image && <img src={image} alt="" />}
            <span>{tooltipLabel(pointed)}</span>
          </div>
        )}
      </div>
    </div>
  );
}
