import type { ReactNode } from 'react';
import { FocusableElement } from '../../focus/FocusableElement';

/**
 * A text that can have the focus, for screens without any other control. On such a screen, the focus
 * would otherwise stay in the menu, where the back key leaves the account area.
 */
export const FocusableText = ({ children }: { children: ReactNode }) => (
  <FocusableElement disableZoom>{() => children}</FocusableElement>
);
