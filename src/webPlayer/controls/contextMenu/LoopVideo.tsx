/*
 * Restarts the video at each ENDED event while the viewer has looping switched on. The choice
 * lives in this component's state, so it lasts while the item stays mounted, even with the menu
 * closed.
 */
import { useEffect, useState } from 'react';
import { noop } from '../../../foundation/values';
import { EventTypes } from '../../engine/core/events';
import { CheckIcon } from '../icons/icons';
import { ContextMenuIcon, ContextMenuItem, type ContextMenuItemProps } from './ContextMenuItem';

export function LoopVideo({ player, close }: ContextMenuItemProps) {
  const [isLooping, setIsLooping] = useState(false);
  useEffect(() => {
    if (!isLooping) return;
    // Ignore the rejection: the player also reports the failure as an event.
    const playAgain = () => void player.play().catch(noop);
    player.on(EventTypes.ENDED, playAgain);
    return () => void player.off(EventTypes.ENDED, playAgain);
  }, [player, isLooping]);

  // This has to follow the hooks, because React needs the same hooks in each render.
  if (player.getIsLive()) return null;
  const toggle = () => {
    setIsLooping(!isLooping);
    close();
  };
  return (
    <ContextMenuItem onClick={toggle}>
      Loop video
      {isLooping && (
        <ContextMenuIcon>
          <CheckIcon />
        </ContextMenuIcon>
      )}
    </ContextMenuItem>
  );
}
