import { useEffect } from 'react';
import { setShouldDisableWebRootBackButton } from '../../navigation/rootBackButton';

/** Keeps the root navigator from handling the back key while the component is mounted. */
export function useMutedRootBackButton() {
  useEffect(() => {
    setShouldDisableWebRootBackButton(true);
    return () => setShouldDisableWebRootBackButton(false);
  }, []);
}
