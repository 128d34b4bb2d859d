import { useEffect, useEffectEvent } from 'react';
import { isOverlayOpen } from '../lib/store/overlay/isOverlayOpen';
import { onRemoteEvent, type RemoteEvent } from '../platform/remote';
import { TVEventActions } from './remoteKeys';
import { useIsScreenFocused } from './useIsScreenFocused';

/** Calls back when the key goes down, whatever has the focus on the screen. */
export function useRemoteKey(key: string, onPress: () => void) {
  const isInFront = useIsScreenFocused();
  const follow = useEffectEvent(({ eventType, eventKeyAction }: RemoteEvent) => {
    if (eventType === key && eventKeyAction === TVEventActions.DOWN && !isOverlayOpen()) onPress();
  });
  useEffect(() => (isInFront ? onRemoteEvent(follow) : undefined), [isInFront]);
}
