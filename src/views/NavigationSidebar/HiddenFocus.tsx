import { memo } from 'react';
import type { View } from 'react-native';
import { FocusableElement } from '../../focus/FocusableElement';
import { FocusKeys } from '../../focus/focusKeys';
import { useIsRTL } from '../../localisation/context';
import { SIDEBAR_FIRST_TAB_KEY, useNodeContext } from './NodeContext';
import { styles } from './styles';

/** Holds the focus, unseen, while a screen has nothing yet that could have it. */
export const HiddenFocus = memo(({ entrance }: { entrance?: View | null }) => {
  // The way to the menu is open all the same.
  const firstTab = useNodeContext().getNode(SIDEBAR_FIRST_TAB_KEY);
  const tab = entrance ?? firstTab;
  const toMenu = useIsRTL() ? { nextFocusRight: tab } : { nextFocusLeft: tab };
  return (
    <FocusableElement
      focusKey={FocusKeys.HIDDEN_FORCE_FOCUS}
      isSpare
      style={styles.hiddenFocus}
      containerStyle={styles.hiddenFocus}
      // Who is impatient would end among the tabs, and the screen could no longer take the focus.
      nextFocusUp="self"
      nextFocusDown="self"
      {...toMenu}
    />
  );
});
