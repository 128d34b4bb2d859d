import type { NativePlayer } from '../../platform/player/contract';

let player: NativePlayer | undefined;

/** Reaches the player from outside its view; without one on the screen, a command does nothing. */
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
