import type { PluginDefinition } from './config';
import type { Player } from './Player';

/** Creates the plugins of a player, and finds them by name or type. */
export class Plugins {
  private readonly plugins: { name: string; plugin: object }[] = [];

  /**
   * Creates the plugins in the order of the configuration. The constructor of a plugin can use the
   * plugins that are configured before it.
   */
  create(definitions: PluginDefinition[], player: Player) {
    for (const { name, Plugin, config } of definitions) {
      this.plugins.push({ name, plugin: new Plugin(player, config as never) });
    }
  }

  find = <Plugin extends object>(guard: (plugin: object) => plugin is Plugin) =>
    this.plugins.map(({ plugin }) => plugin).find(guard);

  byName = (name: string): object | undefined =>
    this.plugins.find((one) => one.name === name)?.plugin;

  byType = <Plugin extends object>(Type: new (...given: never[]) => Plugin) =>
    this.find((plugin): plugin is Plugin => plugin instanceof Type);
}
