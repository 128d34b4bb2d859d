/*
 * Mounts a web video player in the page and draws captions and controls over it. One `webPlayer`
 * object lives as long as the component; it reports a player through a callback, and only then do
 * the captions and controls render inside a context for that player. Props flow the other way:
 * they are handed to `webPlayer` after every render, before a newly reported player is started.
 */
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

const getStyle = ({ colorProgressBar, coveredWidth = 0, labelFontName, theme }: PlayerViewProps) =>
  ({
    '--player-covered': `${coveredWidth}px`,
    '--player-title-font': theme.fonts.primary,
    '--player-text-font': theme.fonts.secondary,
    '--player-label-font': labelFontName,
    '--tk-color': colorProgressBar,
    '--tk-text-font': labelFontName,
  }) as CSSProperties;

/** The video player for devices that have no native one. It fills the view around it. */
export function PlayerView(props: PlayerViewProps) {
  // `count` rises with every report and is the `key` of the provider, so the captions and controls
  // remount with fresh state even if the same player object is reported twice.
  const [current, setCurrent] = useState<{ player?: Player; count: number }>({ count: 0 });
  // The initialiser runs in the first render only, so its callback uses the updater form to read
  // the latest `count`.
  const [webPlayer] = useState(() =>
    createWebPlayer((player) => setCurrent(({ count }) => ({ player, count: count + 1 }))),
  );
  const { player, count } = current;
  /**
   * Focus key of the button that opened a panel or screen outside the player. The button gets the focus
   * again when the viewer returns.
   */
  const opener = useRef<string>(undefined);
  const areControlsOn = useCommands(props, webPlayer);

  // `close` is returned as the cleanup, so it runs on unmount, not now.
  useLayoutEffect(() => webPlayer.close, [webPlayer]);
  // There is no dependency list, so `webPlayer` gets the props of each render. Effects run in
  // order, which puts this before `start` below.
  useLayoutEffect(() => webPlayer.setProps(props));
  useLayoutEffect(() => {
    if (player) webPlayer.start(player);
  }, [webPlayer, player]);

  return (
    <div className="player" style={getStyle(props)}>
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
          <WebControls view={props} video={webPlayer} opener={opener} isEnabled={areControlsOn} />
        </PlayerContextProvider>
      )}
    </div>
  );
}
