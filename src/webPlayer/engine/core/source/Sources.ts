import { SourceTypes } from '../constants';
import type { Player } from '../Player';
import type { ResolvedSource, Source } from '../types';

/**
 * Finds the URLs of videos. The player calls `prepare` to choose a handler, and then the handler calls
 * `resolve`, which uses the result of `prepare` unless the URL is about to expire.
 */
export class Sources {
  private readonly prepared = new WeakMap<Source, ResolvedSource>();

  constructor(private readonly player: Player) {}

  async prepare(source: Source): Promise<ResolvedSource> {
    const resolved = await this.requestSource(source);
    this.prepared.set(source, resolved);
    return resolved;
  }

  async resolve(source: Source): Promise<ResolvedSource> {
    const prepared = this.prepared.get(source);
    this.prepared.delete(source);
    return prepared && this.getTimeLeft(prepared) > 0 ? prepared : this.requestSource(source);
  }

  private getTimeLeft({ expiry = Number.POSITIVE_INFINITY }: ResolvedSource) {
    return expiry - this.player.getConfig().sourceExpiryThreshold - Date.now();
  }

  private async requestSource(source: Source): Promise<ResolvedSource> {
    if (source.sourceType !== SourceTypes.RESOLVABLE) return source;
    const { resolutionType, id, customData } = source;
    const { sourceResolvers } = this.player.getConfig();
    const resolver = sourceResolvers.find((one) => one.resolutionType === resolutionType);
    if (!resolver)
      throw new Error(`No source resolver is configured for the type ${resolutionType}`);
    return resolver.resolveSource(id, customData as never, { player: this.player });
  }
}
