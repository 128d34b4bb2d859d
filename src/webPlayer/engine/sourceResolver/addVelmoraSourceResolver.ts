import { addConfig } from '../core/config';
import { createVelmoraSourceResolver, type ResolverOptions } from './createVelmoraSourceResolver';

/** Lets a player play the service's videos by their ids. */
export const addVelmoraSourceResolver = (options?: ResolverOptions) =>
  addConfig({ sourceResolvers: [createVelmoraSourceResolver(options)] });
