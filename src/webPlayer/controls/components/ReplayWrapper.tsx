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
  /** Of a picture that is on air. */
  label?: string;
  /** The live picture, where the page does not leave it to the player. */
  children?: ReactNode;
}

/** In milliseconds, until the picture is back in its place. */
const WAY_BACK = 600;

const boxOf = (width: number, height: number, right: number, bottom: number) => ({
  width: `${width}px`,
  height: `${height}px`,
  right: `${right}px`,
  bottom: `${bottom}px`,
});

/** Where the picture is, without the bars around it. */
function fitIn({ clientWidth, clientHeight }: Element, player: Player) {
  const { videoWidth, videoHeight } = player.getDimensions();
  const scale = Math.min(clientWidth / videoWidth, clientHeight / videoHeight);
  const width = videoWidth * scale;
  return { width, height: videoHeight * scale, gap: (clientWidth - width) / 2 };
}

/** In its corner, the live picture would soon be a bad one, and stay so for a while afterwards. */
function capQuality(player: Player, isCapped: boolean) {
  const handler = player.getHandler();
  if (isHlsHandler(handler)) (handler.getEngine() as Hls).capLevelToPlayerSize = isCapped;
}

/** While something is seen again, the live picture goes on in a corner. */
export function ReplayWrapper({ player, label = translateText('Live'), children }: Props) {
  const wrapper = useRef<HTMLDivElement>(null);
  const [isPlaying, setIsPlaying] = useState(false);

  const replay = useReplay(player, (state) => {
    const element = wrapper.current;
    if (!player || !element?.parentElement) return;
    const { width, height, gap } = fitIn(element.parentElement, player);
    /** Unless the viewer has changed his mind by then. */
    const later = (act: () => void, delay?: number) =>
      deferredFrame(() => {
        if (replay?.getState() === state) act();
      }, delay);

    if (state === ReplayState.PLAYING) {
      setIsPlaying(true);
      player.getRootElement().style.setProperty('--tk-live-gap', `${gap}px`);
      updateStyle(element, boxOf(width, height, gap, 0));
      capQuality(player, false);
      later(() => updateStyle(element, boxOf(width / 4, height / 4, 50, 80)));
    } else if (state === ReplayState.IDLE && isPlaying) {
      updateStyle(element, boxOf(width, height, gap, 0));
      capQuality(player, true);
      later(() => {
        updateStyle(element, { width: '', height: '', right: '', bottom: '' });
        setIsPlaying(false);
      }, WAY_BACK);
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
