import { isContentLive } from '../../../lib/store/content/predicates';
import type { SessionVideo } from '../../../lib/store/video/model';
import { isRestricted, isUnlockable } from '../access';
import { getEPGProgramme, isUpcoming, shouldShowInterstitial } from '../liveRules';
import { hasEnhancedVodDetails } from '../playEntry';
import { needsRecording } from '../useRecording';

export type PageName = 'unavailable' | 'event' | 'liveStart' | 'described' | 'title';

/**
 * The conditions for the pages of a video. The first page whose condition is met is displayed, or else
 * the page "title".
 */
const rules: [PageName, (video: SessionVideo, hasRecording?: boolean) => boolean][] = [
  [
    'unavailable',
    (video, hasRecording) =>
      (isRestricted(video) && !isUnlockable(video)) ||
      (needsRecording(video) && hasRecording === false),
  ],
  ['event', isUpcoming],
  [
    'liveStart',
    (video) =>
      shouldShowInterstitial(video) && getEPGProgramme(video) !== null && !isRestricted(video),
  ],
  // The service can describe the pages of all videos, except for events that aren't on air.
  ['described', (video) => hasEnhancedVodDetails && (!isContentLive(video) || video.live === true)],
];

export const pageOf = (video: SessionVideo, hasRecording?: boolean): PageName =>
  rules.find(([, matches]) => matches(video, hasRecording))?.[0] ?? 'title';
