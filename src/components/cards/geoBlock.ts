/*
 * Decides from a title's access level and its local broadcasters what to show about a regional
 * block. Both broadcaster predicates require the block, so at most one of them is true.
 */
import type { LocalBroadcaster } from '../../lib/store/content/model';
import { AccessTypes } from '../../lib/store/content/vocabulary';

type Access = string | undefined;

/** Whether a title isn't available in the viewer's region. */
export const isGeoBlocked = (accessLevel: Access) => accessLevel === AccessTypes.GEOBLOCKED;

export const shouldShowBroadcasters = (accessLevel: Access, broadcasters?: LocalBroadcaster[]) =>
  isGeoBlocked(accessLevel) && Boolean(broadcasters?.length);

/**
 * A missing list counts as empty, because `!undefined` is true.
 */
export const shouldShowBroadcastersNotAvailable = (
  accessLevel: Access,
  broadcasters?: LocalBroadcaster[],
) => isGeoBlocked(accessLevel) && !broadcasters?.length;
