import { useEffect, useRef } from 'react';
import { useStore } from '../lib/store/useStore';
import { NetworkStatus, VisibilityStatus } from '../platform/integrations';

/** What the set has just reported. Each change is told in one drawing of the component alone. */
export function useAppLifecycleMonitors() {
  const { networkStatus, visibilityStatus } = useStore(({ appLifecycle }) => appLifecycle);
  const now = {
    isConnected: networkStatus === NetworkStatus.CONNECTED,
    isVisible: visibilityStatus === VisibilityStatus.VISIBLE,
  };
  const before = useRef(now);
  const { isConnected: wasAppConnected, isVisible: wasAppVisible } = before.current;
  useEffect(() => {
    before.current = now;
  });
  return {
    isAppConnected: now.isConnected,
    wasAppConnected,
    hasAppJustBecomeDisconnected: !now.isConnected && wasAppConnected,
    hasAppJustBecomeConnected: now.isConnected && !wasAppConnected,
    isAppVisible: now.isVisible,
    wasAppVisible,
    hasAppJustBecomeHidden: !now.isVisible && wasAppVisible,
    hasAppJustBecomeVisible: now.isVisible && !wasAppVisible,
  };
}
