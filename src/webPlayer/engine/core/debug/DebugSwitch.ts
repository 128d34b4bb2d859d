import { isShortcutPressed } from '../browser/shortcuts';
import { webStorage } from '../browser/webStorage';
import type { Player } from '../Player';
import { errorToString } from '../tools';
import type { DebugOverlay } from './DebugOverlay';

/**
 * Opens and closes the debug overlay. An overlay that was left open opens again with the next player,
 * even after the page has been reloaded.
 */
export class DebugSwitch {
  private isOpen = false;
  private overlay?: DebugOverlay;

  constructor(private readonly player: Player) {
    document.addEventListener('keydown', this.handleKey);
    if (webStorage.get(this.config.localStorageKey)) this.toggle();
  }

  private get config() {
    return this.player.getConfig().debug;
  }

  private readonly handleKey = (event: KeyboardEvent) => {
    if (isShortcutPressed(event, this.config.shortcut)) this.toggle();
  };

  toggle() {
    if (!this.config.enabled) return;
    this.isOpen = !this.isOpen;
    const { localStorageKey } = this.config;
    if (this.isOpen) webStorage.set(localStorageKey, 'open');
    else webStorage.remove(localStorageKey);
    this.update();
  }

  destroy() {
    document.removeEventListener('keydown', this.handleKey);
    this.isOpen = false;
    this.update();
  }

  private async update() {
    this.overlay?.close();
    this.overlay = undefined;
    if (!this.isOpen) return;
    try {
      const { DebugOverlay } = await import('./DebugOverlay');
      // Check again after the import: the overlay may have been closed, or closed and opened again.
      if (this.isOpen) this.overlay ??= new DebugOverlay(this.player);
    } catch (error) {
      const { log } = this.player.getServices();
      log.createLogger('Debug').warn(`The overlay cannot be shown: ${errorToString(error)}`);
    }
  }
}
