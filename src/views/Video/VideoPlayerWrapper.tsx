/*
 * Decides which layers are on screen for the current state of playback. The session supplies the
 * video and what is known about it, the playback supplies the flags and commands, and this
 * component adds the state of the panels, the player's own menu and the pause. The player comes
 * first, so the absolutely positioned layers for waiting and for the next video are drawn over it.
 * Events from the player flow back through callbacks, which update the local state or call the
 * playback.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DelayedLoader } from '../../components/DelayedLoader';
import { $realm } from '../../foundation/realm/service';
import { AvailabilityState } from '../../foundation/realm/vocabulary';
import { getTheme } from '../../foundation/theme/theme';
import { ERROR_DESCRIPTION_LABELS } from '../../localisation/labelKeys';
import { useAnnotationsContext } from './annotations';
import { PlayerMenu } from './menus/PlayerMenu';
import { panelWidths } from './menus/panelWidths';
import { useMenuOverlay } from './menus/useMenuOverlay';
import type { VideoPlayerParams } from './playEntry';
import { VideoPlayer } from './player/VideoPlayer';
import { LeavingOverlay } from './prePlay/LeavingOverlay';
import { TeaserOverlay } from './TeaserOverlay';
import { useFavourite } from './useFavourite';
import type { Playback } from './usePlayback';
import type { PlayerSession } from './usePlayerSession';
import { VideoError } from './VideoError';
import { VCIDOverlay } from './viewerId/VCIDOverlay';

interface Props {
  params: VideoPlayerParams;
  session: PlayerSession;
  playback: Playback;
}

/** The video with its panels, and the pages before its start and after its end. */
export function VideoPlayerWrapper({ params, session, playback }: Props) {
  const { video, followingVideos } = session;
  const { isVideoRequested, isWaiting, showVideoOverlay, videoEnded, videoIsLoading } = playback;
  const { chapters } = useAnnotationsContext();
  const setAsFavourite = useFavourite(video);
  // `menu.opening` serves as the key of `PlayerMenu`, so a new value mounts the panel afresh,
  // without state from the previous opening. `menu.type` also selects the width that the player is
  // told is covered.
  const { menu, openMenu, closeMenu } = useMenuOverlay();
  const { isMenuVisible } = menu;
  // Whether the player's own menu is open, as reported by `onMenuChange`. It is separate from
  // `isMenuVisible`, which belongs to the panel rendered here; either one holds back the next
  // video.
  const [hasPlayerMenu, setPlayerMenu] = useState(false);
  // Copy of the player's pause state for the teaser, which is also treated as paused when the
  // session has no autoplay.
  const [isPaused, setPaused] = useState(false);
  // Don't offer the next video while a panel or a menu is open.
  const isNextShown = playback.isNextShown && !isMenuVisible && !hasPlayerMenu;

  // `isWaiting` is not part of this condition: the player stays mounted beneath the waiting layer
  // and learns through `isCovered` that it is hidden.
  const isPlayed = video && session.hasSession && isVideoRequested && !videoEnded;
  return (
    <>
      {isPlayed && (
        <VideoPlayer
          {...params}
          {...playback}
          data={video}
          channel={session.channel}
          hasEPG={session.hasEPG}
          hasSubEvents={session.hasSubEvents}
          hasAnnotations={chapters.length > 0}
          userPreferences={session.userPreferences}
          relatedVideos={followingVideos}
          isCovered={isWaiting || isNextShown || isMenuVisible}
          coveredWidth={isMenuVisible ? panelWidths[menu.type] : 0}
          setAsFavourite={setAsFavourite}
          openMenu={openMenu}
          onMenuChange={({ isOpen }) => setPlayerMenu(isOpen)}
          onPause={setPaused}
          onEnd={() => {
            // This state lives outside the player and would survive its unmounting, so it is reset
            // before the end is passed on. If `hasPlayerMenu` stayed true, for example,
            // `isNextShown` would remain false.
            closeMenu();
            setPlayerMenu(false);
            setPaused(false);
            playback.onEnd();
          }}
        />
      )}
      {isWaiting && !showVideoOverlay && (
        <View style={[styles.layer, { backgroundColor: getTheme().BACKGROUND_COLOR }]}>
          {playback.isInterrupted ? (
            <VideoError
              message={ERROR_DESCRIPTION_LABELS.PLEASE_TRY_AGAIN_VIDEO_ERROR}
              onRetry={playback.tryAgain}
            />
          ) : (
            <DelayedLoader />
          )}
        </View>
      )}
      {video && !showVideoOverlay && (
        <PlayerMenu
          key={menu.opening}
          type={menu.type}
          video={video}
          isMenuVisible={isMenuVisible}
          closeMenu={closeMenu}
        />
      )}
      {isNextShown && (
        <View style={styles.layer}>
          <TeaserOverlay
            data={followingVideos[0] ?? null}
            isPaused={isPaused || !session.hasAutoplay}
            onPress={playback.startNextVideo}
          />
        </View>
      )}
      {isPlayed && $realm.data.settings.vcidInjection === AvailabilityState.ENABLED && (
        <VCIDOverlay id={video.id} type={video.type} />
      )}
      <LeavingOverlay
        showVideoOverlay={showVideoOverlay}
        data={video}
        videoEnded={videoEnded}
        videoIsLoading={videoIsLoading}
        isBeginning={playback.isBeginning}
        hasRecording={playback.hasRecording}
        loadVideo={playback.loadVideo}
        loadAndSeekVideo={playback.loadAndSeekVideo}
        setAsFavourite={setAsFavourite}
      />
    </>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0 },
});
