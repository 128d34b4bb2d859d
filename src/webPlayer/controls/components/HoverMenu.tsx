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
      // biome-ignore lint/suspicious/noArrayIndexKey: several may have the same label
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
  /** What can be chosen here. */
  label?: string;
  className?: string;
}

/** An icon, above which a list stands while the pointer or the focus is there. */
export function HoverMenu({
  icon,
  label,
  className,
  children,
}: HoverMenuProps & { children: ReactNode }) {
  const root = useRef<HTMLDivElement>(null);
  const { menu, isOpen, enter } = useHoverMenu(root);
  return (
    <div
      ref={root}
      // Else React would write over the class that opened it.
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
      <Pressable className="tk-menu__icon" label={label} onClick={enter}>
        {icon}
      </Pressable>
    </div>
  );
}
