import { $realm } from '../../foundation/realm/service';
import { APP_STATES, AppLocusActions } from '../../lib/store/appLocus';
import type { ContentItem, CtaLink, EpgProgramme, Id } from '../../lib/store/content/model';
import { getVideoPlaybackState } from '../../lib/store/content/playback';
import { refreshSection } from '../../lib/store/content/refresh';
import { CtaLinkTypes, EContentType, VideoStates } from '../../lib/store/content/vocabulary';
import { getStore } from '../../lib/store/core/holder';
import { VideoSessionManager } from '../../lib/store/core/VideoSessionManager';
import { VideoPlayerStatusActions } from '../../lib/store/videoPlayerStatus';
import { navigate, navigateToLogin } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';
import { openPlaylist, openSeason, openSection, openSeries } from './openItem';

/** The place where the viewer selected a title, for requests to the advertising service. */
export interface AdConfig {
  /** Name of the screen or of the service's page on which the viewer selected the title. */
  iuLevelFour?: string;
  /**
   * Heading of the row in which the viewer selected the title. Missing for channels, which have a
   * `neighbourhood` instead.
   */
  row?: string;
  /** Heading of the row in which the viewer selected a channel. */
  neighbourhood?: string;
}

export interface PlayVideoRequest {
  adConfig?: AdConfig;
  content: {
    id: Id;
    type: string;
    state?: string;
    subEvents?: object[];
    playlistId?: Id;
    seasonId?: Id;
    seriesId?: Id;
    /**
     * Id of the selected channel in the programme guide. It begins with the id of the channel's
     * category, such as "3.17".
     */
    channelId?: Id;
    thumbnailUrl?: string;
    /** The programme that the viewer selected in the guide, unless it is on air. */
    pastProgramme?: EpgProgramme;
    licenceIds?: Id[];
  };
  section?: string;
  /**
   * Whether the viewer selected the title on a page that already describes it, such as the page of a
   * season. If the title is locked, the plans or the sign-in then open directly.
   */
  isComposedBucketVod?: boolean;
}

// Read the tenant's settings only once, when the client starts. Later changes take effect after a
// restart.
export const hasEnhancedVodDetails = $realm.dataRaw.settings.ENHANCED_METADATA_VIEWS === 'ENABLED';
export const isEpgPlaybackContentStatusEnabled =
  $realm.dataRaw.epgPlaybackContentStatus === 'ENABLED';

/** Parameters of the player's screen. A deep link sets only a few of them. */
export interface VideoPlayerParams
  extends Pick<PlayVideoRequest, 'adConfig' | 'section'>,
    Omit<PlayVideoRequest['content'], 'state' | 'subEvents' | 'licenceIds'> {
  sessionId: Id;
  /** Whether to display the page of the video before the video itself. */
  showVideoOverlay?: boolean;
  /**
   * Whether to continue at the saved position. This player ignores the value: it always resumes films
   * and episodes, unless they were watched almost to the end.
   */
  shouldResumeIfPossible?: boolean;
}

const hasBegun = (programme?: EpgProgramme) => programme && programme.startDate <= Date.now();

function paramsOf({ adConfig, content, section }: PlayVideoRequest): VideoPlayerParams {
  const { state, subEvents, channelId, playlistId, seasonId, seriesId } = content;
  const isStarted = state === VideoStates.LIVE_STARTED;
  const isLive =
    content.type === EContentType.LIVE || (content.type === EContentType.LIVE_EVENT && isStarted);
  const type = isLive ? EContentType.LIVE : content.type;
  const isInList =
    type === EContentType.VOD_PLAYLIST ||
    type === EContentType.VOD_SEASON ||
    Boolean(playlistId || seasonId);
  return {
    adConfig,
    channelId,
    id: content.id,
    // If the viewer selected a future programme in the guide, play the current one instead.
    pastProgramme: hasBegun(content.pastProgramme) ? content.pastProgramme : undefined,
    playlistId,
    seasonId,
    section,
    seriesId,
    sessionId: VideoSessionManager.generateSessionId(),
    shouldResumeIfPossible: isInList,
    showVideoOverlay:
      (content.type === EContentType.LIVE && state === VideoStates.LIVE_UPCOMING) ||
      (isLive && Boolean(subEvents?.length)) ||
      (hasEnhancedVodDetails && state === VideoStates.LOCKED) ||
      (!isLive && !isInList),
    thumbnailUrl: content.thumbnailUrl,
    type: type === EContentType.VOD_PLAYLIST ? EContentType.VOD : type,
  };
}

/**
 * Opens the player for a title. If the title is locked, opens the plans that include it or, for guests,
 * the sign-in instead, unless the player can explain why the title is locked.
 */
export function playVideoHandler(request: PlayVideoRequest) {
  const { content, isComposedBucketVod = false } = request;
  const params = paramsOf(request);
  const store = getStore();
  store?.dispatch(AppLocusActions.setAppLocus({ status: APP_STATES.ACTIVE }));
  store?.dispatch(VideoPlayerStatusActions.setVideoPlayerStatus({ isInBackground: false }));

  // Whether the player opens with a page that explains why the title is locked, instead of the plans or
  // the sign-in.
  const isLockExplainedByPlayer =
    (hasEnhancedVodDetails && !isComposedBucketVod) || content.licenceIds?.length === 0;
  if (content.state !== VideoStates.LOCKED || isLockExplainedByPlayer) {
    navigate(STACK_NAMES.VideoPlayer, params);
  } else if ($authentication.isLoggedIn) {
    const { licenceIds } = content;
    navigate(STACK_NAMES.LicenceSelection, { ...params, ...(licenceIds && { licenceIds }) });
  } else {
    navigateToLogin();
  }
}

function openEvent(event: ContentItem, section: string | undefined) {
  const { id, type, playlistId, subEvents } = event;
  if (type === EContentType.VOD_SEASON) return openSeason(event);
  if (type === EContentType.VOD_SERIES) return openSeries(id);
  if (type === EContentType.PLAYLIST) return openPlaylist(event);
  if (type === EContentType.SECTION_LINK) return openSection(event.sectionName);
  return playVideoHandler({
    adConfig: { iuLevelFour: section },
    content: { id, type, playlistId, subEvents, state: getVideoPlaybackState(event) },
    section,
  });
}

/**
 * Opens the title or the page that the button of a hero links to. Does nothing for links to websites.
 */
export function heroPressHandler({ link, section }: { link: CtaLink; section?: string }) {
  if (link.event) {
    openEvent(link.event, section);
  } else if (link.type === CtaLinkTypes.SECTION) {
    refreshSection(link.name);
    openSection(link.name);
  }
}
