import { useEffect, useState } from 'react';
import { $storage } from '../../../foundation/storage';

/** Returns the viewer's id from the session's token, or undefined until the token has been read. */
export function useViewerId() {
  const [viewerId, setViewerId] = useState<string>();
  useEffect(() => {
    $storage.getDecodedToken().then(({ sub }) => setViewerId(sub));
  }, []);
  return viewerId;
}
