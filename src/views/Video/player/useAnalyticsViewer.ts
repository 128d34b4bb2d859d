import { useEffect, useState } from 'react';
import { $storage } from '../../../foundation/storage';
import { ConsentManager } from '../../../libraries/ConsentManager/ConsentManager';

/**
 * Returns the viewer's id from the session's token, and whether the viewer allows analytics. Both are
 * undefined until they have been read.
 */
export function useAnalyticsViewer() {
  const [viewer, setViewer] = useState<{ viewerId?: string; hasConsent?: boolean }>({});
  useEffect(() => {
    Promise.all([$storage.getDecodedToken(), ConsentManager.isTrackingEnabled()]).then(
      ([{ sub }, hasConsent]) => setViewer({ viewerId: sub, hasConsent }),
    );
  }, []);
  return viewer;
}
