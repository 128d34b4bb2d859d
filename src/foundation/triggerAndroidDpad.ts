import { isAndroid } from '../platform/detection';
import { uiManager } from '../platform/uiManager';

/** Who gets the direction keys on Android: the controls of the native player, or the client. */
export function triggerAndroidDpad(isNative: boolean) {
  if (isAndroid) uiManager.enableNativeDpad?.(isNative);
}
