import type { ReactNode } from 'react';
import { FocusableElement } from '../../focus/FocusableElement';

/**
 * Has the focus on a page that says no more than that there is nothing, and is heard as that text.
 * Otherwise the focus would stay in the menu, from where the back key leaves the account.
 */
export const NothingToPress = ({ children }: { children: ReactNode }) => (
  <FocusableElement disableZoom>{() => children}</FocusableElement>
);
