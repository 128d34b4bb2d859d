import { SourceTypes, VELMORA_RESOLVABLE_SOURCE } from '../core/constants';
import type { ResolvableSource } from '../core/types';
import type { VelmoraCustomData } from './types';

/** Stands for one of the service's videos until the player finds out where it is. */
export const createVelmoraSource = (
  id: string,
  customData: VelmoraCustomData = {},
): ResolvableSource<VelmoraCustomData> => ({
  sourceType: SourceTypes.RESOLVABLE,
  resolutionType: VELMORA_RESOLVABLE_SOURCE,
  id,
  customData,
});
