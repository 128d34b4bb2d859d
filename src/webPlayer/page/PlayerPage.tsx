import { useEffect } from 'react';
import { noop } from '../../foundation/values';
import { ConnectedTextTrack } from '../controls/captions/TextTrack';
import { ConnectedChromecastModal } from '../controls/components/ChromecastModal';
import { ConnectedControlBarWithControls } from '../controls/components/ControlBarWithControls';
import { ConnectedLoader } from '../controls/components/Loader';
import { ConnectedOverlay } from '../controls/components/Overlay';
import { ConnectedPictureInPictureModal } from '../controls/components/PictureInPictureModal';
import { ConnectedPoster } from '../controls/components/Poster';
import { ConnectedTitle } from '../controls/components/Title';
import { ConnectedTopBar } from '../controls/components/TopBar';
import { PlayerContextProvider } from '../controls/context/PlayerContextProvider';
import { ControlsLayer } from '../controls/core/ControlsLayer';
import type { Player } from '../engine/core/Player';
import { createVelmoraSource } from '../engine/sourceResolver/createVelmoraSource';
import { engine, video } from './asked';
import { Choices } from './Choices';
import { look } from './look';
import { Problem } from './Problem';

interface Props {
  player: Player;
  title?: string;
  posterUrl?: string;
}

/** A video with all that the player's controls can do. */
export function PlayerPage({ player, title, posterUrl }: Props) {
  // After the controls have begun to listen.
  useEffect(() => {
    const { id, isLive } = video;
    const source = createVelmoraSource(id, { isLive, ...engine.streams });
    // What goes wrong is told as an event.
    player.load({ source, metadata: { title, posterUrl } }).catch(noop);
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
          <ConnectedControlBarWithControls />
          <ConnectedTitle />
        </ConnectedOverlay>
        <ConnectedChromecastModal />
        <ConnectedPictureInPictureModal />
        <Problem />
      </ControlsLayer>
    </PlayerContextProvider>
  );
}
