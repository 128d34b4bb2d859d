import { useImperativeHandle, useState } from 'react';
import type { NativePlayer, NativePlayerViewProps } from './contract';

interface PlayerCommands {
  setPaused(isWanted: boolean): void;
  resumeAt: NativePlayer['seekToResume'];
  seekTo: NativePlayer['seekTo'];
}

/**
 * Lets the client send commands to the player by `ref`. Returns whether the viewer can open the
 * controls, which depends on the latest command or property.
 */
export function useCommands(
  { ref, controls }: NativePlayerViewProps,
  player: PlayerCommands,
): boolean {
  const [displayed, setDisplayed] = useState({ controls, areOn: controls });
  if (displayed.controls !== controls) setDisplayed({ controls, areOn: controls });
  useImperativeHandle(
    ref,
    () => ({
      setNativeProps({ paused, controls: areOn }) {
        if (paused !== undefined) player.setPaused(paused);
        if (areOn !== undefined) setDisplayed(({ controls }) => ({ controls, areOn }));
      },
      seekToResume: player.resumeAt,
      seekTo: player.seekTo,
      // Do nothing: this player doesn't request streams from the advertising service.
      replaceAdTagParameters() {},
    }),
    [player],
  );
  return displayed.areOn;
}
