import { useEffect } from 'react';
import { setShouldDisableWebRootBackButton } from '../../navigation/rootBackButton';

/** Lets only the open overlay handle the back key, not the root navigator. */
export function useMutedRootBackButton() {
  useEffect(() => {
    setShouldDisableWebRootBackButton(true);
    return () => setShouldDisableWebRootBackButton(false);
  }, []);
}
