import { useEffect, useState } from 'react';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { getActiveSceneName } from '../../../navigation/navigator';
import { STACK_NAMES } from '../../../navigation/routes';

/**
 * Returns whether the viewer is editing a watchlist. A press on a title then removes it. Editing ends
 * when the viewer leaves the screen.
 */
export function useEditing(isPossible: boolean) {
  const [isEnabled, setEnabled] = useState(false);
  const isFocused = useIsScreenFocused();
  useEffect(() => {
    // Continue editing while the viewer confirms a removal: on some devices, the dialog is a screen of
    // its own.
    if (!isFocused && getActiveSceneName() !== STACK_NAMES.Alert) setEnabled(false);
  }, [isFocused]);
  const isEditing = isPossible && isEnabled;
  return {
    isEditing,
    toggleEditing: isPossible ? () => setEnabled(!isEditing) : undefined,
  };
}
