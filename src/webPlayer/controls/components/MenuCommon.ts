import type { RefObject } from 'react';

const ACTIVE = 'tk-menu--active';

/**
 * Time for which a menu stays open after the pointer has left it, in milliseconds. On its way to an
 * item, the pointer may be outside of the menu for a moment.
 */
const CLOSE_DELAY_MS = 500;

/** Opens and closes a menu. Opening it closes any other menu on the page. */
export class MenuCommon {
  private closeTimer?: ReturnType<typeof setTimeout>;

  constructor(private readonly root: RefObject<HTMLElement | null>) {}

  get isOpen() {
    return this.root.current?.classList.contains(ACTIVE) ?? false;
  }

  readonly mouseEnter = () => {
    clearTimeout(this.closeTimer);
    for (const other of document.querySelectorAll(`.${ACTIVE}`)) {
      if (other !== this.root.current) other.classList.remove(ACTIVE);
    }
    this.root.current?.classList.add(ACTIVE);
  };

  readonly mouseLeave = () => {
    clearTimeout(this.closeTimer);
    this.closeTimer = setTimeout(this.closeMenu, CLOSE_DELAY_MS);
  };

  readonly closeMenu = () => {
    clearTimeout(this.closeTimer);
    this.root.current?.classList.remove(ACTIVE);
  };
}
