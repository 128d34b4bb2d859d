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
  /** What is clicked; the player's own element unless given. */
  targetElementQuerySelector?: string;
  options?: ComponentType<ContextMenuItemProps>[];
}

/** Between the menu and the edge of the picture, in pixels. */
const MARGIN = 8;

/** Has its corner at the pointer, as far as there is room. */
function placeAt(menu: HTMLElement, { clientX, clientY }: MouseEvent) {
  const around = menu.offsetParent?.getBoundingClientRect() ?? new DOMRect();
  const own = menu.getBoundingClientRect();
  const left = clamp(clientX - around.left, 0, around.width - own.width - MARGIN);
  const top = clamp(clientY - around.top, 0, around.height - own.height - MARGIN);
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
      // Whoever wants the browser's own menu clicks once more.
      if (isOpen || !menu.current) return;
      event.preventDefault();
      placeAt(menu.current, event);
    };
    target.addEventListener('contextmenu', toggle);
    // Its place may be outside of the picture now.
    player.on(EventTypes.RESIZE, close);
    return () => {
      player.off(EventTypes.RESIZE, close);
      target.removeEventListener('contextmenu', toggle);
    };
  }, [player, targetElementQuerySelector, isOpen, close]);

  return (
    <div ref={menu} className={css('tk-context-menu', isOpen && 'tk-context-menu--in')}>
      {options.map((Item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: components have no names that hold in a build
        <Item key={index} player={player} close={close} />
      ))}
      <ContextMenuItem isLabel>Powered by Tavik v{player.getVersion()}</ContextMenuItem>
    </div>
  );
}

/** For support and tests, on a right click. */
export const ContextMenu = ({ player, ...props }: Props) =>
  player ? <OpenableMenu player={player} {...props} /> : null;

export const ConnectedContextMenu = (props: Props) => (
  <ContextMenu player={usePlayerContext().player} {...props} />
);
