import { useEffect, useSyncExternalStore } from 'react';
import { useAppStateListener } from '../foundation/useAppStateListener';
import { createAppStore } from '../lib/store/store';
import { AppController } from './AppController';

createAppStore();
const controller = new AppController();

/** Starts the client when it is first shown, and gives what its screens share. */
export function useBaseAppData() {
  useEffect(() => {
    controller.start();
    return () => controller.stop();
  }, []);
  useAppStateListener(controller.onAppState);
  return useSyncExternalStore(controller.subscribe, controller.read);
}
