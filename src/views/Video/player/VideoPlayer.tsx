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
import { useForeground } from './useForeground';
import { useGuideListener } from './useGuideListener';
import { useHeartbeat } from './useHeartbeat';
import { usePauseWhileAway } from './usePauseWhileAway';
import { useSources } from './useSources';
import { useViewerId } from './useViewerId';

interface Props
  extends Omit<VideoPlayerParams, 'showVideoOverlay'>,
    Playback,
    Pick<PlayerSession, 'channel' | 'hasEPG' | 'hasSubEvents' | 'userPreferences'> {
  data: SessionVideo;
  relatedVideos: ContentItem[];
  hasAnnotations: boolean;
  /** Something of the client's lies over the video and has the keys. */
  isCovered: boolean;
  coveredWidth: number;
  setAsFavourite(): void;
  openMenu(type: OverlayType): void;
  onMenuChange(report: { isOpen: boolean }): void;
  onPause(isPaused: boolean): void;
}

/** Plays the video of a session on the set's player, by the first of its sources that works. */
export function VideoPlayer(props: Props) {
  const { data, isCovered, isNextShown, seek } = props;
  const { adConfig, playlistId, seasonId, seriesId } = props;
  const player = useRef<NativePlayer>(null);
  const { source, ...sources } = useSources(data, adConfig);
  const viewerId = useViewerId();
  const { controls, updateUserSubtitles } = useContext(VideoContextNative);
  const isInFront = useForeground();
  const notePlaybackRate = usePauseWhileAway(player, isInFront);
  useGuideListener(props.channelId);
  const beacon = useHeartbeat(data, (message) => {
    player.current?.setNativeProps({ paused: true });
    // It may not have begun yet, and would once the client is in front again.
    notePlaybackRate(0);
    props.onRejection(message);
  });

  // A message of the client's own is another screen.
  const hasKeys = useIsScreenFocused();
  const areControlsDue = isInFront && hasKeys && !isCovered;
  useEffect(() => triggerAndroidDpad(areControlsDue), [areControlsDue]);
  useEffect(() => () => triggerAndroidDpad(false), []);
  useEffect(keepAwake, []);

  const isOnDemand = isVod(data.type ?? '');
  const askForUpNext = useEffectEvent(props.fetchUpNext);
  useEffect(() => {
    if (isOnDemand && data.id !== undefined) askForUpNext(data.id);
  }, [isOnDemand, data.id]);

  const resume = () => {
    const position = getResumePosition(data);
    if (seek && !isNextShown && position) player.current?.seekToResume(position);
  };
  const begin = useEffectEvent(() => {
    if (player.current) VideoManager.setPlayerRef(player.current);
    resume();
  });
  const isThere = source !== undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the next video has a place of its own
  useEffect(() => {
    if (isThere) begin();
    return VideoManager.clear;
  }, [isThere, data.id]);

  /**
   * Whether another request may help: the addresses of a video that has played may have expired during a long
   * pause, and a server in trouble may be back.
   */
  const isWorthReloading = useRef(false);
  const message = useRef(noop);
  // What it says may be over once the viewer comes back, or once there is a picture.
  useEffect(() => () => message.current(), []);
  const tell = (show: () => () => void) => {
    props.onFailure();
    message.current();
    message.current = show();
  };
  const giveUp = () => tell(() => showVideoFailure());
  const giveUpAtOnce = useEffectEvent(giveUp);
  const { isPlayable } = sources;
  useEffect(() => {
    if (!isPlayable) giveUpAtOnce();
  }, [isPlayable]);

  // Even if the service names the same address again, it is another try.
  const reload = () => {
    sources.awaitNew();
    props.reloadVideoSession();
  };

  const handleError = () => {
    if (sources.following.length > 0) sources.takeNext();
    else if (sources.isOnlyOne || isWorthReloading.current) tell(() => offerReload(reload));
    else giveUp();
  };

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
          ...{ data, source, seek, viewerId, playlistId, seriesId },
          alternatives: sources.following,
          channel: props.channel,
          pastProgramme: props.pastProgramme,
          userPreferences: props.userPreferences,
          correlationId: beacon.state.cid,
        })}
        {...display}
        placeKeeper={props.placeKeeper}
        coveredWidth={props.coveredWidth}
        controls={areControlsDue}
        mediaKeys={hasKeys}
        overlayAutoHideTimeout={3000}
        playInBackground={false}
        resizeMode="contain"
        stateMiddleCoreControls="ACTIVE"
        onLoad={() => {
          const seekTo = player.current?.seekTo;
          if (seekTo && seekTo !== controls.seekTo) {
            const getPosition = () => beacon.state.video?.watchProgress;
            controls.updateControls?.({ seekTo, getPosition });
          }
          isWorthReloading.current = true;
          message.current();
          props.onLoad();
          resume();
        }}
        onEnd={props.onEnd}
        onError={handleError}
        onInterruption={() => {
          isWorthReloading.current = true;
          props.onInterruption();
        }}
        onBehindLiveWindowError={() => {
          const { CONTENT_NOT_AVAILABLE } = ERROR_DESCRIPTION_LABELS;
          tell(() => showVideoFailure(props.pastProgramme && CONTENT_NOT_AVAILABLE));
        }}
        onReloadCurrentSource={reload}
        onProgress={({ currentTime }) => {
          if (currentTime >= 0) beacon.progress = currentTime;
        }}
        onPlaybackRateChange={({ playbackRate }) => {
          notePlaybackRate(playbackRate);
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
