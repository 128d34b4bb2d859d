import type { ReactNode } from 'react';
import { FocusableElement } from '../../focus/FocusableElement';

/**
 * A text that can have the focus, for screens without any other control. Screen readers announce the
 * text. Without a control on the screen, the focus would stay in the menu, where the Back key leaves
 * the account area.
 */
export const FocusableText = ({ children }: { children: ReactNode }) => (
  <FocusableElement disableZoom>{() => children}</FocusableElement>
);
