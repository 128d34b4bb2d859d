import type { RefObject } from 'react';

const ACTIVE = 'tk-menu--active';

/** Milliseconds for which a menu stays that the pointer has left: it may cut a corner. */
const CLOSE_DELAY = 500;

/** Opens and closes a menu. At most one on the page is open. */
export class MenuCommon {
  private closing?: ReturnType<typeof setTimeout>;

  constructor(private readonly root: RefObject<HTMLElement | null>) {}

  get isOpen() {
    return this.root.current?.classList.contains(ACTIVE) ?? false;
  }

  readonly mouseEnter = () => {
    clearTimeout(this.closing);
    for (const other of document.querySelectorAll(`.${ACTIVE}`)) {
      if (other !== this.root.current) other.classList.remove(ACTIVE);
    }
    this.root.current?.classList.add(ACTIVE);
  };

  readonly mouseLeave = () => {
    clearTimeout(this.closing);
    this.closing = setTimeout(this.closeMenu, CLOSE_DELAY);
  };

  readonly closeMenu = () => {
    clearTimeout(this.closing);
    this.root.current?.classList.remove(ACTIVE);
  };
}
