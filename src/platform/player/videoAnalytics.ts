// Reference the types by their path: the package of the SDK doesn't say where they are.
/// <reference path="../../../node_modules/mux-embed/dist/types/mux-embed.d.ts" />
import type { Metadata, Mux } from 'mux-embed';
import { appState } from '../appState';
import type { NativeVideoSource, VideoAnalyticsData } from './contract';

/** A view, as the analytics service calls one playback of a video. */
interface AnalyticsView {
  /** Identifies the playback. */
  id: string;
  /** Time at which the viewer began to wait for the first frame, as returned by `now`. */
  waitingSince: number;
  /** Time until the first frame was visible, in milliseconds. */
  startupTime?: number;
  /** Undefined until the SDK is requested, and after the end of the view. */
  video?: HTMLVideoElement;
  /** Undefined until the SDK is loaded. */
  sdk?: Mux;
}

/**
 * Time for which the view of a closed player can be continued, in milliseconds. The client opens a new
 * player for the same playback if it has to request new streams, for example after an outage.
 */
const REOPEN_PERIOD_MS = 10_000;

/** The view of the most recently closed player. */
let closedView: AnalyticsView | undefined;
let closedViewTimer: ReturnType<typeof setTimeout> | undefined;

/** Returns the time in milliseconds since 1970, on the same clock as the SDK. */
const now = () => Math.round(performance.timeOrigin + performance.now());

let hasWarned = false;
function warnOnce(reason: unknown) {
  if (!hasWarned) console.warn("The video analytics can't be sent:", reason);
  hasWarned = true;
}

async function loadSdk() {
  const { default: sdk } = await import('mux-embed');
  // Warn if the analytics service doesn't answer. The SDK reports this only to its log, and retries.
  sdk.log.info = (message: string) => {
    if (message.startsWith('Error sending beacon')) warnOnce(message);
  };
  return sdk;
}

/** Returns how much of the video has been played, in milliseconds. */
function getPlayedTime({ played }: HTMLVideoElement) {
  let seconds = 0;
  for (let index = 0; index < played.length; index++) {
    seconds += played.end(index) - played.start(index);
  }
  return 1000 * seconds;
}

async function startMeasuring(view: AnalyticsView, data: Metadata) {
  const sdk = await loadSdk();
  const { video, startupTime = 0 } = view;
  if (!video) return;
  // The video has started before the SDK was loaded. Report the start as if the video had played without
  // a pause since then. This way, the startup time and the played time are correct.
  const startedAt = Math.round(now() - getPlayedTime(video));
  let time = startedAt - startupTime;
  sdk.monitor(video, {
    data,
    disableCookies: true,
    // Check the playback ten times a second. The default of forty times would burden cheap devices.
    playbackHeartbeatTime: 100,
    emitTranslator(event: string, details: object) {
      if (event === 'playing') time = startedAt;
      return [event, { ...details, viewer_time: time }];
    },
    // Don't send the URL of the stream: it may contain an access token.
    stateDataTranslator: (state) => ({ ...state, video_source_url: undefined }),
  });
  // The SDK reports the start by itself only if the video plays at this moment.
  if (time !== startedAt) {
    sdk.emit(video, 'play');
    sdk.emit(video, 'playing');
  }
  video.mux?.setEmitTranslator(undefined);
  if (video.seeking) sdk.emit(video, 'seeking');
  if (video.paused) sdk.emit(video, 'pause');
  view.sdk = sdk;
}

function stopMeasuring(view: AnalyticsView) {
  const { sdk, video } = view;
  view.video = undefined;
  if (!sdk || !video) return;
  sdk.destroyMonitor(video);
  // Remove what the SDK leaves on the element. Otherwise, it would log an error with the next view.
  delete video.mux;
}

function stopClosedView() {
  clearTimeout(closedViewTimer);
  if (closedView) stopMeasuring(closedView);
  closedView = undefined;
}

/** Converts the analytics data of a video to the names that the analytics service uses. */
export const toMetadata = (data: VideoAnalyticsData): Metadata => ({
  env_key: data.envKey,
  sub_property_id: data.subPropertyId,
  viewer_user_id: data.viewerUserId,
  video_id: data.videoId,
  video_duration: data.videoDuration && data.videoDuration * 1000,
  video_stream_type: data.videoStreamType,
  video_title: data.videoTitle,
  player_name: data.playerName,
  player_version: data.playerVersion,
  custom_1: data.correlationId,
  experiment_name: data.experimentName,
});

/**
 * Measures how long the videos of a player take to start and where they stall, and sends this to the
 * analytics service.
 */
export function createVideoAnalytics() {
  let view: AnalyticsView | undefined;

  return {
    /** Begins a view for a new source. Continues the current view if the playback is the same. */
    setSource({ config }: NativeVideoSource) {
      const { videoId, correlationId } = config.muxData;
      const id = `${videoId} ${correlationId}`;
      if (view?.id === id) return;
      if (view) stopMeasuring(view);
      if (closedView?.id === id) {
        view = closedView;
        closedView = undefined;
      } else {
        stopClosedView();
        view = { id, waitingSince: now() };
      }
    },

    /**
     * Call this function when a paused video continues. If the viewer has paused it before the first frame,
     * the pause doesn't count as startup time.
     */
    resume() {
      if (view) view.waitingSince = now();
    },

    /**
     * Measures the video if `data` has a key for the analytics service. Call this function whenever the
     * video begins to play: after a reload, it may have a new element. Does nothing for players without
     * a `<video>` element, such as AVPlay on Tizen.
     */
    measure(video: Element | undefined, data: Metadata) {
      if (!view || !(video instanceof HTMLVideoElement)) return;
      view.startupTime ??= now() - view.waitingSince;
      if (!data.env_key) return;
      const { sdk, video: previousVideo } = view;
      view.video = video;
      if (!previousVideo) {
        startMeasuring(view, data).catch(warnOnce);
      } else if (sdk && previousVideo !== video) {
        previousVideo.mux?.swapElement(video);
        // End a seek that the previous element hasn't finished.
        sdk.emit(video, 'seeking');
        if (!video.seeking) sdk.emit(video, 'seeked');
        sdk.emit(video, 'play');
        sdk.emit(video, 'playing');
      }
    },

    close() {
      if (!view) return;
      // Don't count the time until the next player opens as a stall.
      if (view.video) view.sdk?.emit(view.video, 'pause');
      stopClosedView();
      closedView = view;
      view = undefined;
      // Send all data now if the client is in the background, where the device may close it at any time.
      if (appState() === 'background') stopClosedView();
      else closedViewTimer = setTimeout(stopClosedView, REOPEN_PERIOD_MS);
    },
  };
}
