import { useEffect } from 'react';
import { ConnectedTextTrack } from '../controls/captions/TextTrack';
import { ConnectedAdsLearnMore } from '../controls/components/AdsLearnMore';
import { ConnectedAdsSkipAd } from '../controls/components/AdsSkipAd';
import { ConnectedBreakStatus } from '../controls/components/BreakStatus';
import { ConnectedBreakStatusContainer } from '../controls/components/BreakStatusContainer';
import { ConnectedChromecastModal } from '../controls/components/ChromecastModal';
import { ConnectedControlBarWithControls } from '../controls/components/ControlBarWithControls';
import { ConnectedLoader } from '../controls/components/Loader';
import { ConnectedOverlay } from '../controls/components/Overlay';
import { ConnectedPictureInPictureModal } from '../controls/components/PictureInPictureModal';
import { ConnectedPoster } from '../controls/components/Poster';
import { ConnectedTitle } from '../controls/components/Title';
import { ConnectedTopBar } from '../controls/components/TopBar';
import { ConnectedVodAnnotations } from '../controls/components/VodAnnotations';
import { PlayerContextProvider } from '../controls/context/PlayerContextProvider';
import { ControlsLayer } from '../controls/core/ControlsLayer';
import type { Player } from '../engine/core/Player';
import { video } from './asked';
import { Choices } from './Choices';
import { look } from './look';
import { Problem } from './Problem';
import { loadVideo } from './platform';

interface Props {
  player: Player;
  title?: string;
  posterUrl?: string;
}

/** A video with all that the player's controls can do. */
export function PlayerPage({ player, title, posterUrl }: Props) {
  // After the controls have begun to listen.
  useEffect(() => {
    loadVideo(player, video, { title, posterUrl });
  }, [player, title, posterUrl]);

  return (
    <PlayerContextProvider player={player}>
      <ControlsLayer style={look}>
        <ConnectedPoster />
        <ConnectedTextTrack />
        <ConnectedLoader />
        <ConnectedTopBar>
          <ConnectedTitle />
        </ConnectedTopBar>
        <ConnectedOverlay>
          <Choices />
          <div className="chapters">
            <ConnectedVodAnnotations />
          </div>
          <ConnectedControlBarWithControls />
          <ConnectedTitle />
        </ConnectedOverlay>
        <ConnectedBreakStatusContainer>
          <ConnectedBreakStatus />
        </ConnectedBreakStatusContainer>
        <ConnectedAdsLearnMore />
        <ConnectedAdsSkipAd />
        <ConnectedChromecastModal />
        <ConnectedPictureInPictureModal />
        <Problem />
      </ControlsLayer>
    </PlayerContextProvider>
  );
}
