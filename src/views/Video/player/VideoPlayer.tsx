/*
 * Renders the native player for one stream at a time and links its events to the session, the
 * heartbeat, the menus and the messages. `useSources` supplies the current stream and the ones
 * that follow. An error moves on to the next stream, and once none is left the viewer gets a
 * message. Events leave through the callbacks in the props, while the `player` ref carries
 * commands the other way, such as seeking and pausing. Without a source nothing is rendered, so
 * code that uses the ref has to allow for null.
 */
import { useContext, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { getTheme } from '../../../foundation/theme/theme';
import { triggerAndroidDpad } from '../../../foundation/triggerAndroidDpad';
import { noop } from '../../../foundation/values';
import type { ContentItem } from '../../../lib/store/content/model';
import { isVod } from '../../../lib/store/content/playback';
import type { SessionVideo } from '../../../lib/store/video/model';
import { ERROR_DESCRIPTION_LABELS } from '../../../localisation/labelKeys';
import { keepAwake } from '../../../platform/keepAwake';
import type { NativePlayer } from '../../../platform/player/contract';
import type { OverlayType } from '../menus/useMenuOverlay';
import { openListOf } from '../openItem';
import { OVERLAY_TYPE } from '../overlayTypes';
import type { VideoPlayerParams } from '../playEntry';
import { VideoContextNative } from '../playerContexts';
import { getResumePosition } from '../playerUtils';
import { getIMAConfigWithAdTagParams } from '../source/adParameters';
import { getVideoSource } from '../source/nativeSource';
import type { Playback } from '../usePlayback';
import type { PlayerSession } from '../usePlayerSession';
import { VideoManager } from '../VideoManager';
import { PlayerView } from './PlayerView';
import { getPlayerDisplay } from './playerDisplay';
import { offerReload, showVideoFailure } from './sourceAlerts';
import { useAnalyticsViewer } from './useAnalyticsViewer';
import { useForeground } from './useForeground';
import { useGuideListener } from './useGuideListener';
import { useHeartbeat } from './useHeartbeat';
import { usePauseWhileAway } from './usePauseWhileAway';
import { useSources } from './useSources';

interface Props
  extends Omit<VideoPlayerParams, 'showVideoOverlay'>,
    Playback,
    Pick<PlayerSession, 'channel' | 'hasEPG' | 'hasSubEvents' | 'userPreferences'> {
  data: SessionVideo;
  relatedVideos: ContentItem[];
  hasAnnotations: boolean;
  /** Whether another view of the client covers the video and receives the key presses. */
  isCovered: boolean;
  coveredWidth: number;
  setAsFavourite(): void;
  openMenu(type: OverlayType): void;
  onMenuChange(report: { isOpen: boolean }): void;
  /**
   * Called for each change of the playback rate, with true at rate 0 and false at any other rate.
   */
  onPause(isPaused: boolean): void;
}

/** Plays the current video with the device's player. If a stream fails, tries the next one. */
export function VideoPlayer(props: Props) {
  const { data, isCovered, isNextShown, seek } = props;
  const { adConfig, playlistId, seasonId, seriesId } = props;
  const player = useRef<NativePlayer>(null);
  const { source, ...sources } = useSources(data, adConfig);
  const viewer = useAnalyticsViewer();
  const { controls, updateUserSubtitles } = useContext(VideoContextNative);
  const isInForeground = useForeground();
  const handlePlaybackRate = usePauseWhileAway(player, isInForeground);
  useGuideListener(props.channelId);
  // After a rejected heartbeat, playback pauses first and the parent gets the message last.
  const beacon = useHeartbeat(data, (message) => {
    player.current?.setNativeProps({ paused: true });
    // Mark the video as paused, so that it doesn't resume when the client returns to the foreground.
    handlePlaybackRate(0);
    props.onRejection(message);
  });

  // Whether this screen receives key presses. While a message of the client is displayed, the message
  // receives them.
  const hasKeys = useIsScreenFocused();
  // If a menu covers the video, this is false and the controls are off, but the media keys still
  // work because they depend on `hasKeys` alone.
  const areControlsEnabled = isInForeground && hasKeys && !isCovered;
  useEffect(() => triggerAndroidDpad(areControlsEnabled), [areControlsEnabled]);
  // The effect above runs on mount and when the flag changes. This cleanup passes false on
  // unmount, even if the last value was true.
  useEffect(() => () => triggerAndroidDpad(false), []);
  useEffect(keepAwake, []);

  const isOnDemand = isVod(data.type ?? '');
  // An effect event calls the latest prop, so a new function from the parent doesn't cause another
  // request.
  const fetchUpNext = useEffectEvent(props.fetchUpNext);
  useEffect(() => {
    if (isOnDemand && data.id !== undefined) fetchUpNext(data.id);
  }, [isOnDemand, data.id]);

  // Does nothing if the saved position is 0 or missing. Both `start` and `onLoad` call it.
  const resume = () => {
    const position = getResumePosition(data);
    if (seek && !isNextShown && position) player.current?.seekToResume(position);
  };
  const start = useEffectEvent(() => {
    if (player.current) VideoManager.setPlayerRef(player.current);
    resume();
  });
  // Only the presence of a source counts. Going straight from one stream to the next keeps this
  // true, so the effect below doesn't run again.
  const hasSource = source !== undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each video has its own saved position
  useEffect(() => {
    if (hasSource) start();
    // Runs when the source disappears, before another video registers its player, and on unmount.
    // React calls it without its object, so `clear` must not depend on how it is called.
    return VideoManager.clear;
  }, [hasSource, data.id]);

  /**
   * Whether requesting the streams again may help after an error, for example because their URLs have
   * expired during a pause.
   */
  const mayReloadHelp = useRef(false);
  // Closes the message that was shown last. It starts as `noop`, so it can be called before there
  // has been a message.
  const closeMessage = useRef(noop);
  // Close the message when the player is unmounted: it may no longer apply when the viewer returns.
  useEffect(() => () => closeMessage.current(), []);
  // Takes a function rather than an open message, so that the previous message is closed before
  // the next one opens. Its result is kept for closing the new one later.
  const showMessage = (show: () => () => void) => {
    props.onFailure();
    closeMessage.current();
    closeMessage.current = show();
  };
  const showFailure = () => showMessage(() => showVideoFailure());
  const showFailureNow = useEffectEvent(showFailure);
  const { isPlayable } = sources;
  // Depends on `isPlayable` alone, so rendering again while it is false doesn't repeat the
  // message.
  useEffect(() => {
    if (!isPlayable) showFailureNow();
  }, [isPlayable]);

  // Requests the streams again, and stops the player until they arrive.
  const reload = () => {
    sources.waitForNew();
    props.reloadVideoSession();
  };

  // With streams A and B, an error in A finds B in `following` and moves to it. An error in B
  // finds the list empty: a reload is offered if a stream has loaded or was interrupted before,
  // otherwise the viewer can only go back. A single stream gets the offer at once.
  const handleError = () => {
    if (sources.following.length > 0) sources.takeNext();
    else if (sources.hasSingleSource || mayReloadHelp.current)
      showMessage(() => offerReload(reload));
    else showFailure();
  };

  // This return has to stay below the hooks, because React needs the same hooks to run in each
  // render.
  if (!source) return null;
  const display = getPlayerDisplay({
    data,
    upNext: props.relatedVideos,
    pastProgramme: props.pastProgramme,
    hasAnnotations: props.hasAnnotations,
    hasEPG: props.hasEPG,
    hasSubEvents: props.hasSubEvents,
  });
  return (
    <View style={[styles.container, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
      <PlayerView
        ref={player}
        stream={source}
        source={getVideoSource({
          ...{ data, source, seek, playlistId, seriesId, ...viewer },
          alternatives: sources.following,
          channel: props.channel,
          pastProgramme: props.pastProgramme,
          userPreferences: props.userPreferences,
          correlationId: beacon.state.cid,
        })}
        {...display}
        resumeState={props.resumeState}
        coveredWidth={props.coveredWidth}
        controls={areControlsEnabled}
        mediaKeys={hasKeys}
        overlayAutoHideTimeout={3000}
        playInBackground={false}
        resizeMode="contain"
        stateMiddleCoreControls="ACTIVE"
        onLoad={() => {
          const seekTo = player.current?.seekTo;
          // `onLoad` also fires for later streams, so the controls are updated only if the
          // function has changed. `getPosition` reads the heartbeat's state when it is called, not
          // now.
          if (seekTo && seekTo !== controls.seekTo) {
            const getPosition = () => beacon.state.video?.watchProgress;
            controls.updateControls?.({ seekTo, getPosition });
          }
          mayReloadHelp.current = true;
          // The stream plays again, so an earlier message such as the reload offer no longer
          // applies.
          closeMessage.current();
          props.onLoad();
          // Repeats the seek of `start`, which may have run before the stream was loaded. A stream
          // that replaces a failed one gets its position here.
          resume();
        }}
        onEnd={props.onEnd}
        onError={handleError}
        onInterruption={() => {
          mayReloadHelp.current = true;
          props.onInterruption();
        }}
        onBehindLiveWindowError={() => {
          const { CONTENT_NOT_AVAILABLE } = ERROR_DESCRIPTION_LABELS;
          // Without a past programme, `&&` yields undefined, and `showVideoFailure` falls back to
          // its default text.
          showMessage(() => showVideoFailure(props.pastProgramme && CONTENT_NOT_AVAILABLE));
        }}
        onReloadCurrentSource={reload}
        onProgress={({ currentTime }) => {
          // Negative times are dropped, so the heartbeat keeps the last position that was 0 or
          // more.
          if (currentTime >= 0) beacon.progress = currentTime;
        }}
        onPlaybackRateChange={({ playbackRate }) => {
          handlePlaybackRate(playbackRate);
          props.onPause(playbackRate === 0);
        }}
        onVideoAboutToEnd={({ isAboutToEnd }) => {
          if (!isOnDemand) return;
          if (isAboutToEnd) props.activateNextOverlay();
          else props.deactivateNextOverlay();
        }}
        onSubtitleTrackChanged={updateUserSubtitles ?? undefined}
        onRequireAdParameters={() => {
          if (!data.programmingInfo?.channelId) return;
          player.current?.replaceAdTagParameters(
            getIMAConfigWithAdTagParams(source.url, data, adConfig),
          );
        }}
        onMenuChange={props.onMenuChange}
        onFavouriteButtonClick={props.setAsFavourite}
        onEpgIconClick={() => props.openMenu(OVERLAY_TYPE.EPG)}
        onStatsIconClick={() => props.openMenu(OVERLAY_TYPE.SUBEVENTS)}
        onAnnotationsButtonClick={() => props.openMenu(OVERLAY_TYPE.ANNOTATIONS)}
        onWatchlistButtonClick={() => props.openMenu(OVERLAY_TYPE.WATCHLIST)}
        onRelatedVideoClicked={({ id, type }) => props.onRelatedVideoPress({ id, type })}
        onRelatedVideosIconClicked={() => openListOf(data, { seasonId, playlistId })}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  container: { position: 'absolute', inset: 0 },
});
