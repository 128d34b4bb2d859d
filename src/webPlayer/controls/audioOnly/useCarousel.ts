import { type RefObject, useEffectEvent, useLayoutEffect, useState } from 'react';
import { setFocusRole } from '../../../platform/focusEngine';
import { textDirection } from '../../../platform/textDirection';
import { clamp } from '../../engine/core/tools';

/** How far a press moves the row, and what it leaves free at the end, in pixels. */
const STEP = 100;
const END_GAP = 8;

const atStart = { offset: 0, isAtEnd: false };

/** Moves a row in the window that it is seen through. */
export function useCarousel(row: RefObject<HTMLElement | null>) {
  /** How much of its beginning is out of sight, as a number below 0. */
  const [{ offset, isAtEnd }, setPlace] = useState(atStart);
  const widthOfWindow = () => row.current?.parentElement?.clientWidth ?? 0;
  const lengthOutside = () => (row.current?.scrollWidth ?? 0) - widthOfWindow();

  function moveTo(wanted: number) {
    const length = lengthOutside();
    const lowest = length > 0 ? -(length + END_GAP) : 0;
    const offset = clamp(wanted, lowest, 0);
    setPlace({ offset, isAtEnd: offset === lowest });
  }

  /** The arrows of the remote lead to what is out of sight, too. */
  const show = useEffectEvent(({ offsetLeft, offsetWidth }: HTMLElement) => {
    const { isRightToLeft } = textDirection;
    const start = isRightToLeft ? widthOfWindow() - offsetLeft - offsetWidth : offsetLeft;
    const isOutside = start + offset < 0 || start + offsetWidth + offset > widthOfWindow();
    if (isOutside) moveTo(clamp(offset, -start, widthOfWindow() - start - offsetWidth));
  });
  useLayoutEffect(() => {
    if (row.current) setFocusRole(row.current, { onFocus: (element) => show(element) });
  }, [row]);

  const shift = textDirection.isRightToLeft ? -offset : offset;
  return {
    isAtStart: offset === 0,
    isAtEnd,
    style: { transform: `translateX(${shift}px)` },
    isTooLong: () => lengthOutside() > 0,
    goOn: () => moveTo(offset - STEP),
    goBack: () => moveTo(offset + STEP),
    reset: () => setPlace(atStart),
  };
}
