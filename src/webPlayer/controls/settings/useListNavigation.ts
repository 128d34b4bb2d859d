import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { focusedElement, nextFocus, takeFocus } from '../../../platform/focusEngine';
import { onBackKey, onRemoteEvent, type RemoteEvent } from '../../../platform/remote';
import { textDirection } from '../../../platform/textDirection';
import { findBackButton, getOpenerProps } from './items';

interface Options {
  panel: RefObject<HTMLElement | null>;
  isOpen: boolean;
  /** Id of the displayed list, or undefined for the first list. */
  listId?: string;
  /** Returns to the first list. Called if the displayed list has no back button. */
  goToFirstList: () => void;
}

/**
 * Makes the remote navigate between the lists: the right arrow key opens a list, and the left arrow key
 * or the back key returns to the previous list. In right-to-left layouts, the arrow keys are swapped.
 */
export function useListNavigation({ panel, isOpen, listId = '', goToFirstList }: Options) {
  const previousListId = useRef(listId);
  useLayoutEffect(() => {
    if (!panel.current || listId === previousListId.current) return;
    const list = panel.current.querySelector('.tk-settings-menu__sub-menu') ?? panel.current;
    const selectors = [
      `[data-focus-key="${getOpenerProps(previousListId.current).focusKey}"]`,
      '[aria-checked="true"]',
      '.tk-settings-menu__item',
    ];
    previousListId.current = listId;
    const row = selectors.map((one) => list.querySelector<HTMLElement>(one)).find(Boolean);
    if (row) takeFocus(row);
  }, [panel, listId]);

  const goBack = useEffectEvent(() => {
    const backButton = panel.current && findBackButton(panel.current);
    if (backButton) backButton.click();
    else goToFirstList();
  });
  const isInside = listId !== '';
  useLayoutEffect(() => {
    if (!isInside) return;
    return onBackKey(() => {
      goBack();
      return true;
    });
  }, [isInside]);

  const handleKey = useEffectEvent(({ eventType, eventKeyAction, isRepeat }: RemoteEvent) => {
    if (eventKeyAction === 1 || isRepeat) return;
    const [back, forward] = textDirection.isRightToLeft
      ? (['right', 'left'] as const)
      : (['left', 'right'] as const);
    const focused = focusedElement();
    if (eventType === forward && focused?.hasAttribute('aria-haspopup')) focused.click();
    else if (eventType === back && isInside && !nextFocus(back)) goBack();
  });
  useEffect(() => {
    if (isOpen) return onRemoteEvent((event) => handleKey(event));
  }, [isOpen]);
}
