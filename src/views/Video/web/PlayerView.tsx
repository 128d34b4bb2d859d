import '../../../platform/player/player.css';
import '../../../webPlayer/controls/styles/controls.css';
import './web.css';
import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react';
import { useCommands } from '../../../platform/player/useCommands';
import { Watermark } from '../../../platform/player/Watermark';
import { ConnectedTextTrack } from '../../../webPlayer/controls/captions/TextTrack';
import { PlayerContextProvider } from '../../../webPlayer/controls/context/PlayerContextProvider';
import type { Player } from '../../../webPlayer/engine/core/Player';
import { LOCAL_VIDEO_ID } from '../../../webPlayer/engine/service/TavikVideoPlayerService';
import type { PlayerViewProps } from '../player/PlayerView';
import { createWebPlayer } from './createWebPlayer';
import { WebControls } from './WebControls';

const lookOf = ({ colorProgressBar, coveredWidth = 0, labelFontName, theme }: PlayerViewProps) =>
  ({
    '--player-covered': `${coveredWidth}px`,
    '--player-title-font': theme.fonts.primary,
    '--player-text-font': theme.fonts.secondary,
    '--player-label-font': labelFontName,
    '--tk-color': colorProgressBar,
    '--tk-text-font': labelFontName,
  }) as CSSProperties;

/** The client's own player, as large as the view around it, for sets that bring none. */
export function PlayerView(props: PlayerViewProps) {
  const [shown, setShown] = useState<{ player?: Player; count: number }>({ count: 0 });
  const [video] = useState(() =>
    createWebPlayer((player) => setShown(({ count }) => ({ player, count: count + 1 }))),
  );
  const { player, count } = shown;
  /** The button that led to something of the client's. */
  const opener = useRef<string>(undefined);
  const areControlsOn = useCommands(props, video);

  useLayoutEffect(() => video.close, [video]);
  useLayoutEffect(() => video.setProps(props));
  useLayoutEffect(() => {
    if (player) video.start(player);
  }, [video, player]);

  return (
    <div className="player" style={lookOf(props)}>
      <div id={LOCAL_VIDEO_ID} className="player-picture" />
      {props.source.metadata && <Watermark {...props.source.metadata} />}
      {player && (
        <PlayerContextProvider
          key={count}
          player={player}
          defaultOverlayTimeout={props.overlayAutoHideTimeout}
        >
          <div className="web-texts">
            <ConnectedTextTrack isRaised={false} />
          </div>
          <WebControls view={props} video={video} opener={opener} isEnabled={areControlsOn} />
        </PlayerContextProvider>
      )}
    </div>
  );
}
