import { useEffect } from 'react';
import { usePlayerContext } from '../controls/context/PlayerContext';
import { isShortcutPressed } from '../engine/core/browser/shortcuts';

/**
 * Handles keys that only a computer's keyboard has: Space plays and pauses, Tab displays the controls.
 */
export function Keyboard() {
  const { controls, overlayStates } = usePlayerContext();
  useEffect(() => {
    const handleKey = (event: KeyboardEvent) => {
      // Display the controls, because Tab skips hidden ones.
      if (event.key === 'Tab') overlayStates.activateOverlayTimed();
      // Ignore Space if it presses the focused button, or if a dialog covers the video.
      const isKeyUsed = document.activeElement?.closest('button, [role="dialog"]');
      if (!isShortcutPressed(event, { key: ' ' }) || isKeyUsed) return;
      event.preventDefault();
      if (!event.repeat) controls.togglePlay();
    };
    document.addEventListener('keydown', handleKey);
    return () => document.removeEventListener('keydown', handleKey);
  }, [controls, overlayStates]);
  return null;
}
