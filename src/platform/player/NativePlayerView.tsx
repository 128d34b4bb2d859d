import './player.css';
import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react';
import type { NativePlayerViewProps } from './contract';
import { createPlayer } from './createPlayer';
import { PlayerControls } from './PlayerControls';
import { useCommands } from './useCommands';
import { Watermark } from './Watermark';

/** The native video player. This version for browsers plays the video in a `<video>` element. */
export function NativePlayerView(props: NativePlayerViewProps) {
  const [player] = useState(createPlayer);
  const view = useRef<HTMLDivElement>(null);
  const areControlsOn = useCommands(props, player);

  useLayoutEffect(() => {
    view.current?.prepend(player.element);
    return player.close;
  }, [player]);
  useLayoutEffect(() => player.setProps(props));

  return (
    <div
      ref={view}
      className="player"
      style={{ '--player-covered': `${props.coveredWidth ?? 0}px` } as CSSProperties}
    >
      {props.source.metadata && <Watermark {...props.source.metadata} />}
      <PlayerControls playback={player.playback} view={props} isEnabled={areControlsOn} />
    </div>
  );
}
