import type { Player } from '../Player';

/**
 * Makes the player and its plugins available in the browser's console, if the player's configuration
 * enables that. Returns a function that removes them.
 */
export function mountToWindow(player: Player) {
  const { mountPluginsToWindow, mountToWindow, plugins } = player.getConfig();
  const getPluginEntries = () => plugins.map(({ name }) => [name, player.getPluginByName(name)]);
  const mounted = {
    ...(mountToWindow && { tavik: player }),
    ...(mountPluginsToWindow && { tavikPlugins: Object.fromEntries(getPluginEntries()) }),
  };
  Object.assign(window, mounted);
  return () => {
    for (const [name, value] of Object.entries(mounted)) {
      // Remove only the values of this player: a newer player may have replaced them.
      if (Reflect.get(window, name) === value) Reflect.deleteProperty(window, name);
    }
  };
}
