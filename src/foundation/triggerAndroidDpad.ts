import { isAndroid } from '../platform/detection';
import { uiManager } from '../platform/uiManager';

/** Sets whether the arrow keys control the native player or the client. Only needed on Android. */
export function triggerAndroidDpad(isNative: boolean) {
  if (isAndroid) uiManager.enableNativeDpad?.(isNative);
}
