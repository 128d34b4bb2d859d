import { useEffect, useEffectEvent, useRef } from 'react';
import { TVEventActions } from '../../focus/remoteKeys';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { onRemoteEvent, type RemoteEvent } from '../../platform/remote';
import { far, near } from './layout';

interface Slides {
  activeSlideIndex: number;
  heroLength: number;
  /** How many buttons the active one has. */
  buttonCount: number;
  onSelectSlide: (index: number) => void;
}

/** A press that comes sooner was made before the viewer saw what the last one did. */
const SETTLING = 200;

/** Beyond the last button comes the next slide, before the first one the slide before. */
export function useHeroKeys({ activeSlideIndex, heroLength, buttonCount, onSelectSlide }: Slides) {
  const isListening = useIsScreenFocused() && heroLength > 1;
  const focusedButton = useRef<number>(undefined);
  const changedAt = useRef(0);
  const heldKey = useRef<string>(undefined);

  const follow = useEffectEvent(({ eventType, eventKeyAction }: RemoteEvent) => {
    const isHeld = heldKey.current === eventType;
    heldKey.current = eventKeyAction === TVEventActions.UP ? undefined : eventType;
    if (isHeld || eventKeyAction === TVEventActions.UP) return;
    if (performance.now() - changedAt.current < SETTLING) return;

    const button = focusedButton.current;
    let next = activeSlideIndex;
    if (eventType === far && button === buttonCount - 1) next++;
    if (eventType === near && button === 0) next--;
    if (next === activeSlideIndex || next < 0 || next === heroLength) return;
    changedAt.current = performance.now();
    onSelectSlide(next);
  });
  useEffect(() => (isListening ? onRemoteEvent(follow) : undefined), [isListening]);

  return function followFocus(button: number, hasFocus: boolean) {
    if (hasFocus) {
      focusedButton.current = button;
      changedAt.current = performance.now();
    } else if (focusedButton.current === button) focusedButton.current = undefined;
  };
}
