import { useImperativeHandle, useState } from 'react';
import type { NativePlayer, NativePlayerViewProps } from './contract';

interface Commanded {
  hold(isWanted: boolean): void;
  resumeAt: NativePlayer['seekToResume'];
  jump: NativePlayer['seekTo'];
}

/**
 * Lets the client ask things of a player. Tells whether the controls can be shown: as they are drawn,
 * or as the client has said since then.
 */
export function useCommands({ ref, controls }: NativePlayerViewProps, player: Commanded): boolean {
  const [shown, setShown] = useState({ controls, areOn: controls });
  if (shown.controls !== controls) setShown({ controls, areOn: controls });
  useImperativeHandle(
    ref,
    () => ({
      setNativeProps({ paused, controls: areOn }) {
        if (paused !== undefined) player.hold(paused);
        if (areOn !== undefined) setShown(({ controls }) => ({ controls, areOn }));
      },
      seekToResume: player.resumeAt,
      seekTo: player.jump,
      // No advertising service puts streams together here.
      replaceAdTagParameters() {},
    }),
    [player],
  );
  return shown.areOn;
}
