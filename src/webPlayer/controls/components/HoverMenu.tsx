import { type ReactNode, useRef } from 'react';
import { css } from '../helpers/css';
import { CheckIcon } from '../icons/icons';
import { Pressable } from './Pressable';
import { useHoverMenu } from './useHoverMenu';

export interface HoverMenuItem {
  label: string;
  onClick: () => void;
  isActive: boolean;
}

export const HoverMenuItems = ({ items }: { items: HoverMenuItem[] }) =>
  items.map(({ label, onClick, isActive }, index) => (
    <Pressable
      // biome-ignore lint/suspicious/noArrayIndexKey: several items may have the same label
      key={index}
      className="tk-menu__item"
      role="menuitemradio"
      aria-checked={isActive}
      onClick={() => onClick()}
    >
      <span className={css('tk-menu__item-active', isActive && 'tk-menu__item-is-active')}>
        <CheckIcon />
      </span>
      <span className="tk-menu__item-label">{label}</span>
    </Pressable>
  ));

export interface HoverMenuProps {
  icon: ReactNode;
  /** Name of the setting that the menu changes, such as "Quality". */
  label?: string;
  className?: string;
}

/** An icon with a menu above it. The menu is open while it has the focus or is under the pointer. */
export function HoverMenu({
  icon,
  label,
  className,
  children,
}: HoverMenuProps & { children: ReactNode }) {
  const root = useRef<HTMLDivElement>(null);
  const { menu, isOpen, focusList } = useHoverMenu(root);
  return (
    <div
      ref={root}
      // Add the class that `MenuCommon` has set on this element, because React would otherwise remove
      // it.
      className={css('tk-menu', className, isOpen && 'tk-menu--active')}
      role="toolbar"
      onMouseEnter={menu.mouseEnter}
      onMouseLeave={menu.mouseLeave}
    >
      <div
        className="tk-menu__content"
        role="menu"
        aria-label={label}
        data-focus-trap="up left right"
      >
        {children}
      </div>
      <Pressable className="tk-menu__icon" label={label} onClick={focusList}>
        {icon}
      </Pressable>
    </div>
  );
}
