import { useEffect, useState } from 'react';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { getActiveSceneName } from '../../../navigation/navigator';
import { STACK_NAMES } from '../../../navigation/routes';

/** Whether a press takes a title out of the list. It ends when the viewer leaves the screen. */
export function useEditing(isPossible: boolean) {
  const [isWanted, setWanted] = useState(false);
  const isInFront = useIsScreenFocused();
  useEffect(() => {
    // On some sets, the question about a title is a screen of its own.
    if (!isInFront && getActiveSceneName() !== STACK_NAMES.Alert) setWanted(false);
  }, [isInFront]);
  const isEditing = isPossible && isWanted;
  return {
    isEditing,
    toggleEditing: isPossible ? () => setWanted(!isEditing) : undefined,
  };
}
