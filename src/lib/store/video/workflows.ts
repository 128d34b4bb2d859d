import { call, put, race, select, take } from 'redux-saga/effects';
import { ContentActions } from '../content/actions';
import type { ContentItem, Id } from '../content/model';
import { getIsUpcomingEvent } from '../content/playback';
import { getContentType } from '../content/predicates';
import { ContentSelectors } from '../content/selectors';
import { AccessTypes } from '../content/vocabulary';
import { handleFetchContentById } from '../content/workflows';
import type { WithCallback } from '../core/actions';
import type { Failure } from '../core/failures';
import { latest } from '../core/workflows';
import type { AppState } from '../slices';
import { UpNextActions } from '../upNext/actions';
import { VideoActions } from './actions';
import { readChapters } from './annotations';
import { LiveAnnotationActions } from './liveAnnotations';
import {
  IncludePlaybackDetailsType,
  type SessionAnnotation,
  type SessionVideo,
  type StreamInfo,
  VideoError,
  type VideoSessionRequest,
} from './model';
import { VideoApi } from './playbackInfo';
import { pollPosition } from './pollPosition';
import { VideoSelectors } from './selectors';
import { hasStreamInfo, type PlaybackInfo, VideoTransformers } from './streams';
import { untilSessionEnd, untilUpdateCancelled } from './untilSessionEnd';

interface Loaded {
  video: SessionVideo;
  streamInfo: StreamInfo;
  annotations?: SessionAnnotation[];
}

interface Outcome {
  /** Undefined if the video wasn't found or the viewer isn't allowed to watch it. */
  loaded?: Loaded;
  /** The first failure among the requests for the video and its streams. */
  failure?: Failure;
}

/** Requests the video of a session, its streams and its chapters, even if they are already stored. */
function* load({
  sessionId,
  videoId,
  videoType,
  includePlaybackDetails = IncludePlaybackDetailsType.URL,
}: {
  sessionId: Id;
  videoId: Id;
  videoType?: string;
  includePlaybackDetails?: string;
}): Generator<unknown, Outcome> {
  let failure: Failure | undefined;
  const callback: WithCallback['callback'] = (_, reason) => {
    failure ??= reason;
  };
  const type = getContentType(videoType);
  const request = { id: videoId, type, includePlaybackDetails, callback };
  yield call(handleFetchContentById, {
    type: ContentActions.fetchContentByIdRequest.type,
    payload: { ...request, force: true },
  });
  const getItem = (state: AppState) => ContentSelectors.getContent(state, videoId, type);
  const item = (yield select(getItem)) as ContentItem | undefined;
  if (item?.accessLevel !== AccessTypes.GRANTED) return { failure };

  const playbackInfo = (yield call(VideoApi.getPlaybackInfo, request, item.playerUrlCallback)) as
    | PlaybackInfo
    | undefined;
  const streamInfo = VideoTransformers.normalizeStreamData(playbackInfo);
  const annotations = (yield call(readChapters, streamInfo)) as SessionAnnotation[] | undefined;
  const liveAnnotations = playbackInfo?.annotations;
  if (liveAnnotations?.json) {
    yield put(LiveAnnotationActions.fetchRequest({ ...liveAnnotations, sessionId }));
  }
  // An event may have gone on air since its streams were requested.
  const { live } = ((yield select(getItem)) as ContentItem | undefined) ?? item;
  return { loaded: { video: { ...item, live, ...streamInfo }, streamInfo, annotations }, failure };
}

function* requestUpNext(request: VideoSessionRequest) {
  const { sessionId, playlistId, videoId, watchlistId, watchlistOwnerId, size = 5 } = request;
  const place = { playlistId, videoId, watchlistId, watchlistOwnerId };
  yield put(UpNextActions.fetchRequest({ sessionId, size, ...place }));
  yield race([take(UpNextActions.fetchSuccess.type), take(UpNextActions.fetchFailure.type)]);
}

/**
 * Arguments for the callback of a request to load a video: whether the video can be played now, and if
 * not, why.
 */
type CallbackArguments = Parameters<NonNullable<WithCallback['callback']>>;
type SessionTask<Request> = (request: Request) => Generator<unknown, CallbackArguments>;

const withCallback = <Request extends WithCallback & { sessionId: Id }>(
  task: SessionTask<Request>,
) =>
  untilSessionEnd<Request>(function* ({ payload }) {
    const args = yield* task(payload);
    payload.callback?.(...(args as CallbackArguments));
  });

function* openSession(request: VideoSessionRequest): Generator<unknown, CallbackArguments> {
  const { sessionId, playlistId, seasonId } = request;
  const { adConfig, resumePosition, requestSourceEventType } = request;
  const fail = (error: unknown) =>
    put(VideoActions.createVideoSessionFailure({ sessionId, error }));
  try {
    const { loaded, failure } = yield* load(request);
    if (!loaded) {
      yield fail(VideoError.NO_ACCESS);
      return [false, failure];
    }
    if (request.shouldFetchUpNext) yield* requestUpNext(request);
    const { type, live, startDate } = loaded.video;
    // Accept upcoming events without streams: the player waits until the streams are available.
    if (!hasStreamInfo(loaded.video) && !getIsUpcomingEvent(type, live, startDate)) {
      yield fail(VideoError.NO_HLS_URL);
      return [false, failure];
    }
    const requestDetails = { adConfig, resumePosition, requestSourceEventType };
    yield put(
      VideoActions.createVideoSessionSuccess({
        ...{ sessionId, playlistId, seasonId },
        ...requestDetails,
        ...loaded,
      }),
    );
    return [true];
  } catch (error) {
    yield fail(error);
    return [false];
  }
}

type ReloadRequest = Parameters<typeof VideoActions.reloadVideoSessionRequest>[0];

function* reloadSession(request: ReloadRequest): Generator<unknown, CallbackArguments> {
  const { sessionId, shouldUpdateSource = true, includePlaybackDetails } = request;
  const fail = (error: unknown) =>
    put(VideoActions.reloadVideoSessionFailure({ sessionId, error }));
  const state = (yield select()) as AppState;
  const { videoId, videoType } = VideoSelectors.getVideoSession(state, sessionId)?.identifier ?? {};
  if (videoId === undefined) return [false];
  try {
    const session = { sessionId, videoId, videoType, includePlaybackDetails };
    const { loaded, failure } = yield* load(session);
    if (!loaded || !hasStreamInfo(loaded.video)) {
      yield fail(loaded ? VideoError.NO_HLS_URL : VideoError.NO_ACCESS);
      return [false, failure];
    }
    const { video, annotations, streamInfo } = loaded;
    const source = shouldUpdateSource ? { streamInfo } : {};
    yield put(VideoActions.reloadVideoSessionSuccess({ sessionId, video, annotations, ...source }));
    return [true];
  } catch (error) {
    yield fail(error);
    return [false];
  }
}

export const videoSagas = [
  latest(VideoActions.pollPosition, pollPosition),
  latest(VideoActions.createVideoSessionRequest, withCallback(openSession)),
  latest(VideoActions.updateVideoSessionRequest, untilUpdateCancelled(withCallback(openSession))),
  latest(VideoActions.reloadVideoSessionRequest, withCallback(reloadSession)),
];
