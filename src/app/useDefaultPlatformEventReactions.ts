import { useEffect } from 'react';
import { usePlatformIntegrations } from '../foundation/platformIntegrations';
import { AppLifecycleActions } from '../lib/store/appLifecycle';
import { getStore } from '../lib/store/core/holder';
import { openTarget } from './openTarget';

const { setAppNetworkStatus, setAppVisibilityStatus } = AppLifecycleActions;

/**
 * Stores changes of the network and of the client's visibility, and opens links that the device
 * requests. Android TV doesn't report such events.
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
