import { canBeUnlocked } from '../../lib/store/content/access';
import type { ContentItem, Id } from '../../lib/store/content/model';
import { AccessTypes, VideoStates } from '../../lib/store/content/vocabulary';
import type { SessionVideo } from '../../lib/store/video/model';
import { $authentication } from '../../session/authentication';
import { type AdConfig, playVideoHandler } from './playEntry';

/**
 * Whether the service doesn't let this viewer watch a title, for example because it needs a plan or
 * isn't available in this country.
 */
export const isRestricted = ({ accessLevel }: Partial<ContentItem>): boolean =>
  (accessLevel ?? AccessTypes.GRANTED) !== AccessTypes.GRANTED;

/** Whether the viewer can unlock a title by buying a plan or, as a guest, by signing in. */
export const isUnlockable = (video: Partial<ContentItem>): boolean =>
  canBeUnlocked(video, !$authentication.isLoggedIn);

/** Returns the ids of the plans that include a title. */
export const licenceIdsOf = ({ availablePurchases = [] }: Partial<ContentItem>): Id[] =>
  availablePurchases.map((plan) => (typeof plan === 'object' ? plan.id : plan));

export const getLockedState = (video: Partial<ContentItem>) =>
  video.accessLevel === AccessTypes.DENIED
    ? {
        state: VideoStates.LOCKED,
        licenceIds: video.availablePurchases && licenceIdsOf(video),
      }
    : {};

/** Opens the screen with the plans that include a video. Guests get the sign-in screen instead. */
export function unlock(video: SessionVideo, adConfig?: AdConfig) {
  const { id, type } = video;
  if (id === undefined || type === undefined) return;
  const licenceIds = licenceIdsOf(video);
  playVideoHandler({
    adConfig,
    content: { id, type, state: VideoStates.LOCKED, ...(licenceIds.length > 0 && { licenceIds }) },
    isComposedBucketVod: true,
  });
}
