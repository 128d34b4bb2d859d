import { DeviceEventEmitter } from 'react-native';

/** Start-up waits for it on builds whose splash is animated. */
export const SPLASH_ANIMATION_ENDED_EVENT = 'splashAnimationEnded';

export function announceEnd() {
  DeviceEventEmitter.emit(SPLASH_ANIMATION_ENDED_EVENT, []);
}
