import type { PlayerConfigFragment } from '../../src/webPlayer/engine/core/config';
import { EventTypes, type PlayerEvents } from '../../src/webPlayer/engine/core/events';
import { Player } from '../../src/webPlayer/engine/core/Player';

/** A function that makes a part of the configuration: the file, its name there, and what it is given. */
export type Package = [file: string, name: string, ...given: unknown[]];

/** What the player told so far. */
export const told: { type: keyof PlayerEvents; payload: unknown }[] = [];

/** A player on an element of its own that fills the page. */
export async function open(packages: Package[], config: PlayerConfigFragment = {}) {
  const fragments = packages.map(async ([file, name, ...given]) => {
    const module = await import(/* @vite-ignore */ `/src/webPlayer/engine/${file}.ts`);
    return module[name](...given) as PlayerConfigFragment;
  });
  document.body.innerHTML = '<div id="videoplayer" style="position: fixed; inset: 0"></div>';
  const player = new Player('videoplayer', [...(await Promise.all(fragments)), config]);
  player.createSubscriptionContext().on(Object.values(EventTypes), (type, payload) => {
    // A handler is too much to be sent to the test: all of its engine hangs on it.
    const isHandler = payload && 'handler' in payload;
    told.push({ type, payload: isHandler ? undefined : payload });
  });
  return player;
}
