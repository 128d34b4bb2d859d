import { useEffect } from 'react';
import { usePlatformIntegrations } from '../foundation/platformIntegrations';
import { AppLifecycleActions } from '../lib/store/appLifecycle';
import { getStore } from '../lib/store/core/holder';
import { openTarget } from './openTarget';

const { setAppNetworkStatus, setAppVisibilityStatus } = AppLifecycleActions;

/**
 * Updates the Redux store when the network connection or the client's visibility changes, and opens
 * links that the device requests. Native applications ignore these events, except for the network
 * connection on Fire TV.
 */
export function useDefaultPlatformEventReactions() {
  const {
    setNetworkStatusEventListener,
    setVisibilityStatusEventListener,
    setDeepLinkEventListener,
  } = usePlatformIntegrations();

  useEffect(
    () =>
      setNetworkStatusEventListener((status) => getStore()?.dispatch(setAppNetworkStatus(status))),
    [setNetworkStatusEventListener],
  );
  useEffect(
    () =>
      setVisibilityStatusEventListener((status) =>
        getStore()?.dispatch(setAppVisibilityStatus(status)),
      ),
    [setVisibilityStatusEventListener],
  );
  useEffect(() => setDeepLinkEventListener(openTarget), [setDeepLinkEventListener]);
}
