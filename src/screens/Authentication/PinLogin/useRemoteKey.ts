import { useEffect, useEffectEvent } from 'react';
import { TVEventActions } from '../../../focus/remoteKeys';
import { useIsScreenFocused } from '../../../focus/useIsScreenFocused';
import { isOverlayOpen } from '../../../lib/store/overlay/isOverlayOpen';
import { onRemoteEvent, type RemoteEvent } from '../../../platform/remote';

/** Calls back when the key goes down, whatever has the focus on the screen. */
export function useRemoteKey(key: string, onPress: () => void) {
  const isInFront = useIsScreenFocused();
  const follow = useEffectEvent(({ eventType, eventKeyAction }: RemoteEvent) => {
    if (eventType === key && eventKeyAction === TVEventActions.DOWN && !isOverlayOpen()) onPress();
  });
  useEffect(() => (isInFront ? onRemoteEvent(follow) : undefined), [isInFront]);
}
