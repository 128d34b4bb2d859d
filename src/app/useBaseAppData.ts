import { useEffect, useSyncExternalStore } from 'react';
import { useAppStateListener } from '../foundation/useAppStateListener';
import { createAppStore } from '../lib/store/store';
import { AppController } from './AppController';

createAppStore();
const controller = new AppController();

/** Starts the client when the component is mounted. Returns the data that all screens share. */
export function useBaseAppData() {
  useEffect(() => {
    controller.start();
    return () => controller.stop();
  }, []);
  useAppStateListener(controller.onAppState);
  return useSyncExternalStore(controller.subscribe, controller.read);
}
