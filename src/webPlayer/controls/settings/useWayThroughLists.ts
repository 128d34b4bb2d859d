import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { focusedElement, nextFocus, takeFocus } from '../../../platform/focusEngine';
import { onBackKey, onRemoteEvent, type RemoteEvent } from '../../../platform/remote';
import { textDirection } from '../../../platform/textDirection';
import { findWayBack, leadingTo } from './items';

interface Place {
  panel: RefObject<HTMLElement | null>;
  isOpen: boolean;
  /** What led to the list that is shown; nothing for the first one. */
  place?: string;
  /** Leads from a list that has no heading to the first one. */
  leave: () => void;
}

/** Has the remote lead from list to list: into each entry and, step by step, back out of it. */
export function useWayThroughLists({ panel, isOpen, place = '', leave }: Place) {
  const placeBefore = useRef(place);
  useLayoutEffect(() => {
    if (!panel.current || place === placeBefore.current) return;
    const list = panel.current.querySelector('.tk-settings-menu__sub-menu') ?? panel.current;
    const wanted = [
      `[data-focus-key="${leadingTo(placeBefore.current).focusKey}"]`,
      '[aria-checked="true"]',
      '.tk-settings-menu__item',
    ];
    placeBefore.current = place;
    const row = wanted.map((one) => list.querySelector<HTMLElement>(one)).find(Boolean);
    if (row) takeFocus(row);
  }, [panel, place]);

  const goBack = useEffectEvent(() => {
    const wayBack = panel.current && findWayBack(panel.current);
    if (wayBack) wayBack.click();
    else leave();
  });
  const isInside = place !== '';
  useLayoutEffect(() => {
    if (!isInside) return;
    return onBackKey(() => {
      goBack();
      return true;
    });
  }, [isInside]);

  const follow = useEffectEvent(({ eventType, eventKeyAction, isRepeat }: RemoteEvent) => {
    if (eventKeyAction === 1 || isRepeat) return;
    const [back, ahead] = textDirection.isRightToLeft
      ? (['right', 'left'] as const)
      : (['left', 'right'] as const);
    const focused = focusedElement();
    if (eventType === ahead && focused?.hasAttribute('aria-haspopup')) focused.click();
    else if (eventType === back && isInside && !nextFocus(back)) goBack();
  });
  useEffect(() => {
    if (isOpen) return onRemoteEvent((event) => follow(event));
  }, [isOpen]);
}
