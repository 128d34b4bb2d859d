/*
 * Renders one row of the context menu, either as a pressable button or as plain text, and defines
 * the props that the menu hands to its options.
 */
import type { ReactNode } from 'react';
import type { Player } from '../../engine/core/Player';
import { Pressable } from '../components/Pressable';
import { css } from '../helpers/css';

export interface ContextMenuItemProps {
  player: Player;
  /**
   * Options call this themselves once their action is done; pressing an item doesn't close the
   * menu by itself.
   */
  close: () => void;
}

interface Props {
  onClick?: () => void;
  /** Whether the item only displays a text and can't be pressed. */
  isLabel?: boolean;
  disabled?: boolean;
  children: ReactNode;
}

export function ContextMenuItem({ onClick, isLabel, disabled, children }: Props) {
  const className = css('tk-context-menu__item', {
    'tk-context-menu__label': isLabel,
    'tk-context-menu__item--disabled': disabled,
  });
  // A label returns before `Pressable` is reached, so its `onClick` is ignored.
  if (isLabel) return <div className={className}>{children}</div>;
  return (
    <Pressable className={className} isDisabled={disabled} onClick={onClick}>
      {children}
    </Pressable>
  );
}

export const ContextMenuIcon = ({ children }: { children: ReactNode }) => (
  <span className="tk-context-menu__item-icon">{children}</span>
);
