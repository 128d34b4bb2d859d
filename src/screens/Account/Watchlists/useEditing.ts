import { useEffect, useState } from 'react';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { getActiveSceneName } from '../../../navigation/navigator';
import { STACK_NAMES } from '../../../navigation/routes';

/**
 * Returns whether the viewer is editing a watchlist, which means removing titles, and a function that
 * starts or ends editing. The function is undefined if the viewer can't edit the watchlist.
 */
export function useEditing(isPossible: boolean) {
  const [isEnabled, setEnabled] = useState(false);
  const isFocused = useIsScreenFocused();
  useEffect(() => {
    // Stop editing when the viewer opens another screen. Continue while the viewer confirms a removal:
    // this dialog is a separate screen on some devices.
    if (!isFocused && getActiveSceneName() !== STACK_NAMES.Alert) setEnabled(false);
  }, [isFocused]);
  const isEditing = isPossible && isEnabled;
  return {
    isEditing,
    toggleEditing: isPossible ? () => setEnabled(!isEditing) : undefined,
  };
}
