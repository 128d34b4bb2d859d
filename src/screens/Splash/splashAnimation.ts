import { DeviceEventEmitter } from 'react-native';

/**
 * Emitted when the splash animation has ended or failed. Start-up waits for this event if the build has
 * an animation.
 */
export const SPLASH_ANIMATION_ENDED_EVENT = 'splashAnimationEnded';

export function notifySplashAnimationEnd() {
  DeviceEventEmitter.emit(SPLASH_ANIMATION_ENDED_EVENT, []);
}
