import { useEffect, useState } from 'react';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { getActiveSceneName } from '../../../navigation/navigator';
import { STACK_NAMES } from '../../../navigation/routes';

/**
 * Returns whether the viewer is editing a watchlist, and a function that starts or ends editing. While
 * editing, a press on a title removes it after a confirmation.
 */
export function useEditing(isPossible: boolean) {
  const [isEnabled, setEnabled] = useState(false);
  const isFocused = useIsScreenFocused();
  useEffect(() => {
    // Stop editing when the viewer opens another screen. Ignore the dialog that confirms a removal,
    // which is a separate screen on some devices.
    if (!isFocused && getActiveSceneName() !== STACK_NAMES.Alert) setEnabled(false);
  }, [isFocused]);
  const isEditing = isPossible && isEnabled;
  return {
    isEditing,
    toggleEditing: isPossible ? () => setEnabled(!isEditing) : undefined,
  };
}
