import { useEffect } from 'react';
import { setShouldDisableWebRootBackButton } from '../../navigation/rootBackButton';

/** In the browser of a set: the back key is the overlay's alone while it is shown. */
export function useMutedRootBackButton() {
  useEffect(() => {
    setShouldDisableWebRootBackButton(true);
    return () => setShouldDisableWebRootBackButton(false);
  }, []);
}
