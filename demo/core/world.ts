import { Clock } from './clock';
import { Faults } from './faults';
import { Log } from './log';
import { type DemoSecrets, demoSecrets } from './secrets';
import { Tokens } from './tokens';

/** What one running service holds; tests run several side by side. */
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
 * A value that a family of endpoints keeps for each viewer while the service runs:
 * `const favouritesOf = keptForViewers(() => new Set<number>())`.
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

/** The same for a value that all viewers of one service share. */
export function memoizePerWorld<T>(create: () => T) {
  const worlds = new WeakMap<World, T>();
  return ({ world }: { world: World }): T => {
    const value = worlds.get(world) ?? create();
    worlds.set(world, value);
    return value;
  };
}
