import { useSyncExternalStore } from 'react';
import { DelayedLoader } from '../components/DelayedLoader';
import { PendingPress } from './PendingPress';

/**
 * Covers the screen with a loader while the viewer is waiting for something to open after a press, such
 * as a channel.
 */
export function PressLoader() {
  const isPending = useSyncExternalStore(PendingPress.subscribe, () => PendingPress.isPending());
  return isPending && <DelayedLoader />;
}
