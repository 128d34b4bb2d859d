import { useSyncExternalStore } from 'react';
import { isConnected, onConnectivityChange } from '../../connectivity';
import type { PlayerLabels } from '../contract';

interface Props {
  isWaiting: boolean;
  /** Whether the viewer has waited so long that they are told why. */
  isInterrupted: boolean;
  labels: PlayerLabels;
}

/** A spinner for a viewer who has no picture. Says at once that the device is offline. */
export function WaitNotice({ isWaiting, isInterrupted, labels }: Props) {
  const isOnline = useSyncExternalStore(onConnectivityChange, isConnected);
  // Players may report no wait between a failure and the next load.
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
