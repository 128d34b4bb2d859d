/*
 * Shows or hides the player's debug overlay and then closes the menu; `debug.enabled` in the
 * configuration unlocks it.
 */
import { ContextMenuItem, type ContextMenuItemProps } from './ContextMenuItem';

export function ToggleStats({ player, close }: ContextMenuItemProps) {
  const toggle = () => {
    player.toggleDebugOverlay();
    close();
  };
  return (
    <ContextMenuItem disabled={!player.getConfig().debug.enabled} onClick={toggle}>
      Toggle Stats
    </ContextMenuItem>
  );
}
