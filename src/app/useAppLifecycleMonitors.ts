import { useEffect, useRef } from 'react';
import { useStore } from '../lib/store/useStore';
import { NetworkStatus, VisibilityStatus } from '../platform/integrations';

/**
 * Returns whether the client is connected and visible, and whether this has just changed. Values such
 * as `hasAppJustBecomeHidden` are only true in the first render after the change.
 */
export function useAppLifecycleMonitors() {
  const { networkStatus, visibilityStatus } = useStore(({ appLifecycle }) => appLifecycle);
  const current = {
    isConnected: networkStatus === NetworkStatus.CONNECTED,
    isVisible: visibilityStatus === VisibilityStatus.VISIBLE,
  };
  const previous = useRef(current);
  const { isConnected: wasAppConnected, isVisible: wasAppVisible } = previous.current;
  useEffect(() => {
    previous.current = current;
  });
  return {
    isAppConnected: current.isConnected,
    wasAppConnected,
    hasAppJustBecomeDisconnected: !current.isConnected && wasAppConnected,
    hasAppJustBecomeConnected: current.isConnected && !wasAppConnected,
    isAppVisible: current.isVisible,
    wasAppVisible,
    hasAppJustBecomeHidden: !current.isVisible && wasAppVisible,
    hasAppJustBecomeVisible: current.isVisible && !wasAppVisible,
  };
}
