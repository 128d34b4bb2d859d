import { useEffect, useEffectEvent } from 'react';
import { isOverlayOpen } from '../lib/store/overlay/isOverlayOpen';
import { onRemoteEvent, type RemoteEvent } from '../platform/remote';
import { TVEventActions } from './remoteKeys';
import { useIsScreenFocused } from './useIsScreenFocused';

/**
 * Calls `onPress` when this key of the remote is pressed, and repeatedly while it is held. Ignores the
 * key while another screen is the current one or an overlay is open.
 */
export function useRemoteKey(key: string, onPress: () => void) {
  const isScreenFocused = useIsScreenFocused();
  const handleEvent = useEffectEvent(({ eventType, eventKeyAction }: RemoteEvent) => {
    // Don't compare with `DOWN`: a swipe on the remote of Apple TV has no action.
    if (eventType === key && eventKeyAction !== TVEventActions.UP && !isOverlayOpen()) onPress();
  });
  useEffect(() => (isScreenFocused ? onRemoteEvent(handleEvent) : undefined), [isScreenFocused]);
}
