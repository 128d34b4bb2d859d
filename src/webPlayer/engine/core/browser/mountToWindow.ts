import type { Player } from '../Player';

/** Lets developers reach the player and its plugins from the browser's console, until it ends. */
export function mountToWindow(player: Player) {
  const { mountPluginsToWindow, mountToWindow, plugins } = player.getConfig();
  const byName = () => plugins.map(({ name }) => [name, player.getPluginByName(name)]);
  const mounted = {
    ...(mountToWindow && { tavik: player }),
    ...(mountPluginsToWindow && { tavikPlugins: Object.fromEntries(byName()) }),
  };
  Object.assign(window, mounted);
  return () => {
    for (const [name, value] of Object.entries(mounted)) {
      // Another player may have come meanwhile.
      if (Reflect.get(window, name) === value) Reflect.deleteProperty(window, name);
    }
  };
}
