import { memo } from 'react';
import type { View } from 'react-native';
import { FocusableElement } from '../../focus/FocusableElement';
import { FocusKeys } from '../../focus/focusKeys';
import { useIsRTL } from '../../localisation/context';
import { SIDEBAR_FIRST_TAB_KEY, useNodeContext } from './NodeContext';
import { styles } from './styles';

/** An invisible control that has the focus while the current screen has no control yet. */
export const HiddenFocus = memo(({ entryTab }: { entryTab?: View | null }) => {
  // Without an `entryTab`, use the first tab, so that the viewer can open the menu while the screen is
  // loading.
  const firstTab = useNodeContext().getNode(SIDEBAR_FIRST_TAB_KEY);
  const tab = entryTab ?? firstTab;
  const toMenu = useIsRTL() ? { nextFocusRight: tab } : { nextFocusLeft: tab };
  return (
    <FocusableElement
      focusKey={FocusKeys.HIDDEN_FORCE_FOCUS}
      isSpare
      style={styles.hiddenFocus}
      containerStyle={styles.hiddenFocus}
      // Ignore the up and down keys. They would move the focus into the menu while the screen is
      // loading.
      nextFocusUp="self"
      nextFocusDown="self"
      {...toMenu}
    />
  );
});
