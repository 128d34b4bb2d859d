import { useEffect, useState } from 'react';
import { $storage } from '../../../foundation/storage';

/** Whom the session belongs to, as its token says. */
export function useViewerId() {
  const [viewerId, setViewerId] = useState<string>();
  useEffect(() => {
    $storage.getDecodedToken().then(({ sub }) => setViewerId(sub));
  }, []);
  return viewerId;
}
