import { useEffect } from 'react';
import { usePlayerContext } from '../controls/context/PlayerContext';
import { isShortcutPressed } from '../engine/core/browser/shortcuts';

/** The keys that no remote has. */
export function Keyboard() {
  const { controls, overlayStates } = usePlayerContext();
  useEffect(() => {
    const follow = (event: KeyboardEvent) => {
      // It passes over what is hidden.
      if (event.key === 'Tab') overlayStates.activateOverlayTimed();
      // A button that has the focus is pressed by it.
      const isOnButton = document.activeElement?.matches('button');
      if (!isShortcutPressed(event, { key: ' ' }) || isOnButton) return;
      event.preventDefault();
      if (!event.repeat) controls.togglePlay();
    };
    document.addEventListener('keydown', follow);
    return () => document.removeEventListener('keydown', follow);
  }, [controls, overlayStates]);
  return null;
}
