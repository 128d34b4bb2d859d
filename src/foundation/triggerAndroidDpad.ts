import { isAndroid } from '../platform/detection';
import { uiManager } from '../platform/uiManager';

/** Sends the arrow keys to the controls of the native player on Android, or back to the client. */
export function triggerAndroidDpad(isNative: boolean) {
  if (isAndroid) uiManager.enableNativeDpad?.(isNative);
}
