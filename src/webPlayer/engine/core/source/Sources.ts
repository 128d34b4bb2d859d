import { SourceTypes } from '../constants';
import type { Player } from '../Player';
import type { ResolvedSource, Source } from '../types';

/**
 * Finds out where sources are. The player has to know it before it can choose a handler, and the
 * handler asks once more: it gets the same answer while that is fresh.
 */
export class Sources {
  private readonly prepared = new WeakMap<Source, ResolvedSource>();

  constructor(private readonly player: Player) {}

  async prepare(source: Source): Promise<ResolvedSource> {
    const resolved = await this.ask(source);
    this.prepared.set(source, resolved);
    return resolved;
  }

  async resolve(source: Source): Promise<ResolvedSource> {
    const prepared = this.prepared.get(source);
    this.prepared.delete(source);
    return prepared && this.timeLeft(prepared) > 0 ? prepared : this.ask(source);
  }

  private timeLeft({ expiry = Number.POSITIVE_INFINITY }: ResolvedSource) {
    return expiry - this.player.getConfig().sourceExpiryThreshold - Date.now();
  }

  private async ask(source: Source): Promise<ResolvedSource> {
    if (source.sourceType !== SourceTypes.RESOLVABLE) return source;
    const { resolutionType, id, customData } = source;
    const { sourceResolvers } = this.player.getConfig();
    const resolver = sourceResolvers.find((one) => one.resolutionType === resolutionType);
    if (!resolver) throw new Error(`Nobody resolves sources of the type ${resolutionType}`);
    return resolver.resolveSource(id, customData as never, { player: this.player });
  }
}
