import type Hls from 'hls.js';
import { type ReactNode, useRef, useState } from 'react';
import { isHlsHandler } from '../../engine/core/handlers/hls/identity';
import type { Player } from '../../engine/core/Player';
import { ReplayState } from '../../engine/core/plugins/ReplayPlugin';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { translateText } from '../core/texts';
import { useReplay } from '../core/useReplay';
import { css } from '../helpers/css';
import { deferredFrame } from '../helpers/deferredFrame';
import { updateStyle } from '../helpers/updateStyle';

interface Props {
  player?: Player;
  /** Label above the small live video. Empty unless the video is played at its live position. */
  label?: string;
  /**
   * The whole player, if it has to move to the corner during a replay. Without children, only the
   * player's video element moves.
   */
  children?: ReactNode;
}

/**
 * Duration of the animation in which the live video returns from the corner to its full size, in
 * milliseconds.
 */
const RETURN_DURATION_MS = 600;

const createBoxStyle = (width: number, height: number, right: number, bottom: number) => ({
  width: `${width}px`,
  height: `${height}px`,
  right: `${right}px`,
  bottom: `${bottom}px`,
});

/**
 * Returns the size of the video without the black bars around it, and the width of the bar at one side.
 */
function measureVideo({ clientWidth, clientHeight }: Element, player: Player) {
  const { videoWidth, videoHeight } = player.getDimensions();
  const scale = Math.min(clientWidth / videoWidth, clientHeight / videoHeight);
  const width = videoWidth * scale;
  return { width, height: videoHeight * scale, gap: (clientWidth - width) / 2 };
}

/**
 * Sets whether hls.js limits the quality to the size of the player. Turn this off while the live video
 * is small: its quality would otherwise still be low after the replay.
 */
function limitQuality(player: Player, isLimited: boolean) {
  const handler = player.getHandler();
  if (isHlsHandler(handler)) (handler.getEngine() as Hls).capLevelToPlayerSize = isLimited;
}

/** Displays the live video in a corner while an instant replay is playing. */
export function ReplayWrapper({ player, label = translateText('Live'), children }: Props) {
  const wrapper = useRef<HTMLDivElement>(null);
  const [isPlaying, setIsPlaying] = useState(false);

  const replay = useReplay(player, (state) => {
    const element = wrapper.current;
    if (!player || !element?.parentElement) return;
    const { width, height, gap } = measureVideo(element.parentElement, player);
    /** Calls a function in a later frame, unless the state of the replay has changed by then. */
    const runLater = (callback: () => void, delay?: number) =>
      deferredFrame(() => {
        if (replay?.getState() === state) callback();
      }, delay);

    if (state === ReplayState.PLAYING) {
      setIsPlaying(true);
      player.getRootElement().style.setProperty('--tk-live-gap', `${gap}px`);
      updateStyle(element, createBoxStyle(width, height, gap, 0));
      limitQuality(player, false);
      runLater(() => updateStyle(element, createBoxStyle(width / 4, height / 4, 50, 80)));
    } else if (state === ReplayState.IDLE && isPlaying) {
      updateStyle(element, createBoxStyle(width, height, gap, 0));
      limitQuality(player, true);
      runLater(() => {
        updateStyle(element, { width: '', height: '', right: '', bottom: '' });
        setIsPlaying(false);
      }, RETURN_DURATION_MS);
    }
  });

  return (
    <div
      ref={wrapper}
      className={css('tk-replay-wrapper', { 'tk-replay-wrapper-playing': isPlaying })}
    >
      {label && <div className="tk-replay-live-label">{label}</div>}
      {children}
    </div>
  );
}

export function ConnectedReplayWrapper(props: Props) {
  const { player, state } = usePlayerContext();
  const { live, isBehind } = usePlayerTimeContext();
  const isOnAir = live && !isBehind && !state.isPaused;
  return <ReplayWrapper player={player} label={isOnAir ? undefined : ''} {...props} />;
}
