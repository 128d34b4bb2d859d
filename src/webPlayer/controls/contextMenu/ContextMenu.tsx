import { type ComponentType, useCallback, useEffect, useRef, useState } from 'react';
import { EventTypes } from '../../engine/core/events';
import type { Player } from '../../engine/core/Player';
import { clamp } from '../../engine/core/tools';
import { usePlayerContext } from '../context/PlayerContext';
import { useOpenMenu } from '../core/useOpenMenu';
import { useOutsideClick } from '../core/useOutsideClick';
import { useScrollable } from '../core/useScrollable';
import { css } from '../helpers/css';
import { ContextMenuItem, type ContextMenuItemProps } from './ContextMenuItem';
import { CopyImaStreamId } from './CopyImaStreamId';
import { CopyStreamUrl } from './CopyStreamUrl';
import { LoopVideo } from './LoopVideo';
import { ToggleStats } from './ToggleStats';

export const DEFAULT_OPTIONS: ComponentType<ContextMenuItemProps>[] = [
  CopyStreamUrl,
  LoopVideo,
  ToggleStats,
  CopyImaStreamId,
];

interface Props {
  player?: Player;
  /** Selects the element on which a right click opens the menu. By default, this is the player. */
  targetElementQuerySelector?: string;
  options?: ComponentType<ContextMenuItemProps>[];
}

/** Space between the menu and the edge of the player, in pixels. */
const MARGIN = 8;

/** Places the menu at the pointer, or as near as possible inside the player. */
function placeAt(menu: HTMLElement, { clientX, clientY }: MouseEvent) {
  const playerBox = menu.offsetParent?.getBoundingClientRect() ?? new DOMRect();
  const menuBox = menu.getBoundingClientRect();
  const left = clamp(clientX - playerBox.left, 0, playerBox.width - menuBox.width - MARGIN);
  const top = clamp(clientY - playerBox.top, 0, playerBox.height - menuBox.height - MARGIN);
  Object.assign(menu.style, { left: `${left}px`, top: `${top}px` });
}

function OpenableMenu({
  player,
  targetElementQuerySelector,
  options = DEFAULT_OPTIONS,
}: Props & { player: Player }) {
  const menu = useRef<HTMLDivElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  const close = useCallback(() => setIsOpen(false), []);
  useOpenMenu(menu, isOpen, close);
  useOutsideClick(isOpen, (clicked) => menu.current?.contains(clicked), close);
  useScrollable({ parentElement: player.getRootElement(), targetElement: menu }, [isOpen]);

  useEffect(() => {
    const target = targetElementQuerySelector
      ? document.querySelector<HTMLElement>(targetElementQuerySelector)
      : player.getRootElement();
    if (!target) return;
    const toggle = (event: MouseEvent) => {
      setIsOpen(!isOpen);
      // Let the browser open its own menu on the second right click.
      if (isOpen || !menu.current) return;
      event.preventDefault();
      placeAt(menu.current, event);
    };
    target.addEventListener('contextmenu', toggle);
    // Close the menu when the player is resized: the menu could be outside of the player.
    player.on(EventTypes.RESIZE, close);
    return () => {
      player.off(EventTypes.RESIZE, close);
      target.removeEventListener('contextmenu', toggle);
    };
  }, [player, targetElementQuerySelector, isOpen, close]);

  return (
    <div ref={menu} className={css('tk-context-menu', isOpen && 'tk-context-menu--in')}>
      {options.map((Item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a minified build changes the names of components
        <Item key={index} player={player} close={close} />
      ))}
      <ContextMenuItem isLabel>Powered by Tavik v{player.getVersion()}</ContextMenuItem>
    </div>
  );
}

/** The menu for support staff and testers. A right click on the player opens it. */
export const ContextMenu = ({ player, ...props }: Props) =>
  player ? <OpenableMenu player={player} {...props} /> : null;

export const ConnectedContextMenu = (props: Props) => (
  <ContextMenu player={usePlayerContext().player} {...props} />
);
