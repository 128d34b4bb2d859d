import { View } from 'react-native';
import { FocusableElement } from '../../focus/FocusableElement';
import { FocusKeys } from '../../focus/focusKeys';
import { currentFocusKeyRef } from '../../focus/focusMemory';
import { styles } from './styles';

/** Holds the focus, unseen, while a screen has nothing yet that could have it. */
export function HiddenFocus() {
  if (currentFocusKeyRef.current.startsWith(FocusKeys.SIDE_NAV_BAR)) {
    return <View style={styles.hiddenFocus} />;
  }
  return (
    <FocusableElement focusKey={FocusKeys.HIDDEN_FORCE_FOCUS} isSpare style={styles.hiddenFocus} />
  );
}
