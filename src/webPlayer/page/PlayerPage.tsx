/*
 * Composes the page that plays the chosen video. The provider shares the player with everything
 * below it through the context, and the controls take their state from there instead of from
 * props. Whether the video has only sound decides which set of controls is rendered; the modals,
 * the error message and the context menu are common to both. Once the controls are mounted, an
 * effect loads the video into the player.
 */
import { useEffect } from 'react';
import { ConnectedAudioOnlyOverlay } from '../controls/audioOnly/AudioOnlyOverlay';
import { ConnectedTextTrack } from '../controls/captions/TextTrack';
import { ConnectedAdsLearnMore } from '../controls/components/AdsLearnMore';
import { ConnectedAdsSkipAd } from '../controls/components/AdsSkipAd';
import { ConnectedAudioMenu } from '../controls/components/AudioMenu';
import { ConnectedBreakStatus } from '../controls/components/BreakStatus';
import { ConnectedBreakStatusContainer } from '../controls/components/BreakStatusContainer';
import { ConnectedChromecastModal } from '../controls/components/ChromecastModal';
import { ConnectedControlBarWithControls } from '../controls/components/ControlBarWithControls';
import { ConnectedErrorModal } from '../controls/components/ErrorModal';
import { ConnectedInstantReplayButton } from '../controls/components/InstantReplayButton';
import { ConnectedInstantReplayTitle } from '../controls/components/InstantReplayTitle';
import { ConnectedLevelsMenu } from '../controls/components/LevelsMenu';
import { ConnectedLoader } from '../controls/components/Loader';
import { ConnectedOverlay } from '../controls/components/Overlay';
import { ConnectedPictureInPictureModal } from '../controls/components/PictureInPictureModal';
import { ConnectedPoster } from '../controls/components/Poster';
import { ConnectedReplayPlayer } from '../controls/components/ReplayPlayer';
import { ConnectedReplayWrapper } from '../controls/components/ReplayWrapper';
import { ConnectedTextTrackMenu } from '../controls/components/TextTrackMenu';
import { ConnectedTitle } from '../controls/components/Title';
import { ConnectedTopBar } from '../controls/components/TopBar';
import { ConnectedVodAnnotations } from '../controls/components/VodAnnotations';
import { usePlayerContext } from '../controls/context/PlayerContext';
import { PlayerContextProvider } from '../controls/context/PlayerContextProvider';
import { ConnectedContextMenu } from '../controls/contextMenu/ContextMenu';
import { ControlsLayer } from '../controls/core/ControlsLayer';
import type { Player } from '../engine/core/Player';
import type { MediaMetadata } from '../engine/core/types';
import { ErrorMessage } from './ErrorMessage';
import { Keyboard } from './Keyboard';
import { loadVideo } from './loadVideo';
import { OtherVideos } from './OtherVideos';
import { getTenantStyle } from './tenantStyle';
import { video } from './urlParameters';

/** Buttons that the control bar doesn't contain by default. */
const OtherButtons = () =>
  usePlayerContext().state.isReady && (
    <div className="other-buttons">
      <ConnectedInstantReplayButton />
      <ConnectedAudioMenu />
      <ConnectedTextTrackMenu />
      <ConnectedLevelsMenu />
    </div>
  );

/**
 * The captions, the loader and the advertisement buttons are siblings of the overlay, not its
 * children, so they can be visible while the overlay hides its contents. A control that should
 * come and go with the control bar belongs inside `ConnectedOverlay`.
 */
const VideoControls = () => (
  <>
    <ConnectedReplayPlayer />
    <ConnectedPoster />
    <ConnectedTextTrack />
    <ConnectedLoader />
    <ConnectedTopBar>
      <ConnectedTitle />
    </ConnectedTopBar>
    <ConnectedBreakStatusContainer>
      <ConnectedBreakStatus />
    </ConnectedBreakStatusContainer>
    <ConnectedOverlay>
      <OtherVideos />
      <ConnectedVodAnnotations />
      <ConnectedControlBarWithControls />
      <ConnectedTitle />
      <OtherButtons />
    </ConnectedOverlay>
    <ConnectedAdsLearnMore />
    <ConnectedAdsSkipAd />
    <ConnectedInstantReplayTitle />
    <ConnectedReplayWrapper />
    <ConnectedPictureInPictureModal />
  </>
);

/**
 * The title and the picture come from the metadata here, so they don't depend on the state of the
 * player. The links are rendered without a surrounding overlay, unlike those for videos.
 */
const AudioControls = ({ title, posterUrl }: MediaMetadata) => (
  <>
    <ConnectedAudioOnlyOverlay title={title} imgSrc={posterUrl} />
    <OtherVideos />
  </>
);

interface Props {
  /**
   * The effect loads the video into the same player that the provider passes on, so the controls
   * follow the right one.
   */
  player: Player;
  /**
   * Must be the same object across renders, because the effect compares it by identity: a new
   * object with equal contents would load the video again.
   */
  metadata: MediaMetadata;
}

/** Plays a video with all controls of the web player. */
export function PlayerPage({ player, metadata }: Props) {
  // Load the video in an effect: the controls have subscribed to the player's events by then.
  useEffect(() => {
    // React runs the effects of children before those of their parent, which gives the order
    // described above. Moving this call into a child or into the rendering itself would lose that
    // order, and early events could be missed.
    loadVideo(player, video, metadata);
  }, [player, metadata]);

  // `Keyboard` and `ErrorMessage` read the context, so they must stay inside the provider.
  // `Keyboard` renders nothing and can therefore stand outside the layer of the controls.
  return (
    <PlayerContextProvider player={player}>
      <Keyboard />
      <ControlsLayer style={getTenantStyle()}>
        {video.isSound ? <AudioControls {...metadata} /> : <VideoControls />}
        <ConnectedChromecastModal />
        <ErrorMessage />
        <ConnectedContextMenu />
        <ConnectedErrorModal />
      </ControlsLayer>
    </PlayerContextProvider>
  );
}
