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
      // A button that has the focus is pressed by it, and a dialog hides the picture.
      const isTaken = document.activeElement?.closest('button, [role="dialog"]');
      if (!isShortcutPressed(event, { key: ' ' }) || isTaken) return;
      event.preventDefault();
      if (!event.repeat) controls.togglePlay();
    };
    document.addEventListener('keydown', follow);
    return () => document.removeEventListener('keydown', follow);
  }, [controls, overlayStates]);
  return null;
}
