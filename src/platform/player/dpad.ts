import { useSyncExternalStore } from 'react';
import { listenersOf } from '../listeners';
import { uiManager } from '../uiManager';

const changes = listenersOf<void>();
let isForControls = false;

uiManager.enableNativeDpad = (isNative) => {
  isForControls = isNative;
  changes.tell();
};

/** Whether the client leaves the arrows and select to the controls of the video. */
export const useDpad = () => useSyncExternalStore(changes.add, () => isForControls);
