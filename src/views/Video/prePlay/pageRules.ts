import { isContentLive } from '../../../lib/store/content/predicates';
import type { SessionVideo } from '../../../lib/store/video/model';
import { isRestricted, isUnlockable } from '../access';
import { getEPGProgramme, isUpcoming, shouldShowInterstitial } from '../liveRules';
import { hasEnhancedVodDetails } from '../playEntry';
import { needsRecording } from '../useRecording';

export type PageName = 'unavailable' | 'event' | 'liveStart' | 'described' | 'title';

/** The first that holds says which page stands before a video. */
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
  // The service has pages of events that are on air; one that is over may still have a recording.
  ['described', (video) => hasEnhancedVodDetails && (!isContentLive(video) || video.live === true)],
];

export const pageOf = (video: SessionVideo, hasRecording?: boolean): PageName =>
  rules.find(([, holds]) => holds(video, hasRecording))?.[0] ?? 'title';
