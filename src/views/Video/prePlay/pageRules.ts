import { isGeoBlocked } from '../../../components/cards/geoBlock';
import { isContentLive } from '../../../lib/store/content/predicates';
import type { SessionVideo } from '../../../lib/store/video/model';
import { isBarred } from '../access';
import { getEPGProgramme, isAwaited, shouldShowInterstitial } from '../liveRules';
import { hasEnhancedVodDetails } from '../playEntry';

export type PageName = 'geoBlocked' | 'event' | 'liveStart' | 'described' | 'title';

/** The first that holds says which page stands before a video. */
const rules: [PageName, (video: SessionVideo) => boolean][] = [
  ['geoBlocked', ({ accessLevel }) => isGeoBlocked(accessLevel)],
  ['event', isAwaited],
  [
    'liveStart',
    (video) => shouldShowInterstitial(video) && getEPGProgramme(video) !== null && !isBarred(video),
  ],
  // The service has pages of events that are on air; one that is over may still have a recording.
  ['described', (video) => hasEnhancedVodDetails && (!isContentLive(video) || video.live === true)],
];

export const pageOf = (video: SessionVideo): PageName =>
  rules.find(([, holds]) => holds(video))?.[0] ?? 'title';
