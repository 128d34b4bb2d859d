import { memo } from 'react';
import { FocusableElement } from '../../focus/FocusableElement';
import { FocusKeys } from '../../focus/focusKeys';
import { styles } from './styles';

/** Holds the focus, unseen, while a screen has nothing yet that could have it. */
export const HiddenFocus = memo(() => (
  <FocusableElement focusKey={FocusKeys.HIDDEN_FORCE_FOCUS} isSpare style={styles.hiddenFocus} />
));
