import type { PluginDefinition } from './config';
import type { Player } from './Player';

/** The plugins of a player, in the order of its configuration. */
export class Plugins {
  private readonly plugins: { name: string; plugin: object }[] = [];

  /** One plugin may look for those before it. */
  build(definitions: PluginDefinition[], player: Player) {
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
