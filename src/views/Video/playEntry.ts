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

/** Where a title was found, for those who place advertisements. */
export interface AdConfig {
  /** The screen or the section. */
  iuLevelFour?: string;
  /** The title of the row. */
  row?: string;
  /** The title of a row of live channels, in its place. */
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
    /** The record of a guide channel, such as "3.17". */
    channelId?: Id;
    thumbnailUrl?: string;
    /** Chosen in the guide after it was over. */
    pastProgramme?: EpgProgramme;
    licenceIds?: Id[];
  };
  section?: string;
  /** Chosen on a page that the service describes. */
  isComposedBucketVod?: boolean;
}

// Both stay as they are when the client loads this file.
export const hasEnhancedVodDetails = $realm.dataRaw.settings.ENHANCED_METADATA_VIEWS === 'ENABLED';
export const isEpgPlaybackContentStatusEnabled =
  $realm.dataRaw.epgPlaybackContentStatus === 'ENABLED';

/** What the player is opened with. A launch link gives no more than the id, the type and the session. */
export interface VideoPlayerParams
  extends Pick<PlayVideoRequest, 'adConfig' | 'section'>,
    Omit<PlayVideoRequest['content'], 'state' | 'subEvents' | 'licenceIds'> {
  sessionId: Id;
  /** Something stands in place of the video until it begins. */
  showVideoOverlay?: boolean;
  /** Goes on where the viewer left it. */
  shouldResumeIfPossible?: boolean;
}

/** The guide lets viewers choose what is still to come; then the channel plays what is on air. */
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

/** The one way into the player. What is locked leads to the plans that unlock it, or to sign-in. */
export function playVideoHandler(request: PlayVideoRequest) {
  const { content, isComposedBucketVod = false } = request;
  const params = paramsOf(request);
  const store = getStore();
  store?.dispatch(AppLocusActions.setAppLocus({ status: APP_STATES.ACTIVE }));
  store?.dispatch(VideoPlayerStatusActions.setVideoPlayerStatus({ isInBackground: false }));

  // Where no plan is known that opens the title, there would be nothing to choose.
  const isPlayerAnswering =
    (hasEnhancedVodDetails && !isComposedBucketVod) || content.licenceIds?.length === 0;
  if (content.state !== VideoStates.LOCKED || isPlayerAnswering) {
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

/** Follows the link of a hero's button. */
export function heroPressHandler({ link, section }: { link: CtaLink; section?: string }) {
  if (link.event) {
    openEvent(link.event, section);
  } else if (link.type === CtaLinkTypes.SECTION) {
    refreshSection(link.name);
    openSection(link.name);
  }
}
