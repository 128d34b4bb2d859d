import { useSyncExternalStore } from 'react';
import { isAndroid } from '../detection';
import { createListeners } from '../listeners';
import { uiManager } from '../uiManager';

const changes = createListeners<void>();
/**
 * Whether the arrow keys and the select key control the video. The client changes this only on Android.
 * On other devices, it stays true.
 */
let areControlsActive = !isAndroid;

uiManager.enableNativeDpad = (isNative) => {
  areControlsActive = isNative;
  changes.notify();
};

/** Returns whether the arrow keys and the select key control the video, not the rest of the client. */
export const useDpad = () => useSyncExternalStore(changes.add, () => areControlsActive);
