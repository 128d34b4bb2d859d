import { useSyncExternalStore } from 'react';
import { isConnected, onConnectivityChange } from '../../connectivity';
import type { PlayerLabels } from '../contract';

interface Props {
  isWaiting: boolean;
  /** Whether to display the message that the video can't be loaded at the moment. */
  isInterrupted: boolean;
  labels: PlayerLabels;
}

/**
 * A spinner that is displayed while the video loads. If the wait is long or the device is offline, a
 * message explains the problem.
 */
export function LoadingIndicator({ isWaiting, isInterrupted, labels }: Props) {
  const isOnline = useSyncExternalStore(onConnectivityChange, isConnected);
  // Also check `isInterrupted`: after a failure, `isWaiting` may be false until the video is loaded
  // again.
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
