import { useEffect, useState } from 'react';
import { FLAGS } from '../../foundation/flags';
import { AccountSelectors } from '../../lib/store/account/selectors';
import { AuthenticationSelectors } from '../../lib/store/authentication/selectors';
import type { ContentItem } from '../../lib/store/content/model';
import {
  getContentType,
  isContentEPG,
  isContentEPGLive,
  isContentLive,
  isContentVod,
} from '../../lib/store/content/predicates';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { EContentType } from '../../lib/store/content/vocabulary';
import { getStore } from '../../lib/store/core/holder';
import type { AppState } from '../../lib/store/slices';
import { UpNextSelectors } from '../../lib/store/upNext/selectors';
import { useStore } from '../../lib/store/useStore';
import { VideoActions } from '../../lib/store/video/actions';
import type { SessionVideo } from '../../lib/store/video/model';
import { VideoSelectors } from '../../lib/store/video/selectors';
import { isRestricted } from './access';
import type { VideoPlayerParams } from './playEntry';

const isLoaded = (video: SessionVideo | undefined) => video?.id !== undefined;

/**
 * Returns the videos that come after the current one in the list. If the list doesn't contain the
 * current video, returns the whole list.
 */
const videosAfter = (video: SessionVideo | undefined, list: ContentItem[]) =>
  list.slice(list.findIndex(({ id }) => id === video?.id) + 1);

/** Returns the channel that the viewer selected in the programme guide, if any. */
function getChannel(state: AppState, channelId: VideoPlayerParams['channelId']) {
  const channel = ContentSelectors.getContent(state, `${EContentType.EPG}.${channelId}`);
  return isContentEPG(channel) ? channel : undefined;
}

/** Creates a selector of the data that the player's screen needs from the store. */
export function makeGetPlayerSession() {
  const getVideoSession = VideoSelectors.makeGetVideoSession();
  const getUpNextData = UpNextSelectors.makeGetUpNextData();
  return (state: AppState, { sessionId, id, type, channelId }: VideoPlayerParams) => {
    const session = getVideoSession(state, sessionId);
    const item: SessionVideo | undefined = ContentSelectors.getContent(
      state,
      id,
      getContentType(type),
    );
    const video = isLoaded(session?.video) ? session?.video : item;
    const isLive = isContentLive(video);
    const { data: userPreferences } = AccountSelectors.getUserPreferencesState(state);
    return {
      /** Undefined until the data of the video has been loaded. */
      video,
      hasSession: session !== undefined,
      isFetching: session?.isFetching ?? false,
      /** The next videos in the list, without those that the viewer may not watch. */
      followingVideos: session
        ? videosAfter(video, getUpNextData(state, sessionId).followingVods).filter(
            (next) => !isRestricted(next),
          )
        : ([] as ContentItem[]),
      channel: session && getChannel(state, channelId),
      hasEPG: FLAGS.epg && isLive && Boolean(video?.epgId || isContentEPGLive(video)),
      hasSubEvents: FLAGS.fighterStats && Boolean(video?.subEvents?.length),
      isFavourite: isContentVod(video) && Boolean(video?.favourite),
      userPreferences,
      /**
       * Whether the next video starts automatically. Always true for viewers without a profile, because
       * only the editor of profiles has a setting for it.
       */
      hasAutoplay:
        !AuthenticationSelectors.getSessionUser(state)?.pro || userPreferences.autoAdvance,
    };
  };
}

export type PlayerSession = ReturnType<ReturnType<typeof makeGetPlayerSession>>;

export function usePlayerSession(params: VideoPlayerParams): PlayerSession {
  const [getPlayerSession] = useState(makeGetPlayerSession);
  const { sessionId } = params;
  useEffect(
    () => () => void getStore()?.dispatch(VideoActions.endVideoSession({ sessionId })),
    [sessionId],
  );
  return useStore((state) => getPlayerSession(state, params));
}
