import { useEffect, useEffectEvent, useRef } from 'react';
import { TVEventActions } from '../../focus/remoteKeys';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { onRemoteEvent, type RemoteEvent } from '../../platform/remote';
import { endSide, startSide } from './layout';

interface Slides {
  activeSlideIndex: number;
  heroLength: number;
  /** Number of buttons on the current slide. */
  buttonCount: number;
  onSelectSlide: (index: number) => void;
}

/**
 * Time in milliseconds after a change of the slide or of the focused button. Key presses during this
 * time don't select another slide, because the viewer may not have seen the change yet.
 */
const REACTION_TIME_MS = 200;

/**
 * Selects another slide when the viewer moves beyond the first or the last button. Call the returned
 * function when a button gets or loses the focus.
 */
export function useHeroKeys({ activeSlideIndex, heroLength, buttonCount, onSelectSlide }: Slides) {
  const isListening = useIsScreenFocused() && heroLength > 1;
  const focusedButton = useRef<number>(undefined);
  const lastChangeTime = useRef(0);
  const heldKey = useRef<string>(undefined);

  const handleKey = useEffectEvent(({ eventType, eventKeyAction }: RemoteEvent) => {
    const isHeld = heldKey.current === eventType;
    heldKey.current = eventKeyAction === TVEventActions.UP ? undefined : eventType;
    if (isHeld || eventKeyAction === TVEventActions.UP) return;
    if (performance.now() - lastChangeTime.current < REACTION_TIME_MS) return;

    const button = focusedButton.current;
    let next = activeSlideIndex;
    if (eventType === endSide && button === buttonCount - 1) next++;
    if (eventType === startSide && button === 0) next--;
    if (next === activeSlideIndex || next < 0 || next === heroLength) return;
    lastChangeTime.current = performance.now();
    onSelectSlide(next);
  });
  useEffect(() => (isListening ? onRemoteEvent(handleKey) : undefined), [isListening]);

  return function handleButtonFocus(button: number, hasFocus: boolean) {
    if (hasFocus) {
      focusedButton.current = button;
      lastChangeTime.current = performance.now();
    } else if (focusedButton.current === button) focusedButton.current = undefined;
  };
}
