import type { PlayerConfigFragment } from '../../src/webPlayer/engine/core/config';
import { EventTypes, type PlayerEvents } from '../../src/webPlayer/engine/core/events';
import { Player } from '../../src/webPlayer/engine/core/Player';

/**
 * A call of a function that returns a part of the player's configuration. The file is relative to
 * `src/webPlayer/engine/`.
 */
export type Package = [file: string, functionName: string, ...args: unknown[]];

/** The player's events so far. */
export const events: { type: keyof PlayerEvents; payload: unknown }[] = [];

/** Creates a web player that fills the page. */
export async function open(packages: Package[], config: PlayerConfigFragment = {}) {
  const fragments = packages.map(async ([file, name, ...args]) => {
    const module = await import(/* @vite-ignore */ `/src/webPlayer/engine/${file}.ts`);
    return module[name](...args) as PlayerConfigFragment;
  });
  document.body.innerHTML = '<div id="videoplayer" style="position: fixed; inset: 0"></div>';
  const player = new Player('videoplayer', [...(await Promise.all(fragments)), config]);
  player.createSubscriptionContext().on(Object.values(EventTypes), (type, payload) => {
    // Leave out handlers: they refer to their whole streaming engine, which can't be sent to the test.
    const isHandler = payload && 'handler' in payload;
    events.push({ type, payload: isHandler ? undefined : payload });
  });
  return player;
}
