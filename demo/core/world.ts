import { Clock } from './clock';
import { Faults } from './faults';
import { Log } from './log';
import { type DemoSecrets, demoSecrets } from './secrets';
import { Tokens } from './tokens';

/** The state of one running demo service. Tests run several services at the same time. */
export class World {
  readonly clock = new Clock();
  readonly faults = new Faults();
  readonly log = new Log();
  readonly tokens: Tokens;

  constructor(readonly secrets: DemoSecrets = demoSecrets()) {
    this.tokens = new Tokens(secrets.tokens, this.clock);
  }
}

/**
 * Returns a function that looks up the value of an account or a guest, which is kept in memory while
 * the service runs. `create` returns the initial value. Example:
 * `const playbacksOf = memoizePerViewer(() => new Map<string, number>())`.
 */
export function memoizePerViewer<T>(create: () => T) {
  const valuesOf = memoizePerWorld(() => new Map<string, T>());
  return ({ world, viewer }: { world: World; viewer: { sub: string } }): T => {
    const values = valuesOf({ world });
    const value = values.get(viewer.sub) ?? create();
    values.set(viewer.sub, value);
    return value;
  };
}

/** Like `memoizePerViewer`, but with one value for all accounts and guests of a service. */
export function memoizePerWorld<T>(create: () => T) {
  const worlds = new WeakMap<World, T>();
  return ({ world }: { world: World }): T => {
    const value = worlds.get(world) ?? create();
    worlds.set(world, value);
    return value;
  };
}
