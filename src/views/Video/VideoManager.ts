import type { NativePlayer } from '../../platform/player/contract';

let player: NativePlayer | undefined;

/**
 * Controls the player from outside its component. The commands do nothing while no player is mounted.
 */
export const VideoManager = {
  setPlayerRef(next: NativePlayer) {
    player = next;
  },
  clear() {
    player = undefined;
  },
  seekToBeginning: () => player?.seekTo(0),
  setControlsVisibility: (controls: boolean) => player?.setNativeProps({ controls }),
  setPaused: (paused: boolean) => player?.setNativeProps({ paused }),
};
