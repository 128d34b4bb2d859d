import { canBeUnlocked } from '../../lib/store/content/access';
import type { ContentItem, Id } from '../../lib/store/content/model';
import { AccessTypes, VideoStates } from '../../lib/store/content/vocabulary';
import type { SessionVideo } from '../../lib/store/video/model';
import { $authentication } from '../../session/authentication';
import { type AdConfig, playVideoHandler } from './playEntry';

/** Whether this viewer may not watch a title, as things stand. */
export const isBarred = ({ accessLevel }: Partial<ContentItem>): boolean =>
  (accessLevel ?? AccessTypes.GRANTED) !== AccessTypes.GRANTED;

/** Whether a plan or the sign-in would change that. */
export const isUnlockable = (video: Partial<ContentItem>): boolean =>
  canBeUnlocked(video, !$authentication.isLoggedIn);

/** The plans that open a title. */
export const licenceIdsOf = ({ availablePurchases = [] }: Partial<ContentItem>): Id[] =>
  availablePurchases.map((plan) => (typeof plan === 'object' ? plan.id : plan));

export const lockOf = (video: Partial<ContentItem>) =>
  video.accessLevel === AccessTypes.DENIED
    ? {
        state: VideoStates.LOCKED,
        licenceIds: video.availablePurchases && licenceIdsOf(video),
      }
    : {};

/** Leads to the plans that open a video, or to sign-in. */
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
