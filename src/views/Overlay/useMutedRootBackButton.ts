import { useEffect } from 'react';
import { setShouldDisableWebRootBackButton } from '../../navigation/rootBackButton';

/**
 * Keeps the root navigator from handling the back key while an overlay is displayed. This is only
 * needed in the browser of a device.
 */
export function useMutedRootBackButton() {
  useEffect(() => {
    setShouldDisableWebRootBackButton(true);
    return () => setShouldDisableWebRootBackButton(false);
  }, []);
}
