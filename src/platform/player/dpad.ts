import { useSyncExternalStore } from 'react';
import { isAndroid } from '../detection';
import { createListeners } from '../listeners';
import { uiManager } from '../uiManager';

const changes = createListeners<void>();
/** Other sets have no switch for it. */
let isForControls = !isAndroid;

uiManager.enableNativeDpad = (isNative) => {
  isForControls = isNative;
  changes.notify();
};

/** Whether the client leaves the arrows and select to the controls of the video. */
export const useDpad = () => useSyncExternalStore(changes.add, () => isForControls);
