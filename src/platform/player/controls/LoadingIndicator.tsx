import { useSyncExternalStore } from 'react';
import { isConnected, onConnectivityChange } from '../../connectivity';
import type { PlayerLabels } from '../contract';

interface Props {
  isWaiting: boolean;
  /** Whether the viewer has waited so long that a message explains it. */
  isInterrupted: boolean;
  labels: PlayerLabels;
}

/**
 * A spinner that is displayed while the video loads. A message explains a long wait, or immediately
 * that the device is offline.
 */
export function LoadingIndicator({ isWaiting, isInterrupted, labels }: Props) {
  const isOnline = useSyncExternalStore(onConnectivityChange, isConnected);
  // Check both: between a failure and the next attempt to load the video, `isWaiting` may be false.
  if (!isWaiting && !isInterrupted) return null;
  return (
    <>
      <div className="player-wait" />
      {(isInterrupted || !isOnline) && (
        <div className="player-offline" role="status">
          {isOnline ? labels.tryingToLoad : labels.offline}
        </div>
      )}
    </>
  );
}
