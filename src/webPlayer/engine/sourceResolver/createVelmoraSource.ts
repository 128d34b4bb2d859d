import { SourceTypes, VELMORA_RESOLVABLE_SOURCE } from '../core/constants';
import type { ResolvableSource } from '../core/types';
import type { VelmoraCustomData } from './types';

/**
 * Creates a source for a video of the service. The player requests the URL of the video when it loads
 * the source.
 */
export const createVelmoraSource = (
  id: string,
  customData: VelmoraCustomData = {},
): ResolvableSource<VelmoraCustomData> => ({
  sourceType: SourceTypes.RESOLVABLE,
  resolutionType: VELMORA_RESOLVABLE_SOURCE,
  id,
  customData,
});
