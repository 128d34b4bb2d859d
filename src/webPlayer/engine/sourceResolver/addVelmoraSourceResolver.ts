import { addConfig } from '../core/config';
import { createVelmoraSourceResolver, type ResolverOptions } from './createVelmoraSourceResolver';

/** Returns a configuration that lets a player play videos of the service by their ids. */
export const addVelmoraSourceResolver = (options?: ResolverOptions) =>
  addConfig({ sourceResolvers: [createVelmoraSourceResolver(options)] });
