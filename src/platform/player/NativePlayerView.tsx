import './player.css';
import { type CSSProperties, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import type { NativePlayerViewProps } from './contract';
import { createPlayer } from './createPlayer';
import { PlayerControls } from './PlayerControls';
import { Watermark } from './Watermark';

/** The set's video player, as large as the view around it. */
export function NativePlayerView(props: NativePlayerViewProps) {
  const [player] = useState(createPlayer);
  const view = useRef<HTMLDivElement>(null);
  const [controls, setControls] = useState({ property: props.controls, areOn: props.controls });
  if (controls.property !== props.controls) {
    setControls({ property: props.controls, areOn: props.controls });
  }

  useImperativeHandle(
    props.ref,
    () => ({
      setNativeProps({ paused, controls: areOn }) {
        if (paused !== undefined) player.hold(paused);
        if (areOn !== undefined) setControls(({ property }) => ({ property, areOn }));
      },
      seekToResume: player.resumeAt,
      seekTo: player.jump,
      // No advertising service puts streams together here.
      replaceAdTagParameters() {},
    }),
    [player],
  );
  useLayoutEffect(() => {
    view.current?.prepend(player.element);
    return player.close;
  }, [player]);
  useLayoutEffect(() => player.follow(props));

  return (
    <div
      ref={view}
      className="player"
      style={{ '--player-covered': `${props.coveredWidth ?? 0}px` } as CSSProperties}
    >
      {props.source.metadata && <Watermark {...props.source.metadata} />}
      <PlayerControls playback={player.playback} view={props} isEnabled={controls.areOn} />
    </div>
  );
}
